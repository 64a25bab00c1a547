#include "moments.h"

#include "../words.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace velmorine::content {

namespace {

// Returns the position in the bar in sixteenths, rounded because notes may swing.
int StepOf(int tick) { return (tick % ticksPerBar + ticksPerStep / 2) / ticksPerStep; }

double Weight(int tick) {  // importance of a position in the bar
    const int step = StepOf(tick);
    return step % 16 == 0 ? 4 : step % 8 == 0 ? 3.2 : step % 4 == 0 ? 2.8 : step % 2 == 0 ? 1.8 : 1;
}

constexpr double march = 0.51;  // seconds between taps that beginners can keep up through a whole chorus

bool IsChorus(const Section& section) { return section.name.starts_with("chorus"); }

std::vector<Moment> Hear(const Score& score, const Difficulty& difficulty) {
    std::vector<Moment> all;
    for (auto& section : score.sections) {
        const int end = section.at + section.bars * ticksPerBar;
        const size_t begin = all.size();
        const double fill = (IsChorus(section) ? 0.85 : 1) * difficulty.fill - 0.001;
        const std::vector<std::string> names = Words(section.taps);
        for (auto& name : names) {
            const Part* part = score.Find(name);
            if (!part) throw std::runtime_error("section " + section.name + ": `taps` names an unknown part: " + name);
            const bool melody = begin == all.size() || name == names[0];
            std::vector<Moment> heard;
            double loudest = 0;
            bool isSung = false;  // whether the previous note belongs to a moment
            for (auto& note : part->played) {
                if (note.at < section.at || note.at >= end || score.ToSeconds(note.at) < 1) continue;
                loudest = std::max(loudest, note.velocity);
                if (!heard.empty() && heard.back().at == note.at) continue;  // a chord is one moment
                if (note.joined && isSung) {
                    heard.back().then.emplace_back(note.at, note.pitch), heard.back().end = note.at + note.length;
                    continue;
                }
                isSung = StepOf(note.at) % difficulty.grid == 0;
                if (!isSung) continue;
                Moment moment{
                    .section = &section, .at = note.at, .end = note.at + note.length, .time = score.ToSeconds(note.at)};
                moment.weight =
                    Weight(note.at) + (note.accent ? 1.5 : 0) + std::min(1.0, note.length / 960.0) + (melody ? 1.5 : 0);
                moment.accent = note.accent, moment.melody = melody;
                if (part->kind == Part::Melody) moment.pitch = note.pitch;
                heard.push_back(moment);
            }
            // Notes that are lower than both of their neighbours are dropped first.
            for (size_t i = 1; difficulty.grooves && i + 1 < heard.size(); i++)
                heard[i].weight -= heard[i].pitch < std::min(heard[i - 1].pitch, heard[i + 1].pitch);
            const size_t before = all.size();  // other parts only fill the gaps in the melody
            const auto disturbs = [&](const Moment& moment) {
                return std::any_of(all.begin() + ptrdiff_t(begin), all.begin() + ptrdiff_t(before), [&](auto& other) {
                    // On Easy, nothing else is played during a slide.
                    const bool wanders = difficulty.layout == 104 && !other.then.empty();
                    const double end = wanders ? score.ToSeconds(other.end) : other.time;
                    return moment.time > other.time - fill && moment.time < end + fill;
                });
            };
            for (auto& moment : heard)
                if (melody || !disturbs(moment)) all.push_back(moment);
            // In a chorus, loud notes of the second part accent the melody notes that they coincide with.
            if (difficulty.grooves && IsChorus(section) && &name == names.data() + 1)
                for (auto& note : part->played)
                    if (note.velocity > 0.7 * loudest)
                        for (size_t i = begin; i < before; i++) all[i].accent |= all[i].at == note.at;
        }
    }
    std::ranges::sort(all, {}, &Moment::at);
    return all;
}

// Accents take both hands. Removes accents if the melody needs a hand for a long note or for another one nearby. If
// only a note of the band is in the way, removes that instead.
void FreeHands(const Score& score, const Difficulty& difficulty, std::vector<Moment>& chosen) {
    for (auto& moment : chosen)
        moment.accent &= !moment.melody || score.ToSeconds(moment.end) - moment.time < difficulty.hold;
    for (size_t i = 1; i < chosen.size(); i++) {
        Moment &before = chosen[i - 1], &now = chosen[i];
        if (now.time - before.time >= difficulty.again || (!before.accent && !now.accent)) continue;
        const size_t other = before.accent ? i : i - 1;
        if (chosen[other].melody || chosen[other].accent) before.accent = now.accent = false;
        else chosen.erase(chosen.begin() + ptrdiff_t(other)), i -= std::min<size_t>(i, 2);
    }
}

// If all notes of a bar are evenly spaced, removes the band's last note that isn't on a beat. Bars are treated
// separately, so repeated ones keep the same rhythm.
void Enliven(std::vector<Moment>& chosen) {
    for (size_t begin = 0, end = 0; begin < chosen.size(); begin = end) {
        while (end < chosen.size() && chosen[end].at / ticksPerBar == chosen[begin].at / ticksPerBar) end++;
        bool isEven = true;
        size_t light = end;
        for (size_t i = begin; i < end; i++) {
            const int step = StepOf(chosen[i].at);
            isEven &= step * int(end - begin) == 16 * int(i - begin);
            if (!chosen[i].melody && step % 4 != 0) light = i;
        }
        if (isEven && light < end) chosen.erase(chosen.begin() + ptrdiff_t(light)), end--;
    }
}

// Returns for how many seconds the notes of a section have been evenly spaced, or 0 if the next one isn't.
double EvenBefore(const std::vector<Moment>& chosen, size_t next) {
    if (next == chosen.size()) return 0;
    const auto step = [&](size_t i) { return chosen[i].time - chosen[i - 1].time; };
    size_t from = next;
    while (from > 0 && chosen[from - 1].section == chosen[next - 1].section && std::abs(step(from) - step(next)) < 0.02)
        from--;
    return chosen[next - 1].time - chosen[from].time;
}

// Ends long runs of evenly spaced notes by varying a bar: adds the strongest melody note that was left out, and
// removes a weak one further away. Sections are treated separately, so repeated ones keep the same rhythm.
void Loosen(const Difficulty& difficulty, const std::vector<Moment>& all, std::vector<Moment>& chosen) {
    for (size_t begin = 0, end = 0; begin < chosen.size(); begin = end) {
        const int measure = chosen[begin].at / ticksPerBar;
        while (end < chosen.size() && chosen[end].at / ticksPerBar == measure) end++;
        if (EvenBefore(chosen, end) < difficulty.even) continue;

        const auto isFree = [&](const Moment& moment) {  // whether a hand has time for it
            return std::ranges::none_of(
                chosen, [&](auto& other) { return std::abs(other.time - moment.time) < difficulty.again - 0.002; });
        };
        const Moment* joins = nullptr;
        for (auto& moment : all)
            if (moment.at / ticksPerBar == measure && moment.melody && (!joins || moment.weight > joins->weight) &&
                isFree(moment))
                joins = &moment;

        const bool isFull = end - begin > 3;  // otherwise there is room for another note
        size_t rests = 0;
        for (size_t i = begin + 1; i < end && (isFull || !joins); i++) {
            const Moment& moment = chosen[i];
            const bool isBeside = joins && std::abs(moment.at - joins->at) < 4 * ticksPerStep;
            const bool isAccent = std::ranges::find(all, moment.at, &Moment::at)->accent;
            if (!isBeside && !isAccent && (!rests || moment.weight <= chosen[rests].weight)) rests = i;
        }
        if (rests) chosen.erase(chosen.begin() + ptrdiff_t(rests)), end--;
        if (joins) {
            chosen.insert(std::ranges::upper_bound(chosen, joins->at, {}, &Moment::at), *joins)->accent = false;
            end++;
        }
    }
}

// Removes notes until no section has more touches per second than the chorus that follows it. After the last chorus,
// that one is the limit.
void LeaveRoom(const Score& score, const Difficulty& difficulty, std::vector<Moment>& chosen) {
    const auto isLighter = [&](size_t a, size_t b) {  // less important, or closer to its neighbours
        const auto weigh = [&](size_t i) {
            return chosen[i].weight + (i > 0 ? chosen[i].time - chosen[i - 1].time : 1) +
                   (i + 1 < chosen.size() ? chosen[i + 1].time - chosen[i].time : 1);
        };
        return weigh(a) < weigh(b);
    };
    const auto limit = [&](const Section& section, double most) {  // `most`: touches per second; returns the result
        const double seconds = score.ToSeconds(section.at + section.bars * ticksPerBar) - score.ToSeconds(section.at);
        while (true) {
            double touches = 0;
            std::vector<size_t> here;
            for (size_t i = 0; i < chosen.size(); i++) {
                if (chosen[i].section != &section) continue;
                here.push_back(i);
                // Accents may take both hands. Without FreeHands(), those in a chorus only count once: this makes it
                // the densest section even if few of them do.
                touches += chosen[i].accent && (difficulty.grooves || !IsChorus(section)) ? 2 : 1;
            }
            if (touches <= most * seconds + 0.01) return touches / seconds;
            const Moment light = chosen[*std::ranges::min_element(here, isLighter)];
            std::erase_if(chosen, [&](const Moment& moment) {  // removes the same note from each bar of a riff
                return moment.at == light.at ||
                       (difficulty.grooves && moment.section == &section && StepOf(moment.at) == StepOf(light.at) &&
                        moment.melody == light.melody && moment.weight <= light.weight);
            });
        }
    };
    double most = 1e9;
    for (auto& section : score.sections)  // starts with the last chorus that has any notes
        if (const double now = limit(section, 1e9); IsChorus(section) && now > 0) most = now;
    for (auto section = score.sections.rbegin(); section != score.sections.rend(); ++section)
        if (const double now = limit(*section, most); IsChorus(*section) && now > 0) most = now;
}

}

std::vector<Moment> Listen(const Score& score, const Difficulty& difficulty) {
    const std::vector<Moment> all = Hear(score, difficulty);
    const double length = score.ToSeconds(score.length);
    const auto gapOf = [&](const Moment& moment) {  // minimum seconds to its neighbours
        const bool isChorus = IsChorus(*moment.section);
        const double passed = moment.time / length, progress = isChorus ? (1 + passed) / 2 : passed;
        const double gap = std::lerp(difficulty.gapAtStart, difficulty.gapAtEnd, progress);
        return (isChorus ? std::min(gap, march) : gap) - 0.002;
    };
    std::vector<double> best(all.size() + 1);
    std::vector<size_t> before(all.size());
    for (size_t i = 0; i < all.size(); i++) {
        // The smaller gap counts: after a chorus, the next section can start as soon as another note of the chorus
        // could.
        const auto isTooClose = [&, gap = gapOf(all[i])](const Moment& other) {
            return all[i].time - other.time < std::min(gap, gapOf(other));
        };
        before[i] = i;
        while (before[i] > 0 && isTooClose(all[before[i] - 1])) before[i]--;
        // The exponent favours strong notes. Otherwise, two weak ones could replace a strong one between them.
        best[i + 1] = std::max(best[i], best[before[i]] + std::pow(all[i].weight, 1.25));
    }
    std::vector<Moment> chosen;
    for (size_t i = all.size(); i > 0;)
        if (best[i] == best[i - 1]) i--;
        else chosen.push_back(all[i - 1]), i = before[i - 1];
    std::ranges::reverse(chosen);
    for (auto& moment : chosen) moment.accent &= moment.time >= difficulty.doublesFrom * length;
    if (difficulty.grooves) FreeHands(score, difficulty, chosen), Enliven(chosen);
    LeaveRoom(score, difficulty, chosen);
    Loosen(difficulty, all, chosen);
    return chosen;
}

}
