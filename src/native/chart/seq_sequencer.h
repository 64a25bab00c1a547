#pragma once
#include <memory>
#include <vector>

namespace velmorine {

struct Chart;
struct SEQTempo;
class SeqContext;

// A cursor that plays a chart. It moves with the platform's clock, but only in Update, so that all positions of one
// frame belong together.
class SeqSequencer {
public:
    SeqSequencer() = default;
    SeqSequencer(const SeqSequencer&) = delete;
    SeqSequencer& operator=(const SeqSequencer&) = delete;
    ~SeqSequencer() { Close(); }

    [[nodiscard]] bool Open(const SeqContext& context, int tick, int viewEventCapacity);  // logs why it fails
    void Close();
    bool IsOpened() const { return id_ >= 0; }
    int SeqId() const { return id_; }  // or the error that the last opening ended with

    bool Play();  // also goes on after a pause
    bool Pause();
    bool Stop();   // where it is
    int Update();  // below 1 once it has stopped, as it does at the chart's end

    int State() const { return state_; }
    bool IsPlaying() const;
    bool IsPaused() const;
    bool IsStopped() const;
    bool IsEnd() const;

    void SetTick(int tick);
    void SetTickReal(double tick) { SetTick(static_cast<int>(tick)); }
    void SetSec(float sec);  // a time before the chart changes nothing
    void SetMs(int ms) { SetSec(static_cast<float>(ms) * 0.001f); }
    void SetNormalizedTime(double part);  // of the chart, 0 to 1

    int Tick() const { return static_cast<int>(tick_); }
    double TickReal() const { return tick_; }
    float Sec() const { return static_cast<float>(sec_); }
    int Ms() const { return static_cast<int>(sec_ * 1000); }
    double NormalizedTime() const;

    // Measures and beats count from 0, with their fraction; a tempo is a section of the chart with one tempo.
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

    // Collects the events from that id on whose start is not beyond the window, in order; with `isSkip` without those
    // that end before it. False if there are none.
    bool ViewEvent(int tickStart, int duration, bool isSkip, int beforeStartEventId);
    std::vector<int> ViewEventList;

private:
    double Beats(double ticks) const;
    const SEQTempo& Tempo() const;
    double TicksOfMeasure() const;  // since its beginning
    double TicksOfTempo() const;

    int id_ = -1, state_ = 0;
    std::shared_ptr<const Chart> chart_;
    double tick_ = 0, sec_ = 0;
    double zero_ = 0;  // where the chart's beginning lies on the platform's clock, while playing
};

}
