/*
 * Fills the statistics popup when it opens: each cell gets one statistic or is hidden. A cell
 * shows one of three blocks, for a song record, a card or a number, chosen by the statistic's
 * type. The function that fills the block also decides whether the cell shows a date.
 */
#include "screens/profile/room/statistics_popup.h"

#include "engine_ext/remote/www_managed.h"
#include "foundation/text/number_text.h"
#include "shell/date_text.h"

namespace velmorine {

using StringExtension::ToCommaSeparatedStringI;

void StatisticsCellView::Refresh(const Param& param) {
    using enum StatisticsType;
    WWWManaged::SetCdnTexture(header, param.headerPath);
    // All three are hidden first, so a type outside the ranges below leaves the cell without a
    // block and with "-" as its date.
    for (auto& base : {recordBase, cardBase, numberBase}) base->SetActive(false);
    bool hasValue = false;
    // These range checks depend on the order of the values in StatisticsType.
    if (param.type >= BestScore && param.type <= HighestComboCount) hasValue = ShowRecord(param);
    else if (param.type == HighestCardLevel) hasValue = ShowCard(param);
    else if (param.type >= AccruePlayCount && param.type <= AccrueOneMiss) hasValue = ShowNumber(param);
    updateTime->text = hasValue ? FormatDate(param.updatedTime) : "-";
}

bool StatisticsCellView::ShowRecord(const Param& param) {
    const bool hasSong(param.albumPath);
    recordBase->SetActive(true), albumBase->SetActive(hasSong), albumEmpty->object().SetActive(!hasSong);
    score->text = ToCommaSeparatedStringI(param.score);
    if (hasSong) WWWManaged::SetCdnTexture(album, param.albumPath);
    musicName->SetText(hasSong ? param.musicName : "-");
    return hasSong;
}

bool StatisticsCellView::ShowCard(const Param& param) {
    cardBase->SetActive(true), card->object().SetActive(param.cardParam.has_value());
    if (param.cardParam) card->Refresh(*param.cardParam);
    artistName->text = param.cardParam ? param.artistName : "-";
    themeName->SetText(param.cardParam ? param.themeName : "-");
    return param.cardParam.has_value();
}

bool StatisticsCellView::ShowNumber(const Param& param) {
    numberBase->SetActive(true);
    count->text = ToCommaSeparatedStringI(param.count);
    // A count of 0 is still shown as "0", but the date becomes "-".
    return param.count > 0;
}

void StatisticsPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& params = GetParam<Param>().cellParams;
    for (size_t i = 0; i < cellViews.size(); ++i) {
        // With 8 cells and 5 entries, the last 3 cells are hidden. Entries beyond the last cell
        // aren't shown.
        cellViews[i]->object().SetActive(i < params.size());
        if (i < params.size()) cellViews[i]->Refresh(params[i]);
    }
}

}
