#include "records/asset/lists.h"

#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"
#include "records/read_rows.h"

namespace velmorine {

template <class T> static std::vector<T> Read(const std::string& text) {
    if (text.empty()) return {};
    return ReadRows<T>(text, text).value_or(std::vector<T>());
}

std::vector<int16_t> ReadNumbers(const NumberList& list) {
    std::vector<int16_t> numbers;
    if (list.empty()) return numbers;
    for (auto piece : Split(list, ",")) {
        const auto number = ParseInteger<int16_t>(piece);
        if (!number) Log("\"{}\" is no list of numbers", list);
        numbers.push_back(number.value_or(0));
    }
    return numbers;
}

std::vector<PackageEntry> ReadPackage(const PackageList& list) { return Read<PackageEntry>(list); }
std::vector<RewardEntry> ReadRewards(const RewardList& list) { return Read<RewardEntry>(list); }
std::vector<HelpContent> ReadHelp(const std::string& contents) { return Read<HelpContent>(contents); }

}
