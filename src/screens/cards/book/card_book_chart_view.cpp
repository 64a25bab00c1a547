/*
 * Fills the card book's chart of members, one cell per member. CardBookChartView::Refresh gives
 * the list a count and a callback that fills a cell from its entry. A tapped cell hands its member
 * code to the callback it got from the chart, which raises MemberDetail with that code.
 */
#include "screens/cards/book/card_book_chart_view.h"

#include "engine_ext/remote/www_managed.h"

#include <fmt/core.h>

#include <algorithm>

namespace velmorine {

// Formats a percentage, with the decimals and the percent sign in a smaller font.
static std::string FormatRate(float rate) {
    const std::string formattedRate = fmt::format("{:.7g}", rate);
    // A whole number has no point, so find() returns npos, and clamping it to the length leaves
    // the second part empty: 62.5 splits into "62" and ".5", while 100 gives "100" and "".
    const size_t decimalPointIndex = std::min(formattedRate.find('.'), formattedRate.size());
    return fmt::format("{}<size=13>{}</size><size=15>%</size>", formattedRate.substr(0, decimalPointIndex),
                       formattedRate.substr(decimalPointIndex));
}

void CardBookChartCellView::Refresh(const Param& param, OnClick onClick) {
    memberCode_ = param.member, onClick_ = std::move(onClick);
    WWWManaged::SetCdnTexture(photo, param.imagePath);
    WWWManaged::SetCdnTexture(nameImage, param.namePath);
    name->text = param.name;
    name->object().SetActive(!param.name.empty());
    rate->text = FormatRate(param.rate);
    const auto lighten = [](float channel) { return 0.65f * channel + 0.35f; };  // some colours are too dark to read
    const host::Color& color = param.artistColor;
    rate->color = {lighten(color.r), lighten(color.g), lighten(color.b), 1};
    rateBar->fill = param.rate / 100, rateBar->color = param.artistColor;
    // When friendship_Next is 0 the gauge is drawn full, which also avoids dividing by zero.
    friendshipGauge->fill = param.friendship_Next > 0 ? float(param.friendship_Now) / float(param.friendship_Next) : 1;
    friendshipGauge->color = param.artistColor;
    RateValue->text = std::to_string(param.level);
    GaugeRateNow->text = std::to_string(param.friendship_Now);
    GaugeRateMax->text = std::to_string(param.friendship_Next);
    newIcon->SetActive(param.isNewBenefit);
}

void CardBookChartView::Refresh(Param param) {
    // Read before the lambda takes over param, because the move empties the vector.
    const int cellCount = int(param.cellParams.size());
    memberList->Show<CardBookChartCellView>(cellCount, [this, param = std::move(param)](auto& cell, int index) {
        cell.Refresh(param.cellParams[size_t(index)], [this](int16_t member) { OnMemberDetail(member); });
    });
}

}
