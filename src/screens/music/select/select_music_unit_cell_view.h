#pragma once
#include "shared_ui/cards/card_small_view.h"
#include "state/cards/unit.h"

namespace velmorine {

// A unit as a page: its cards, and the places that are still empty.
class SelectMusicUnitCellView : public View {
public:
    void Refresh(const Unit& unit);
    std::function<void()> onClick;
    static void Fields(auto& f) {
        View::Fields(f), f("cards", &SelectMusicUnitCellView::cards), f("empty", &SelectMusicUnitCellView::empty);
        f("OnClick", &SelectMusicUnitCellView::OnClick);
    }

private:
    void OnClick() { onClick(); }
    std::vector<Ref<CardSmallView>> cards;      // by slot
    std::vector<Ref<host::SceneObject>> empty;  // so too
};

}
