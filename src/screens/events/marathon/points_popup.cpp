/*
 * Fills two popups once they start: one breaks down the points earned in a marathon event, the
 * other shows a medal and a localized line for the player's rank. Both run the base class's start
 * step first, then read their numbers from the popup's own parameters.
 */
#include "screens/events/marathon/points_popup.h"

#include "basic/locale_control.h"
#include "foundation/text/number_text.h"
#include "screens/events/ranking/ranking_event_result_popup.h"
#include "shared_ui/events/medal.h"
#include "shell/text_format.h"

namespace velmorine {

void MarathonEventEarnedPointPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    const auto formatNumber = [](int value) { return StringExtension::ToCommaSeparatedStringI(value); };
    earnedPoint->text = "+" + formatNumber(param.earnedPoint());
    difficultyBonus->text = formatNumber(param.difficultyBonus), scorePoint->text = formatNumber(param.scorePoint);
    totalPoint->text = formatNumber(param.totalPoint);
}

void MarathonEventRankingResultPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const int ranking = GetParam<Param>().ranking;
    ShowMedal(rankImage, *iconSprites, *rank, ranking);
    rank->text =
        FormatText(LocaleControl::GetString(RankingEventResultPopup::textId, LocaleType::Message, 1), {ranking});
}

}
