#pragma once
#include "host/canvas/arrangement.h"
#include "host/canvas/list.h"
#include "screens/music/select/select_music_card_view.h"

namespace velmorine {

// A page of places beside each other, whose cards come from a source: a unit, for one.
class SelectMusicUnitCellView : public View, public host::ListCell {
public:
    using CardDelegate = std::function<std::optional<SelectMusicCardView::Param>(int slot)>;  // none: it stays clear
    struct Param {
        int itemCount = 0;
        CardDelegate cardRefreshListener;
    };
    using RefreshDelegate = std::function<std::optional<Param>(int page)>;

    // With a `rowIndex` of 0 the first slot of each page is 0; else it is that times the number of the page.
    void SetData(int rowIndex, RefreshDelegate listener, std::function<void(SelectMusicUnitCellView&)> callback);
    void RefreshCellView() override;
    void SetupItemLayout(int itemCount);

    static void Fields(auto& f) {
        using T = SelectMusicUnitCellView;
        View::Fields(f), f("row", &T::row), f("items", &T::items), f("itemLayouts", &T::itemLayouts);
        f("OnClick", &T::OnClick);
    }

private:
    void OnClick() { callback_(*this); }

    struct Item {
        Ref<host::SceneObject> transform;
        Ref<SelectMusicCardView> card;
        static void Fields(auto& f) { f("transform", &Item::transform), f("card", &Item::card); }
    };
    std::vector<Item> items;
    std::vector<float> itemLayouts;  // the gaps between 3 to 7 places, at their number - 1; the first for all others
    Ref<host::Row> row;

    RefreshDelegate refreshListener_;
    std::function<void(SelectMusicUnitCellView&)> callback_;
    int termIndex_ = 0;  // the first slot
};

}
