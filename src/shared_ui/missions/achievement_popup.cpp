#include "shared_ui/missions/achievement_popup.h"

#include "foundation/text/number_text.h"

#include <algorithm>

namespace velmorine {

void AchievementCellView::SetData(const Param& param) {
    UIExtension::SetSprite(icon, iconSprites->GetSpriteCache(param.type));
    title->SetText(param.name), description->SetText(param.description);
    gaugeBar->fill = param.valueMax > 0 ? std::clamp(float(param.value) / float(param.valueMax), 0.f, 1.f) : 1;
    number->text = StringExtension::ToCommaSeparatedStringL(param.value) + " / " +
                   StringExtension::ToCommaSeparatedStringL(param.valueMax);
    rewardProduct->Refresh(param.productParam);
    btnReceive->SetText(param.btnReceiveString);
    btnReceive->SetUsable(param.isReceive && !param.isCompleted);
    btnReceive->object().SetActive(!param.isCompleted), completed->SetActive(param.isCompleted);
}

void AchievementPopup::OnRefresh() {
    Popup::OnRefresh();
    const int count = int(GetParam<Param>().cellParams.size());
    list->Show<AchievementCellView>(count, [this](AchievementCellView& cell, int index) {
        const AchievementCellView::Param& row = GetParam<Param>().cellParams[size_t(index)];
        cell.SetData(row);
        const int number = row.optionalIndex >= 0 ? row.optionalIndex : index;
        cell.btnReceive->clicked.Clear();
        cell.btnReceive->clicked.Add([this, number] { DoEvent(EventType::Button, {.number = double(number)}); }, this);
    });
}

void AchievementPopup::Refresh(std::vector<AchievementCellView::Param> cellParams) {
    GetParam<Param>().cellParams = std::move(cellParams);
    Refresh();
}

}
