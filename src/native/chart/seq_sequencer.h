#pragma once
#include <memory>
#include <vector>

namespace velmorine {

struct Chart;
struct SEQTempo;
class SeqContext;

// A cursor that plays a chart. While playing, it follows the platform's clock but only advances in Update, so all
// positions read during a frame are consistent.
class SeqSequencer {
public:
    SeqSequencer() = default;
    SeqSequencer(const SeqSequencer&) = delete;
    SeqSequencer& operator=(const SeqSequencer&) = delete;
    ~SeqSequencer() { Close(); }

    [[nodiscard]] bool Open(const SeqContext& context, int tick, int viewEventCapacity);  // logs errors
    void Close();
    bool IsOpened() const { return id_ >= 0; }
    int SeqId() const { return id_; }  // the sequencer's id, or an error code if Open failed

    bool Play();  // also resumes after a pause
    bool Pause();
    bool Stop();   // keeps the position
    int Update();  // returns the state; stops at the end of the chart

    int State() const { return state_; }
    bool IsPlaying() const;
    bool IsPaused() const;
    bool IsStopped() const;
    bool IsEnd() const;

    void SetTick(int tick);
    void SetTickReal(double tick) { SetTick(static_cast<int>(tick)); }
    void SetSec(float sec);  // ignores negative times
    void SetMs(int ms) { SetSec(static_cast<float>(ms) * 0.001f); }
    void SetNormalizedTime(double fraction);  // 0 is the start of the chart, 1 its end

    int Tick() const { return static_cast<int>(tick_); }
    double TickReal() const { return tick_; }
    float Sec() const { return static_cast<float>(sec_); }
    int Ms() const { return static_cast<int>(sec_ * 1000); }
    double NormalizedTime() const;

    // Measures and beats are counted from 0 and have a fraction. "InTempo" means since the last change of the tempo or
    // time signature.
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

    // Fills ViewEventList with the ids of events that start no later than `tickStart + duration`, beginning with the id
    // `beforeStartEventId`. If `isSkip` is true, leaves out events that end before `tickStart`. Returns false if the
    // list is empty.
    bool ViewEvent(int tickStart, int duration, bool isSkip, int beforeStartEventId);
    std::vector<int> ViewEventList;

private:
    double TicksToBeats(double ticks) const;
    const SEQTempo& Tempo() const;
    double TicksSinceMeasure() const;  // ticks since the start of the current measure
    double TicksSinceTempo() const;

    int id_ = -1, state_ = 0;
    std::shared_ptr<const Chart> chart_;
    double tick_ = 0, sec_ = 0;
    double startTime_ = 0;  // while playing: time on the platform's clock that corresponds to tick 0
};

}
