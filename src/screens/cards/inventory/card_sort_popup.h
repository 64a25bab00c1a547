#pragma once
#include "screens/cards/inventory/toggle_choice.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Lets the player choose how cards are sorted and filtered, and passes the selection to `callback`.
class CardSortPopup : public Popup {
public:
    static constexpr auto layout = "Popup_CardSort";
    using Numbers = ToggleChoice::Numbers;
    struct Param : Popup::Param {
        std::string Reset, Grade, Level, HP, Power, Avilability;
        std::string AllState, Snow, Moon, Flower, AllMemeber;
        std::string AllType, ScoreUp, RaveBonus, DamageCut, RecoveryUp, NoSkill;
        int baseSortActiveIndex = 0;
        Numbers selectedAttributes, selectedMembers, selectedSkillTypes;
        std::function<void(int baseSort, const Numbers& attributes, const Numbers& members, const Numbers& skillTypes)>
            callback;
    };
    static Answer<Result> OpenForInventory();  // used by the inventory; saves the selection if the player confirms

    void OnReset();
    void OnChoose(host::Toggle& toggle);
    static void Fields(auto& field) {
        using T = CardSortPopup;
        Popup::Fields(field), field("ResetText", &T::ResetText), field("SortingText", &T::SortingText);
        field("Narrowing", &T::Narrowing), field("StateText", &T::StateText), field("MemberText", &T::MemberText);
        field("SkillTypeText", &T::SkillTypeText), field("baseSortToggleGroup", &T::baseSortToggleGroup);
        field("baseSortToggleList", &T::baseSortToggleList), field("attributeToggleList", &T::attributeToggleList);
        field("memberToggleList", &T::memberToggleList), field("skillTypeToggleList", &T::skillTypeToggleList);
        field("OnReset", &T::OnReset), field("OnChoose", &T::OnChoose);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::Text> ResetText, SortingText, Narrowing, StateText, MemberText, SkillTypeText;
    Ref<host::ToggleGroup> baseSortToggleGroup;
    ToggleChoice::List baseSortToggleList, attributeToggleList, memberToggleList, skillTypeToggleList;
};

}
