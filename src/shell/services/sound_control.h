#pragma once
#include "engine_ext/remote/download_path.h"
#include "native/sound/sound_fx.h"

namespace velmorine {

// The player's settings for music and sound effects, and playback of downloaded sounds.
class SoundControl {
public:
    static constexpr float BGM_VOLUME = SoundFx::BGM_VOLUME;
    static void Open();  // passes the settings to the music player

    static bool isBGM();
    static bool isEffectSound();
    static void SetBGM(bool isOn);  // takes effect immediately
    static void SetEffectSound(bool isOn);

    // If a downloaded sound is missing or damaged, the game continues without it.
    static int PlayVoice(const WWWFile::DownloadPath& voice);                       // playback id, or -1
    static MinaAudio* PlayMusic(const WWWFile::DownloadPath& music, float volume);  // loops; null if unavailable
};

}
