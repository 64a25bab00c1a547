#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

// Plays short, non-looping sounds for buttons and screens. Names are file names in the sound-effects folder.
class SoundFx {
public:
    static constexpr float BGM_VOLUME = 0.7f, BGM_LOW_VOLUME = 0.4f;  // music volume, normally and during a voice
    static constexpr float SE_VOLUME = 0.5f, INGAME_SE_VOLUME = 0.2f, VOICE_VOLUME = 1;

    static void Create(const std::string& baseFolder);
    static void Destroy();

    static void Play(const std::string& name, float volume = SE_VOLUME, float offset = 0);
    static int PlayAndGetId(const std::string& name);  // -1 if it can't be played
    static int GetStatus(int id) { return MinaAudio::GetState(id); }
    static void StopAll() { MinaAudio::StopOneshotPlayings(); }                           // also stops voices
    static std::unique_ptr<MinaAudio> Optimize(const std::string& name, bool streaming);  // opens a sound for later use
};

}
