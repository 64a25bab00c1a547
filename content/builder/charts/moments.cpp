#include "moments.h"

#include "../words.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace velmorine::content {

namespace {

// Added to a moment's beat weight if it is accented or belongs to the melody.
constexpr double accentWeight = 1.5, melodyWeight = 1.5;
// Notes shorter than fullWeightTicks get less weight.
constexpr double maxLengthWeight = 1, fullWeightTicks = 8 * ticksPerStep;
constexpr double weightExponent = 1.25;  // above 1, so two weak notes are less likely to replace a strong one

constexpr double firstTapTime = 1;            // seconds; earlier notes are left out
constexpr double chorusPartGapFactor = 0.85;  // below 1, to allow more band notes in choruses
constexpr double loudVelocityFraction = 0.7;  // loud notes exceed this fraction of the part's maximum in the section
constexpr double maxChorusGap = 0.51;         // seconds; caps the minimum gap in choruses
constexpr double gapTolerance = 0.002;        // seconds, to allow for rounding errors
constexpr double uniformGapTolerance = 0.02;  // seconds by which gaps may differ and still count as even

// Returns the position in the bar in sixteenths. Rounds it, because swung notes are slightly late.
int StepInBar(int tick) { return (tick % ticksPerBar + ticksPerStep / 2) / ticksPerStep; }

double BeatWeight(int tick) {
    const int step = StepInBar(tick);
    if (step % 16 == 0) return 4;
    if (step % 8 == 0) return 3.2;
    if (step % 4 == 0) return 2.8;
    return step % 2 == 0 ? 1.8 : 1;
}

bool IsChorus(const Section& section) { return section.name.starts_with("chorus"); }

// Returns a part's notes in a section, except those before `firstTapTime`.
std::vector<ScoreNote> TappableNotes(const Score& score, const Section& section, const Part& part) {
    const int sectionEndTick = section.tick + section.bars * ticksPerBar;
    std::vector<ScoreNote> tappableNotes;
    for (auto& note : part.notes)
        if (note.tick >= section.tick && note.tick < sectionEndTick && score.ToSeconds(note.tick) >= firstTapTime)
            tappableNotes.push_back(note);
    return tappableNotes;
}

std::vector<Moment> FindPartMoments(const Score& score, const Difficulty& difficulty, const Section& section,
                                    const Part& part, bool isMelody) {
    std::vector<Moment> moments;
    bool isPreviousNoteUsed = false;  // whether the previous note belongs to a moment
    for (auto& note : TappableNotes(score, section, part)) {
        if (!moments.empty() && moments.back().tick == note.tick) continue;  // the notes of a chord form one moment
        const int endTick = note.tick + note.length;
        if (note.isSlurred && isPreviousNoteUsed) {
            moments.back().slurredNotes.emplace_back(note.tick, note.pitch), moments.back().endTick = endTick;
            continue;
        }
        isPreviousNoteUsed = StepInBar(note.tick) % difficulty.gridSteps == 0;
        if (!isPreviousNoteUsed) continue;
        Moment moment{.section = &section, .tick = note.tick, .endTick = endTick, .time = score.ToSeconds(note.tick)};
        moment.weight = BeatWeight(note.tick) + (note.isAccent ? accentWeight : 0) +
                        std::min(maxLengthWeight, note.length / fullWeightTicks) + (isMelody ? melodyWeight : 0);
        moment.isAccent = note.isAccent, moment.isMelody = isMelody;
        if (part.kind == Part::Melody) moment.pitch = note.pitch;
        moments.push_back(moment);
    }
    // On Hard, notes that are lower than both neighbours are less important.
    for (size_t i = 1; difficulty.isHard && i + 1 < moments.size(); i++)
        moments[i].weight -= moments[i].pitch < std::min(moments[i - 1].pitch, moments[i + 1].pitch);
    return moments;
}

// Accents the moments at which a part plays a loud note.
void AccentLoudNotes(const Score& score, const Section& section, const Part& part, std::vector<Moment>& moments) {
    const std::vector<ScoreNote> notes = TappableNotes(score, section, part);
    double maxVelocity = 0;
    for (auto& note : notes) maxVelocity = std::max(maxVelocity, note.velocity);
    for (auto& note : notes)
        if (note.velocity > loudVelocityFraction * maxVelocity)
            for (auto& moment : moments) moment.isAccent |= moment.tick == note.tick;
}

// Returns the moments of a section's melody, with other parts filling the gaps.
std::vector<Moment> FindSectionMoments(const Score& score, const Difficulty& difficulty, const Section& section) {
    const double partGap = (IsChorus(section) ? chorusPartGapFactor : 1) * difficulty.partGap - gapTolerance / 2;
    const std::vector<std::string> partNames = SplitWords(section.taps);
    std::vector<Moment> moments;
    for (auto& name : partNames) {
        const Part* part = score.FindPart(name);
        if (!part) throw std::runtime_error("section " + section.name + ": `taps` names an unknown part: " + name);
        const bool isMelody = moments.empty() || name == partNames[0];
        const auto isNearMelody = [&](const Moment& moment) {
            return std::ranges::any_of(moments, [&](auto& other) {
                // On Easy, nothing else is played during a slide.
                const bool isSlide = difficulty.layout == easyLayout && !other.slurredNotes.empty();
                const double otherEnd = isSlide ? score.ToSeconds(other.endTick) : other.time;
                return moment.time > other.time - partGap && moment.time < otherEnd + partGap;
            });
        };
        std::vector<Moment> partMoments = FindPartMoments(score, difficulty, section, *part, isMelody);
        if (!isMelody) std::erase_if(partMoments, isNearMelody);
        const bool isSecondPart = &name == partNames.data() + 1;
        if (difficulty.isHard && IsChorus(section) && isSecondPart) AccentLoudNotes(score, section, *part, moments);
        moments.insert(moments.end(), partMoments.begin(), partMoments.end());
    }
    return moments;
}

std::vector<Moment> CollectMoments(const Score& score, const Difficulty& difficulty) {
    std::vector<Moment> moments;
    for (auto& section : score.sections) {
        const std::vector<Moment> sectionMoments = FindSectionMoments(score, difficulty, section);
        moments.insert(moments.end(), sectionMoments.begin(), sectionMoments.end());
    }
    std::ranges::sort(moments, {}, &Moment::tick);
    return moments;
}

// Accents may require both hands, so notes too close to an accent are removed. If such a note is a melody note or
// another accent, it stays, and both notes lose their accents. Long melody notes lose their accents, too.
void ResolveHandConflicts(const Score& score, const Difficulty& difficulty, std::vector<Moment>& moments) {
    for (auto& moment : moments)
        moment.isAccent &=
            !moment.isMelody || score.ToSeconds(moment.endTick) - moment.time < difficulty.minHoldSeconds;
    for (size_t i = 1; i < moments.size(); i++) {
        Moment &previous = moments[i - 1], &current = moments[i];
        const bool hasAccent = previous.isAccent || current.isAccent;
        if (current.time - previous.time >= difficulty.minTapInterval || !hasAccent) continue;
        const size_t neighbourIndex = previous.isAccent ? i : i - 1;
        if (moments[neighbourIndex].isMelody || moments[neighbourIndex].isAccent)
            previous.isAccent = current.isAccent = false;
        else moments.erase(moments.begin() + ptrdiff_t(neighbourIndex)), i -= std::min<size_t>(i, 2);
    }
}

// Removes the band's last off-beat note from bars whose notes are evenly spaced.
void VaryUniformBars(std::vector<Moment>& moments) {
    for (size_t barBegin = 0, barEnd = 0; barBegin < moments.size(); barBegin = barEnd) {
        while (barEnd < moments.size() && moments[barEnd].tick / ticksPerBar == moments[barBegin].tick / ticksPerBar)
            barEnd++;
        bool isEvenlySpaced = true;
        size_t lastOffBeatIndex = barEnd;
        for (size_t i = barBegin; i < barEnd; i++) {
            const int step = StepInBar(moments[i].tick);
            isEvenlySpaced &= step * int(barEnd - barBegin) == 16 * int(i - barBegin);
            if (!moments[i].isMelody && step % 4 != 0) lastOffBeatIndex = i;
        }
        if (isEvenlySpaced && lastOffBeatIndex < barEnd)
            moments.erase(moments.begin() + ptrdiff_t(lastOffBeatIndex)), barEnd--;
    }
}

// Returns how long the run of evenly spaced notes before `nextIndex` has lasted in its section, in seconds. Returns 0
// unless the note at `nextIndex` continues the run.
double UniformRunSeconds(const std::vector<Moment>& moments, size_t nextIndex) {
    if (nextIndex == moments.size()) return 0;
    const auto gapBefore = [&](size_t i) { return moments[i].time - moments[i - 1].time; };
    const auto continuesRun = [&](size_t i) {
        return moments[i - 1].section == moments[nextIndex - 1].section &&
               std::abs(gapBefore(i) - gapBefore(nextIndex)) < uniformGapTolerance;
    };
    size_t firstIndex = nextIndex;
    while (firstIndex > 0 && continuesRun(firstIndex)) firstIndex--;
    return moments[nextIndex - 1].time - moments[firstIndex].time;
}

// Breaks up long runs of evenly spaced notes by varying a bar: adds a strong melody note that was left out, removes a
// weak note, or both.
void VaryLongRuns(const Difficulty& difficulty, const std::vector<Moment>& candidates,
                  std::vector<Moment>& chosenMoments) {
    for (size_t barBegin = 0, barEnd = 0; barBegin < chosenMoments.size(); barBegin = barEnd) {
        const int bar = chosenMoments[barBegin].tick / ticksPerBar;
        while (barEnd < chosenMoments.size() && chosenMoments[barEnd].tick / ticksPerBar == bar) barEnd++;
        if (UniformRunSeconds(chosenMoments, barEnd) < difficulty.maxUniformRunSeconds) continue;

        const auto hasFreeHand = [&](const Moment& moment) {
            return std::ranges::none_of(chosenMoments, [&](auto& other) {
                return std::abs(other.time - moment.time) < difficulty.minTapInterval - gapTolerance;
            });
        };
        const Moment* addedMoment = nullptr;
        for (auto& moment : candidates)
            if (moment.tick / ticksPerBar == bar && moment.isMelody &&
                (!addedMoment || moment.weight > addedMoment->weight) && hasFreeHand(moment))
                addedMoment = &moment;

        const bool hasManyNotes = barEnd - barBegin > 3;  // if false, no note is removed when one is added
        size_t removedIndex = 0;                          // index of the note to remove; 0 if there is none
        for (size_t i = barBegin + 1; i < barEnd && (hasManyNotes || !addedMoment); i++) {
            const Moment& moment = chosenMoments[i];
            const bool isNextToAdded = addedMoment && std::abs(moment.tick - addedMoment->tick) < 4 * ticksPerStep;
            const bool isAccent = std::ranges::find(candidates, moment.tick, &Moment::tick)->isAccent;
            const bool isWeakest = !removedIndex || moment.weight <= chosenMoments[removedIndex].weight;
            if (!isNextToAdded && !isAccent && isWeakest) removedIndex = i;
        }
        if (removedIndex) chosenMoments.erase(chosenMoments.begin() + ptrdiff_t(removedIndex)), barEnd--;
        if (addedMoment) {
            const auto next = std::ranges::upper_bound(chosenMoments, addedMoment->tick, {}, &Moment::tick);
            chosenMoments.insert(next, *addedMoment)->isAccent = false;
            barEnd++;
        }
    }
}

// Removes a section's least important notes until it has at most `maxDensity` touches per second. Returns the resulting
// density.
double LimitSectionDensity(const Score& score, const Difficulty& difficulty, const Section& section, double maxDensity,
                           std::vector<Moment>& moments) {
    const auto isLessImportant = [&](size_t a, size_t b) {  // by weight, and by the gaps before and after
        const auto importanceOf = [&](size_t i) {
            return moments[i].weight + (i > 0 ? moments[i].time - moments[i - 1].time : 1) +
                   (i + 1 < moments.size() ? moments[i + 1].time - moments[i].time : 1);
        };
        return importanceOf(a) < importanceOf(b);
    };
    const int sectionEnd = section.tick + section.bars * ticksPerBar;
    const double seconds = score.ToSeconds(sectionEnd) - score.ToSeconds(section.tick);
    while (true) {
        double touches = 0;
        std::vector<size_t> sectionIndices;  // indices of the moments in this section
        for (size_t i = 0; i < moments.size(); i++) {
            if (moments[i].section != &section) continue;
            sectionIndices.push_back(i);
            // Accents may take both hands, so they count as two touches. In choruses of the easier charts, they only
            // count as one. This helps to keep other sections from becoming denser than the chorus.
            touches += moments[i].isAccent && (difficulty.isHard || !IsChorus(section)) ? 2 : 1;
        }
        if (touches <= maxDensity * seconds + 0.01) return touches / seconds;
        const Moment leastImportant = moments[*std::ranges::min_element(sectionIndices, isLessImportant)];
        // Finds notes of the same kind at the same position in other bars, unless they are more important.
        const auto isRepetition = [&](const Moment& moment) {
            return moment.section == &section && StepInBar(moment.tick) == StepInBar(leastImportant.tick) &&
                   moment.isMelody == leastImportant.isMelody && moment.weight <= leastImportant.weight;
        };
        std::erase_if(moments, [&](const Moment& moment) {
            return moment.tick == leastImportant.tick || (difficulty.isHard && isRepetition(moment));
        });
    }
}

// Thins out each section until it has no more touches per second than the next chorus, or the last chorus if none
// follows.
void LimitDensity(const Score& score, const Difficulty& difficulty, std::vector<Moment>& moments) {
    constexpr double unlimited = 1e9;
    double chorusDensity = unlimited;
    for (auto& section : score.sections) {  // finds the last chorus that has any notes
        const double density = LimitSectionDensity(score, difficulty, section, unlimited, moments);
        if (IsChorus(section) && density > 0) chorusDensity = density;
    }
    for (auto section = score.sections.rbegin(); section != score.sections.rend(); ++section) {
        const double density = LimitSectionDensity(score, difficulty, *section, chorusDensity, moments);
        if (IsChorus(*section) && density > 0) chorusDensity = density;
    }
}

// Returns the minimum gap around a moment, in seconds. Except on Hard, it shrinks towards the end of the song.
double MinGap(const Difficulty& difficulty, const Moment& moment, double songSeconds) {
    const bool isChorus = IsChorus(*moment.section);
    const double position = moment.time / songSeconds, progress = isChorus ? (1 + position) / 2 : position;
    const double gap = std::lerp(difficulty.gapAtStart, difficulty.gapAtEnd, progress);
    return (isChorus ? std::min(gap, maxChorusGap) : gap) - gapTolerance;
}

// Chooses moments that are far enough apart and have the highest total weight. Favours strong moments.
std::vector<Moment> ChooseStrongestMoments(const Difficulty& difficulty, const std::vector<Moment>& candidates,
                                           double songSeconds) {
    std::vector<double> bestTotals(candidates.size() + 1);    // highest total weight when choosing from the first N
    std::vector<size_t> compatibleCounts(candidates.size());  // number of earlier moments that are far enough away
    for (size_t i = 0; i < candidates.size(); i++) {
        // Applies the smaller of the two minimum gaps, so the next section can start soon after a chorus.
        const auto isTooClose = [&, gap = MinGap(difficulty, candidates[i], songSeconds)](const Moment& other) {
            return candidates[i].time - other.time < std::min(gap, MinGap(difficulty, other, songSeconds));
        };
        compatibleCounts[i] = i;
        while (compatibleCounts[i] > 0 && isTooClose(candidates[compatibleCounts[i] - 1])) compatibleCounts[i]--;
        const double totalWithThis = bestTotals[compatibleCounts[i]] + std::pow(candidates[i].weight, weightExponent);
        bestTotals[i + 1] = std::max(bestTotals[i], totalWithThis);
    }
    std::vector<Moment> chosenMoments;
    for (size_t i = candidates.size(); i > 0;)
        if (bestTotals[i] == bestTotals[i - 1]) i--;
        else chosenMoments.push_back(candidates[i - 1]), i = compatibleCounts[i - 1];
    std::ranges::reverse(chosenMoments);
    return chosenMoments;
}

}

std::vector<Moment> ChooseMoments(const Score& score, const Difficulty& difficulty) {
    const std::vector<Moment> candidates = CollectMoments(score, difficulty);
    const double songSeconds = score.ToSeconds(score.length);
    std::vector<Moment> chosenMoments = ChooseStrongestMoments(difficulty, candidates, songSeconds);
    for (auto& moment : chosenMoments) moment.isAccent &= moment.time >= difficulty.twoHandTapsStart * songSeconds;
    if (difficulty.isHard) ResolveHandConflicts(score, difficulty, chosenMoments), VaryUniformBars(chosenMoments);
    LimitDensity(score, difficulty, chosenMoments);
    VaryLongRuns(difficulty, candidates, chosenMoments);
    return chosenMoments;
}

}
