#pragma once
#include "screens/cards/inventory/toggle_choice.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Lets the player choose how cards are sorted and filtered. If they click OK, `callback` receives the selection.
class CardSortPopup : public Popup {
public:
    static constexpr auto layout = "Popup_CardSort";
    using Indices = ToggleChoice::Indices;
    struct Param : Popup::Param {
        std::string Reset, Grade, Level, HP, Power, Avilability;
        std::string AllState, Snow, Moon, Flower, AllMemeber;
        std::string AllType, ScoreUp, RaveBonus, DamageCut, RecoveryUp, NoSkill;
        int baseSortActiveIndex = 0;
        Indices selectedAttributes, selectedMembers, selectedSkillTypes;
        std::function<void(int baseSort, const Indices& attributes, const Indices& members, const Indices& skillTypes)>
            callback;
    };
    static Answer<Result> OpenForInventory();  // used by the inventory; saves the selection if the player confirms

    void OnReset();
    void OnChoose(host::Toggle& toggle);
    static void VisitFields(auto& visit) {
        using T = CardSortPopup;
        Popup::VisitFields(visit), visit("ResetText", &T::ResetText), visit("SortingText", &T::SortingText);
        visit("Narrowing", &T::Narrowing), visit("StateText", &T::StateText), visit("MemberText", &T::MemberText);
        visit("SkillTypeText", &T::SkillTypeText), visit("baseSortToggleGroup", &T::baseSortToggleGroup);
        visit("baseSortToggleList", &T::baseSortToggleList), visit("attributeToggleList", &T::attributeToggleList);
        visit("memberToggleList", &T::memberToggleList), visit("skillTypeToggleList", &T::skillTypeToggleList);
        visit("OnReset", &T::OnReset), visit("OnChoose", &T::OnChoose);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::Text> ResetText, SortingText, Narrowing, StateText, MemberText, SkillTypeText;
    Ref<host::ToggleGroup> baseSortToggleGroup;
    ToggleChoice::List baseSortToggleList, attributeToggleList, memberToggleList, skillTypeToggleList;
};

}
