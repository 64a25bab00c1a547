/*
 * Draws one tab of upgrade suggestions: its grade change and its cards, either in fixed cells or
 * in a scrolling list. Texts that don't depend on the tab are set once at start, while the rest is
 * redrawn from the popup's Param on each refresh. Clicks go out as events; to switch tabs, the
 * receiver changes Param and then refreshes the popup.
 */
#include "screens/cards/growth/card_upgrade_guide_popup.h"

namespace velmorine {

void CardUpgradeGuidePopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    // The smaller size wins, so surplus buttons or texts are left alone.
    for (size_t i = 0; i < std::min(btnTab.size(), param.btnTabText.size()); ++i)
        btnTab[i]->SetText(param.btnTabText[i]);
    notice->text = param.notice, empty->text = param.empty;
}

void CardUpgradeGuidePopup::SetTab(int tabIndex) {
    for (int i = 0; i < std::ssize(btnTab); ++i) {
        ExpandButton& button = *btnTab[size_t(i)];
        const bool isSelected = i == tabIndex;
        button.SetBasicsVisible(isSelected);
        host::Color color = button.TextColor();
        constexpr float unselectedAlpha = 0.3f;
        color.a = isSelected ? 1 : unselectedAlpha;
        button.SetTextColor(color);
    }
}

void CardUpgradeGuidePopup::OnRefresh() {
    Popup::OnRefresh();
    const auto& param = GetParam<Param>();
    const int cardCount = int(param.cellParams.size());
    // With three fixed cells, three cards fill them, and a fourth moves them all to the list. Zero
    // cards hide both and show the empty text.
    const bool fitsWithoutList = cardCount <= int(layoutFew.size());
    SetTab(param.tabIndex);
    gradeBefore->SetSprite(gradeSprites->GetSprite(param.gradeBefore));
    gradeAfter->SetSprite(gradeSprites->GetSprite(param.gradeAfter));
    empty->object().SetActive(cardCount == 0);
    for (int i = 0; i < std::ssize(layoutFew); ++i) {
        layoutFew[size_t(i)]->object().SetActive(fitsWithoutList && i < cardCount);
        if (fitsWithoutList && i < cardCount) FillCell(*layoutFew[size_t(i)], i);
    }
    layoutOther->object().SetActive(!fitsWithoutList);
    layoutOther->Show<CardUpgradeGuideCellView>(fitsWithoutList ? 0 : cardCount,
                                                [this](auto& cell, int index) { FillCell(cell, index); });
}

void CardUpgradeGuidePopup::FillCell(CardUpgradeGuideCellView& cell, int cellIndex) {
    cell.SetData(GetParam<Param>().cellParams[size_t(cellIndex)],
                 [this](int cardIndex) { DoEvent(EventType::Card, {.number = double(cardIndex)}); });
}

void CardUpgradeGuidePopup::Update() {
    // The margin of 1 hides an arrow at its end of the list: with a maximum of 300, left needs a
    // position above 1 and right one below 299.
    const bool showsList = layoutOther->object().isSelfActive();
    left->SetActive(showsList && layoutOther->Position() > 1);
    right->SetActive(showsList && layoutOther->Position() < layoutOther->MaxPosition() - 1);
}

}
