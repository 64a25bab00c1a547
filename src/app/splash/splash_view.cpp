/*
 * Shows a chain of animations one at a time, with the active flags of their objects as the state.
 * OnCreated() hides them, SetPlay() shows `partner`, and Update() hides an animation that has
 * finished and shows its successor. Play() reads the same flags, so it returns false once the
 * chain has ended.
 */
#include "app/splash/splash_view.h"

#include "engine_ext/animation.h"

namespace velmorine {

static bool IsShowing(const host::Clips* animation) { return animation && animation->object().isSelfActive(); }

bool SplashView::Play() const {
    return IsShowing(corvan) || IsShowing(splashFirst) || IsShowing(partner) || IsShowing(attention);
}
void SplashView::SetPlay() { EngineExtension::AnimationPlayAndShow(partner, true, true); }

void SplashView::SetAttentionLanguage(Language language) {
    // Languages other than Korean and English get the Japanese image.
    attentionImage->artName = language == Language::Korean    ? koreaImg
                              : language == Language::English ? englishImg
                                                              : japaneseImg;
}

void SplashView::OnCreated() {
    for (host::Clips* animation : {corvan, splashFirst, partner, attention})
        if (animation) animation->object().SetActive(false);
}

void SplashView::Update() {
    const struct {
        host::Clips *animation, *next;
    } sequence[] = {{corvan, partner}, {splashFirst, partner}, {partner, attention}, {attention, nullptr}};
    for (auto& [animation, next] : sequence) {
        if (!IsShowing(animation)) continue;
        if (animation->isPlaying()) return;
        animation->object().SetActive(false);
        if (next) EngineExtension::AnimationPlayAndShow(next, /*play=*/true, /*isRewind=*/true);
        // One step per frame is enough; going on would examine the animation that was just
        // started.
        return;
    }
}

}
