/*
 * Turns the text of a score into notes with ticks, pitches and velocities. ReadScore has the text
 * split into a Source, and the constructor of ScoreBuilder works through it: settings, then parts,
 * then the sections in playing order. AddSection first stores the section's start, bars,
 * transposition, loudness and chords in member fields, which the methods that make notes rely on.
 * Parts are handled in their declared order, so that later ones can copy, harmonise or avoid notes
 * of earlier ones. Score::ToSeconds turns ticks into time with the tempo list collected on the
 * way.
 */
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

[[noreturn]] void ThrowError(const std::string& message) { throw std::runtime_error(message); }

class ScoreBuilder {
public:
    // Does the whole conversion. The parts must be complete before the first section, because
    // AddSection keeps references to them and DeriveMelody compares their addresses.
    explicit ScoreBuilder(const Source& source) : source_(source) {
        const auto readNumber = [&](const char* keyword, double defaultValue) {
            return source.settings.contains(keyword) ? ParseNumber(SplitWords(source.settings.at(keyword)).at(0))
                                                     : defaultValue;
        };
        // Swing is given in percent: 50 is even and yields 0, while 66 yields 0.32, the fraction
        // of a step by which StepToTick delays odd steps.
        transposition_ = int(readNumber("transpose", 0)), swingFraction_ = readNumber("swing", 50) / 50 - 1;
        score_.isLoop = source.settings.contains("loops"), score_.isCutOff = source.settings.contains("cut");
        // ToSeconds counts no time before the first tempo entry, so there has to be one at tick 0.
        AddTempo(0, readNumber("tempo", 120));
        for (auto& words : source.parts) score_.parts.push_back(ParsePart(words));
        // AddSection looks up patterns by the names of existing parts, so a misspelt part in a
        // groove would otherwise be ignored silently.
        for (auto& [grooveName, patterns] : source.grooves)
            for (auto& [partName, pattern] : patterns)
                if (!score_.FindPart(partName))
                    ThrowError(fmt::format("groove {}: there is no part {}", grooveName, partName));
        for (auto& name : source.sectionOrder) try {
                AddSection(name, source.sections.at(name));
            } catch (const std::exception& error) { ThrowError(fmt::format("section {}: {}", name, error.what())); }
    }
    // Moves the score out, so this can be called only once.
    Score Finish() { return std::move(score_); }

private:
    // Leaves out entries that don't change the tempo. A tempo stays in force until the next entry,
    // also across sections.
    void AddTempo(int tick, double beatsPerMinute) {
        if (score_.tempos.empty() || score_.tempos.back().beatsPerMinute != beatsPerMinute)
            score_.tempos.push_back({tick, beatsPerMinute});
    }

    void AddSection(const std::string& name, const Source::Lines& lines) {
        const auto valueOf = [&](const char* keyword) {
            return lines.contains(keyword) ? lines.at(keyword) : std::string();
        };
        barCount_ = int(ParseNumber(SplitWords(valueOf("bars")).at(0)));
        sectionTick_ = score_.length;
        // The section's own transposition is added to that of the whole score.
        sectionTransposition_ =
            transposition_ +
            (valueOf("transpose").empty() ? 0 : int(ParseNumber(SplitWords(valueOf("transpose")).at(0))));
        loudness_ = Ramp(valueOf("loud").empty() ? "0.8" : valueOf("loud"));
        score_.sections.push_back({.name = name, .tick = sectionTick_, .bars = barCount_, .taps = valueOf("taps")});
        if (const auto tempo = valueOf("tempo"); !tempo.empty()) {
            const Ramp ramp(tempo);
            // A changing tempo becomes one entry per beat. With 4 bars there are 16 beats, at
            // positions 0/15 to 15/15 of the ramp, so the last beat reaches the final tempo.
            const int beats = ramp.from == ramp.to ? 1 : barCount_ * 4;
            for (int beat = 0; beat < beats; beat++)
                AddTempo(sectionTick_ + beat * 4 * ticksPerStep, ramp.At(beats == 1 ? 0 : double(beat) / (beats - 1)));
        }
        // Needs barCount_ and sectionTransposition_, and has to run before the parts, whose notes
        // depend on the chords.
        ParseChords(valueOf("chords"));

        const auto grooveNames =
            valueOf("groove").empty() ? std::vector<std::string>() : ParseBarPatterns(valueOf("groove"), barCount_);
        for (auto& grooveName : grooveNames)
            if (grooveName != "." && !source_.grooves.contains(grooveName))
                ThrowError("there is no groove " + grooveName);
        // A part's own line in the section takes precedence over the groove. Melodies never use
        // grooves.
        for (auto& part : score_.parts) try {
                const std::string partPattern = valueOf(part.name.c_str());
                if (part.kind == Part::Melody) {
                    if (!partPattern.empty()) AddMelody(part, SplitWords(partPattern));
                    continue;
                }
                std::string steps;
                if (!partPattern.empty()) {
                    for (auto& barPattern : ParseBarPatterns(partPattern, barCount_)) steps += ToSixteenths(barPattern);
                } else {
                    // Bars in which the groove lacks this part still add a rest, so that an index
                    // in `steps` remains the step within the section.
                    for (size_t bar = 0; bar < grooveNames.size(); bar++) {
                        const auto groove = source_.grooves.find(grooveNames[bar]);
                        const bool includesPart = groove != source_.grooves.end() && groove->second.contains(part.name);
                        // The pattern is expanded up to this bar and its last entry taken, so a
                        // groove's position counts from the start of the section, even if the
                        // groove begins later.
                        steps += ToSixteenths(
                            includesPart ? ParseBarPatterns(groove->second.at(part.name), int(bar) + 1)[bar] : ".");
                    }
                }
                if (!steps.empty()) AddPattern(part, steps);
            } catch (const std::exception& error) { ThrowError(fmt::format("{}: {}", part.name, error.what())); }
        // Comes last, because the next section takes its start tick from this length.
        score_.length += barCount_ * ticksPerBar;
    }

    void ParseChords(const std::string& line) {  // one chord per bar, or "C,G" to change in the middle of a bar
        // Chords of the previous section must not carry over. Without a line of chords the list
        // stays empty, and ChordAt throws only if a part needs a chord.
        chords_.clear();
        if (line.empty()) return;
        for (auto& barChords : ParseBarPatterns(line, barCount_)) {
            std::string text = barChords;
            std::ranges::replace(text, ',', ' ');
            const auto chordNames = SplitWords(text);
            // Spreads the names evenly over the bar: with two, steps 0 to 7 get the first and 8 to
            // 15 the second; with three, the changes fall on steps 6 and 11.
            for (size_t step = 0; step < 16; step++) {
                auto chord = ParseChord(chordNames[step * chordNames.size() / 16]);
                if (!chord) ThrowError(fmt::format("unknown chord {}", barChords));
                // Adding 48 keeps the remainder from being negative for transpositions down to
                // -48: root 2 moved by -5 gives 45 % 12 = 9.
                chord->root = (chord->root + sectionTransposition_ + 48) % 12,
                chord->bass = (chord->bass + sectionTransposition_ + 48) % 12;
                chords_.push_back(*chord);
            }
        }
    }

    // Steps past the end yield the last chord. BassPitch relies on this when a note ends with the
    // section.
    const Chord& ChordAt(size_t step) const {
        if (chords_.empty()) ThrowError("this section needs a line with chords");
        return chords_[std::min(step, chords_.size() - 1)];
    }
    // The first step never counts as a change, so a "-" there doesn't strike a chord anew.
    bool HasChordChange(size_t step) const { return step > 0 && ChordAt(step) != ChordAt(step - 1); }

    // With a swing of 66, step 1 falls on tick 120 + 38 = 158 of the section, while step 2 stays
    // on 240.
    int StepToTick(int step) const {  // with swing, every other step is delayed
        return sectionTick_ + step * ticksPerStep + (step % 2 ? int(swingFraction_ * ticksPerStep) : 0);
    }
    // The length is the difference of two swung positions, so a note ends exactly where the next
    // step begins: with a swing of 66, step 0 lasts 158 ticks and step 1 only 82.
    void AddNote(Part& part, int step, int length, int pitch, double velocity, bool isAccent = false,
                 bool isSlurred = false) {
        const double beatEmphasis = step % 16 == 0 ? 1.05 : step % 4 ? 0.95 : 1;
        // Even a loudness of 0 keeps 40% of the velocity. At 0.8 the factor is 0.88, so a plain
        // melody note of 0.85 on the first step of a bar gets 0.88 × 0.85 × 1.05 ≈ 0.79.
        const double sectionVolume = 0.4 + 0.6 * loudness_.At(double(step) / (16 * barCount_));
        part.notes.push_back({.tick = StepToTick(step),
                              .length = StepToTick(step + length) - StepToTick(step),
                              .pitch = pitch,
                              .velocity = std::clamp(sectionVolume * velocity * beatEmphasis, 0.05, 1.0),
                              .isAccent = isAccent,
                              .isSlurred = isSlurred});
    }

    // Reads notes such as "e5:2 g a:4! | ~b …". The octave and the length in sixteenths apply until they change. "_" is
    // a rest, "-" extends the previous note, "!" and "?" are loud and soft, and "~" slurs a note to the previous one.
    void AddMelody(Part& part, const Words& tokens) {
        if (tokens[0] == "copy" || tokens[0] == "below") return DeriveMelody(part, tokens);
        if (tokens[0] == ".") return;
        int step = 0, length = 2, octave = 4;
        for (auto& token : tokens) {
            // Bar lines add nothing to the music. They only check that the notes so far fill whole
            // bars.
            if (token == "|") {
                if (step % 16)
                    ThrowError(fmt::format("bar {} ends after {} of 16 sixteenths", step / 16 + 1, step % 16));
                continue;
            }
            std::string_view remainingText = token;
            const bool isSlurred = remainingText[0] == '~';
            if (isSlurred) remainingText.remove_prefix(1);
            std::optional<int> pitch;
            const char symbol = remainingText[0];
            if (symbol == '_' || symbol == '-') remainingText.remove_prefix(1);
            else if (pitch = ParsePitchClass(remainingText); !pitch) ThrowError(fmt::format("invalid note {}", token));
            if (!remainingText.empty() && std::isdigit(remainingText[0]))
                octave = remainingText[0] - '0', remainingText.remove_prefix(1);
            double velocity = 0.85;
            // The loudness mark is at the very end of the token, so it has to be removed before
            // the length is read: ":4!" becomes ":4".
            if (remainingText.ends_with('!') || remainingText.ends_with('?'))
                velocity = remainingText.back() == '!' ? 1 : 0.65, remainingText.remove_suffix(1);
            if (remainingText.starts_with(':'))
                length = int(ParseNumber(std::string(remainingText.substr(1)))), remainingText = {};
            // Anything left over is a typing error. A length below 1 would keep `step` from
            // advancing.
            if (!remainingText.empty() || length < 1) ThrowError(fmt::format("invalid note {}", token));
            if (pitch) {
                // Pitch class 4 in octave 5 becomes 12 × 6 + 4 = 76, before transposition.
                // Comparing `velocity` with 1 is exact, because "!" assigns that very value.
                AddNote(part, step, length, 12 * (octave + 1) + *pitch + sectionTransposition_, velocity, velocity == 1,
                        isSlurred);
            } else if (symbol == '-') {
                if (part.notes.empty()) ThrowError("\"-\" needs a note before it");
                // Measures from the start of the note to the end of this token, so rests in
                // between are covered too. At the start of a section this extends the last note of
                // an earlier one.
                part.notes.back().length = StepToTick(step + length) - part.notes.back().tick;
            }
            step += length;
        }
        if (step != 16 * barCount_) ThrowError(fmt::format("{} sixteenths instead of {} × 16", step, barCount_));
    }

    // "copy PART -12" plays the same notes 12 semitones lower. "below PART" adds a second voice, 3 to 9 semitones
    // lower. It uses the notes of the chord if possible.
    void DeriveMelody(Part& part, const Words& words) {
        // Parts lie in one vector, so a lower address means an earlier part, whose notes for this
        // section are already complete.
        const auto sourcePart = std::ranges::find(score_.parts, words.at(1), &Part::name);
        if (sourcePart == score_.parts.end() || &*sourcePart >= &part)
            ThrowError("no earlier part is called " + words[1]);
        for (ScoreNote note : sourcePart->notes) {
            // Only notes of the current section are taken. Their pitches are already transposed
            // and must not be transposed again.
            if (note.tick < sectionTick_) continue;
            if (words[0] == "copy") {
                note.pitch += words.size() > 2 ? int(ParseNumber(words[2])) : 0;
            } else {
                // The division rounds down, which removes the swing delay: tick 158 is still step
                // 1.
                const Chord& chord = ChordAt(size_t((note.tick - sectionTick_) / ticksPerStep));
                // Tries 3 semitones below, then goes lower, and settles for 9 below if nothing
                // fits. Under 76 with a C major chord, 73 is no chord tone, so 72 is chosen unless
                // it clashes.
                int pitch = note.pitch - 3;
                const auto fitsHarmony = [&] {  // a chord tone, but not a semitone above another, and no clash
                    return chord.Contains(pitch) && !chord.Contains(pitch - 1) &&
                           !CausesClash(pitch, note.tick, note.tick + note.length);
                };
                while (pitch > note.pitch - 9 && !fitsHarmony()) pitch--;
                note.pitch = pitch;
            }
            part.notes.push_back(note);
        }
    }

    // In a pattern, "x" plays a note or the whole chord, "X" loudly, "o" softly; "-" sustains it, and "." is a rest. A
    // digit plays a single note of the chord, counted from the lowest. For the bass, "1" is the chord's bass note and
    // "8" is an octave higher; "3", "5" and "7" are the chord's third, fifth and seventh, if it has them; "<" leads to
    // the next bass note in the section.
    void AddPattern(Part& part, const std::string& symbols) {
        for (size_t step = 0; step < symbols.size(); step++) {
            const char symbol = symbols[step];
            const bool isTonal = part.kind != Part::Drum;
            // Drums have no harmony, so their "-" never strikes again.
            const bool isNewChord =
                isTonal && symbol == '-' && HasChordChange(step);  // sustained notes follow the harmony
            if (symbol == '.' || (symbol == '-' && !isNewChord)) continue;
            // The note lasts through the following "-" symbols, but a tonal one stops where the
            // chord changes, and the loop then strikes it anew there.
            size_t endStep = step + 1;
            while (endStep < symbols.size() && symbols[endStep] == '-' && !(isTonal && HasChordChange(endStep)))
                endStep++;
            char stroke = symbol;
            // A sustained note that is struck anew takes the stroke that began it. In "x---" with
            // a chord change at step 2, "x" plays steps 0 and 1, then again 2 and 3. After a rest
            // there is nothing to sustain.
            for (size_t earlierStep = step; stroke == '-' && earlierStep > 0;) stroke = symbols[--earlierStep];
            if (stroke == '.' || stroke == '-') continue;
            const double velocity = stroke == 'X' ? 1 : stroke == 'o' ? 0.55 : 0.8;
            const auto addPitch = [&](int pitch) {
                AddNote(part, int(step), int(endStep - step), pitch, velocity, stroke == 'X');
            };
            if (part.kind == Part::Drum) addPitch(0);
            if (part.kind == Part::Bass) addPitch(BassPitch(step, endStep, stroke));
            if (part.kind == Part::Chords) {
                const Chord& chord = ChordAt(step);
                auto& [previousChord, previousPitches] = lastVoicings_[part.name];
                // Keeps the voicing while the chord stays the same. A new one is chosen with the
                // previous pitches at hand, also across sections, since lastVoicings_ is never
                // cleared.
                if (previousPitches.empty() || previousChord != chord)
                    previousPitches = ChooseVoicing(previousChord = chord, size_t(part.chordSize),
                                                    int(part.chordCentre), previousPitches);
                // Works on a copy, so that the next choice starts from the voicing before its note
                // was lowered: 60 64 67 72 is stored, while 55 60 64 72 is played.
                auto voicing = previousPitches;
                if (part.isOpen && voicing.size() > 2) voicing[voicing.size() - 2] -= 12;
                std::ranges::sort(voicing);
                const size_t pitchCount = voicing.size();
                // Digits beyond the number of pitches continue an octave higher: with four
                // pitches, "5" is the lowest one plus 12.
                if (stroke >= '1' && stroke <= '9')
                    addPitch(voicing[size_t(stroke - '1') % pitchCount] + 12 * int(size_t(stroke - '1') / pitchCount));
                else
                    for (int pitch : voicing)
                        if (!CausesClash(pitch, StepToTick(int(step)), StepToTick(int(endStep)))) addPitch(pitch);
            }
        }
    }

    // Returns whether a melody or chord part already plays a note one semitone away from `pitch` during this time,
    // which would sound wrong. Short overlaps and earlier sections are ignored.
    bool CausesClash(int pitch, int startTick, int endTick) const {
        // Parts that come later have no notes in this section yet, so earlier parts take
        // precedence. Going backwards can stop at the first note before the section, because notes
        // are added in order of time. An overlap counts only above 180 ticks.
        for (auto& part : score_.parts)
            if (part.kind == Part::Melody || part.kind == Part::Chords)
                for (auto note = part.notes.rbegin(); note != part.notes.rend() && note->tick >= sectionTick_; ++note)
                    if (std::abs(note->pitch - pitch) == 1 &&
                        std::min(note->tick + note->length, endTick) - std::max(note->tick, startTick) >
                            1.5 * ticksPerStep)
                        return true;
        return false;
    }

    int BassPitch(size_t step, size_t endStep, char symbol) const {
        const Chord& chord = ChordAt(step);
        // Moves a pitch by octaves into 28 to 39: pitch class 0 becomes 28 + 92 % 12 = 36. Adding
        // 120 keeps the remainder from being negative.
        const auto toBassRange = [](int pitch) { return 28 + (pitch - 28 + 120) % 12; };
        const int bassNote = toBassRange(chord.bass);
        // Returns the chord tone in this range of semitones above the root, or a perfect fifth if there is none.
        const auto findChordTone = [&](int minSemitones, int maxSemitones) {
            // The ranges accept altered tones, such as 6 to 8 for a fifth, and 9 semitones also
            // count as a seventh. Tones are counted from the root, even if the chord's bass is
            // another note.
            for (int tone : chord.tones)
                if (tone >= minSemitones && tone <= maxSemitones) return toBassRange(chord.root) + tone;
            return toBassRange(chord.root) + 7;
        };
        switch (symbol) {
            case '3': return findChordTone(3, 4);
            case '5': return findChordTone(6, 8);
            case '7': return findChordTone(9, 11);
            case '8': return bassNote + 12;
            // One semitone below the bass of the chord that follows this note. At the end of the
            // section, that is the last chord's own bass.
            case '<': return toBassRange(ChordAt(endStep).bass) - 1;
            default: return bassNote;
        }
    }

    // Not owned: the Source has to outlive the constructor, which does all the reading.
    const Source& source_;
    Score score_;
    int transposition_ = 0, sectionTransposition_ = 0, barCount_ = 0, sectionTick_ = 0;
    double swingFraction_ = 0;
    Ramp loudness_{"0.8"};
    std::vector<Chord> chords_;                                               // the chord of each sixteenth
    std::map<std::string, std::pair<Chord, std::vector<int>>> lastVoicings_;  // each part's last chord and its pitches
};

}

// Adds up the time spent in each tempo, with 480 ticks per beat. With 120 beats per minute from
// tick 0 and 60 from tick 1920, tick 2400 is at 2 + 1 = 3 seconds. The last tempo applies without
// end.
double Score::ToSeconds(double tick) const {
    double seconds = 0;
    for (size_t i = 0; i < tempos.size(); i++) {
        const double endTick = i + 1 < tempos.size() ? std::min(tick, double(tempos[i + 1].tick)) : tick;
        if (endTick > tempos[i].tick)
            seconds += (endTick - tempos[i].tick) / (4 * ticksPerStep) * 60 / tempos[i].beatsPerMinute;
    }
    return seconds;
}

// The pointer refers into `parts` and becomes invalid when that vector grows. It is null for an
// unknown name.
const Part* Score::FindPart(const std::string& partName) const {
    const auto found = std::ranges::find(parts, partName, &Part::name);
    return found == parts.end() ? nullptr : &*found;
}

// The temporary Source lives until the end of this statement, which is long enough for the
// builder's reference to it.
Score ReadScore(const std::string& text, const std::function<std::string(const std::string&)>& readScoreText) {
    return ScoreBuilder(ReadSource(text, readScoreText)).Finish();
}

}
