/*
 * Fills in two popups that each concern one difficulty of the ranking event: the final rank and
 * the overtaking animation. Both let their base class start first, then read their parameters.
 */
#include "screens/events/ranking/ranking_event_result_popup.h"

#include "basic/locale_control.h"
#include "shared_ui/events/medal.h"
#include "shell/text_format.h"

namespace velmorine {

// Leaves on only the label whose index equals the difficulty's value, so the labels must be in
// enum order.
static void ShowDifficulty(const std::vector<Ref<host::SceneObject>>& difficultyLabels, Difficult difficult) {
    for (size_t i = 0; i < difficultyLabels.size(); ++i) difficultyLabels[i]->SetActive(i == size_t(difficult));
}

void RankingEventResultPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    const auto getMessage = [](int index) { return LocaleControl::GetString(textId, LocaleType::Message, index); };
    subjectText->text = getMessage(0), guideText->text = getMessage(2);
    rankText->text = FormatText(getMessage(1), {param.ranking});
    ShowMedal(rankImage, *iconSprites, *rankText, param.ranking);
    ShowDifficulty(difficultyLabels, param.difficult);
}

void RankingEventReversalPopup::OnPopupDidStart() {
    ReversalPopup::OnPopupDidStart();
    ShowDifficulty(difficultyLabels, GetParam<Param>().difficult);
}

}
