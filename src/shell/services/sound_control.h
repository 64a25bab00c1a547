#pragma once
#include "engine_ext/remote/download_path.h"
#include "native/sound/sound_fx.h"

namespace velmorine {

// Manages the player's sound settings, and plays downloaded voices and music.
class SoundControl {
public:
    static constexpr float BGM_VOLUME = SoundFx::BGM_VOLUME;
    static void Open();  // applies the player's settings

    static bool isBGM();
    static bool isEffectSound();
    static void SetBGM(bool isOn);  // takes effect immediately, except for song previews
    static void SetEffectSound(bool isOn);

    // These functions play downloaded sounds. If a file is missing or corrupt, nothing is played.
    // Returns the ID of the playback, or -1 on failure.
    static int PlayVoice(const WWWFile::DownloadPath& voicePath);
    // Plays the music in a loop; returns null on failure.
    static MinaAudio* PlayMusic(const WWWFile::DownloadPath& musicPath, float volume);
};

}
