#pragma once
#include <memory>
#include <vector>

namespace velmorine {

struct Chart;
struct SEQTempo;
class SeqContext;

// Keeps track of the current position in a chart. During playback, the position only advances in Update(), so it stays
// the same for a whole frame.
class SeqSequencer {
public:
    SeqSequencer() = default;
    SeqSequencer(const SeqSequencer&) = delete;
    SeqSequencer& operator=(const SeqSequencer&) = delete;
    ~SeqSequencer() { Close(); }

    // Returns false and logs an error on failure.
    [[nodiscard]] bool Open(const SeqContext& context, int tick, int viewEventCapacity);
    void Close();
    bool IsOpened() const { return id_ >= 0; }
    int SeqId() const { return id_; }  // id of the sequencer, or an error code if Open() failed

    bool Play();  // starts at the current position, or continues after a pause
    bool Pause();
    bool Stop();   // stops without returning to the start
    int Update();  // advances to the current time and returns the state; stops at the end of the chart

    int State() const { return state_; }
    bool IsPlaying() const;
    bool IsPaused() const;
    bool IsStopped() const;
    bool IsEnd() const;

    void SetTick(int tick);
    void SetTickReal(double tick) { SetTick(static_cast<int>(tick)); }
    void SetSec(float sec);  // ignores negative times
    void SetMs(int ms) { SetSec(static_cast<float>(ms) * 0.001f); }
    void SetNormalizedTime(double fraction);  // from 0 (start of the chart) to 1 (end)

    int Tick() const { return static_cast<int>(tick_); }
    double TickReal() const { return tick_; }
    float Sec() const { return static_cast<float>(sec_); }
    int Ms() const { return static_cast<int>(sec_ * 1000); }
    double NormalizedTime() const;

    // Positions in measures and beats start at 0 and include a fraction. Those with "InTempo" are relative to the last
    // change of the tempo or time signature. Those with "01" are only the fraction.
    float Measure() const;
    float Beat() const;
    int TickInBeat() const;
    float BeatInMeasure() const;
    int TickInMeasure() const;
    float MeasureInTempo() const;
    float BeatInTempo() const;
    int TickInTempo() const;
    float Measure01() const;
    float Beat01() const;
    int TempoId() const;

    // Fills ViewEventList with the IDs of the events to show. These are the events from `beforeStartEventId` on that
    // start by `tickStart + duration`. If `isSkip` is true, leaves out events that end before `tickStart`. Returns
    // false if there are none.
    bool ViewEvent(int tickStart, int duration, bool isSkip, int beforeStartEventId);
    std::vector<int> ViewEventList;

private:
    double TicksToBeats(double ticks) const;
    const SEQTempo& Tempo() const;
    double TicksSinceMeasure() const;  // number of ticks since the start of the current measure
    double TicksSinceTempo() const;

    int id_ = -1, state_ = 0;
    std::shared_ptr<const Chart> chart_;
    double tick_ = 0, sec_ = 0;
    double startTime_ = 0;  // the PlatformClock time that corresponds to position 0
};

}
