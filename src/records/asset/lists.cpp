#include "records/asset/lists.h"

#include "foundation/text/parse_integer.h"
#include "foundation/text/split.h"
#include "records/read_rows.h"

namespace velmorine {

template <class T> static std::vector<T> Read(const std::string& text) {
    if (text.empty()) return {};
    return ReadRows<T>(text, text).value_or(std::vector<T>());
}

static std::vector<std::optional<int16_t>> ReadPieces(const NumberList& list) {
    std::vector<std::optional<int16_t>> pieces;
    if (list.empty()) return pieces;
    for (auto piece : Split(list, ","))
        if (!pieces.emplace_back(ParseInteger<int16_t>(piece))) Log("\"{}\" isn't a list of numbers", list);
    return pieces;
}
std::vector<int16_t> ReadNumbers(const NumberList& list) {
    std::vector<int16_t> numbers;
    for (const auto& piece : ReadPieces(list)) numbers.push_back(piece.value_or(0));
    return numbers;
}
std::vector<int16_t> ReadCodes(const NumberList& list) {
    std::vector<int16_t> codes;
    for (const auto& piece : ReadPieces(list))
        if (piece) codes.push_back(*piece);
    return codes;
}

std::vector<PackageEntry> ReadPackage(const PackageList& list) { return Read<PackageEntry>(list); }
std::vector<RewardEntry> ReadRewards(const RewardList& list) { return Read<RewardEntry>(list); }
std::vector<HelpContent> ReadHelp(const std::string& contents) { return Read<HelpContent>(contents); }

}
