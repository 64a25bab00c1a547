#include "screens/cards/inventory/card_sort_popup.h"

#include "basic/locale_control.h"
#include "state/cards/card_choice.h"

#include <algorithm>

namespace velmorine {

using Toggles = ToggleChoice;

void CardSortPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    SortingText->text = LocaleControl::GetString(20404104), Narrowing->text = LocaleControl::GetString(20404105),
    MemberText->text = LocaleControl::GetString(20404094);
    SkillTypeText->text = LocaleControl::GetString(20404096), StateText->text = LocaleControl::GetString(20403271);
    const auto& param = GetParam<Param>();
    ResetText->text = param.Reset;
    Toggles::SetCaptions(baseSortToggleList, {param.Grade, param.Level, param.HP, param.Power, param.Avilability});
    Toggles::SetCaptions(attributeToggleList, {param.AllState, param.Snow, param.Moon, param.Flower});
    Toggles::SetCaptions(skillTypeToggleList, {param.AllType, param.ScoreUp, param.RaveBonus, param.DamageCut,
                                               param.RecoveryUp, param.NoSkill});
    Toggles::SetCaptions(memberToggleList, {param.AllMemeber});
    Toggles::SetMembers(memberToggleList);
    for (int i = 0; i < std::ssize(baseSortToggleList); ++i)
        baseSortToggleList[size_t(i)]->SetQuietly(i == param.baseSortActiveIndex);
    Toggles::Restore(memberToggleList, param.selectedMembers),
        Toggles::Restore(attributeToggleList, param.selectedAttributes);
    Toggles::Restore(skillTypeToggleList, param.selectedSkillTypes);
}

void CardSortPopup::OnChoose(host::Toggle& toggle) {
    if (toggle.group && !toggle.on()) return;  // deselected because another one was selected
    PlaySound(PopupSoundType::Small);
    for (const auto* list : {&attributeToggleList, &memberToggleList, &skillTypeToggleList})
        if (std::ranges::count(*list, &toggle, [](auto& each) { return &*each; })) Toggles::Touched(*list, toggle);
}

bool CardSortPopup::OnClickOverride(host::SceneObject* clicked) {
    const auto& param = GetParam<Param>();
    if (!btnOk || clicked != &btnOk->object() || !param.callback) return true;
    const auto base = std::ranges::find_if(baseSortToggleList, [](auto& each) { return each->on(); });
    param.callback(base == baseSortToggleList.end() ? 0 : int(base - baseSortToggleList.begin()),
                   Toggles::ChosenOf(attributeToggleList), Toggles::ChosenOf(memberToggleList),
                   Toggles::ChosenOf(skillTypeToggleList));
    return true;
}

void CardSortPopup::OnReset() {
    PlaySound(PopupSoundType::Small);
    for (const auto* list : {&baseSortToggleList, &memberToggleList, &attributeToggleList, &skillTypeToggleList})
        for (host::Toggle* each : *list) each->SetQuietly(each == (*list)[0]);
}

Answer<Popup::Result> CardSortPopup::Ask() {
    using By = CardChoice::By;
    Param param;
    param.title = LocaleControl::GetString(20404088), param.SetTexts(7080);
    param.Reset = LocaleControl::GetString(20404103), param.Grade = LocaleControl::GetString(20404023),
    param.Level = LocaleControl::GetString(20404022);
    param.HP = LocaleControl::GetString(20404091), param.Power = LocaleControl::GetString(20404092),
    param.Avilability = LocaleControl::GetString(20404093);
    param.AllState = LocaleControl::GetString(20404058), param.Snow = LocaleControl::GetString(20404059),
    param.Moon = LocaleControl::GetString(20404060);
    param.Flower = LocaleControl::GetString(20404061), param.AllMemeber = LocaleControl::GetString(20404095),
    param.AllType = LocaleControl::GetString(20404097);
    param.ScoreUp = LocaleControl::GetString(20404098), param.RaveBonus = LocaleControl::GetString(20404099),
    param.DamageCut = LocaleControl::GetString(20404100);
    param.RecoveryUp = LocaleControl::GetString(20404101), param.NoSkill = LocaleControl::GetString(20404102);
    param.baseSortActiveIndex = int(CardChoice::BaseSortType());
    param.selectedMembers = CardChoice::FilterOf(By::Member);
    param.selectedAttributes = CardChoice::FilterOf(By::Attribute);
    param.selectedSkillTypes = CardChoice::FilterOf(By::Skill);
    param.callback = [](int baseSort, const Numbers& attributes, const Numbers& members, const Numbers& skillTypes) {
        CardChoice::SetBaseSortType(CardChoice::SortType(baseSort));
        CardChoice::SetFilter(By::Attribute, attributes), CardChoice::SetFilter(By::Member, members);
        CardChoice::SetFilter(By::Skill, skillTypes);
    };
    Answer<Result> answer;
    Popup::Open(layout, param, [take = answer.Taker()](Popup*, const Result& result) { take(result); });
    return answer;
}

}
