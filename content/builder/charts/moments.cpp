#include "moments.h"

#include "../words.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace velmorine::content {

namespace {

int StepOf(int tick) { return (tick % ticksPerBar + ticksPerStep / 2) / ticksPerStep; }  // also when it swings

double Weight(int tick) {  // how much a place in the measure weighs
    const int step = StepOf(tick);
    return step % 16 == 0 ? 4 : step % 8 == 0 ? 3.2 : step % 4 == 0 ? 2.8 : step % 2 == 0 ? 1.8 : 1;
}

std::vector<Moment> Hear(const Score& score, const Difficulty& difficulty) {
    std::vector<Moment> all;
    for (auto& section : score.sections) {
        const int end = section.at + section.bars * ticksPerBar;
        const size_t begin = all.size();
        for (auto& name : Words(section.taps)) {
            const Part* part = score.Find(name);
            if (!part) throw std::runtime_error("section " + section.name + " follows no part " + name);
            const bool melody = begin == all.size() || name == Words(section.taps)[0];
            std::vector<Moment> heard;
            for (auto& note : part->played) {
                if (note.at < section.at || note.at >= end || score.ToSeconds(note.at) < 1) continue;
                if (!heard.empty() && heard.back().at == note.at) continue;  // a chord is one moment
                if (note.joined && !heard.empty()) {
                    heard.back().then.emplace_back(note.at, note.pitch), heard.back().end = note.at + note.length;
                    continue;
                }
                if (StepOf(note.at) % difficulty.grid != 0) continue;
                Moment moment{.at = note.at, .end = note.at + note.length, .time = score.ToSeconds(note.at)};
                moment.weight =
                    Weight(note.at) + (note.accent ? 1.5 : 0) + std::min(1.0, note.length / 960.0) + (melody ? 1.5 : 0);
                moment.accent = note.accent, moment.melody = melody;
                if (part->kind == Part::Melody) moment.pitch = note.pitch;
                heard.push_back(moment);
            }
            const size_t before = all.size();  // the band only fills in where the melody leaves room
            for (auto& moment : heard)
                if (melody ||
                    std::none_of(all.begin() + ptrdiff_t(begin), all.begin() + ptrdiff_t(before), [&](auto& other) {
                        return std::abs(other.time - moment.time) < difficulty.fill - 0.001;
                    }))
                    all.push_back(moment);
        }
    }
    std::ranges::sort(all, {}, &Moment::at);
    return all;
}

}

std::vector<Moment> Listen(const Score& score, const Difficulty& difficulty) {
    const std::vector<Moment> all = Hear(score, difficulty);
    const double length = score.ToSeconds(score.length);
    std::vector<double> best(all.size() + 1);
    std::vector<size_t> before(all.size());
    for (size_t i = 0; i < all.size(); i++) {
        const double gap = std::lerp(difficulty.gapAtStart, difficulty.gapAtEnd, all[i].time / length) - 0.002;
        before[i] = i;
        while (before[i] > 0 && all[i].time - all[before[i] - 1].time < gap) before[i]--;
        best[i + 1] = std::max(best[i], best[before[i]] + all[i].weight);
    }
    std::vector<Moment> chosen;
    for (size_t i = all.size(); i > 0;)
        if (best[i] == best[i - 1]) i--;
        else chosen.push_back(all[i - 1]), i = before[i - 1];
    std::ranges::reverse(chosen);
    return chosen;
}

}
