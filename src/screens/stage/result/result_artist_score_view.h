#pragma once
#include "host/canvas/list.h"
#include "shared_ui/cards/card_small_view.h"

namespace velmorine {

// A group member, with her share of the score.
class ResultArtistScoreItemView : public View, public host::ListCell {
public:
    struct StaticParam {
        std::string artistName;
        CardSmallView::Param cardParams;
        bool isBest = false;
    };
    struct Param {
        int score = 0;
    };
    using OnEventListener =
        std::function<Param&(ResultArtistScoreItemView& cell, int dataIndex)>;  // returns the score to show for `cell`

    void SetItem(OnEventListener listener, const StaticParam& param);
    void Refresh(const Param& param);
    void RefreshCellView() override { Refresh(onEventListener_(*this, dataIndex)); }
    Param& GetParam() { return param_ = {}; }  // returns a cleared Param for the listener to fill in

    static void Fields(auto& field) {
        using T = ResultArtistScoreItemView;
        View::Fields(field), field("card", &T::card), field("textArtistName", &T::textArtistName),
            field("textScore", &T::textScore);
        field("best", &T::best), field("bestColor", &T::bestColor), field("basicColor", &T::basicColor);
    }

private:
    Ref<CardSmallView> card;
    Ref<host::Text> textArtistName, textScore;
    Ref<host::SceneObject> best;
    host::Color bestColor, basicColor;
    OnEventListener onEventListener_;
    Param param_;
};

class ResultArtistScoreView : public View {
public:
    void SetData(std::vector<ResultArtistScoreItemView::StaticParam> list,
                 ResultArtistScoreItemView::OnEventListener listener);
    void Refresh() { scroller->Refresh(); }
    static void Fields(auto& field) { View::Fields(field), field("scroller", &ResultArtistScoreView::scroller); }

private:
    Ref<host::List> scroller;
};

}
