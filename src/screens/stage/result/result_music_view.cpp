/*
 * Shows the song and its difficulty, and plays the star clip. Refresh() has to come before
 * StartAnim(), because it stores the star count and difficulty that select the clip. StartAnim()
 * in turn keeps the clip's name for SkipAnim().
 */
#include "screens/stage/result/result_music_view.h"

namespace velmorine {

void ResultMusicView::Refresh(const Param& param) {
    musicTitle->SetText(param.musicTitle), praise->text = param.praise;
    difficulty_ = param.difficult, starCount_ = param.starCount;
    // A negative difficulty turns into a huge index here, so it fails the range checks below like
    // one that is too large.
    const size_t difficultyIndex = size_t(difficulty_);
    for (size_t i = 0; i < difficults.size(); ++i) difficults[i]->SetActive(i == difficultyIndex);
    if (difficultyIndex < starSprites.size())
        for (host::Image* star : stars) star->artName = starSprites[difficultyIndex];
    if (difficultyIndex < blurColors.size())
        for (host::Image* blur : blurs) blur->color = blurColors[difficultyIndex];
}

void ResultMusicView::StartAnim() {
    starBase->SetActive(true);
    if (starCount_ < 1) return;
    // Each difficulty has three clips in a row. With the default prefix, 2 stars on difficulty 1
    // give 2 + 3 * 1 = 5, so "result_star_05" is played.
    animName_ = starAniName + std::to_string(starCount_ + 3 * difficulty_);
    starAnim->Play(animName_);
}

void ResultMusicView::SkipAnim() {
    // Jumps to the last frame. The name is empty if no clip has been started, for example with 0
    // stars, and then there is nothing to skip.
    if (auto* clip = animName_.empty() ? nullptr : starAnim->Find(animName_)) clip->SetProgress(1);
}

host::SceneObject* ResultMusicView::GetStarTrans(int index) const {
    return index >= 0 && index < std::ssize(stars) ? &stars[size_t(index)]->object() : nullptr;
}

}
