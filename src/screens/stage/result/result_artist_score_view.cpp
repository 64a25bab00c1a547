/*
 * Fills a list with one cell per group member. Name, card and best mark are set when a cell is set
 * up, but the score is requested from the listener at each cell refresh.
 */
#include "screens/stage/result/result_artist_score_view.h"

#include "foundation/text/number_text.h"

namespace velmorine {

void ResultArtistScoreItemView::SetItem(OnEventListener listener, const StaticParam& param) {
    onEventListener_ = std::move(listener);
    card->Refresh(param.cardParams);
    textArtistName->text = param.artistName;
    best->SetActive(param.isBest);
    textScore->color = param.isBest ? bestColor : basicColor;
    // Calls the listener, which therefore has to be stored first.
    RefreshCellView();
}

void ResultArtistScoreItemView::Refresh(const Param& param) {
    textScore->text = StringExtension::ToCommaSeparatedStringI(param.score);
}

void ResultArtistScoreView::SetData(std::vector<ResultArtistScoreItemView::StaticParam> itemParams,
                                    ResultArtistScoreItemView::OnEventListener listener) {
    // Read before the lambda's capture moves from `itemParams`, because the order in which call
    // arguments are evaluated isn't fixed.
    const int itemCount = int(itemParams.size());
    scroller->Show<ResultArtistScoreItemView>(
        itemCount, [itemParams = std::move(itemParams), listener](ResultArtistScoreItemView& cell, int index) {
            cell.SetItem(listener, itemParams[size_t(index)]);
        });
}

}
