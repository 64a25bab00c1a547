#pragma once
#include "screens/cards/inventory/toggle_choice.h"
#include "shell/popup/message_popup.h"
#include "shell/presenter/presenter.h"

namespace velmorine {

// Asks which cards may be auto-selected as level-up materials.
class RecommendedRegistPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Recommended_Regist";
    using Numbers = ToggleChoice::Numbers;
    struct Param : MessagePopup::Param {
        std::string Reset, grade0Text, grade1Text, grade2Text, level0Text, level1Text, AllState, Snow, Moon, Flower;
        int selectedGrade = 0, selectedLevel = 0;
        Numbers selectedAttribute, selectedMember;
        std::function<void(int grade, int level, const Numbers& attributes, const Numbers& members)> callback;
    };
    void OnReset();
    void OnSelect(host::Toggle& toggle) {
        if (toggle.on()) PlaySound(PopupSoundType::Select);
    }
    void OnSelectToggle(host::Toggle& toggle);
    static void Fields(auto& field) {
        using T = RecommendedRegistPopup;
        MessagePopup::Fields(field), field("ResetText", &T::ResetText), field("StateText", &T::StateText);
        field("MemberText", &T::MemberText), field("gradeToggleList", &T::gradeToggleList);
        field("levelToggleList", &T::levelToggleList), field("attributeToggleList", &T::attributeToggleList);
        field("memberToggleList", &T::memberToggleList);
        field("OnReset", &T::OnReset), field("OnSelect", &T::OnSelect), field("OnSelectToggle", &T::OnSelectToggle);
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
