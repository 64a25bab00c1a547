/*
 * Switches the single background instance between its layouts and runs the lobby's touchable
 * pictures. Each layout goes through ShowLayers, which turns off what the layout doesn't name. The
 * lobby needs an order of calls: preLoad fills backGroundCodes_, then DissolveLayout shows the
 * first entry, and each click moves on to the next one. The codes are static and can be filled
 * before an instance exists, while the current index belongs to the instance.
 */
#include "shared_ui/background_image.h"

#include "basic/urls_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "masterdata/preload_control.h"
#include "native/sound/bgm_player.h"
#include "native/sound/sound_fx.h"
#include "shell/popup/popup_sound.h"
#include "shell/services/sound_control.h"
#include "state/lobby/backgrounds.h"

namespace velmorine {

void BackgroundImage::ShowLayers(const Layers& layers) {
    normalObj->SetActive(layers.normal), cover->SetActive(layers.cover), lobby->SetActive(layers.lobby);
    // Drops the pictures of the last fade on every layout change, even when the lobby is shown
    // again, so that old ones can't reappear and their textures aren't held any longer.
    for (host::RawImage* image : {&*dissolveBack, &*dissolveMember}) image->texture = nullptr;
    if (!layers.lobby) backGroundRawImage->texture = memberRawImage->texture = nullptr;  // only shown in the lobby
}

void BackgroundImage::NormalLayout(int imageIndex) {
    // Until OnCreated has set the instance, layout calls do nothing and aren't remembered.
    if (!instance_) return;
    instance_->ShowLayers({.normal = true});
    // Exactly one image stays active: index 1 turns the first off and the second on. An index
    // outside the list would hide them all.
    for (int i = 0; auto& imageObject : instance_->backGroundImageObjs) imageObject->SetActive(i++ == imageIndex);
}
void BackgroundImage::CoverLayout() {
    // Doesn't touch backGroundImageObjs, so the image chosen by the last NormalLayout stays under
    // the cover.
    if (instance_) instance_->ShowLayers({.normal = true, .cover = true});
}
void BackgroundImage::Inactive() {
    if (instance_) instance_->ShowLayers({});
}
void BackgroundImage::StopAnim() {}

std::vector<std::string> BackgroundImage::preLoad(const std::string& keyPrefix, int16_t artistCode) {
    // The list describes one artist at a time. The instance's index isn't reset here but in
    // DissolveLayout, which should therefore follow.
    backGroundCodes_.clear();
    std::vector<std::string> preloadKeys;
    for (const LobbyBackground* background : BackgroundDataWrapper::GetDataList(artistCode)) {
        // The position is read before the code is added, so it starts at 0. With the prefix "bg",
        // the second background gets the keys "bg10" for its back image and "bg11" for the member.
        const std::string indexText = std::to_string(backGroundCodes_.size());
        backGroundCodes_.push_back(background->Code());
        for (auto& [layer, path] : {std::pair("0", background->BackImagePath()), {"1", background->ImagePath()}})
            PreloadControl::AddDownloadPath(preloadKeys.emplace_back(keyPrefix + indexText + layer), path);
    }
    return preloadKeys;
}

const LobbyBackground* BackgroundImage::FindBackground(size_t index) {
    return index < backGroundCodes_.size() ? BackgroundDataWrapper::GetData(backGroundCodes_[index]) : nullptr;
}

void BackgroundImage::DissolveLayout() {
    if (!instance_) return;
    instance_->ShowLayers({.lobby = true});
    instance_->RefreshBackGroundImage(0);
}

void BackgroundImage::SetArtistName(const std::string& name) {
    if (instance_) instance_->nameText->text = name;
}
void BackgroundImage::SetParticleLayoutEnabled(bool value) {
    if (instance_) instance_->particleLayout->SetActive(value);
}

void BackgroundImage::RefreshBackGroundImage(size_t index) {
    // The index is stored even if there is no such background; the current textures then stay as
    // they are.
    backGroundIndex_ = index;
    const LobbyBackground* background = FindBackground(index);
    if (!background) return;
    URLsControl::SetCdnTexture(backGroundRawImage, background->BackImagePath());
    URLsControl::SetCdnTexture(memberRawImage, background->ImagePath());
}

void BackgroundImage::OnClickBG() {
    // Wraps around: with three backgrounds, index 2 is followed by 0. A single background follows
    // itself. With an empty list the next index is 0, FindBackground returns null and the click
    // has no effect.
    const size_t nextIndex = backGroundIndex_ + 1 < backGroundCodes_.size() ? backGroundIndex_ + 1 : 0;
    const LobbyBackground* background = FindBackground(nextIndex);
    if (!background) return;
    PlaySound(PopupSoundType::Select);
    // Must run before RefreshBackGroundImage, which replaces these textures; otherwise the new
    // pictures would fade out instead of the old ones.
    dissolveBack->texture = backGroundRawImage->texture, dissolveMember->texture = memberRawImage->texture;
    dissolveAnim->Play("answer");
    RefreshBackGroundImage(nextIndex);
    CoroutineTaskManager::AddTask(DuckMusicDuringVoice(SoundControl::PlayVoice(background->BackGroundVoice())));
}

// Lowers the music and disables the touch area while the voice is playing.
host::Routine BackgroundImage::DuckMusicDuringVoice(int voiceId) {
    const auto isSpeaking = [voiceId] { return SoundFx::GetStatus(voiceId) == MinaAudio::MINA_STATE_PLAYING; };
    // If the voice isn't playing at this point, neither the music nor the touch area is changed.
    if (!isSpeaking()) co_return;
    // Doesn't affect music that is already quieter.
    const BgmPlayer::VolumeReduction volumeReduction(SoundFx::BGM_LOW_VOLUME);
    // The component can be destroyed while the routine waits, so it is checked again through this
    // Ref before its touch area is used. The loop itself needs only the voice id, which the lambda
    // holds by value.
    const Ref<BackgroundImage> self(this);
    // Keeps another touch from starting a second voice over this one.
    backGroundTouchArea->SetUsable(false);
    while (isSpeaking()) co_await host::NextFrame();
    if (self) backGroundTouchArea->SetUsable(true);
}

}
