#pragma once
#include "host/canvas/arrangement.h"
#include "host/canvas/list.h"
#include "screens/music/select/select_music_card_view.h"

namespace velmorine {

// A page with a row of card slots, such as one of the player's units. Callbacks provide the cards.
class SelectMusicUnitCellView : public View, public host::ListCell {
public:
    // Returns what the slot shows: a card or an empty place. Returns std::nullopt to hide the slot.
    using CardDelegate = std::function<std::optional<SelectMusicCardView::Param>(int slot)>;
    struct Param {
        int itemCount = 0;
        CardDelegate cardRefreshListener;
    };
    using RefreshDelegate = std::function<std::optional<Param>(int page)>;

    // Fills the page. `onClick` is called when the player taps it. If `slotsPerPage` is 0, each page numbers its slots
    // from 0; otherwise, slots are numbered across pages.
    void SetData(int slotsPerPage, RefreshDelegate getPage, std::function<void(SelectMusicUnitCellView&)> onClick);
    void RefreshCellView() override;
    void SetupItemLayout(int itemCount);

    static void VisitFields(auto& visit) {
        using Self = SelectMusicUnitCellView;
        View::VisitFields(visit), visit("row", &Self::row), visit("items", &Self::items),
            visit("itemLayouts", &Self::itemLayouts);
        visit("OnClick", &Self::OnClick);
    }

private:
    void OnClick() { callback_(*this); }

    struct Item {
        Ref<host::SceneObject> transform;
        Ref<SelectMusicCardView> card;
        static void VisitFields(auto& visit) { visit("transform", &Item::transform), visit("card", &Item::card); }
    };
    std::vector<Item> items;
    std::vector<float> itemLayouts;  // spacing between slots; item N - 1 is for N slots
    Ref<host::Row> row;

    RefreshDelegate refreshListener_;
    std::function<void(SelectMusicUnitCellView&)> callback_;
    int termIndex_ = 0;  // number of the first slot on this page
};

}
