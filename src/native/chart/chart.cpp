/*
 * Turns a parsed MIDI file into the record arrays of a chart, and converts between ticks, seconds
 * and measures. The order of the steps matters: events need the finished sections for their times
 * in seconds, and the finished measures for their grouping. The records point into strings and
 * vectors that the Chart itself owns. These must not change afterwards, and the records of a
 * copied Chart would still point into the original.
 */
#include "native/chart/chart.h"

#include "native/chart/seq.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace velmorine {

static constexpr int channelCount = 16;
static constexpr int fourLanes = 104, sevenLanes = 107, thirteenLanes = 113;  // values of SEQInfo::type
static constexpr size_t maxEvents = 100'000, maxMeasures = 100'000;
// Limits that protect the game from invalid charts; tempos are in beats per minute.
static constexpr double maxChartSeconds = 3600, minTempo = 10, maxTempo = 1000;

// On failure, `error` holds the message and the result is null; on success, `error` is empty.
std::shared_ptr<const Chart> Chart::Read(std::string_view bytes, std::string path, std::string& error) {
    MidiFile file;
    auto chart = std::make_shared<Chart>();
    chart->path_ = std::move(path);
    error = file.Read(bytes);
    if (error.empty()) error = chart->BuildFrom(file);
    return error.empty() ? chart : nullptr;
}

std::string Chart::BuildFrom(MidiFile& file) {
    if (file.length == 0) return "the chart is empty";
    if (file.notes.size() + file.tempos.size() + file.timeSignatures.size() > maxEvents)
        return "the chart has too many events";
    info.layout = seq::SEQ_DATA_LAYOUT_VER_LAST_SEQUENCIAL;
    info.tickLength = file.length;
    info.tickPerBeat = file.ticksPerBeat;
    info.beatPerTick = 1.0 / file.ticksPerBeat;
    // Rounds up, so that a beat that has only begun counts too: with 480 ticks per beat, 960 ticks
    // are 2 beats and 961 ticks are 3.
    info.beatCount = (file.length - 1) / file.ticksPerBeat + 1;
    info.type = fourLanes;
    info.path = path_.c_str();
    info.pathLen = static_cast<int>(path_.size());
    if (auto error = BuildSections(file); !error.empty()) return error;
    if (auto error = BuildObjects(file); !error.empty()) return error;
    BuildEvents(file);
    info.tempoCount = static_cast<int>(tempos.size());
    info.objectCount = static_cast<int>(objects.size());
    info.channelCount = static_cast<int>(channels.size());
    info.eventCount = static_cast<int>(events.size());
    info.measureCount = static_cast<int>(measures.size());
    info.secLength = tempos.back().secEnd;
    return {};
}

// Divides the chart into sections with a constant tempo and time signature.
std::string Chart::BuildSections(MidiFile& file) {
    auto tempo = file.tempos.begin();
    auto timeSignature = file.timeSignatures.begin();
    int microsecondsPerBeat = 60'000'000 / seq::SEQ_DEFAULT_BEAT_PER_MINUTE;
    int ticksPerMeasure = seq::SEQ_DEFAULT_BEAT_PER_MEASURE * file.ticksPerBeat;
    int64_t nextMeasureTick = 0;
    constexpr double secondsPerMinute = seq::SEQ_TIME_SEC_PER_MINUTE;
    double sec = 0;
    for (int tick = 0; tick < file.length;) {
        // Changes at the section's first tick already apply to it, so one at tick 0 replaces the
        // default. The remaining changes lie after `tick`, so `endTick` is greater than `tick` and
        // the loop advances.
        for (; tempo != file.tempos.end() && tempo->first <= tick; ++tempo) microsecondsPerBeat = tempo->second;
        for (; timeSignature != file.timeSignatures.end() && timeSignature->first <= tick; ++timeSignature) {
            // A beat is a quarter note: with 480 ticks per beat, 6/8 gives 6 * 4 * 480 / 8 = 1440
            // ticks, or 3 beats.
            ticksPerMeasure =
                timeSignature->second.numerator * 4 * file.ticksPerBeat / timeSignature->second.denominator;
            // A new time signature begins a new measure at once, even if this cuts the current one
            // short.
            nextMeasureTick = tick;
        }
        const double secPerBeat = microsecondsPerBeat * 1e-6, secPerTick = secPerBeat / file.ticksPerBeat;
        const double beatsPerMeasure = 1.0 * ticksPerMeasure / file.ticksPerBeat;
        // This also rejects a tempo of 0 from the file, which would cause divisions by zero below.
        if (secPerBeat < secondsPerMinute / maxTempo || secPerBeat > secondsPerMinute / minTempo)
            return fmt::format("the tempo at tick {} isn't between {} and {} beats per minute", tick, minTempo,
                               maxTempo);
        // The integer division can round down to 0, as for 1/64 with 8 ticks per beat. The loop
        // over the measures couldn't advance then.
        if (ticksPerMeasure == 0) return fmt::format("the measure at tick {} has no length", tick);

        int endTick = file.length;
        if (tempo != file.tempos.end()) endTick = std::min(endTick, tempo->first);
        if (timeSignature != file.timeSignatures.end()) endTick = std::min(endTick, timeSignature->first);
        const double secEnd = sec + (endTick - tick) * secPerTick;
        if (secEnd > maxChartSeconds) return "the chart is longer than an hour";

        const int id = static_cast<int>(tempos.size());
        const bool startsInMeasure = nextMeasureTick > tick;  // whether the section starts in the middle of a measure
        // A measure that is already running belongs to this section too. With measures at ticks 0
        // and 1920 and a tempo change at tick 2400, the new section starts with measure 1, which
        // both sections count.
        const int firstMeasure = static_cast<int>(measures.size()) - startsInMeasure;
        for (; nextMeasureTick < endTick; nextMeasureTick += ticksPerMeasure) {
            if (measures.size() == maxMeasures) return "the chart has too many measures";
            measures.push_back({static_cast<int>(measures.size()), id, static_cast<int>(nextMeasureTick), 0, 0});
        }
        // The records hold rounded floats, but `sec` goes on as a double, so rounding errors don't
        // add up over the sections. `beatPerMeasure` is rounded to at least 1: 7/8 has 3.5 beats
        // and gets 4.
        tempos.push_back({.tick = tick,
                          .tickEnd = endTick,
                          .sec = static_cast<float>(sec),
                          .secEnd = static_cast<float>(secEnd),
                          .beatPerMinute = secondsPerMinute / secPerBeat,
                          .beatPerMeasure = std::max(1, static_cast<int>(std::lround(beatsPerMeasure))),
                          .measurePerBeat = 1 / beatsPerMeasure,
                          .measurePerTick = 1.0 / ticksPerMeasure,
                          .tickPerMeasure = ticksPerMeasure,
                          .beatPerSec = 1 / secPerBeat,
                          .secPerBeat = secPerBeat,
                          .tickPerSec = 1 / secPerTick,
                          .secPerTick = secPerTick,
                          .measurePerSec = 1 / (secPerBeat * beatsPerMeasure),
                          .secPerMeasure = secPerBeat * beatsPerMeasure,
                          .measureStart = firstMeasure,
                          .measureCount = static_cast<int>(measures.size()) - firstMeasure,
                          .tempoId = id});
        tick = endTick;
        sec = secEnd;
    }
    return {};
}

// Reads text events such as "layout 107" and "object 1 the text". Other text events are ignored.
std::string Chart::BuildObjects(MidiFile& file) {
    // Takes a number and the space after it off the front of the text: "1 kick" gives 1 and leaves
    // "kick". Returns -1 if there is no number, or if another character follows it directly, as in
    // "12a".
    const auto parseNextNumber = [](std::string_view& text) {
        int value = -1;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
        const bool isNumber = end == text.data() + text.size() || *end == ' ';
        text.remove_prefix(std::min<size_t>(end - text.data() + 1, text.size()));
        return isNumber ? value : -1;
    };
    for (std::string_view text : file.texts) {
        while (!text.empty() && static_cast<uint8_t>(text.back()) <= ' ') text.remove_suffix(1);
        if (text.starts_with("layout ")) {
            text.remove_prefix(7);
            info.type = parseNextNumber(text);
            if (info.type != fourLanes && info.type != sevenLanes && info.type != thirteenLanes)
                return "the layout must be 104, 107 or 113";
        } else if (text.starts_with("object ")) {
            text.remove_prefix(7);
            const int id = parseNextNumber(text);
            // Notes select an object by their velocity minus 1, and the velocity of a note is from
            // 1 to 127.
            if (id < 0 || id > 126) return "the number of an object must be from 0 to 126";
            objectTexts_[id] = text;
        }
    }
    // The map keeps its strings in place, so these pointers stay valid. If an ID occurs twice, the
    // later text wins.
    for (auto& [id, text] : objectTexts_)
        objects.push_back({.dataLen = static_cast<int>(text.size()), .data = text.c_str(), .objectId = id});
    return {};
}

// Converts the notes to events, sorted by time, then by their kind (the MIDI key), then by their lane (the MIDI
// channel).
void Chart::BuildEvents(MidiFile& file) {
    // Notes arrive track by track, so they aren't in time order yet, which the division into
    // measures below relies on.
    std::sort(file.notes.begin(), file.notes.end(), [](const MidiFile::Note& a, const MidiFile::Note& b) {
        return std::tie(a.tick, a.key, a.channel, a.velocity) < std::tie(b.tick, b.key, b.channel, b.velocity);
    });
    channels.resize(channelCount);
    events.reserve(file.notes.size());
    for (auto& note : file.notes) {
        const int end = note.tick + note.duration;
        events.push_back({.tick = note.tick,
                          .duration = note.duration,
                          .channelId = note.channel,
                          .objectId = note.velocity - 1,
                          .property = note.key,
                          .eventId = static_cast<int>(events.size()),
                          .tickEnd = end,
                          .sec = static_cast<float>(TickToSec(note.tick)),
                          .secEnd = static_cast<float>(TickToSec(end)),
                          .indexInChannel = channels[note.channel].eventCount++});
    }
    eventsByChannel_.resize(events.size());
    // Each channel gets a consecutive part of one shared array. If channel 0 has 2 events and
    // channel 1 has 3, their parts start at 0 and 2, and the second event of channel 1 lands at
    // position 3.
    const SEQEvent** channelEvents = eventsByChannel_.data();
    for (int id = 0; id < channelCount; ++id) {
        channels[id].channelId = id;
        channels[id].events = channelEvents;
        channelEvents += channels[id].eventCount;
    }
    for (auto& event : events)
        eventsByChannel_[channels[event.channelId].events - eventsByChannel_.data() + event.indexInChannel] = &event;
    auto event = events.begin();
    for (size_t i = 0; i < measures.size(); ++i) {
        // A measure without events gets the ID of the next event and a count of 0. The last
        // measure takes all remaining events, including those at the very end of the chart.
        measures[i].eventStartId = static_cast<int>(event - events.begin());
        while (event != events.end() && (i + 1 == measures.size() || event->tick < measures[i + 1].tick)) ++event;
        measures[i].eventCount = static_cast<int>(event - events.begin()) - measures[i].eventStartId;
    }
}

// Returns the last record that starts at or before `time`. If there is none, returns the first record.
template <class Record, class TimeField>
static const Record& FindRecord(const std::vector<Record>& records, TimeField timeField, double time) {
    // The search skips the first record, so `next[-1]` exists even for earlier times; this needs
    // at least one record. For records at 0 and 960, time 959 finds the first and 960 the second.
    const auto next =
        std::upper_bound(records.begin() + 1, records.end(), time,
                         [&](double searchedTime, auto& record) { return searchedTime < record.*timeField; });
    return next[-1];
}

const SEQTempo& Chart::TempoAt(double tick) const { return FindRecord(tempos, &SEQTempo::tick, tick); }
const SEQMeasure& Chart::MeasureAt(double tick) const { return FindRecord(measures, &SEQMeasure::tick, tick); }

double Chart::TickToSec(double tick) const {
    // At 120 beats per minute and 480 ticks per beat, a section that starts at tick 960 and second
    // 1 puts tick 1440 at 1 + 480 * 0.5 / 480 = 1.5 seconds.
    const auto& tempo = TempoAt(tick);
    return tempo.sec + (tick - tempo.tick) * tempo.secPerTick;
}

double Chart::SecToTick(double sec) const {
    const auto& tempo = FindRecord(tempos, &SEQTempo::sec, sec);
    return tempo.tick + (sec - tempo.sec) * tempo.tickPerSec;
}

double Chart::PositionInMeasures(double tick) const {
    // The section in which the measure starts is enough, because the ticks per measure change only
    // where a new measure begins. With 1920 ticks per measure, tick 2400 is at 1 + 480 / 1920 =
    // 1.25.
    const auto& measure = MeasureAt(tick);
    return measure.measureId + (tick - measure.tick) * tempos[measure.tempoId].measurePerTick;
}

}
