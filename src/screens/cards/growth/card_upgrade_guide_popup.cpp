#include "screens/cards/growth/card_upgrade_guide_popup.h"

namespace velmorine {

void CardUpgradeGuidePopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    for (size_t i = 0; i < std::min(btnTab.size(), param.btnTabText.size()); ++i)
        btnTab[i]->SetText(param.btnTabText[i]);
    notice->text = param.notice, empty->text = param.empty;
}

void CardUpgradeGuidePopup::SetTab(int index) {
    for (int i = 0; i < std::ssize(btnTab); ++i) {
        ExpandButton& button = *btnTab[size_t(i)];
        const bool isSelected = i == index;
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
    const int count = int(param.cellParams.size());
    const bool fitsWithoutList = count <= int(layoutFew.size());
    SetTab(param.tabIndex);
    gradeBefore->SetSprite(gradeSprites->GetSprite(param.gradeBefore));
    gradeAfter->SetSprite(gradeSprites->GetSprite(param.gradeAfter));
    empty->object().SetActive(count == 0);
    for (int i = 0; i < std::ssize(layoutFew); ++i) {
        layoutFew[size_t(i)]->object().SetActive(fitsWithoutList && i < count);
        if (fitsWithoutList && i < count) FillCell(*layoutFew[size_t(i)], i);
    }
    layoutOther->object().SetActive(!fitsWithoutList);
    layoutOther->Show<CardUpgradeGuideCellView>(fitsWithoutList ? 0 : count,
                                                [this](auto& cell, int index) { FillCell(cell, index); });
}

void CardUpgradeGuidePopup::FillCell(CardUpgradeGuideCellView& cell, int index) {
    cell.SetData(GetParam<Param>().cellParams[size_t(index)],
                 [this](int cardIndex) { DoEvent(EventType::Card, {.number = double(cardIndex)}); });
}

void CardUpgradeGuidePopup::Update() {
    const bool isList = layoutOther->object().activeSelf();
    left->SetActive(isList && layoutOther->Position() > 1);
    right->SetActive(isList && layoutOther->Position() < layoutOther->LargestPosition() - 1);
}

}
