/*
 * Turns list columns of the master data into vectors, either from comma-separated numbers or from
 * JSON text.
 */
#include "records/asset/lists.h"

#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"
#include "records/read_rows.h"

namespace velmorine {

// An empty column gives an empty list without reaching the JSON reader. If ReadRows returns no
// value, the result is an empty list too, so callers can't tell the two apart.
template <class T> static std::vector<T> ReadJsonList(const std::string& jsonText) {
    if (jsonText.empty()) return {};
    return ReadRows<T>(jsonText, jsonText).value_or(std::vector<T>());
}

// Keeps an empty optional for each invalid entry, so callers choose how to treat it: "1,x,3"
// becomes {1, 0, 3} in ReadNumbers but {1, 3} in ReadCodes.
static std::vector<std::optional<int16_t>> ParseEntries(const NumberList& list) {
    std::vector<std::optional<int16_t>> entries;
    if (list.empty()) return entries;
    for (auto entry : Split(list, ","))
        if (!entries.emplace_back(ParseInteger<int16_t>(entry))) Log("\"{}\" isn't a list of numbers", list);
    return entries;
}
std::vector<int16_t> ReadNumbers(const NumberList& list) {
    std::vector<int16_t> numbers;
    for (const auto& entry : ParseEntries(list)) numbers.push_back(entry.value_or(0));
    return numbers;
}
std::vector<int16_t> ReadCodes(const NumberList& list) {
    std::vector<int16_t> codes;
    for (const auto& code : ParseEntries(list))
        if (code) codes.push_back(*code);
    return codes;
}

std::vector<PackageEntry> ReadPackage(const PackageList& list) { return ReadJsonList<PackageEntry>(list); }
std::vector<RewardEntry> ReadRewards(const RewardList& list) { return ReadJsonList<RewardEntry>(list); }
std::vector<HelpContent> ReadHelp(const std::string& contents) { return ReadJsonList<HelpContent>(contents); }

}
