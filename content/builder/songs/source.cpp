/*
 * Splits the text of a score into settings, parts, grooves and sections without interpreting the
 * music. A line that isn't indented goes to beginBlock, which stores it or opens a block, and
 * indented lines are then filed in the open block by their first word. Sections can start as
 * copies of others, for which ReadSource may call itself on another score.
 */
#include "source.h"

#include "../words.h"

#include <fmt/core.h>

#include <set>
#include <sstream>
#include <stdexcept>

namespace velmorine::content {

Source ReadSource(const std::string& text, const std::function<std::string(const std::string&)>& readScoreText) {
    Source source;
    // Points into a map of `source`, whose elements stay in place when others are added. It is
    // null after a setting or part, which can't have indented lines.
    Source::Lines* block = nullptr;
    std::set<std::string> seenKeywords;  // keywords already seen in this block; lines with the same keyword are joined

    // Returns a copy. Without a slash, the section must already have appeared further up in the
    // same score.
    const auto borrowLines = [&](const std::string& sectionPath) {  // `sectionPath`: "chorus", or "other_score/chorus"
        const size_t slash = sectionPath.find('/');
        const Source lendingSource = slash == std::string::npos
                                         ? source
                                         : ReadSource(readScoreText(sectionPath.substr(0, slash)), readScoreText);
        const auto found =
            lendingSource.sections.find(slash == std::string::npos ? sectionPath : sectionPath.substr(slash + 1));
        if (found == lendingSource.sections.end()) throw std::runtime_error("there is no section " + sectionPath);
        return found->second;
    };
    const auto beginBlock = [&](const std::string& keyword, const std::string& remainder) {
        const auto words = SplitWords(remainder);
        // With the keywords forgotten, the first line of each keyword in the new block replaces
        // inherited text instead of extending it.
        seenKeywords.clear();
        block = nullptr;
        if (keyword == "groove" && words.size() == 1) {
            block = &source.grooves[words[0]];
        } else if (keyword == "section" && words.size() == 2) {
            block = &source.sections[words[0]];
            (*block)["bars"] = words[1];
            source.sectionOrder.push_back(words[0]);
        } else if (keyword == "section" && words.size() == 3 && words[1] == "like") {
            const auto lines = borrowLines(words[2]);
            block = &(source.sections[words[0]] = lines);
            source.sectionOrder.push_back(words[0]);
        } else if (keyword == "part") {
            source.parts.push_back(words);
        } else {
            source.settings[keyword] = remainder;
        }
    };

    std::istringstream stream(text);
    int lineNumber = 0;
    for (std::string line; std::getline(stream, line);) try {
            lineNumber++;
            line.resize(std::min(line.find(" # "), line.size()));  // strips a comment
            const auto words = SplitWords(line);
            if (words.empty() || words[0][0] == '#') continue;
            // Keeps the space after the keyword, which separates the pieces when lines are joined:
            // " e5:2" and " g" become " e5:2 g".
            const std::string remainder = line.substr(line.find(words[0]) + words[0].size());
            if (line[0] != ' ') {
                beginBlock(words[0], remainder);
            } else {
                if (!block)
                    throw std::runtime_error("indented lines must follow a line that starts a section or groove");
                std::string& lineText = (*block)[words[0]];
                lineText = seenKeywords.insert(words[0]).second ? remainder : lineText + remainder;
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(fmt::format("line {}: {}", lineNumber, error.what()));
        }
    return source;
}

}
