#include "../songs/render.h"
#include "chart.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <tuple>

namespace velmorine::content {

namespace {

std::string EncodeBigEndian(uint32_t number, int byteCount) {
    std::string encodedNumber;
    for (int i = byteCount - 1; i >= 0; i--) encodedNumber += char(number >> (8 * i));
    return encodedNumber;
}

std::string EncodeVariableLength(uint32_t number) {  // 7 bits per byte; all bytes but the last have the top bit set
    std::string encodedNumber(1, char(number & 127));
    while (number >>= 7) encodedNumber.insert(encodedNumber.begin(), char((number & 127) | 128));
    return encodedNumber;
}

struct Event {
    int tick;
    std::string bytes;
};

}

std::string WriteChart(const Score& score, const std::vector<Touch>& touches, const Difficulty& difficulty,
                       const std::string& musicFileName) {
    constexpr int songStartTick = ticksPerBar;  // the song's first beat, after a one-bar lead-in
    std::vector<Event> events;
    const auto addText = [&](const std::string& text) {
        events.push_back({0, "\xff\x01" + EncodeVariableLength(uint32_t(text.size())) + text});
    };
    const auto addNote = [&](int tick, int channel, int number, int velocity) {
        events.push_back({tick, {char(0x90 | channel), char(number), char(velocity)}});
        events.push_back({tick + 60, {char(0x80 | channel), char(number), 0}});
    };
    addText(fmt::format("layout {}", difficulty.layout));
    addText("object 1 " + musicFileName);
    for (auto& tempo : score.tempos)
        events.push_back({tempo.tick == 0 ? 0 : songStartTick + tempo.tick,
                          "\xff\x51\x03" + EncodeBigEndian(uint32_t(60e6 / tempo.beatsPerMinute + 0.5), 3)});

    // By default, notes are judged 0.1 s after their position in the chart, so the first beat of the music is delayed
    // by the same amount. `leadInSeconds` is the silence before that beat.
    const double ticksPerSecond = 8 * score.tempos[0].beatsPerMinute;
    addNote(songStartTick + int(std::lround((0.1 - leadInSeconds) * ticksPerSecond)), 13, 0, 2);
    for (auto& touch : touches)
        for (size_t i = 0; i < touch.points.size(); i++) {
            const int number = touch.points.size() == 1 ? 0 : 11 + 10 * touch.hand + (i > 0 ? 1 : 0);
            addNote(songStartTick + touch.points[i].tick, touch.points[i].lane * 12 / (difficulty.laneCount - 1),
                    number, 1);
        }
    std::ranges::sort(events, {}, [](const Event& event) { return std::tie(event.tick, event.bytes); });

    // The chart ends when the music has almost faded out.
    const int endTick =
        songStartTick + score.length + int((ringOutSeconds - 0.5) * 8 * score.tempos.back().beatsPerMinute);
    events.push_back({endTick, std::string("\xff\x2f\x00", 3)});
    std::string trackBytes;
    int previousTick = 0;
    for (auto& [tick, bytes] : events)
        trackBytes += EncodeVariableLength(uint32_t(tick - previousTick)) + bytes, previousTick = tick;
    return "MThd" + EncodeBigEndian(6, 4) + EncodeBigEndian(0, 2) + EncodeBigEndian(1, 2) +
           EncodeBigEndian(4 * ticksPerStep, 2) + "MTrk" + EncodeBigEndian(uint32_t(trackBytes.size()), 4) + trackBytes;
}

}
