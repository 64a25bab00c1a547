#pragma once
#include "host/canvas/drop_down.h"
#include "shell/view.h"

namespace velmorine {

// Lets the player filter a member's cards: all of them, or just the ones they have owned at some point.
class CardBookCategoryView : public View {
public:
    // Select: the drop-down was opened. Expand: it was closed by a touch outside the list.
    enum class TouchEvent { Expand, All, Possession, Select };
    void Initialize(const std::string& allText, const std::string& possessionText) {
        choice->options = {allText, possessionText};
    }
    void SelectAll() { choice->Close(), choice->SetWithoutNotifying(0); }
    void SelectPossession() { choice->Close(), choice->SetWithoutNotifying(1); }

    static void VisitFields(auto& visit) {
        using Self = CardBookCategoryView;
        View::VisitFields(visit), visit("choice", &Self::choice), visit("OnSelect", &Self::OnSelect),
            visit("OnChange", &Self::OnChange);
        visit("OnExpand", &Self::OnExpand);
    }

private:
    void OnExpand() { DoEvent(TouchEvent::Expand); }
    void OnSelect() { DoEvent(TouchEvent::Select); }
    void OnChange() { DoEvent(choice->selectedIndex() == 0 ? TouchEvent::All : TouchEvent::Possession); }
    Ref<host::DropDown> choice;
};

}
