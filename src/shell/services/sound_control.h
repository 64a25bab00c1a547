#pragma once
#include "engine_ext/remote/download_path.h"
#include "native/sound/sound_fx.h"

namespace velmorine {

// Manages the player's music and sound settings, and plays downloaded sounds.
class SoundControl {
public:
    static constexpr float BGM_VOLUME = SoundFx::BGM_VOLUME;
    static void Open();  // applies the settings to the music player

    static bool isBGM();
    static bool isEffectSound();
    static void SetBGM(bool isOn);  // takes effect immediately
    static void SetEffectSound(bool isOn);

    // These functions play downloaded sounds. Missing or damaged files are skipped.
    static int PlayVoice(const WWWFile::DownloadPath& voice);                       // playback ID, or -1 on failure
    static MinaAudio* PlayMusic(const WWWFile::DownloadPath& music, float volume);  // loops; null if unavailable
};

}
