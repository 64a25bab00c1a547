/*
 * Defines how the popup and its presenter exchange a selection. Param brings in the captions and
 * the earlier choice as toggle indices, and its callback carries the new indices out. Two click
 * handlers serve the two kinds of groups, and both only react to the click, without storing the
 * selection.
 */
#pragma once
#include "screens/cards/inventory/toggle_choice.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks which cards may be auto-selected as level-up materials.
class RecommendedRegistPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Recommended_Regist";
    using Indices = ToggleChoice::Indices;
    struct Param : MessagePopup::Param {
        std::string Reset, grade0Text, grade1Text, grade2Text, level0Text, level1Text, AllState, Snow, Moon, Flower;
        // An index outside the group's range selects the first toggle.
        int selectedGrade = 0, selectedLevel = 0;
        Indices selectedAttribute, selectedMember;
        // Called only on an OK click, and may be empty. `attributes` and `members` have the same
        // type, so swapping them would still compile.
        std::function<void(int grade, int level, const Indices& attributes, const Indices& members)> callback;
    };
    void OnReset();
    // For groups with a single choice, where one toggle goes off as another goes on. The check
    // keeps this to one sound per choice.
    void OnSelect(host::Toggle& toggle) {
        if (toggle.isOn()) PlaySound(PopupSoundType::Select);
    }
    // For attributes and members, where switching a toggle off counts as a change too.
    void OnSelectToggle(host::Toggle& toggle);
    static void VisitFields(auto& visit) {
        using Self = RecommendedRegistPopup;
        MessagePopup::VisitFields(visit), visit("ResetText", &Self::ResetText), visit("StateText", &Self::StateText);
        visit("MemberText", &Self::MemberText), visit("gradeToggleList", &Self::gradeToggleList);
        visit("levelToggleList", &Self::levelToggleList), visit("attributeToggleList", &Self::attributeToggleList);
        visit("memberToggleList", &Self::memberToggleList), visit("OnReset", &Self::OnReset);
        visit("OnSelect", &Self::OnSelect), visit("OnSelectToggle", &Self::OnSelectToggle);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::Text> ResetText, StateText, MemberText;
    ToggleChoice::List gradeToggleList, levelToggleList, attributeToggleList, memberToggleList;
};

class RecommendedRegistPresenter : public IPresenter {
    host::Routine Run() override;
};

}
