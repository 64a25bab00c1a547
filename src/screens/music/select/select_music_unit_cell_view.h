#pragma once
#include "host/canvas/arrangement.h"
#include "host/canvas/list.h"
#include "screens/music/select/select_music_card_view.h"

namespace velmorine {

// A page that shows a row of card slots, such as the cards of a unit. Callbacks provide the cards.
class SelectMusicUnitCellView : public View, public host::ListCell {
public:
    // Returns the card to show, or std::nullopt to hide the slot.
    using CardDelegate = std::function<std::optional<SelectMusicCardView::Param>(int slot)>;
    struct Param {
        int itemCount = 0;
        CardDelegate cardRefreshListener;
    };
    using RefreshDelegate = std::function<std::optional<Param>(int page)>;

    // Fills the page. `onClick` is called when the player taps it. `slotsPerPage` is the number of slots per page if
    // slots are numbered across pages, and otherwise 0.
    void SetData(int slotsPerPage, RefreshDelegate getPage, std::function<void(SelectMusicUnitCellView&)> onClick);
    void RefreshCellView() override;
    void SetupItemLayout(int itemCount);

    static void VisitFields(auto& visit) {
        using T = SelectMusicUnitCellView;
        View::VisitFields(visit), visit("row", &T::row), visit("items", &T::items),
            visit("itemLayouts", &T::itemLayouts);
        visit("OnClick", &T::OnClick);
    }

private:
    void OnClick() { callback_(*this); }

    struct Item {
        Ref<host::SceneObject> transform;
        Ref<SelectMusicCardView> card;
        static void VisitFields(auto& visit) { visit("transform", &Item::transform), visit("card", &Item::card); }
    };
    std::vector<Item> items;
    std::vector<float> itemLayouts;  // distance between slots, depending on the number of slots
    Ref<host::Row> row;

    RefreshDelegate refreshListener_;
    std::function<void(SelectMusicUnitCellView&)> callback_;
    int termIndex_ = 0;  // number of the first slot on this page
};

}
