#include "../songs/record.h"
#include "chart.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <tuple>

namespace velmorine::content {

namespace {

std::string BigEndian(uint32_t number, int bytes) {
    std::string text;
    for (int i = bytes - 1; i >= 0; i--) text += char(number >> (8 * i));
    return text;
}

std::string VariableLength(uint32_t number) {  // 7 bits per byte; all bytes but the last have the top bit set
    std::string text(1, char(number & 127));
    while (number >>= 7) text.insert(text.begin(), char((number & 127) | 128));
    return text;
}

struct Event {
    int tick;
    std::string bytes;
};

}

std::string WriteChart(const Score& score, const std::vector<Touch>& touches, const Difficulty& difficulty,
                       const std::string& sound) {
    constexpr int songStart = ticksPerBar;  // the song's first beat, after a one-bar lead-in
    std::vector<Event> events;
    const auto addText = [&](const std::string& words) {
        events.push_back({0, "\xff\x01" + VariableLength(uint32_t(words.size())) + words});
    };
    const auto addNote = [&](int tick, int channel, int number, int velocity) {
        events.push_back({tick, {char(0x90 | channel), char(number), char(velocity)}});
        events.push_back({tick + 60, {char(0x80 | channel), char(number), 0}});
    };
    addText(fmt::format("layout {}", difficulty.layout));
    addText("object 1 " + sound);
    for (auto& tempo : score.tempos)
        events.push_back({tempo.tick == 0 ? 0 : songStart + tempo.tick,
                          "\xff\x51\x03" + BigEndian(uint32_t(60e6 / tempo.beatsPerMinute + 0.5), 3)});

    // Notes are judged 0.1 s after their position in the chart, so the first beat of the music is delayed by the same
    // time. `leadIn` is the silence before that beat.
    const double ticksPerSecond = 8 * score.tempos[0].beatsPerMinute;
    addNote(songStart + int(std::lround((0.1 - leadIn) * ticksPerSecond)), 13, 0, 2);
    for (auto& touch : touches)
        for (size_t i = 0; i < touch.points.size(); i++) {
            const int number = touch.points.size() == 1 ? 0 : 11 + 10 * touch.hand + (i > 0 ? 1 : 0);
            addNote(songStart + touch.points[i].tick, touch.points[i].lane * 12 / (difficulty.lanes - 1), number, 1);
        }
    std::ranges::sort(events, {}, [](const Event& event) { return std::tie(event.tick, event.bytes); });

    // The chart ends when the music has almost faded out.
    const int endTick = songStart + score.length + int((ringOut - 0.5) * 8 * score.tempos.back().beatsPerMinute);
    events.push_back({endTick, std::string("\xff\x2f\x00", 3)});
    std::string track;
    int previousTick = 0;
    for (auto& [tick, bytes] : events)
        track += VariableLength(uint32_t(tick - previousTick)) + bytes, previousTick = tick;
    return "MThd" + BigEndian(6, 4) + BigEndian(0, 2) + BigEndian(1, 2) + BigEndian(4 * ticksPerStep, 2) +  //
           "MTrk" + BigEndian(uint32_t(track.size()), 4) + track;
}

}
