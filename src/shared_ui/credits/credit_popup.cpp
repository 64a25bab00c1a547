#include "shared_ui/credits/credit_popup.h"

#include "basic/paths/sound_names.h"
#include "engine_ext/coroutine_task_manager.h"
#include "native/sound/bgm_player.h"
#include "shell/services/sound_control.h"
#include "state/music/music_preview.h"

namespace velmorine {
namespace {

using Music = std::vector<Ref<MinaAudio>>;
constexpr auto creditBgm = SoundNames::BGM_CREDIT;
constexpr float volumeStep = 0.0334f;  // volume change per frame
Ref<host::Job> fadeOut, fadeIn;        // both fades continue after the popup closes

host::Routine FadeVolume(Music music, float change) {
    while (!music.empty()) {
        std::erase_if(music, [change](MinaAudio* track) {
            if (!track) return true;
            const float volume = std::clamp(MinaAudio::GetVolume(track->Handle()) + change, 0.f, 1.f);
            MinaAudio::SetVolume(track->Handle(), volume);
            return volume == (change > 0 ? 1 : 0);
        });
        co_await host::EndOfFrame();
    }
}

host::Routine EndCreditBgm(Music music) {
    co_await FadeVolume(std::move(music), -volumeStep);
    BgmPlayer::Stop(creditBgm);
}

void RestartFade(Ref<host::Job>& fade, host::Routine routine) {
    CoroutineTaskManager::RemoveTask(fade);
    fade = CoroutineTaskManager::AddTask(std::move(routine));
}

}

void CreditPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    anim->Play("credit");
    SpeedDown();
    hasMusic_ = SoundControl::isBGM();
    if (hasMusic_) PlayCreditBGM();
}

void CreditPopup::Update() {
    if (IsOpened() && !anim->playing()) Close();
}

void CreditPopup::SetSpeed(float speed) {
    if (auto* animation = anim->Find("credit")) animation->speed = speed;
}

void CreditPopup::PlayCreditBGM() {
    const Ref<MinaAudio> creditMusic = BgmPlayer::Play(creditBgm, true, 0, true, true);
    for (int i = 0; i < BgmPlayer::Count(); ++i)
        if (MinaAudio* music = BgmPlayer::GetAt(i); music != creditMusic) prevBgms.push_back(music);
    RestartFade(fadeOut, FadeVolume(prevBgms, -volumeStep));
    RestartFade(fadeIn, FadeVolume({creditMusic}, volumeStep));
}

void CreditPopup::OnClose() {
    if (!hasMusic_) return;
    RestartFade(fadeOut, EndCreditBgm({BgmPlayer::GetAt(BgmPlayer::FindIndex(creditBgm))}));
    if (prevBgms.empty() && !MusicPreview::PlayAgain()) prevBgms = {BgmPlayer::PlaySaveBgm(0)};
    RestartFade(fadeIn, FadeVolume(std::exchange(prevBgms, {}), volumeStep));
}

bool CreditPopup::ResetAudio() {
    if (!hasMusic_) return false;
    CoroutineTaskManager::RemoveTask(fadeOut), CoroutineTaskManager::RemoveTask(fadeIn);
    prevBgms.clear();
    return BgmPlayer::Play(creditBgm, true, SoundControl::BGM_VOLUME, true, true);
}

}
