/*
 * Moves the song selection screen from one difficulty to another and passes layout changes on to
 * the details panel. RefreshDifficult updates tabs, glow and frame together, while
 * RefreshDifficultFrame can be called by itself, because the frame also depends on whether the
 * sorted song list is empty.
 */
#include "screens/music/select/select_music_view.h"

#include "state/music/select_music_control.h"

namespace velmorine {

void SelectMusicView::RefreshDifficult(Difficult difficult) {
    isInit = false;
    const auto& tabs = selectMusicMain->difficultView;
    for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->Refresh(i == size_t(difficult));
    for (size_t i = 0; i < difficultEffect.size(); ++i) difficultEffect[i]->SetActive(i == size_t(difficult));
    RefreshDifficultFrame(difficult);
    // `isInit` starts as false, so the tabs raise no Difficult event until the first call has got
    // this far.
    isInit = true;
}

void SelectMusicView::RefreshDifficultFrame(Difficult difficult) {
    const bool hasSongs = !SelectMusicControl::DisplaySortList().empty();
    const auto& frames = selectMusicMain->musicListFrame;
    // With an empty song list, even the frame of the chosen difficulty is hidden.
    for (size_t i = 0; i < frames.size(); ++i) frames[i]->SetActive(hasSongs && i == size_t(difficult));
}

void SelectMusicView::SetColor(Difficult difficult) const {
    for (host::Graphic* graphic : mask) graphic->color = difficlutColor[size_t(difficult)];
}

void SelectMusicView::OnShowLayout() {
    SceneView::OnShowLayout();
    if (selectMusicInfo->object().isActive()) selectMusicInfo->ShowLayout();
}
void SelectMusicView::OnHideLayout() {
    SceneView::OnHideLayout();
    if (selectMusicInfo->object().isActive()) selectMusicInfo->HideLayout();
}

void SelectMusicView::ResetAnimNormalizedTime() { starLightEffectAnim->Rewind(); }

float SelectMusicView::StarEffectAnimNormalizedTime() const {
    const auto* shimmer = starLightEffectAnim->currentState();
    // Without a current state, the shimmer counts as being at its start.
    return shimmer ? shimmer->progress() : 0;
}

}
