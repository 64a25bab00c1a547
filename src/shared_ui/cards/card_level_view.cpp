/*
 * Shows a card's level, its experience and a preview of what the selected materials would add.
 * Refresh sets the level text and both bars, and leaves the experience numbers to ShowExpNumber.
 * GetCardLevelParam describes the card as it is now; apart from `increaseLevel`, the caller must
 * fill in the preview values, which otherwise stay 0.
 */
#include "shared_ui/cards/card_level_view.h"

#include "basic/locale_control.h"
#include "engine_ext/widgets/ui_extension.h"
#include "foundation/text/number_text.h"
#include "shared_ui/view_control.h"
#include "shell/text_format.h"
#include "state/cards/card.h"

namespace velmorine {

using UIExtension::Activate;

static std::string WithCommas(int value) { return StringExtension::ToCommaSeparatedStringI(value, 3); }

void CardLevelView::Refresh(const Param& param) {
    // Compares the levels instead of using `isMaxLevel`, which can also be true when the materials
    // are merely sufficient. A card at level 9 of 10 can thus have a full bar without red text.
    const bool isLevelRed = param.level == param.maxLevel;
    level->text =
        FormatText(isLevelRed ? "<color=#b92020FF>{0}{1}</color> / {2}" : "<color=#342930FF>{0}{1}</color> / {2}",
                   {param.levelHeader, int64_t(param.level), int64_t(param.maxLevel)});
    // The bar is full at the maximum level, or if the selected materials are enough for that level. Without a card, the
    // bar is empty.
    bar->fill = param.isMaxLevel ? 1 : param.maxExp > 0 ? float(param.exp) / float(param.maxExp) : 0;
    // The checks prevent a division by zero and leave the preview empty without a card or
    // materials. An `increaseExp` of 30 out of 120 fills a quarter.
    riseBar->fill =
        param.maxExp >= 1 && param.increaseMaxExp > 0 ? float(param.increaseExp) / float(param.increaseMaxExp) : 0;
    ShowExpNumber(param);
    Activate(plus, param.increaseLevel >= 1);
    if (plus) plus->text = "+  " + param.levelHeader + std::to_string(param.increaseLevel);
}

void CardLevelView::ShowExpNumber(const Param& param) {
    // `expPlus` depends on this label too: without `number` it is neither shown nor hidden here.
    if (!number) return;
    Activate(number, param.useNumber);
    const bool hasMaterial = param.useNumber && !param.isMaxLevel && param.materialExp > 0;
    Activate(expPlus, hasMaterial);
    // Comes after `expPlus` has been switched off, so no gain from an earlier Refresh remains
    // beside the maximum level text.
    if (param.isMaxLevel) return void(number->text = param.maxLevelString);
    number->text = "<color=#FFFFFFFF>" + WithCommas(param.exp) + "</color> / " + WithCommas(param.maxExp);
    if (!hasMaterial) return;
    // Layouts without a separate label get the gain in the same line: 20 of 100 points plus 50
    // reads "20 / 100 (+  50)".
    if (expPlus) expPlus->text = "+  " + WithCommas(param.materialExp);
    else number->text += " (+  " + WithCommas(param.materialExp) + ")";
}

CardLevelView::Param GetCardLevelParam(const Card& card, int increaseLevel) {
    constexpr int levelTextId = 30000008;
    return {.levelHeader = LocaleControl::GetString(levelTextId),
            .level = card.Level(),
            .maxLevel = card.MaxLevel(),
            .exp = card.Exp(),
            .maxExp = card.MaxExp(),
            .isMaxLevel = card.IsMaxLevel(),
            .maxLevelString = LocaleControl::GetString(ViewControl::maxLevelTextId),
            .increaseLevel = increaseLevel};
}

}
