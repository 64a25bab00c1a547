/*
 * Crossfades from the current music to the credit music when the popup starts, and back when it
 * closes. The two fade jobs are shared by all instances, and starting a fade cancels the previous
 * one in the same direction. If music was off at the start, the audio is left alone.
 */
#include "shared_ui/credits/credit_popup.h"

#include "basic/paths/sound_names.h"
#include "engine_ext/coroutine_task_manager.h"
#include "native/sound/bgm_player.h"
#include "shell/services/sound_control.h"
#include "state/music/music_preview.h"

namespace velmorine {
namespace {

using Tracks = std::vector<Ref<MinaAudio>>;
constexpr auto creditMusicName = SoundNames::BGM_CREDIT;
constexpr float volumeStepPerFrame = 0.0334f;
Ref<host::Job> fadeOutJob, fadeInJob;  // both fades can outlast the popup

host::Routine FadeVolume(Tracks tracks, float changePerFrame) {
    while (!tracks.empty()) {
        std::erase_if(tracks, [changePerFrame](MinaAudio* track) {
            if (!track) return true;
            // Starts from the current volume, so a fade that replaces another continues smoothly.
            // From 0 to 1 takes 30 frames. Clamping makes the exact comparison below work.
            const float volume = std::clamp(MinaAudio::GetVolume(track->Handle()) + changePerFrame, 0.f, 1.f);
            MinaAudio::SetVolume(track->Handle(), volume);
            return volume == (changePerFrame > 0 ? 1 : 0);
        });
        co_await host::EndOfFrame();
    }
}

MinaAudio* StartCreditMusic(float volume) {
    constexpr bool isLooping = true, isStreaming = true, useBaseFolder = true;
    return BgmPlayer::Play(creditMusicName, isLooping, volume, isStreaming, useBaseFolder);
}

host::Routine FadeOutCreditMusic(Tracks tracks) {
    co_await FadeVolume(std::move(tracks), -volumeStepPerFrame);
    // Reached only if the fade completes; reopening the credits cancels it, so the music plays on.
    BgmPlayer::Stop(creditMusicName);
}

void ReplaceFade(Ref<host::Job>& fadeJob, host::Routine routine) {
    CoroutineTaskManager::RemoveTask(fadeJob);
    fadeJob = CoroutineTaskManager::AddTask(std::move(routine));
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
    // Before the popup has opened, a clip that isn't playing doesn't mean that the credits are
    // over.
    if (IsOpened() && !anim->isPlaying()) Close();
}

void CreditPopup::SetSpeed(float speed) {
    if (auto* animation = anim->Find("credit")) animation->speed = speed;
}

void CreditPopup::PlayCreditBGM() {
    const Ref<MinaAudio> creditMusic = StartCreditMusic(0);
    for (int i = 0; i < BgmPlayer::Count(); ++i)
        if (MinaAudio* track = BgmPlayer::GetAt(i); track != creditMusic) previousTracks.push_back(track);
    ReplaceFade(fadeOutJob, FadeVolume(previousTracks, -volumeStepPerFrame));
    ReplaceFade(fadeInJob, FadeVolume({creditMusic}, volumeStepPerFrame));
}

void CreditPopup::OnClose() {
    if (!hasMusic_) return;
    ReplaceFade(fadeOutJob, FadeOutCreditMusic({BgmPlayer::GetAt(BgmPlayer::FindIndex(creditMusicName))}));
    // With no earlier tracks, a song preview is tried first, then the saved music, started
    // silently for the fade.
    if (previousTracks.empty() && !MusicPreview::TryPlayAgain()) previousTracks = {BgmPlayer::PlaySaveBgm(0)};
    ReplaceFade(fadeInJob, FadeVolume(std::exchange(previousTracks, {}), volumeStepPerFrame));
}

bool CreditPopup::ResetAudio() {
    if (!hasMusic_) return false;
    CoroutineTaskManager::RemoveTask(fadeOutJob), CoroutineTaskManager::RemoveTask(fadeInJob);
    // OnClose then picks new music instead of fading in old tracks.
    previousTracks.clear();
    return StartCreditMusic(SoundControl::BGM_VOLUME);
}

}
