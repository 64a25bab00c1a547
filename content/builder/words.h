#pragma once
#include <stdexcept>
#include <string>
#include <vector>

namespace velmorine::content {

// The words of a line in a content file. If a word is missing, at() throws an error that authors understand.
struct Words : std::vector<std::string> {
    using vector::vector;
    const std::string& at(size_t index) const {
        if (index >= size()) throw std::runtime_error("a value is missing");
        return (*this)[index];
    }
};
Words SplitWords(const std::string& text);
// Throws if the text isn't a number.
double ParseNumber(const std::string& text);
std::string WithLineBreaks(std::string text);  // converts the two characters "\n" to a line break

}
