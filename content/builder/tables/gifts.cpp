/*
 * Follows an item through the sheets to decide whether the server can grant it, and throws if it
 * can't. The row in providableitem supplies a category and a selectedCode, which may lead on to a
 * card pack or a profile. Icons are first translated into a category and then pass through the
 * same test.
 */
#include "gifts.h"

#include "../../../server/rules/items.h"
#include "foundation/text/parse_integer.h"

#include <algorithm>
#include <stdexcept>

namespace velmorine::content {
namespace {

const Row* FindRow(const Sheets& sheets, std::string_view sheetName, const std::string& code) {
    const auto sheet = std::ranges::find(sheets.all, sheetName, &Sheet::name);
    if (sheet == sheets.all.end()) return nullptr;
    const auto row = std::ranges::find(sheet->rows, code, &Row::code);
    return row == sheet->rows.end() ? nullptr : &*row;
}

// Accepts the null result of FindRow(), so lookups can be chained without a test after each one.
std::string GetCell(const Row* row, const char* columnName) {
    if (!row) return "";
    const auto found = row->cells.find({columnName, ""});
    return found == row->cells.end() ? "" : found->second;
}

bool CanGrant(const Sheets& sheets, const std::string& sourceSheet, const std::string& itemCode) {
    const Row* row = FindRow(sheets, "providableitem", itemCode);
    const std::string categoryCode = GetCell(row, "category"), selectedCode = GetCell(row, "selectedCode");
    // Text that isn't an integer counts as no category instead of causing an error here.
    const auto itemCategory = ItemCategory(ParseInteger<int>(categoryCode).value_or(int(ItemCategory::None)));
    if (itemCategory == ItemCategory::Membership) return sourceSheet == "recommendstoredata";
    // An item without a selectedCode names its pack by its category. The pack counts only if its
    // own category is the same.
    const Row* pack = FindRow(sheets, "cardpackdata", selectedCode.empty() ? categoryCode : selectedCode);
    // If the rewards of a sheet are sent as messages, only items whose code equals their category
    // pass. RequireGrantableIcon() passes such a code.
    if (server::BalanceFieldOf(itemCategory) || (pack && GetCell(pack, "category") == categoryCode))
        return !server::AreRewardsSentAsMessages(sourceSheet) || itemCode == categoryCode;
    if (server::AreRewardsSentAsMessages(sourceSheet)) return false;
    return itemCategory == ItemCategory::Exp ||
           (itemCategory == ItemCategory::Profile && FindRow(sheets, "profiledata", selectedCode));
}

}

void RequireGrantableItem(const Sheets& sheets, const std::string& sourceSheet, const std::string& itemCode) {
    if (!CanGrant(sheets, sourceSheet, itemCode))
        throw std::runtime_error("the server can't give the item " + itemCode);
}

void RequireGrantableIcon(const Sheets& sheets, const std::string& sourceSheet, const std::string& iconCode) {
    const ItemCategory category = server::ItemForIcon(ParseInteger<IconCode>(iconCode).value_or(0));
    if (category == ItemCategory::None) throw std::runtime_error("no gift belongs to the icon " + iconCode);
    RequireGrantableItem(sheets, sourceSheet, std::to_string(int(category)));
}

}
