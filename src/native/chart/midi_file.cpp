#include "native/chart/midi_file.h"

#include <fmt/core.h>

#include <array>
#include <limits>

namespace velmorine {

// Reads binary data from start to end. Reading past the end returns zeros and sets `cut`.
struct Bytes {
    std::string_view rest;
    bool cut = false;

    uint8_t Next() {
        if (rest.empty()) return cut = true, 0;
        const uint8_t byte = rest[0];
        return rest.remove_prefix(1), byte;
    }
    uint32_t Number(int size) {
        uint32_t number = 0;
        while (size--) number = number << 8 | Next();
        return number;
    }
    uint32_t VariableNumber() {  // seven bits per byte, at most four bytes
        uint32_t number = 0;
        for (int i = 0; i < 4; ++i) {
            const uint8_t byte = Next();
            number = number << 7 | (byte & 0x7F);
            if (byte < 0x80) return number;
        }
        return cut = true, 0;
    }
    std::string_view Take(size_t size) {
        if (size > rest.size()) cut = true, size = rest.size();
        const auto taken = rest.substr(0, size);
        return rest.remove_prefix(size), taken;
    }
};

static std::string ReadTrack(Bytes track, MidiFile& file) {
    std::array<std::array<int, 128>, 16> sounding;  // by channel and key: index of the note that is still held, or -1
    for (auto& channel : sounding) channel.fill(-1);
    int64_t tick = 0;
    const auto end = [&](int& note) {
        if (note >= 0) file.notes[note].duration = static_cast<int>(tick) - file.notes[note].tick;
        note = -1;
    };
    uint8_t status = 0;
    for (bool ended = false; !ended;) {
        tick += track.VariableNumber();
        if (tick > std::numeric_limits<int>::max()) return "a track is too long";
        if (track.rest.empty()) track.cut = true;
        if (track.cut) break;
        if (static_cast<uint8_t>(track.rest[0]) >= 0x80) status = track.Next();
        else if (status < 0x80 || status >= 0xF0) return fmt::format("a stray byte at tick {}", tick);
        const int now = static_cast<int>(tick);
        if (status < 0xF0) {
            const uint8_t first = track.Next() & 0x7F;
            const uint8_t second = (status & 0xE0) == 0xC0 ? 0 : track.Next() & 0x7F;
            if ((status & 0xE0) != 0x80) continue;  // neither the start nor the end of a note
            const uint8_t channel = status & 0x0F;
            end(sounding[channel][first]);
            if (status < 0x90 || second == 0) continue;
            sounding[channel][first] = static_cast<int>(file.notes.size());
            file.notes.push_back({now, 0, channel, first, second});
        } else if (status == 0xFF) {
            const uint8_t kind = track.Next();
            Bytes data{track.Take(track.VariableNumber())};
            if (kind == 0x2F) ended = true;
            if (kind >= 0x01 && kind <= 0x07) file.texts.emplace_back(data.rest);
            if (kind == 0x51 && data.rest.size() == 3) file.tempos[now] = static_cast<int>(data.Number(3));
            if (kind == 0x58 && data.rest.size() >= 2) {
                const int numerator = data.Next(), power = data.Next();
                if (numerator == 0 || power > 6) return fmt::format("invalid time signature at tick {}", tick);
                file.signatures[now] = {numerator, 1 << power};
            }
        } else if (status == 0xF0 || status == 0xF7) {
            track.Take(track.VariableNumber());
        } else {
            return fmt::format("a stray byte at tick {}", tick);
        }
        if (track.cut) break;
    }
    if (track.cut) return "a track is cut off";
    for (auto& channel : sounding)
        for (int& note : channel) end(note);
    file.length = std::max(file.length, static_cast<int>(tick));
    return {};
}

std::string MidiFile::Read(std::string_view bytes) {
    Bytes all{bytes};
    if (all.Take(4) != "MThd") return "not a MIDI file";
    Bytes header{all.Take(all.Number(4))};
    const uint32_t format = header.Number(2), tracks = header.Number(2), division = header.Number(2);
    if (all.cut || header.cut) return "the file is cut off";
    if (format > 1) return fmt::format("MIDI format {} isn't supported, only 0 and 1", format);
    if (division == 0 || division >= 0x8000) return "times must be in beats, not in seconds";
    ticksPerBeat = static_cast<int>(division);
    for (uint32_t read = 0; read < tracks;) {
        const auto kind = all.Take(4);
        const Bytes chunk{all.Take(all.Number(4))};
        if (all.cut) return "the file is cut off";
        if (kind != "MTrk") continue;
        ++read;
        if (auto fault = ReadTrack(chunk, *this); !fault.empty()) return fault;
    }
    return {};
}

}
