#include "screens/cards/growth/recommended_regist_popup.h"

#include "basic/locale_control.h"
#include "state/cards/card_screens.h"

#include <algorithm>

namespace velmorine {

// Selects one toggle: the first if `number` is out of range.
static void Select(const ToggleChoice::List& toggles, int number) {
    if (number < 0 || number >= std::ssize(toggles)) number = 0;
    for (int i = 0; i < std::ssize(toggles); ++i) toggles[size_t(i)]->SetQuietly(i == number);
}
static int SelectedOf(const ToggleChoice::List& toggles) {
    const auto chosen = ToggleChoice::ChosenOf(toggles);
    return chosen.empty() ? 0 : chosen[0];
}

void RecommendedRegistPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    MemberText->text = LocaleControl::GetString(20404094), StateText->text = LocaleControl::GetString(20403271),
    ResetText->text = param.Reset;
    ToggleChoice::SetCaptions(gradeToggleList, {param.grade0Text, param.grade1Text, param.grade2Text});
    ToggleChoice::SetCaptions(levelToggleList, {param.level0Text, param.level1Text});
    ToggleChoice::SetCaptions(attributeToggleList, {param.AllState, param.Snow, param.Moon, param.Flower});
    ToggleChoice::SetCaptions(memberToggleList, {param.AllState});
    ToggleChoice::SetMembers(memberToggleList);
    Select(gradeToggleList, param.selectedGrade), Select(levelToggleList, param.selectedLevel);
    ToggleChoice::Restore(attributeToggleList, param.selectedAttribute);
    ToggleChoice::Restore(memberToggleList, param.selectedMember);
}

void RecommendedRegistPopup::OnSelectToggle(host::Toggle& toggle) {
    PlaySound(PopupSoundType::Small);
    const bool isMember = std::ranges::count(memberToggleList, &toggle, [](auto& each) { return &*each; }) > 0;
    ToggleChoice::Touched(isMember ? memberToggleList : attributeToggleList, toggle);
}

void RecommendedRegistPopup::OnReset() {
    PlaySound(PopupSoundType::Small);
    for (const auto* list : {&gradeToggleList, &levelToggleList, &attributeToggleList, &memberToggleList})
        Select(*list, 0);
}

bool RecommendedRegistPopup::OnClickOverride(host::SceneObject* clicked) {
    const auto& param = GetParam<Param>();
    if (clicked == &btnOk->object() && param.callback)
        param.callback(SelectedOf(gradeToggleList), SelectedOf(levelToggleList),
                       ToggleChoice::ChosenOf(attributeToggleList), ToggleChoice::ChosenOf(memberToggleList));
    return true;
}

host::Routine RecommendedRegistPresenter::Run() {
    const auto chosen = std::make_shared<RecommendedRegistParam>(GetParam<RecommendedRegistParam>());
    const auto text = [](LocaleType type, int index) { return LocaleControl::GetString(7080, type, index); };
    using enum LocaleType;
    RecommendedRegistPopup::Param param;
    param.messages = {text(Message, 2), text(Message, 0), text(Message, 1)};
    param.grade0Text = text(Button, 2), param.grade1Text = text(Button, 3), param.grade2Text = text(Button, 4);
    param.level0Text = text(Button, 5), param.level1Text = text(Button, 6),
    param.Reset = LocaleControl::GetString(20404103);
    param.AllState = LocaleControl::GetString(20404058), param.Snow = LocaleControl::GetString(20404059),
    param.Moon = LocaleControl::GetString(20404060);
    param.Flower = LocaleControl::GetString(20404061);
    param.selectedGrade = chosen->grade, param.selectedLevel = chosen->level;
    param.selectedAttribute = chosen->attributes, param.selectedMember = chosen->members;
    param.callback = [chosen](int grade, int level, const auto& attributes, const auto& members) {
        chosen->grade = grade, chosen->level = level, chosen->attributes = attributes, chosen->members = members;
    };
    const auto result = co_await Show<RecommendedRegistPopup>(param, 7080);
    if (result.isOk && chosen->ok) chosen->ok(*chosen);
    Close(true);
}

}
