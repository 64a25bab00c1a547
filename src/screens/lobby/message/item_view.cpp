/*
 * Displays an item as a picture with a quantity. The category alone selects the art name, through
 * a fixed switch, and ShowItem overwrites both canvas fields, so a reused view keeps nothing from
 * its former item.
 */
#include "screens/lobby/message/item_view.h"

#include "foundation/text/number_text.h"

namespace velmorine {

static const char* GetItemArtName(ItemCategory category) {
    switch (category) {
        case ItemCategory::PaidDiamond:
        case ItemCategory::FreeDiamond: return "money/diamond";
        case ItemCategory::PaidRhythmPoint:
        case ItemCategory::FreeRhythmPoint: return "money/rhythm";
        case ItemCategory::PaidHeadphone:
        case ItemCategory::FreeHeadphone: return "money/headphone";
        case ItemCategory::PaidRuby:
        case ItemCategory::FreeRuby: return "money/ruby";
        case ItemCategory::PassTicket:
        case ItemCategory::NicknameChanger: return "money/ticket";
        case ItemCategory::Exp: return "money/exp";
        case ItemCategory::QX47_Ruby: return "money/gem_pink";
        case ItemCategory::QX47_Sapphire: return "money/gem_blue";
        case ItemCategory::QX47_Emerald: return "money/gem_green";
        case ItemCategory::VideoWatchItem: return "money/film";
        case ItemCategory::RaffleEventTicket: return "money/raffle";
        case ItemCategory::MarathonEventItem: return "money/marathon";
        // Categories without a case of their own share this picture, so a new category still gets
        // an art name before it has a case here.
        default: return "money/pack";
    }
}

void ItemView::ShowItem(ItemCategory category, int amount) {
    picture->artName = GetItemArtName(category);
    quantity->text = "×" + StringExtension::ToCommaSeparatedStringI(amount);
}

}
