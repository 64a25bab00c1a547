/*
 * Shows a list of group members and their scores. The data is split in two: StaticParam is given
 * to a cell when it is set up, and Param comes from the listener whenever the cell refreshes.
 * Scores can therefore change without a new SetData call.
 */
#pragma once
#include "host/canvas/list.h"
#include "shared_ui/cards/card_small_view.h"

namespace velmorine {

// A group member, with her card and her score.
class ResultArtistScoreItemView : public View, public host::ListCell {
public:
    struct StaticParam {
        std::string artistName;
        CardSmallView::Param cardParams;
        // Shows the best mark and gives the score `bestColor`.
        bool isBest = false;
    };
    struct Param {
        int score = 0;
    };
    using OnEventListener =
        std::function<Param&(ResultArtistScoreItemView& cell, int dataIndex)>;  // returns the score to show for `cell`

    // Must run before RefreshCellView, because calling an empty std::function throws.
    void SetItem(OnEventListener listener, const StaticParam& param);
    void Refresh(const Param& param);
    void RefreshCellView() override { Refresh(onEventListener_(*this, dataIndex)); }
    Param& GetParam() { return param_ = {}; }  // returns a cleared Param for the listener to fill in

    static void VisitFields(auto& visit) {
        using Self = ResultArtistScoreItemView;
        View::VisitFields(visit), visit("card", &Self::card), visit("textArtistName", &Self::textArtistName),
            visit("textScore", &Self::textScore);
        visit("best", &Self::best), visit("bestColor", &Self::bestColor), visit("basicColor", &Self::basicColor);
    }

private:
    Ref<CardSmallView> card;
    Ref<host::Text> textArtistName, textScore;
    Ref<host::SceneObject> best;
    host::Color bestColor, basicColor;
    OnEventListener onEventListener_;
    // Storage behind GetParam, so that the listener can return a reference that stays valid after
    // it returns.
    Param param_;
};

// Keeps no item data itself: the items and the listener live in the function handed to the list.
class ResultArtistScoreView : public View {
public:
    void SetData(std::vector<ResultArtistScoreItemView::StaticParam> itemParams,
                 ResultArtistScoreItemView::OnEventListener listener);
    void Refresh() { scroller->Refresh(); }
    static void VisitFields(auto& visit) {
        View::VisitFields(visit), visit("scroller", &ResultArtistScoreView::scroller);
    }

private:
    Ref<host::List> scroller;
};

}
