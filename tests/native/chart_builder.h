/*
 * Assembles MIDI files in memory, so that tests can describe a chart in a few chained calls.
 * Events are kept per track with absolute ticks, sorted as they are added, and turned into the
 * delta times of the format only when the bytes are requested. Track() must come first, because
 * the other calls add to the latest track.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace velmorine {

// Builds small chart files. Events can be added to a track in any order.
class ChartBuilder {
public:
    ChartBuilder& Track(int length) { return tracks_.push_back({length, {}}), *this; }
    ChartBuilder& Note(int tick, int channel, int kind, int object = 0, int duration = 60) {
        // The object is stored as velocity plus one, because a note-on with velocity 0 means
        // note-off in MIDI.
        Put(tick, {static_cast<char>(0x90 | channel), static_cast<char>(kind), static_cast<char>(object + 1)});
        return Put(tick + duration, {static_cast<char>(0x80 | channel), static_cast<char>(kind), 0});
    }
    ChartBuilder& Tempo(int tick, int microseconds) {
        return Put(tick, "\xFF\x51\x03" + EncodeNumber(microseconds, 3));
    }
    ChartBuilder& Signature(int tick, int beats, int power) {
        // The braces build the string byte by byte, so a zero among the values doesn't end it. The
        // power is the exponent of the denominator: 2 stands for quarters.
        return Put(tick, {'\xFF', 0x58, 4, static_cast<char>(beats), static_cast<char>(power), 24, 8});
    }
    // The length takes a single byte here, so the text can have at most 127 characters.
    ChartBuilder& Text(const std::string& text) {
        return Put(0, "\xFF\x01" + std::string(1, static_cast<char>(text.size())) + text);
    }
    ChartBuilder& Put(int tick, const std::string& event);
    std::string Bytes(int ticksPerBeat = 480) const;

    static std::string EncodeNumber(uint32_t number, int size);

private:
    struct Events {
        int length;
        std::vector<std::pair<int, std::string>> list;
    };
    std::vector<Events> tracks_;
};

// Writes the highest byte first, as MIDI expects: 1,000,000 in 3 bytes becomes 0F 42 40.
inline std::string ChartBuilder::EncodeNumber(uint32_t number, int size) {
    std::string bytes;
    while (size--) bytes += static_cast<char>(number >> 8 * size);
    return bytes;
}

inline ChartBuilder& ChartBuilder::Put(int tick, const std::string& event) {
    auto& list = tracks_.back().list;
    auto position = list.end();
    while (position != list.begin() && position[-1].first > tick) --position;
    list.insert(position, {tick, event});
    return *this;
}

inline std::string ChartBuilder::Bytes(int ticksPerBeat) const {
    std::string bytes = "MThd" + EncodeNumber(6, 4) + EncodeNumber(1, 2) +
                        EncodeNumber(static_cast<uint32_t>(tracks_.size()), 2) + EncodeNumber(ticksPerBeat, 2);
    for (auto& track : tracks_) {
        std::string events;
        int lastTick = 0;
        // Writes the delta in groups of 7 bits, where the high bit says that more follow: 480
        // becomes 83 60. Ticks mustn't decrease, or the unsigned delta would wrap around.
        const auto addEvent = [&](int tick, const std::string& event) {
            const uint32_t delta = tick - lastTick;
            for (int shift = 21; shift > 0; shift -= 7)
                if (delta >> shift) events += static_cast<char>(0x80 | (delta >> shift & 0x7F));
            events += static_cast<char>(delta & 0x7F);
            events += event;
            lastTick = tick;
        };
        for (auto& [tick, event] : track.list) addEvent(tick, event);
        addEvent(track.length, {'\xFF', 0x2F, 0});
        bytes += "MTrk" + EncodeNumber(static_cast<uint32_t>(events.size()), 4) + events;
    }
    return bytes;
}

}
