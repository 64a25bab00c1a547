#include "records/asset/lists.h"

#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"
#include "records/read_rows.h"

namespace velmorine {

template <class T> static std::vector<T> ReadJsonList(const std::string& text) {
    if (text.empty()) return {};
    return ReadRows<T>(text, text).value_or(std::vector<T>());
}

static std::vector<std::optional<int16_t>> ParseEntries(const NumberList& list) {
    std::vector<std::optional<int16_t>> entries;
    if (list.empty()) return entries;
    for (auto entry : Split(list, ","))
        if (!entries.emplace_back(ParseInteger<int16_t>(entry))) Log("\"{}\" isn't a list of numbers", list);
    return entries;
}
std::vector<int16_t> ReadNumbers(const NumberList& list) {
    std::vector<int16_t> numbers;
    for (const auto& number : ParseEntries(list)) numbers.push_back(number.value_or(0));
    return numbers;
}
std::vector<int16_t> ReadCodes(const NumberList& list) {
    std::vector<int16_t> codes;
    for (const auto& number : ParseEntries(list))
        if (number) codes.push_back(*number);
    return codes;
}

std::vector<PackageEntry> ReadPackage(const PackageList& list) { return ReadJsonList<PackageEntry>(list); }
std::vector<RewardEntry> ReadRewards(const RewardList& list) { return ReadJsonList<RewardEntry>(list); }
std::vector<HelpContent> ReadHelp(const std::string& contents) { return ReadJsonList<HelpContent>(contents); }

}
