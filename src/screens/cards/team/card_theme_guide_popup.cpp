/*
 * Shows the themes of an album as a list of cells, each with a theme's name and its cards. The
 * popup creates one cell per entry of its param, and SetData() fills it.
 */
#include "screens/cards/team/card_theme_guide_popup.h"

namespace velmorine {

void CardThemeGuideCellView::SetData(const Param& param) {
    themeName->text = param.themeName;
    for (size_t i = 0; i < items.size(); ++i) {
        // With five slots and three cards, slots 0 to 2 are filled, and 3 and 4 are hidden.
        const bool hasCard = i < param.cardParams.size();
        items[i]->object().SetActive(hasCard);
        if (hasCard) items[i]->Refresh(param.cardParams[i]);
    }
}

void CardThemeGuidePopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    albumName->text = param.albumName;
    themeList->Show<CardThemeGuideCellView>(int(param.cellParams.size()), [this](auto& cell, int index) {
        // Reads the param from the popup again, so the callback keeps no reference to the local
        // `param`.
        cell.SetData(GetParam<Param>().cellParams[size_t(index)]);
    });
}

}
