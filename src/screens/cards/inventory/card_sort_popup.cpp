/*
 * Lets the player choose one sort order and several filters for the card inventory.
 * OpenForInventory fills Param with texts and the current settings from CardChoice, and
 * OnPopupDidStart turns them into toggles. Clicks change only the toggles; an OK click reads them
 * all and sends the indices through `param.callback`, which writes them back to CardChoice. The
 * caller gets an Answer that receives the popup's result.
 */
#include "screens/cards/inventory/card_sort_popup.h"

#include "basic/locale_control.h"
#include "screens/cards/card_texts.h"
#include "state/cards/card_choice.h"

#include <algorithm>

namespace velmorine {

using Toggles = ToggleChoice;

void CardSortPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    constexpr int sortHeadingTextId = 20404104, filterHeadingTextId = 20404105, skillTypeTextId = 20404096;
    SortingText->text = LocaleControl::GetString(sortHeadingTextId),
    Narrowing->text = LocaleControl::GetString(filterHeadingTextId),
    MemberText->text = LocaleControl::GetString(CardTextIds::member);
    SkillTypeText->text = LocaleControl::GetString(skillTypeTextId),
    StateText->text = LocaleControl::GetString(CardTextIds::attribute);
    const auto& param = GetParam<Param>();
    ResetText->text = param.Reset;
    // The order must match CardChoice::SortType, because the index of a sort toggle is cast to
    // that type and back. The same holds for the filter lists below: their indices are what
    // CardChoice stores.
    Toggles::SetCaptions(baseSortToggleList, {param.Grade, param.Level, param.HP, param.Power, param.Avilability});
    Toggles::SetCaptions(attributeToggleList, {param.AllState, param.Snow, param.Moon, param.Flower});
    Toggles::SetCaptions(skillTypeToggleList, {param.AllType, param.ScoreUp, param.RaveBonus, param.DamageCut,
                                               param.RecoveryUp, param.NoSkill});
    // Only the first toggle, for any member, gets its caption here; SetMemberCaptions handles the
    // members.
    Toggles::SetCaptions(memberToggleList, {param.AllMemeber});
    Toggles::SetMemberCaptions(memberToggleList);
    // Sorting has a single choice, so one comparison sets each toggle. An index outside the list
    // would leave them all off.
    for (int i = 0; i < std::ssize(baseSortToggleList); ++i)
        baseSortToggleList[size_t(i)]->SetWithoutNotifying(i == param.baseSortActiveIndex);
    // Filters can have several selected indices, so they are restored as lists.
    Toggles::RestoreSelection(memberToggleList, param.selectedMembers),
        Toggles::RestoreSelection(attributeToggleList, param.selectedAttributes);
    Toggles::RestoreSelection(skillTypeToggleList, param.selectedSkillTypes);
}

// Toggles without a group are handled when switched off too, because in a list with several
// choices this also changes the selection.
void CardSortPopup::OnChoose(host::Toggle& toggle) {
    // Ignores a toggle that was only switched off because the player selected another.
    if (toggle.group && !toggle.isOn()) return;
    PlaySound(PopupSoundType::Small);
    // Finds the list that holds the toggle by comparing addresses, so that only this filter's
    // "any" option is updated. A sort toggle is in none of the three lists and just plays the
    // sound.
    for (const auto* toggles : {&attributeToggleList, &memberToggleList, &skillTypeToggleList})
        if (std::ranges::count(*toggles, &toggle, [](auto& listedToggle) { return &*listedToggle; }))
            Toggles::UpdateAllOption(*toggles, toggle);
}

// Applies the selection only on a click on OK, and only if there is a callback. The return value
// is true in every case, so it doesn't tell whether anything was applied.
bool CardSortPopup::OnClickOverride(host::SceneObject* clicked) {
    const auto& param = GetParam<Param>();
    if (!btnOk || clicked != &btnOk->object() || !param.callback) return true;
    // The position in the list is the sort index: if the third toggle is the first one that is on,
    // the callback gets 2. With none on, it gets 0.
    const auto it = std::ranges::find_if(baseSortToggleList, [](auto& toggle) { return toggle->isOn(); });
    param.callback(it == baseSortToggleList.end() ? 0 : int(it - baseSortToggleList.begin()),
                   Toggles::SelectedIndices(attributeToggleList), Toggles::SelectedIndices(memberToggleList),
                   Toggles::SelectedIndices(skillTypeToggleList));
    return true;
}

// Leaves only the first toggle of each list on, which means the first sort order and no filtering.
// CardChoice keeps its old settings until OK is clicked, so a reset can still be cancelled.
void CardSortPopup::OnReset() {
    PlaySound(PopupSoundType::Small);
    for (const auto* toggles : {&baseSortToggleList, &memberToggleList, &attributeToggleList, &skillTypeToggleList})
        for (host::Toggle* toggle : *toggles) toggle->SetWithoutNotifying(toggle == (*toggles)[0]);
}

// Opens the popup and returns at once, without waiting for the player. The settings are saved by
// the callback, not by whoever receives the answer.
Answer<Popup::Result> CardSortPopup::OpenForInventory() {
    using FilterCriterion = CardChoice::FilterCriterion;
    constexpr int gradeTextId = 20404023, levelTextId = 20404022, energyTextId = 20404091, powerTextId = 20404092;
    constexpr int newestTextId = 20404093, anyMemberTextId = 20404095, anySkillTextId = 20404097,
                  scoreUpTextId = 20404098;
    constexpr int raveBonusTextId = 20404099, damageCutTextId = 20404100, recoveryTextId = 20404101,
                  noSkillTextId = 20404102;
    Param param;
    param.title = LocaleControl::GetString(CardTextIds::sortAndFilter), param.SetTexts(CardTextIds::autoPickPopup);
    param.Reset = LocaleControl::GetString(CardTextIds::reset), param.Grade = LocaleControl::GetString(gradeTextId),
    param.Level = LocaleControl::GetString(levelTextId);
    param.HP = LocaleControl::GetString(energyTextId), param.Power = LocaleControl::GetString(powerTextId),
    param.Avilability = LocaleControl::GetString(newestTextId);
    param.AllState = LocaleControl::GetString(CardTextIds::anyAttribute),
    param.Snow = LocaleControl::GetString(CardTextIds::snow), param.Moon = LocaleControl::GetString(CardTextIds::moon);
    param.Flower = LocaleControl::GetString(CardTextIds::flower),
    param.AllMemeber = LocaleControl::GetString(anyMemberTextId),
    param.AllType = LocaleControl::GetString(anySkillTextId);
    param.ScoreUp = LocaleControl::GetString(scoreUpTextId),
    param.RaveBonus = LocaleControl::GetString(raveBonusTextId),
    param.DamageCut = LocaleControl::GetString(damageCutTextId);
    param.RecoveryUp = LocaleControl::GetString(recoveryTextId),
    param.NoSkill = LocaleControl::GetString(noSkillTextId);
    // Read at each opening, so the toggles start from the settings in use and not from a selection
    // that was cancelled earlier.
    param.baseSortActiveIndex = int(CardChoice::BaseSortType());
    param.selectedMembers = CardChoice::FilterOf(FilterCriterion::Member);
    param.selectedAttributes = CardChoice::FilterOf(FilterCriterion::Attribute);
    param.selectedSkillTypes = CardChoice::FilterOf(FilterCriterion::Skill);
    // The three index lists have the same type, so their order must match the call in
    // OnClickOverride: attributes, members, skill types. A mix-up would compile and save a filter
    // under the wrong criterion.
    param.callback = [](int baseSort, const Indices& attributes, const Indices& members, const Indices& skillTypes) {
        CardChoice::SetBaseSortType(CardChoice::SortType(baseSort));
        CardChoice::SetFilter(FilterCriterion::Attribute, attributes),
            CardChoice::SetFilter(FilterCriterion::Member, members);
        CardChoice::SetFilter(FilterCriterion::Skill, skillTypes);
    };
    // The callback made from `answer` is handed to the popup before `answer` is returned, which
    // links the later result to the caller's copy.
    Answer<Result> answer;
    Popup::Open(layout, param,
                [setAnswer = answer.MakeCallback()](Popup*, const Result& result) { setAnswer(result); });
    return answer;
}

}
