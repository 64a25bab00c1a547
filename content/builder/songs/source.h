#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine::content {

// The text of a score, taken apart into its blocks and lines.
struct Source {
    using Lines = std::map<std::string, std::string>;  // {the first word of a line, the others}
    Lines head;
    std::vector<std::vector<std::string>> parts;  // the words of each
    std::map<std::string, Lines> grooves, sections;
    std::vector<std::string> order;  // of the sections
};

// `read` gives the text of another score by its name. Throws with the number of the line.
Source ReadSource(const std::string& text, const std::function<std::string(const std::string& name)>& read);

}
