/*
 * Shows one inventory cell as either a card or an empty slot, with at most one badge, and fills a
 * whole list with such cells.
 */
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// The first match wins: a new, locked card that is equipped gets Equip, and Refresh adds
// `markUnder` for the lock.
InvenCardView::MarkType InvenCardView::GetMarkType(const Param& param) const {
    if (!param.cardParam) return MarkType::None;
    if (param.isEquip) return MarkType::Equip;
    if (param.isLock) return MarkType::Lock;
    return param.isNew ? MarkType::New : MarkType::None;
}

void InvenCardView::Refresh(const Param& param) {
    const bool hasCard = param.cardParam.has_value();
    card->object().SetActive(hasCard), empty->SetActive(!hasCard);
    if (hasCard) card->Refresh(*param.cardParam);
    else emptyText->text = param.artistName;
    const MarkType markType = GetMarkType(param);
    // None is 4, so with four marks no index matches, all are hidden and `currentMark_` becomes
    // null.
    for (size_t i = 0; i < marks.size(); ++i)
        if (marks[i]) marks[i]->SetActive(i == size_t(markType));
    currentMark_ = size_t(markType) < marks.size() ? marks[size_t(markType)] : Ref<host::SceneObject>();
    if (markUnder) markUnder->SetActive(markType == MarkType::Equip && param.isLock);
    SetLightVisible(hasCard && param.useLight);
    if (selectionFrame) selectionFrame->SetActive(param.isSelected);
}

void InvenCardView::Show(host::List& list, int cardCount, ParamGetter getCardParam, OnClick onClick) {
    list.Show<InvenCardView>(cardCount, [getCardParam = std::move(getCardParam), onClick = std::move(onClick)](
                                            InvenCardView& cell, int index) {
        cell.SetOnClickListener(onClick);
        const auto param = getCardParam(index);
        // A cell without a param is hidden and not refreshed, so it keeps its former contents.
        cell.object().visible = param.has_value();
        if (param) cell.Refresh(*param);
    });
}

}
