/*
 * Cuts a script into lines and each line into a keyword and a value.
 */
#include "foundation/text/simple_script_parser.h"

#include "foundation/text/split.h"

namespace velmorine::SimpleScriptParser {

std::optional<Data> TryParseLine(std::string_view line) {
    // Only the first "=" separates: "a=b=c" gives "a" and "b=c".
    const size_t equalsPosition = line.find('=');
    if (equalsPosition == line.npos) return {};
    return Data{std::string(line.substr(0, equalsPosition)), std::string(line.substr(equalsPosition + 1))};
}

std::vector<Data> Parse(std::string_view script) { return Parse(Split(script, "\n")); }

}
