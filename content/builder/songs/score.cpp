#include "score.h"

#include "../words.h"
#include "harmony.h"
#include "pattern.h"
#include "source.h"

#include <fmt/core.h>

#include <algorithm>
#include <optional>
#include <stdexcept>

namespace velmorine::content {

namespace {

[[noreturn]] void Fail(const std::string& what) { throw std::runtime_error(what); }

class Writer {
public:
    explicit Writer(const Source& source) : source_(source) {
        const auto head = [&](const char* word, double otherwise) {
            return source.head.contains(word) ? Number(Words(source.head.at(word)).at(0)) : otherwise;
        };
        transpose_ = int(head("transpose", 0)), swing_ = head("swing", 50) / 50 - 1;
        score_.loops = source.head.contains("loops"), score_.cut = source.head.contains("cut");
        AddTempo(0, head("tempo", 120));
        for (auto& words : source.parts) score_.parts.push_back(ReadPart(words));
        for (auto& [groove, lines] : source.grooves)
            for (auto& [part, steps] : lines)
                if (!score_.Find(part)) Fail(fmt::format("groove {}: there is no part {}", groove, part));
        for (auto& name : source.order) try {
                AddSection(name, source.sections.at(name));
            } catch (const std::exception& error) { Fail(fmt::format("section {}: {}", name, error.what())); }
    }
    Score Take() { return std::move(score_); }

private:
    void AddTempo(int at, double tempo) {
        if (score_.tempos.empty() || score_.tempos.back().beatsPerMinute != tempo) score_.tempos.push_back({at, tempo});
    }

    void AddSection(const std::string& name, const Source::Lines& lines) {
        const auto get = [&](const char* word) { return lines.contains(word) ? lines.at(word) : std::string(); };
        bars_ = int(Number(Words(get("bars")).at(0)));
        begin_ = score_.length;
        shift_ = transpose_ + (get("transpose").empty() ? 0 : int(Number(Words(get("transpose")).at(0))));
        loud_ = Ramp(get("loud").empty() ? "0.8" : get("loud"));
        score_.sections.push_back({.name = name, .at = begin_, .bars = bars_, .taps = get("taps")});
        if (const auto tempo = get("tempo"); !tempo.empty()) {
            const Ramp ramp(tempo);
            const int beats = ramp.from == ramp.to ? 1 : bars_ * 4;
            for (int beat = 0; beat < beats; beat++)
                AddTempo(begin_ + beat * 4 * ticksPerStep, ramp.At(beats == 1 ? 0 : double(beat) / (beats - 1)));
        }
        ReadChords(get("chords"));

        const auto grooves = get("groove").empty() ? std::vector<std::string>() : Measures(get("groove"), bars_);
        for (auto& groove : grooves)
            if (groove != "." && !source_.grooves.contains(groove)) Fail("there is no groove " + groove);
        for (auto& part : score_.parts) try {
                const std::string own = get(part.name.c_str());
                if (part.kind == Part::Melody) {
                    if (!own.empty()) PlayMelody(part, Words(own));
                    continue;
                }
                std::string steps;
                if (!own.empty()) {
                    for (auto& measure : Measures(own, bars_)) steps += Steps(measure);
                } else {
                    for (size_t bar = 0; bar < grooves.size(); bar++) {
                        const auto groove = source_.grooves.find(grooves[bar]);
                        const bool has = groove != source_.grooves.end() && groove->second.contains(part.name);
                        steps += Steps(has ? Measures(groove->second.at(part.name), int(bar) + 1)[bar] : ".");
                    }
                }
                if (!steps.empty()) PlayPattern(part, steps);
            } catch (const std::exception& error) { Fail(fmt::format("{}: {}", part.name, error.what())); }
        score_.length += bars_ * ticksPerBar;
    }

    void ReadChords(const std::string& line) {  // one per bar, or "C,G" for two halves
        chords_.clear();
        if (line.empty()) return;
        for (auto& measure : Measures(line, bars_)) {
            std::string signs = measure;
            std::ranges::replace(signs, ',', ' ');
            const auto words = Words(signs);
            for (size_t step = 0; step < 16; step++) {
                auto chord = ReadChord(words[step * words.size() / 16]);
                if (!chord) Fail(fmt::format("unknown chord {}", measure));
                chord->root = (chord->root + shift_ + 48) % 12, chord->bass = (chord->bass + shift_ + 48) % 12;
                chords_.push_back(*chord);
            }
        }
    }

    const Chord& ChordAt(size_t step) const {
        if (chords_.empty()) Fail("this section needs a line with chords");
        return chords_[std::min(step, chords_.size() - 1)];
    }
    bool Changes(size_t step) const { return step > 0 && ChordAt(step) != ChordAt(step - 1); }

    int TickOf(int step) const {  // with swing, every other step is late
        return begin_ + step * ticksPerStep + (step % 2 ? int(swing_ * ticksPerStep) : 0);
    }
    void Play(Part& part, int step, int steps, int pitch, double velocity, bool accent = false, bool joined = false) {
        const double beat = step % 16 == 0 ? 1.05 : step % 4 ? 0.95 : 1;
        const double loud = (0.4 + 0.6 * loud_.At(double(step) / (16 * bars_))) * velocity * beat;
        part.played.push_back({.at = TickOf(step),
                               .length = TickOf(step + steps) - TickOf(step),
                               .pitch = pitch,
                               .velocity = std::clamp(loud, 0.05, 1.0),
                               .accent = accent,
                               .joined = joined});
    }

    // Reads notes such as "e5:2 g a:4! | ~b …". The octave and the length in sixteenths apply until they change. "_" is
    // a rest, "-" extends the previous note, "!" and "?" are loud and soft, and "~" joins a note to the previous one.
    void PlayMelody(Part& part, const std::vector<std::string>& words) {
        if (words[0] == "copy" || words[0] == "below") return Follow(part, words);
        if (words[0] == ".") return;
        int step = 0, length = 2, octave = 4;
        for (auto& word : words) {
            if (word == "|") {
                if (step % 16) Fail(fmt::format("bar {} ends after {} of 16 sixteenths", step / 16 + 1, step % 16));
                continue;
            }
            std::string_view rest = word;
            const bool joined = rest[0] == '~';
            if (joined) rest.remove_prefix(1);
            std::optional<int> pitch;
            const char sign = rest[0];
            if (sign == '_' || sign == '-') rest.remove_prefix(1);
            else if (pitch = ReadPitchClass(rest); !pitch) Fail(fmt::format("invalid note {}", word));
            if (!rest.empty() && std::isdigit(rest[0])) octave = rest[0] - '0', rest.remove_prefix(1);
            double strength = 0.85;
            if (rest.ends_with('!') || rest.ends_with('?'))
                strength = rest.back() == '!' ? 1 : 0.65, rest.remove_suffix(1);
            if (rest.starts_with(':')) length = int(Number(std::string(rest.substr(1)))), rest = {};
            if (!rest.empty() || length < 1) Fail(fmt::format("invalid note {}", word));
            if (pitch) {
                Play(part, step, length, 12 * (octave + 1) + *pitch + shift_, strength, strength == 1, joined);
            } else if (sign == '-') {
                if (part.played.empty()) Fail("\"-\" needs a note before it");
                part.played.back().length = TickOf(step + length) - part.played.back().at;
            }
            step += length;
        }
        if (step != 16 * bars_) Fail(fmt::format("{} sixteenths instead of {} × 16", step, bars_));
    }

    // "copy PART -12" plays the same notes 12 semitones lower. "below PART" sings the next note of the chord that is at
    // least a third lower.
    void Follow(Part& part, const std::vector<std::string>& words) {
        const auto other = std::ranges::find(score_.parts, words.at(1), &Part::name);
        if (other == score_.parts.end() || &*other >= &part) Fail("no earlier part is called " + words[1]);
        for (ScoreNote note : other->played) {
            if (note.at < begin_) continue;
            if (words[0] == "copy") {
                note.pitch += words.size() > 2 ? int(Number(words[2])) : 0;
            } else {
                const Chord& chord = ChordAt(size_t((note.at - begin_) / ticksPerStep));
                int pitch = note.pitch - 3;
                const auto fits = [&] {  // doesn't clash with the chord or with other parts
                    return chord.Has(pitch) && !chord.Has(pitch - 1) && !Rubs(pitch, note.at, note.at + note.length);
                };
                while (pitch > note.pitch - 9 && !fits()) pitch--;
                note.pitch = pitch;
            }
            part.played.push_back(note);
        }
    }

    // In a pattern, "x" plays a note or the whole chord, "X" loudly, "o" softly; "-" sustains it, and "." is a rest. A
    // digit plays a single note of the chord, counted from the lowest. For the bass, "1" is the root, "3", "5", "7" and
    // "8" are intervals above it, and "<" leads to the next root.
    void PlayPattern(Part& part, const std::string& steps) {
        for (size_t step = 0; step < steps.size(); step++) {
            const char sign = steps[step];
            const bool tonal = part.kind != Part::Drum;
            const bool again = tonal && sign == '-' && Changes(step);  // sustained chords follow the harmony
            if (sign == '.' || (sign == '-' && !again)) continue;
            size_t end = step + 1;
            while (end < steps.size() && steps[end] == '-' && !(tonal && Changes(end))) end++;
            char hit = sign;
            for (size_t back = step; hit == '-' && back > 0;) hit = steps[--back];
            if (hit == '.' || hit == '-') continue;
            const double velocity = hit == 'X' ? 1 : hit == 'o' ? 0.55 : 0.8;
            const auto play = [&](int pitch) { Play(part, int(step), int(end - step), pitch, velocity, hit == 'X'); };
            if (part.kind == Part::Drum) play(0);
            if (part.kind == Part::Bass) play(BassNote(step, end, hit));
            if (part.kind == Part::Chords) {
                const Chord& chord = ChordAt(step);
                auto& [held, hand] = hands_[part.name];
                if (hand.empty() || held != chord)
                    hand = Voice(held = chord, size_t(part.notes), int(part.around), hand);
                auto voicing = hand;
                if (part.open && voicing.size() > 2) voicing[voicing.size() - 2] -= 12;
                std::ranges::sort(voicing);
                const size_t count = voicing.size();
                if (hit >= '1' && hit <= '9')
                    play(voicing[size_t(hit - '1') % count] + 12 * int(size_t(hit - '1') / count));
                else
                    for (int pitch : voicing)
                        if (!Rubs(pitch, TickOf(int(step)), TickOf(int(end)))) play(pitch);
            }
        }
    }

    // Whether another part is holding a note one semitone away. The chord then leaves this note out.
    bool Rubs(int pitch, int from, int to) const {
        for (auto& part : score_.parts)
            if (part.kind == Part::Melody || part.kind == Part::Chords)
                for (auto note = part.played.rbegin(); note != part.played.rend() && note->at >= begin_; ++note)
                    if (std::abs(note->pitch - pitch) == 1 &&
                        std::min(note->at + note->length, to) - std::max(note->at, from) > 1.5 * ticksPerStep)
                        return true;
        return false;
    }

    int BassNote(size_t step, size_t end, char sign) const {
        const Chord& chord = ChordAt(step);
        const auto low = [](int pitch) { return 28 + (pitch - 28 + 120) % 12; };
        const int root = low(chord.bass);
        const auto above = [&](int from, int to) {  // the chord's own third, fifth or seventh
            for (int tone : chord.tones)
                if (tone >= from && tone <= to) return low(chord.root) + tone;
            return low(chord.root) + 7;
        };
        switch (sign) {
            case '3': return above(3, 4);
            case '5': return above(6, 8);
            case '7': return above(9, 11);
            case '8': return root + 12;
            case '<': return low(ChordAt(end).bass) - 1;
            default: return root;
        }
    }

    const Source& source_;
    Score score_;
    int transpose_ = 0, shift_ = 0, bars_ = 0, begin_ = 0;
    double swing_ = 0;
    Ramp loud_{"0.8"};
    std::vector<Chord> chords_;                                        // for each sixteenth
    std::map<std::string, std::pair<Chord, std::vector<int>>> hands_;  // the last chord of each part, and its notes
};

}

double Score::ToSeconds(double tick) const {
    double seconds = 0;
    for (size_t i = 0; i < tempos.size(); i++) {
        const double end = i + 1 < tempos.size() ? std::min(tick, double(tempos[i + 1].at)) : tick;
        if (end > tempos[i].at) seconds += (end - tempos[i].at) / (4 * ticksPerStep) * 60 / tempos[i].beatsPerMinute;
    }
    return seconds;
}

const Part* Score::Find(const std::string& part) const {
    const auto found = std::ranges::find(parts, part, &Part::name);
    return found == parts.end() ? nullptr : &*found;
}

Score ReadScore(const std::string& text, const std::function<std::string(const std::string&)>& read) {
    return Writer(ReadSource(text, read)).Take();
}

}
