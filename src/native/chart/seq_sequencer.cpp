/*
 * Turns clock time into a position in a chart and lists the events to show around a given tick.
 * Play() and SetTick() set `startTime_` to the current time minus the position in seconds; during
 * playback, Update() subtracts it from the clock again and converts the result to ticks. The
 * position functions read the stored `tick_`, so they agree with each other between updates. The
 * sequencer shares ownership of the chart, which therefore stays valid after its SeqContext
 * closes.
 */
#include "native/chart/seq_sequencer.h"

#include "foundation/log.h"
#include "native/chart/chart.h"
#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "native/platform_clock.h"

#include <algorithm>
#include <cmath>

namespace velmorine {

bool SeqSequencer::Open(const SeqContext& context, int tick, int viewEventCapacity) {
    Close();
    id_ = context.IsOpened() ? seq::sequencers.Acquire() : seq::SEQ_ERROR_CONTEXT_NOT_OPENED;
    if (id_ < 0) {
        Log("seq.seq_sequencer_open({}, {}, {}) = {}", context.ContextId(), tick, viewEventCapacity, id_);
        return false;
    }
    chart_ = context.chart_;
    // Makes room for all events of the chart, so that ViewEvent() never has to allocate memory during the song.
    ViewEventList.reserve(std::max(viewEventCapacity, chart_->info.eventCount));
    // Has to come after `id_` and `chart_` are set, because SetTick() does nothing while closed
    // and limits the tick to the chart's length.
    SetTick(tick);
    return true;
}

void SeqSequencer::Close() {
    if (IsOpened()) seq::sequencers.Release(id_);
    // `chart_` and the position stay, so the position functions still return their last values
    // after closing.
    id_ = -1;
    state_ = seq::SEQ_STATE_STOP;
    ViewEventList.clear();
}

bool SeqSequencer::IsPlaying() const { return state_ == seq::SEQ_STATE_PLAYING; }
bool SeqSequencer::IsPaused() const { return state_ == seq::SEQ_STATE_PAUSED; }
bool SeqSequencer::IsStopped() const { return state_ == seq::SEQ_STATE_STOP; }
bool SeqSequencer::IsEnd() const { return chart_ && tick_ >= chart_->info.tickLength; }

bool SeqSequencer::Play() {
    if (!IsOpened() || IsPlaying()) return false;
    state_ = seq::SEQ_STATE_PLAYING;
    // Leaves out the time spent paused: at clock time 100 with 12 s played, the start becomes 88,
    // so an Update() at 101 gives 13 s.
    startTime_ = PlatformClock::now() - sec_;
    return true;
}

bool SeqSequencer::Pause() {
    if (!IsPlaying()) return false;
    state_ = seq::SEQ_STATE_PAUSED;
    return true;
}

bool SeqSequencer::Stop() {
    // Empties the list even when playback has already stopped and the result is false.
    ViewEventList.clear();
    if (IsStopped()) return false;
    state_ = seq::SEQ_STATE_STOP;
    return true;
}

int SeqSequencer::Update() {
    if (IsPlaying()) {
        sec_ = PlatformClock::now() - startTime_;
        tick_ = chart_->SecToTick(sec_);
        // An update rarely lands exactly on the end, so this moves the position back to the last
        // tick.
        if (IsEnd()) SetTick(chart_->info.tickLength), state_ = seq::SEQ_STATE_STOP;
    }
    return state_;
}

void SeqSequencer::SetTick(int tick) {
    if (!IsOpened()) return;
    tick_ = std::clamp(tick, 0, chart_->info.tickLength);
    sec_ = chart_->TickToSec(tick_);
    // Without this, the next Update() during playback would undo the jump.
    startTime_ = PlatformClock::now() - sec_;
}

void SeqSequencer::SetSec(float sec) {
    // The negated comparison also rejects NaN.
    if (!IsOpened() || !(sec >= 0)) return;
    // Limits the value before rounding, because a huge `sec` could give a tick that doesn't fit
    // into an integer.
    SetTick(static_cast<int>(std::lround(std::min<double>(chart_->SecToTick(sec), chart_->info.tickLength))));
}

void SeqSequencer::SetNormalizedTime(double fraction) {
    // The cast drops the fraction: 0.5 in a chart of 1921 ticks gives tick 960.
    if (IsOpened()) SetTick(static_cast<int>(std::clamp(fraction, 0.0, 1.0) * chart_->info.tickLength));
}

double SeqSequencer::NormalizedTime() const { return chart_ ? tick_ / chart_->info.tickLength : 0; }

// Used until a chart is opened, so that all positions are 0.
static const SEQTempo noTempo{};
static const SEQMeasure noMeasure{};

double SeqSequencer::TicksToBeats(double ticks) const { return chart_ ? ticks * chart_->info.beatPerTick : 0; }
const SEQTempo& SeqSequencer::Tempo() const { return chart_ ? chart_->TempoAt(tick_) : noTempo; }
double SeqSequencer::TicksSinceMeasure() const { return tick_ - (chart_ ? chart_->MeasureAt(tick_) : noMeasure).tick; }
double SeqSequencer::TicksSinceTempo() const { return tick_ - Tempo().tick; }
static float FractionalPart(double number) { return static_cast<float>(number - std::floor(number)); }

float SeqSequencer::Measure() const { return static_cast<float>(chart_ ? chart_->PositionInMeasures(tick_) : 0); }
float SeqSequencer::Beat() const { return static_cast<float>(TicksToBeats(tick_)); }
// With 480 ticks per beat, tick 1000 gives 40.
int SeqSequencer::TickInBeat() const { return chart_ ? Tick() % chart_->info.tickPerBeat : 0; }
float SeqSequencer::BeatInMeasure() const { return static_cast<float>(TicksToBeats(TicksSinceMeasure())); }
int SeqSequencer::TickInMeasure() const { return static_cast<int>(TicksSinceMeasure()); }
float SeqSequencer::MeasureInTempo() const { return static_cast<float>(TicksSinceTempo() * Tempo().measurePerTick); }
float SeqSequencer::BeatInTempo() const { return static_cast<float>(TicksToBeats(TicksSinceTempo())); }
int SeqSequencer::TickInTempo() const { return static_cast<int>(TicksSinceTempo()); }
float SeqSequencer::Measure01() const { return chart_ ? FractionalPart(chart_->PositionInMeasures(tick_)) : 0; }
float SeqSequencer::Beat01() const { return FractionalPart(TicksToBeats(tick_)); }
int SeqSequencer::TempoId() const { return Tempo().tempoId; }

bool SeqSequencer::ViewEvent(int tickStart, int duration, bool isSkip, int beforeStartEventId) {
    ViewEventList.clear();
    if (!IsOpened()) return false;
    // Adds in 64 bits, so that a large `duration` can't overflow.
    const int64_t tickEnd = int64_t{tickStart} + duration;
    for (int id = std::max(beforeStartEventId, 0); id < chart_->info.eventCount; ++id) {
        const auto& event = chart_->events[id];
        // Leaving the loop here requires the events to be sorted by `tick`. An event that starts
        // exactly at `tickEnd` is still included.
        if (event.tick > tickEnd) break;
        // With `isSkip` and a `tickStart` of 1000, an event that ends at 1000 stays, but one that
        // ends at 999 is left out.
        if (!isSkip || event.tickEnd >= tickStart) ViewEventList.push_back(id);
    }
    return !ViewEventList.empty();
}

}
