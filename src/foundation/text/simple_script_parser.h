#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Lines of "keyword=value". Nothing is trimmed, other lines are passed over.
namespace velmorine::SimpleScriptParser {

struct Data {
    std::string keyword, value;
};
std::optional<Data> TryParseLine(std::string_view line);
std::vector<Data> Parse(std::string_view script);

}
