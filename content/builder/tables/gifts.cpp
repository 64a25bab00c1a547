#include "gifts.h"

#include "../../../server/rules/items.h"
#include "foundation/text/parse_integer.h"

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {
namespace {

const Row* FindRow(const Sheets& sheets, std::string_view name, const std::string& code) {
    const auto sheet = std::ranges::find(sheets.all, name, &Sheet::name);
    if (sheet == sheets.all.end()) return nullptr;
    const auto row = std::ranges::find(sheet->rows, code, &Row::code);
    return row == sheet->rows.end() ? nullptr : &*row;
}

std::string GetCell(const Row* row, const char* member) {
    if (!row) return "";
    const auto cell = row->cells.find({member, ""});
    return cell == row->cells.end() ? "" : cell->second;
}

bool CanGive(const Sheets& sheets, const std::string& giver, const std::string& item) {
    const Row* row = FindRow(sheets, "providableitem", item);
    const std::string category = GetCell(row, "category"), selectedCode = GetCell(row, "selectedCode");
    const auto kind = ItemCategory(ParseInteger<int>(category).value_or(int(ItemCategory::None)));
    if (kind == ItemCategory::Membership) return giver == "recommendstoredata";
    const Row* pack = FindRow(sheets, "cardpackdata", selectedCode.empty() ? category : selectedCode);
    if (server::BalanceFieldOf(kind) || (pack && GetCell(pack, "category") == category))
        return !server::IsSentAsMessage(giver) || item == category;
    if (server::IsSentAsMessage(giver)) return false;
    return kind == ItemCategory::Exp || (kind == ItemCategory::Profile && FindRow(sheets, "profiledata", selectedCode));
}

}

void CheckItem(const Sheets& sheets, const std::string& giver, const std::string& item) {
    if (!CanGive(sheets, giver, item)) throw std::runtime_error("the server can't give the item " + item);
}

void CheckIcon(const Sheets& sheets, const std::string& giver, const std::string& icon) {
    const ItemCategory item = server::ItemForIcon(ParseInteger<IconCode>(icon).value_or(0));
    if (item == ItemCategory::None) throw std::runtime_error("no gift belongs to the icon " + icon);
    CheckItem(sheets, giver, std::to_string(int(item)));
}

}
