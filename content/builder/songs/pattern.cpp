/*
 * Expands the shorthand of scores: ramps, the patterns for the bars of a section, and the
 * sixteenths within a pattern.
 */
#include "pattern.h"

#include "../words.h"

#include <stdexcept>

namespace velmorine::content {

Ramp::Ramp(const std::string& text) {
    const size_t arrow = text.find('>');
    from = ParseNumber(SplitWords(text.substr(0, arrow)).at(0));
    to = arrow == std::string::npos ? from : ParseNumber(SplitWords(text.substr(arrow + 1)).at(0));
}

std::vector<std::string> ParseBarPatterns(const std::string& line, int barCount) {
    std::vector<std::string> cycle, ending;
    auto* currentPatterns = &cycle;
    for (auto& word : SplitWords(line)) {
        if (word == "//") {
            currentPatterns = &ending;
            continue;
        }
        const size_t star = word.find('*');
        const size_t repetitions = star == std::string::npos ? 1 : size_t(ParseNumber(word.substr(star + 1)));
        currentPatterns->insert(currentPatterns->end(), repetitions, word.substr(0, star));
    }
    // A line without a cycle is silent, and the modulo below needs at least one pattern.
    if (cycle.empty()) cycle = {"."};
    std::vector<std::string> patterns;
    for (int bar = 0; bar < barCount; bar++) {
        // With 8 bars and 2 ending patterns, bars 6 and 7 get indices 0 and 1. If the ending is
        // longer than the section, its first patterns are skipped.
        const int endingIndex = bar - (barCount - int(ending.size()));
        patterns.push_back(endingIndex >= 0 ? ending[size_t(endingIndex)] : cycle[size_t(bar) % cycle.size()]);
    }
    return patterns;
}

std::string ToSixteenths(const std::string& pattern) {
    if (pattern.empty() || 16 % pattern.size() != 0)
        throw std::runtime_error("'" + pattern + "' must have 1, 2, 4, 8 or 16 characters");
    std::string steps;
    // Holds each symbol with dashes, but a dot stays silent: "x." becomes "x-------........".
    for (char symbol : pattern) steps += symbol + std::string(16 / pattern.size() - 1, symbol == '.' ? '.' : '-');
    return steps;
}

}
