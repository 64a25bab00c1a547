#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine::content {

// The text of a musical score, split into blocks and lines.
struct Source {
    using Lines = std::map<std::string, std::string>;  // first word of a line → the rest
    Lines settings;
    std::vector<std::vector<std::string>> parts;  // the words after "part", for each line that starts with it
    std::map<std::string, Lines> grooves, sections;
    std::vector<std::string> sectionOrder;
};

// Splits the text of a score. `readScoreText` loads the text of another score. Exceptions contain the line number.
Source ReadSource(const std::string& text, const std::function<std::string(const std::string& name)>& readScoreText);

}
