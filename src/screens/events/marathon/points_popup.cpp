#include "screens/events/marathon/points_popup.h"

#include "basic/locale_control.h"
#include "foundation/text/number_text.h"
#include "shared_ui/events/medal.h"
#include "shell/text_format.h"

namespace velmorine {

void MarathonEventEarnedPointPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    const auto number = [](int value) { return StringExtension::ToCommaSeparatedStringI(value); };
    earnedPoint->text = "+" + number(param.earnedPoint());
    difficultyBonus->text = number(param.difficultyBonus), scorePoint->text = number(param.scorePoint);
    totalPoint->text = number(param.totalPoint);
}

void MarathonEventRankingResultPopup::OnPopupDidStart() {
    constexpr int place = 7062;
    MessagePopup::OnPopupDidStart();
    const int ranking = GetParam<Param>().ranking;
    ShowMedal(rankImage, *iconSprites, *rank, ranking);
    rank->text = FormatText(LocaleControl::GetString(place, LocaleType::Message, 1), {ranking});
}

}
