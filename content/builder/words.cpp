/*
 * Splits lines of content files at white space and converts their values.
 */
#include "words.h"

#include "foundation/text/replace_all.h"

#include <cstdlib>
#include <iterator>
#include <sstream>
#include <stdexcept>

namespace velmorine::content {

Words SplitWords(const std::string& text) {
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

double ParseNumber(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // `*end` is the first character that strtod couldn't use, so `1.5x` fails. Empty text needs
    // its own check because `end` then points to the terminator.
    if (text.empty() || *end) throw std::runtime_error("'" + text + "' is not a number");
    return number;
}

std::string WithLineBreaks(std::string text) { return ReplaceAll(std::move(text), "\\n", "\n"); }

}
