/*
 * Keeps each sound setting in two places: the preferences, which store it, and a flag in
 * BgmPlayer. Open() copies the stored values to the flags, and the setters change both. Voices and
 * music are first looked up as installed files, and nothing is played without one.
 */
#include "shell/services/sound_control.h"

#include "foundation/log.h"
#include "foundation/preferences.h"
#include "native/sound/bgm_player.h"

namespace velmorine {

void SoundControl::Open() { BgmPlayer::isBGM = isBGM(), BgmPlayer::isEffectSound = isEffectSound(); }

// Both settings count as on until the player has saved a choice.
bool SoundControl::isBGM() { return Preferences::GetInt("setting_bgm", 1) != 0; }
bool SoundControl::isEffectSound() { return Preferences::GetInt("setting_effect_sound", 1) != 0; }

void SoundControl::SetBGM(bool isOn) {
    Preferences::SetInt("setting_bgm", isOn);
    BgmPlayer::isBGM = isOn;
    // Applies the change to music that is already playing, apart from song previews.
    BgmPlayer::SetVolume(BGM_VOLUME, /*withoutPreviewMusic=*/true);
}

void SoundControl::SetEffectSound(bool isOn) {
    Preferences::SetInt("setting_effect_sound", isOn);
    BgmPlayer::isEffectSound = isOn;
}

// The reason is passed as an argument, so braces in it aren't read as format fields.
static void LogMissingSound(const std::string& reason) { Log("{}", reason); }

int SoundControl::PlayVoice(const WWWFile::DownloadPath& voicePath) {
    const std::string fileUri = WWWFile::DownloadPath::GetFileInstalledUri(voicePath);
    return fileUri.empty()
               ? -1
               : MinaAudio::OpenAndPlayOneshotStreaming(fileUri, SoundFx::VOICE_VOLUME, 0.5f, 0, &LogMissingSound);
}

MinaAudio* SoundControl::PlayMusic(const WWWFile::DownloadPath& musicPath, float volume) {
    const std::string fileUri = WWWFile::DownloadPath::GetFileInstalledUri(musicPath);
    constexpr bool isLooping = true, isStreaming = true, useBaseFolder = false;
    if (fileUri.empty()) return nullptr;
    return BgmPlayer::Play(fileUri, isLooping, volume, isStreaming, useBaseFolder, &LogMissingSound);
}

}
