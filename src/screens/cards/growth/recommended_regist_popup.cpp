/*
 * Collects the criteria for picking level-up materials. Run copies them into a shared object,
 * which sets the initial toggles and which an OK click overwrites through `param.callback`;
 * afterwards Run passes the object on if the result is OK. Until that click, changes exist only in
 * the toggles. Grade and level take one option each, whereas attributes and members can have
 * several, with an "any" option at index 0.
 */
#include "screens/cards/growth/recommended_regist_popup.h"

#include "basic/locale_control.h"
#include "screens/cards/card_texts.h"
#include "state/cards/card_screens.h"

#include <algorithm>

namespace velmorine {

// Selects only the toggle at `index`, or the first if `index` is out of range.
static void SelectOnly(const ToggleChoice::List& toggles, int index) {
    if (index < 0 || index >= std::ssize(toggles)) index = 0;
    // Set without notifying, so that a change made by code doesn't act like a click.
    for (int i = 0; i < std::ssize(toggles); ++i) toggles[size_t(i)]->SetWithoutNotifying(i == index);
}
// For groups with a single choice. Falls back to 0 if nothing is selected, the same default as in
// SelectOnly.
static int SelectedIndex(const ToggleChoice::List& toggles) {
    const auto selectedIndices = ToggleChoice::SelectedIndices(toggles);
    return selectedIndices.empty() ? 0 : selectedIndices[0];
}

void RecommendedRegistPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    MemberText->text = LocaleControl::GetString(CardTextIds::member),
    StateText->text = LocaleControl::GetString(CardTextIds::attribute), ResetText->text = param.Reset;
    // The order gives the indices their meaning: if the toggle with `grade1Text` is on, the
    // callback receives grade 1.
    ToggleChoice::SetCaptions(gradeToggleList, {param.grade0Text, param.grade1Text, param.grade2Text});
    ToggleChoice::SetCaptions(levelToggleList, {param.level0Text, param.level1Text});
    ToggleChoice::SetCaptions(attributeToggleList, {param.AllState, param.Snow, param.Moon, param.Flower});
    // Supplies only the first caption, for any member; the members' own captions are left to
    // SetMemberCaptions.
    ToggleChoice::SetCaptions(memberToggleList, {param.AllState});
    ToggleChoice::SetMemberCaptions(memberToggleList);
    SelectOnly(gradeToggleList, param.selectedGrade), SelectOnly(levelToggleList, param.selectedLevel);
    ToggleChoice::RestoreSelection(attributeToggleList, param.selectedAttribute);
    ToggleChoice::RestoreSelection(memberToggleList, param.selectedMember);
}

void RecommendedRegistPopup::OnSelectToggle(host::Toggle& toggle) {
    PlaySound(PopupSoundType::Small);
    // A toggle outside the member list is taken for an attribute, so grade and level toggles must
    // use OnSelect instead.
    const bool isMemberToggle =
        std::ranges::count(memberToggleList, &toggle, [](auto& memberToggle) { return &*memberToggle; }) > 0;
    ToggleChoice::UpdateAllOption(isMemberToggle ? memberToggleList : attributeToggleList, toggle);
}

// Returns each group to its first option, but only on screen: the criteria stay as they were until
// OK is clicked.
void RecommendedRegistPopup::OnReset() {
    PlaySound(PopupSoundType::Small);
    for (const auto* toggles : {&gradeToggleList, &levelToggleList, &attributeToggleList, &memberToggleList})
        SelectOnly(*toggles, 0);
}

// Reads the toggles at the moment of the OK click, since Run only sees the criteria and not the
// popup's toggles. Other clicks change nothing here, and the return value is true in either case.
bool RecommendedRegistPopup::OnClickOverride(host::SceneObject* clicked) {
    const auto& param = GetParam<Param>();
    if (clicked == &btnOk->object() && param.callback)
        param.callback(SelectedIndex(gradeToggleList), SelectedIndex(levelToggleList),
                       ToggleChoice::SelectedIndices(attributeToggleList),
                       ToggleChoice::SelectedIndices(memberToggleList));
    return true;
}

host::Routine RecommendedRegistPresenter::Run() {
    // Shared between this coroutine and the callback held in the popup's Param. Being a copy, it
    // leaves the presenter's own parameter unchanged.
    const auto criteria = std::make_shared<RecommendedRegistParam>(GetParam<RecommendedRegistParam>());
    const auto getText = [](LocaleType type, int index) {
        return LocaleControl::GetString(CardTextIds::autoPickPopup, type, index);
    };
    using enum LocaleType;
    RecommendedRegistPopup::Param param;
    param.messages = {getText(Message, 2), getText(Message, 0), getText(Message, 1)};
    param.grade0Text = getText(Button, 2), param.grade1Text = getText(Button, 3), param.grade2Text = getText(Button, 4);
    param.level0Text = getText(Button, 5), param.level1Text = getText(Button, 6),
    param.Reset = LocaleControl::GetString(CardTextIds::reset);
    param.AllState = LocaleControl::GetString(CardTextIds::anyAttribute),
    param.Snow = LocaleControl::GetString(CardTextIds::snow), param.Moon = LocaleControl::GetString(CardTextIds::moon);
    param.Flower = LocaleControl::GetString(CardTextIds::flower);
    param.selectedGrade = criteria->grade, param.selectedLevel = criteria->level;
    param.selectedAttribute = criteria->attributes, param.selectedMember = criteria->members;
    param.callback = [criteria](int grade, int level, const auto& attributes, const auto& members) {
        criteria->grade = grade, criteria->level = level, criteria->attributes = attributes,
        criteria->members = members;
    };
    const auto result = co_await Show<RecommendedRegistPopup>(param, CardTextIds::autoPickPopup);
    // By now the callback has put the new selection into `criteria`; its `ok` function was copied
    // along with the rest and may be empty.
    if (result.isOk && criteria->ok) criteria->ok(*criteria);
    Close(true);
}

}
