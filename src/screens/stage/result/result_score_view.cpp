#include "screens/stage/result/result_score_view.h"

#include "engine_ext/engine_extension.h"
#include "engine_ext/widgets/ui_extension.h"
#include "foundation/text/number_text.h"

namespace velmorine {

void ResultHitScoreItemView::SetRoomForName(float width) {
    UIExtension::SetWidth(&bar->object(), float(maxWidth) - width);
}

void ResultScoreView::Init(const Param& param) {
    btnHitScore->SetText(param.hitScoreText);
    float longest = 0;  // width of the longest name: all bars start after it
    for (const ResultHitScoreItemView* row : hitScoreItem) longest = std::max(longest, row->NameWidth());
    for (ResultHitScoreItemView* row : hitScoreItem) row->SetRoomForName(longest);
    SetShowScore();
}

void ResultScoreView::SetShowScore() {
    hitScores->SetActive(true);
    btnHitScore->ActiveButtonImage();
    btnHitScore->SetTextColor(selectedColor);
}

void ResultScoreView::SetTotalScore(int score, bool isAll) {
    totalScore->text = StringExtension::ToCommaSeparatedStringI(score);
    if (isAll) totalLight->Play(totalLight->start);
}

host::Clips& ResultScoreView::Play(host::Clips& stamp) {
    stamp.object().SetActive(true);
    EngineExtension::ForcePlay(&stamp, true);
    return stamp;
}

void ResultScoreView::HideMarkerParticles() {
    for (host::SceneObject* each : markerParticles) each->SetActive(false);
}

void ResultScoreView::OnEventAnimation(std::string_view stamp) { DoEvent(EVENT::StampSound, {.text = stamp}); }

}
