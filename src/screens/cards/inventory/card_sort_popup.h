/*
 * Declares a popup that takes the texts and current choices through Param and hands one sort index
 * and three sets of filter indices to `callback`. VisitFields exposes the widgets together with
 * OnReset and OnChoose by name, which is how a layout can reach these private fields and handlers.
 */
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
        // A single index, because sorting has one active key, while each filter below can hold
        // several choices at once.
        int baseSortActiveIndex = 0;
        // One set for each filter toggle list, in the same order as the last three arguments of
        // `callback`.
        Indices selectedAttributes, selectedMembers, selectedSkillTypes;
        std::function<void(int baseSort, const Indices& attributes, const Indices& members, const Indices& skillTypes)>
            callback;
    };
    static Answer<Result> OpenForInventory();  // used by the inventory; saves the selection if the player confirms

    void OnReset();
    void OnChoose(host::Toggle& toggle);
    // The quoted names are keys of their own: renaming a member leaves its key valid, but a
    // changed key must also change wherever it is looked up.
    static void VisitFields(auto& visit) {
        using Self = CardSortPopup;
        Popup::VisitFields(visit), visit("ResetText", &Self::ResetText), visit("SortingText", &Self::SortingText);
        visit("Narrowing", &Self::Narrowing), visit("StateText", &Self::StateText);
        visit("MemberText", &Self::MemberText), visit("SkillTypeText", &Self::SkillTypeText);
        visit("baseSortToggleGroup", &Self::baseSortToggleGroup);
        visit("baseSortToggleList", &Self::baseSortToggleList);
        visit("attributeToggleList", &Self::attributeToggleList), visit("memberToggleList", &Self::memberToggleList);
        visit("skillTypeToggleList", &Self::skillTypeToggleList), visit("OnReset", &Self::OnReset);
        visit("OnChoose", &Self::OnChoose);
    }

private:
    void OnPopupDidStart() override;
    bool OnClickOverride(host::SceneObject* clicked) override;

    Ref<host::Text> ResetText, SortingText, Narrowing, StateText, MemberText, SkillTypeText;
    Ref<host::ToggleGroup> baseSortToggleGroup;
    ToggleChoice::List baseSortToggleList, attributeToggleList, memberToggleList, skillTypeToggleList;
};

}
