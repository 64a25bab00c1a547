#include "screens/cards/inventory/card_sort_popup.h"

#include "basic/locale_control.h"
#include "masterdata/tables/artists.h"
#include "state/cards/card_choice.h"

#include <algorithm>

namespace velmorine {

static const std::string& Text(int code) { return LocaleControl::GetString(code); }

static void SetCaptions(const std::vector<Ref<host::Toggle>>& toggles, std::initializer_list<std::string> captions) {
    auto caption = captions.begin();
    for (host::Toggle* toggle : toggles) {
        if (caption == captions.end()) return;
        for (const char* name : {"on", "off"})
            if (auto* label = toggle->object().Find(name)) label->Get<host::Text>()->text = *caption;
        ++caption;
    }
}

// All, unless some are chosen.
static void Restore(const std::vector<Ref<host::Toggle>>& toggles, const CardSortPopup::Numbers& chosen) {
    const auto isChosen = [&](size_t number) { return std::ranges::count(chosen, int32_t(number)) > 0; };
    bool isAll = true;
    for (size_t i = 1; i < toggles.size(); ++i)
        toggles[i]->SetQuietly(!isChosen(0) && isChosen(i)), isAll &= !toggles[i]->on();
    toggles[0]->SetQuietly(isAll);
}

static CardSortPopup::Numbers ChosenOf(const std::vector<Ref<host::Toggle>>& toggles) {
    CardSortPopup::Numbers chosen;
    for (size_t i = 0; i < toggles.size(); ++i)
        if (toggles[i]->on()) chosen.push_back(int32_t(i));
    return chosen;
}

void CardSortPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    SortingText->text = Text(20404104), Narrowing->text = Text(20404105), MemberText->text = Text(20404094);
    SkillTypeText->text = Text(20404096), StateText->text = Text(20404058);
    const auto& param = GetParam<Param>();
    ResetText->text = param.Reset;
    SetCaptions(baseSortToggleList, {param.Grade, param.Level, param.HP, param.Power, param.Avilability});
    SetCaptions(attributeToggleList, {param.AllState, param.Snow, param.Moon, param.Flower});
    SetCaptions(skillTypeToggleList,
                {param.AllType, param.ScoreUp, param.RaveBonus, param.DamageCut, param.RecoveryUp, param.NoSkill});
    SetCaptions(memberToggleList, {param.AllMemeber});
    for (size_t i = 1; i < memberToggleList.size(); ++i) {
        const Artist* artist = ArtistDataWrapper::GetData(int16_t(i - 1));
        memberToggleList[i]->object().SetActive(artist);
        if (artist) SetCaptions({memberToggleList[i]}, {artist->Name()});
    }
    for (int i = 0; i < std::ssize(baseSortToggleList); ++i)
        baseSortToggleList[size_t(i)]->SetQuietly(i == param.baseSortActiveIndex);
    Restore(memberToggleList, param.selectedMembers), Restore(attributeToggleList, param.selectedAttributes);
    Restore(skillTypeToggleList, param.selectedSkillTypes);
}

void CardSortPopup::OnChoose(host::Toggle& toggle) {
    PlaySound(PopupSoundType::Small);
    for (Toggles* list : {&attributeToggleList, &memberToggleList, &skillTypeToggleList})
        if (const auto found = std::ranges::find(*list, &toggle, [](auto& each) { return &*each; });
            found != list->end())
            OnSelectToggle(*list, size_t(found - list->begin()), toggle.on());
}

// Who chooses every single one, or none, means all.
void CardSortPopup::OnSelectToggle(Toggles& list, size_t index, bool isOn) {
    const auto there = std::ranges::count_if(list, [](auto& each) { return each->object().activeSelf(); }) - 1;
    const auto chosen = std::count_if(list.begin() + 1, list.end(), [](auto& each) { return each->on(); });
    const bool isAll = (index == 0 && isOn) || chosen == 0 || chosen == there;
    if (isAll)
        for (host::Toggle* each : list) each->SetQuietly(false);
    list[0]->SetQuietly(isAll);
}

bool CardSortPopup::OnClickOverride(host::SceneObject* clicked) {
    const auto& param = GetParam<Param>();
    if (!btnOk || clicked != &btnOk->object() || !param.callback) return true;
    const auto base = std::ranges::find_if(baseSortToggleList, [](auto& each) { return each->on(); });
    param.callback(base == baseSortToggleList.end() ? 0 : int(base - baseSortToggleList.begin()),
                   ChosenOf(attributeToggleList), ChosenOf(memberToggleList), ChosenOf(skillTypeToggleList));
    return true;
}

void CardSortPopup::OnReset() {
    PlaySound(PopupSoundType::Small);
    for (Toggles* list : {&baseSortToggleList, &memberToggleList, &attributeToggleList, &skillTypeToggleList})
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
