/*
 * Fills the achievement list and turns taps into events of the popup. Refresh stores new cell
 * data, and OnRefresh then has each cell show its part through SetData and connects its buttons.
 * Both buttons of a cell send the same event; only its number tells the receiver which achievement
 * was tapped.
 */
#include "shared_ui/missions/achievement_popup.h"

#include "foundation/text/number_text.h"

#include <algorithm>

namespace velmorine {

void AchievementCellView::SetData(const Param& param) {
    UIExtension::SetSprite(icon, iconSprites->GetSpriteCache(param.type));
    title->SetText(param.name), description->SetText(param.description);
    // 30 of 120 fills a quarter, and 150 of 120 is capped at full. A maximum of 0 also gives a
    // full bar and avoids the division by zero.
    gaugeBar->fill = param.valueMax > 0 ? std::clamp(float(param.value) / float(param.valueMax), 0.f, 1.f) : 1;
    number->text = StringExtension::ToCommaSeparatedStringL(param.value) + " / " +
                   StringExtension::ToCommaSeparatedStringL(param.valueMax);
    // Needs the description that was set above, since its width decides how much space is left.
    FitNumberWidth();
    rewardProduct->Refresh(param.productParam);
    // Completed takes precedence over receivable, and receivable over the shortcut.
    const bool isReceive = param.isReceive && !param.isCompleted;
    const bool isShortcut = !isReceive && !param.isCompleted && !param.btnShortcutString.empty();
    btnReceive->SetText(param.btnReceiveString), btnShortcut->SetText(param.btnShortcutString);
    btnReceive->SetUsable(isReceive);
    // Exactly one button is visible. Without a shortcut it is the receive button, which stays in
    // place but unusable when there is nothing to collect.
    btnReceive->object().SetActive(!isShortcut), btnShortcut->object().SetActive(isShortcut);
    receiveAnim->SetActive(isReceive), completeAnim->object().SetActive(param.isCompleted);
    if (param.isCompleted && param.isAnimation) completeAnim->Play("complete");
    expHeader->text = param.expHeader, exp->text = StringExtension::ToCommaSeparatedStringI(param.exp);
    exp->object().parent()->SetActive(param.exp > 0);
}

// Lets the number fill the space next to the description.
void AchievementCellView::FitNumberWidth() {
    constexpr float gap = 12;
    const float lineWidth = SizeOf(*gaugeBar->object().parent()).x;
    // Text that is wider than its box only counts with the width of the box. On a line of 400 with
    // a description of 150, the number gets 400 - 150 - 12 = 238.
    const float descriptionWidth = std::min(description->firstText->PreferredWidth(), SizeOf(description->object()).x);
    number->object().box.size.x = lineWidth - descriptionWidth - gap;
}

void AchievementPopup::OnRefresh() {
    Popup::OnRefresh();
    const int count = int(GetParam<Param>().cellParams.size());
    list->Show<AchievementCellView>(count, [this](AchievementCellView& cell, int index) {
        const AchievementCellView::Param& cellParam = GetParam<Param>().cellParams[size_t(index)];
        cell.SetData(cellParam);
        // An `optionalIndex` of 0 or more replaces the position in the list. The number is copied,
        // so the handler doesn't depend on `cellParams`, which Refresh can replace.
        const auto onClick = [this, number = double(cellParam.optionalIndex >= 0 ? cellParam.optionalIndex : index)] {
            DoEvent(EventType::Button, {.number = number});
        };
        for (const Ref<ExpandButton>& button : {cell.btnReceive, cell.btnShortcut})
            button->onClicked.Clear(), button->onClicked.Add(onClick, this);
    });
}

void AchievementPopup::Refresh(std::vector<AchievementCellView::Param> cellParams) {
    GetParam<Param>().cellParams = std::move(cellParams);
    Refresh();
}

}
