#include "screens/cards/inventory/card_sort_popup.h"

#include "basic/locale_control.h"
#include "state/cards/card_choice.h"

#include <algorithm>

namespace velmorine {

using Toggles = ToggleChoice;

static const std::string& Text(int code) { return LocaleControl::GetString(code); }

void CardSortPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    SortingText->text = Text(20404104), Narrowing->text = Text(20404105), MemberText->text = Text(20404094);
    SkillTypeText->text = Text(20404096), StateText->text = Text(20403271);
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
    param.title = Text(20404088), param.SetTexts(7080);
    param.Reset = Text(20404103), param.Grade = Text(20404023), param.Level = Text(20404022);
    param.HP = Text(20404091), param.Power = Text(20404092), param.Avilability = Text(20404093);
    param.AllState = Text(20404058), param.Snow = Text(20404059), param.Moon = Text(20404060);
    param.Flower = Text(20404061), param.AllMemeber = Text(20404095), param.AllType = Text(20404097);
    param.ScoreUp = Text(20404098), param.RaveBonus = Text(20404099), param.DamageCut = Text(20404100);
    param.RecoveryUp = Text(20404101), param.NoSkill = Text(20404102);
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
