#pragma once
#include "engine_ext/remote/download_path.h"
#include "native/sound/sound_fx.h"

namespace velmorine {

// The player's switches for music and for effects, and the sounds that the game has downloaded.
class SoundControl {
public:
    static constexpr float BGM_VOLUME = SoundFx::BGM_VOLUME;
    static void Open();  // the music player takes them over

    static bool isBGM();
    static bool isEffectSound();
    static void SetBGM(bool isOn);  // heard at once
    static void SetEffectSound(bool isOn);

    // Where a download isn't there, since the disk was full or the line broke, or is damaged, the game goes on without.
    static int PlayVoice(const WWWFile::DownloadPath& voice);                       // the play id, or -1
    static MinaAudio* PlayMusic(const WWWFile::DownloadPath& music, float volume);  // over and over; or null
};

}
