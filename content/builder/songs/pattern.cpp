#include "pattern.h"

#include "../words.h"

#include <stdexcept>

namespace velmorine::content {

Ramp::Ramp(const std::string& text) {
    const size_t split = text.find('>');
    from = ParseNumber(SplitWords(text.substr(0, split)).at(0));
    to = split == std::string::npos ? from : ParseNumber(SplitWords(text.substr(split + 1)).at(0));
}

std::vector<std::string> BarPatterns(const std::string& line, int bars) {
    std::vector<std::string> cycle, ending;
    auto* target = &cycle;
    for (auto& word : SplitWords(line)) {
        if (word == "//") {
            target = &ending;
            continue;
        }
        const size_t star = word.find('*');
        const size_t times = star == std::string::npos ? 1 : size_t(ParseNumber(word.substr(star + 1)));
        target->insert(target->end(), times, word.substr(0, star));
    }
    if (cycle.empty()) cycle = {"."};
    std::vector<std::string> measures;
    for (int bar = 0; bar < bars; bar++) {
        const int endingIndex = bar - (bars - int(ending.size()));
        measures.push_back(endingIndex >= 0 ? ending[size_t(endingIndex)] : cycle[size_t(bar) % cycle.size()]);
    }
    return measures;
}

std::string ToSixteenths(const std::string& measure) {
    if (measure.empty() || 16 % measure.size() != 0)
        throw std::runtime_error("'" + measure + "' must have 1, 2, 4, 8 or 16 characters");
    std::string steps;
    for (char stroke : measure) steps += stroke + std::string(16 / measure.size() - 1, stroke == '.' ? '.' : '-');
    return steps;
}

}
