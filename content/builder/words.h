#pragma once
#include <string>
#include <vector>

namespace velmorine::content {

// ParseNumber() throws if the text isn't a number.
std::vector<std::string> SplitWords(const std::string& text);
double ParseNumber(const std::string& text);
std::string WithLineBreaks(std::string text);  // converts the two characters "\n" to a line break

}
