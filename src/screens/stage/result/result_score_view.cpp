/*
 * Lays out the judgement rows, prints the total score and starts the stamps. The timing lies with
 * ResultScene, which passes in a new total for each frame of the count-up and waits for the stamp
 * animations.
 */
#include "screens/stage/result/result_score_view.h"

#include "engine_ext/engine_extension.h"
#include "engine_ext/widgets/ui_extension.h"
#include "foundation/text/number_text.h"

namespace velmorine {

void ResultHitScoreItemView::ReserveNameWidth(float nameWidth) {
    // With a `maxWidth` of 400 and a longest name of 120, every bar becomes 280 wide.
    UIExtension::SetWidth(&bar->object(), float(maxWidth) - nameWidth);
}

void ResultScoreView::Init(const Param& param) {
    btnHitScore->SetText(param.hitScoreText);
    float maxNameWidth = 0;  // width of the longest name; all bars start to its right
    for (const ResultHitScoreItemView* row : hitScoreItem) maxNameWidth = std::max(maxNameWidth, row->NameWidth());
    // Needs its own loop, because the longest name is known only after all rows have been
    // measured.
    for (ResultHitScoreItemView* row : hitScoreItem) row->ReserveNameWidth(maxNameWidth);
    SetShowScore();
}

void ResultScoreView::SetShowScore() {
    hitScores->SetActive(true);
    btnHitScore->ActiveButtonImage();
    btnHitScore->SetTextColor(selectedColor);
}

void ResultScoreView::SetTotalScore(int score, bool isFinal) {
    totalScore->text = StringExtension::ToCommaSeparatedStringI(score);
    // Intermediate values leave the light alone, so it plays once, when the count-up reaches its
    // end.
    if (isFinal) totalLight->Play(totalLight->startClipName);
}

host::Clips& ResultScoreView::PlayStamp(host::Clips& stampAnimation) {
    stampAnimation.object().SetActive(true);
    EngineExtension::ForcePlay(&stampAnimation, true);
    // Handed back so that the caller can wait until the stamp has finished.
    return stampAnimation;
}

void ResultScoreView::HideMarkerParticles() {
    for (host::SceneObject* particles : markerParticles) particles->SetActive(false);
}

void ResultScoreView::OnEventAnimation(std::string_view stampName) { DoEvent(EVENT::StampSound, {.text = stampName}); }

}
