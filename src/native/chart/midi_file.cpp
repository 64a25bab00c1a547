/*
 * Parses a MIDI file from memory in one pass. Read() checks the header, then hands each track to
 * ReadTrack(), which adds its notes, tempos, time signatures and texts to the same MidiFile.
 * ByteReader doesn't read past its data: it returns zeros or shortened data and sets a flag, so
 * callers can read several values before they check it. After an error, the MidiFile can hold a
 * part of the content.
 */
#include "native/chart/midi_file.h"

#include <fmt/core.h>

#include <array>
#include <limits>

namespace velmorine {

// Reads big-endian binary data. Sets `isTruncated` if the data ends too early or a number is too long.
struct ByteReader {
    std::string_view remaining;
    bool isTruncated = false;

    uint8_t ReadByte() {
        if (remaining.empty()) return isTruncated = true, 0;
        const uint8_t byte = remaining[0];
        return remaining.remove_prefix(1), byte;
    }
    uint32_t ReadNumber(int byteCount) {
        uint32_t number = 0;
        while (byteCount--) number = number << 8 | ReadByte();
        return number;
    }
    // Reads a number that is stored with seven bits per byte, in up to four bytes.
    uint32_t ReadVariableLengthNumber() {
        // Each byte except the last has its top bit set: 0x81 0x48 gives 1 * 128 + 72 = 200.
        uint32_t number = 0;
        for (int i = 0; i < 4; ++i) {
            const uint8_t byte = ReadByte();
            number = number << 7 | (byte & 0x7F);
            if (byte < 0x80) return number;
        }
        return isTruncated = true, 0;
    }
    std::string_view ReadBytes(size_t size) {
        if (size > remaining.size()) isTruncated = true, size = remaining.size();
        const auto bytes = remaining.substr(0, size);
        return remaining.remove_prefix(size), bytes;
    }
};

static std::string ReadTrack(ByteReader track, MidiFile& file) {
    // The note that is currently held for each channel and key, as an index into `file.notes`; -1 if there is none.
    std::array<std::array<int, 128>, 16> heldNotes;
    for (auto& channel : heldNotes) channel.fill(-1);
    int64_t tick = 0;
    const auto endNote = [&](int& note) {
        if (note >= 0) file.notes[note].duration = static_cast<int>(tick) - file.notes[note].tick;
        note = -1;
    };
    uint8_t status = 0;
    for (bool isAtEnd = false; !isAtEnd;) {
        tick += track.ReadVariableLengthNumber();
        // The sum is 64 bits wide, so that it can be checked before it is narrowed to int.
        if (tick > std::numeric_limits<int>::max()) return "a track is too long";
        if (track.remaining.empty()) track.isTruncated = true;
        if (track.isTruncated) break;
        // A data byte here means that the previous status applies again. That works only for
        // channel messages (0x80 to 0xEF), not after a meta event.
        if (static_cast<uint8_t>(track.remaining[0]) >= 0x80) status = track.ReadByte();
        else if (status < 0x80 || status >= 0xF0) return fmt::format("a stray byte at tick {}", tick);
        const int currentTick = static_cast<int>(tick);
        if (status < 0xF0) {
            const uint8_t key = track.ReadByte() & 0x7F;
            // Messages 0xC0 to 0xDF have one data byte, the other channel messages have two.
            const uint8_t velocity = (status & 0xE0) == 0xC0 ? 0 : track.ReadByte() & 0x7F;
            if ((status & 0xE0) != 0x80) continue;  // ignores everything but the start and end of notes
            const uint8_t channel = status & 0x0F;
            // A second start of a held key ends the first note, so each key holds at most one. A
            // start with velocity 0 counts as an end.
            endNote(heldNotes[channel][key]);
            if (status < 0x90 || velocity == 0) continue;
            heldNotes[channel][key] = static_cast<int>(file.notes.size());
            file.notes.push_back({currentTick, 0, channel, key, velocity});
        } else if (status == 0xFF) {
            const uint8_t kind = track.ReadByte();
            // The data gets its own reader, so the track continues right after it, however much of
            // it is used.
            ByteReader data{track.ReadBytes(track.ReadVariableLengthNumber())};
            if (kind == 0x2F) isAtEnd = true;
            if (kind >= 0x01 && kind <= 0x07) file.texts.emplace_back(data.remaining);
            // If several tempos have the same tick, the last one read applies, even across tracks.
            if (kind == 0x51 && data.remaining.size() == 3)
                file.tempos[currentTick] = static_cast<int>(data.ReadNumber(3));
            if (kind == 0x58 && data.remaining.size() >= 2) {
                // The denominator is stored as a power of two: 3 stands for 8.
                const int numerator = data.ReadByte(), power = data.ReadByte();
                if (numerator == 0 || power > 6) return fmt::format("invalid time signature at tick {}", tick);
                file.timeSignatures[currentTick] = {numerator, 1 << power};
            }
        } else if (status == 0xF0 || status == 0xF7) {
            track.ReadBytes(track.ReadVariableLengthNumber());
        } else {
            return fmt::format("a stray byte at tick {}", tick);
        }
        if (track.isTruncated) break;
    }
    if (track.isTruncated) return "a track is cut off";
    // Notes that are still held last until the end of their track.
    for (auto& channel : heldNotes)
        for (int& note : channel) endNote(note);
    file.length = std::max(file.length, static_cast<int>(tick));
    return {};
}

std::string MidiFile::Read(std::string_view bytes) {
    ByteReader fileReader{bytes};
    if (fileReader.ReadBytes(4) != "MThd") return "not a MIDI file";
    ByteReader headerReader{fileReader.ReadBytes(fileReader.ReadNumber(4))};
    const uint32_t format = headerReader.ReadNumber(2), trackCount = headerReader.ReadNumber(2),
                   division = headerReader.ReadNumber(2);
    if (fileReader.isTruncated || headerReader.isTruncated) return "the file is cut off";
    if (format > 1) return fmt::format("MIDI format {} isn't supported, only 0 and 1", format);
    if (division == 0 || division >= 0x8000)
        return "SMPTE timing isn't supported: save the file with ticks per quarter note";
    ticksPerBeat = static_cast<int>(division);
    for (uint32_t readTrackCount = 0; readTrackCount < trackCount;) {
        const auto chunkType = fileReader.ReadBytes(4);
        const ByteReader chunkReader{fileReader.ReadBytes(fileReader.ReadNumber(4))};
        if (fileReader.isTruncated) return "the file is cut off";
        // Chunks of other types are skipped and don't count as tracks. The loop still ends, at the
        // latest when the file runs out of data.
        if (chunkType != "MTrk") continue;
        ++readTrackCount;
        if (auto error = ReadTrack(chunkReader, *this); !error.empty()) return error;
    }
    return {};
}

}
