#pragma once
#include "screens/cards/inventory/toggle_choice.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Selects how cards are sorted and filtered. The popup itself stores nothing: when the player confirms, `callback`
// receives the selection.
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
    static Answer<Result> OpenForInventory();  // for the inventory's list; saves the selection if the player confirms

    void OnReset();
    void OnChoose(host::Toggle& toggle);
    static void Fields(auto& f) {
        using T = CardSortPopup;
        Popup::Fields(f), f("ResetText", &T::ResetText), f("SortingText", &T::SortingText);
        f("Narrowing", &T::Narrowing), f("StateText", &T::StateText), f("MemberText", &T::MemberText);
        f("SkillTypeText", &T::SkillTypeText), f("baseSortToggleGroup", &T::baseSortToggleGroup);
        f("baseSortToggleList", &T::baseSortToggleList), f("attributeToggleList", &T::attributeToggleList);
        f("memberToggleList", &T::memberToggleList), f("skillTypeToggleList", &T::skillTypeToggleList);
        f("OnReset", &T::OnReset), f("OnChoose", &T::OnChoose);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::Text> ResetText, SortingText, Narrowing, StateText, MemberText, SkillTypeText;
    Ref<host::ToggleGroup> baseSortToggleGroup;
    ToggleChoice::List baseSortToggleList, attributeToggleList, memberToggleList, skillTypeToggleList;
};

}
