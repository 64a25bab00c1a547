/*
 * Takes a closed pack through two states. Open stores the callbacks, sets the images and enters
 * Loop, in which a touch is accepted. OnTouch then switches to the opening clip, and a routine
 * waits for its end before it reports to the caller. Close drops the callback, so a routine that
 * is still waiting has nothing to call.
 */
#include "screens/store/reveal/open_card_pack_view.h"

namespace velmorine {

void OpenCardPackView::Open(std::function<void(bool)> nextCallback, int packSpriteIndex, const std::string& touchText,
                            CardGrade grade, std::function<void()> soundListener) {
    nextCallback_ = std::move(nextCallback), soundListener_ = std::move(soundListener);
    Active();
    for (host::Image* image : {&*pack, &*fraction})
        image->SetSprite(packSprites->GetSprite(packSpriteIndex)), image->SetNativeSize();
    light->SetSprite(lightSprites->GetSprite(packSpriteIndex));
    ShowLight(grade);
    btnTouch->SetText(touchText);
    SetState(AnimType::Loop);
}

void OpenCardPackView::ShowLight(CardGrade grade) {
    lightS->SetActive(grade == CardGrade::S), lightR->SetActive(grade == CardGrade::R);
    light->object().SetActive(grade != CardGrade::S && grade != CardGrade::R);
}

void OpenCardPackView::SetState(AnimType type) {
    state = type;
    btnTouch->SetUsable(type == AnimType::Loop);
    anim->Play(type == AnimType::Loop ? "loop" : "open");
    if (type == AnimType::Open) Start(NotifyWhenOpened());
}

host::Routine OpenCardPackView::NotifyWhenOpened() {
    ShowLight(CardGrade::C);  // hides the light that hints at an S or R card
    co_await host::NextFrame();
    while (anim->isPlaying()) co_await host::NextFrame();
    // The member is emptied before the call, so the callback can call Open again without its new
    // callback being erased afterwards.
    if (const auto callback = std::exchange(nextCallback_, {})) callback(false);
}

void OpenCardPackView::OnTouch() {
    // Drops further touches during the opening clip, which would otherwise start NotifyWhenOpened
    // a second time.
    if (!IsLoop()) return;
    soundListener_();
    SetState(AnimType::Open);
}

void OpenCardPackView::Close() {
    nextCallback_ = {};
    Inactive();
}

}
