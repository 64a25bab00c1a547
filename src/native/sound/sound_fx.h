#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

// Plays short sounds, such as button clicks. A sound is identified by its file name.
class SoundFx {
public:
    // Volume of background music, normally and while a voice is speaking.
    static constexpr float BGM_VOLUME = 0.7f, BGM_LOW_VOLUME = 0.4f;
    static constexpr float SE_VOLUME = 0.5f, INGAME_SE_VOLUME = 0.2f, VOICE_VOLUME = 1;

    static void Create(const std::string& baseFolder);
    static void Destroy();

    static void Play(const std::string& name, float volume = SE_VOLUME, float offset = 0);
    static int PlayAndGetId(const std::string& name);  // returns -1 if the sound can't be played
    static int GetStatus(int id) { return MinaAudio::GetState(id); }
    static void StopAll() { MinaAudio::StopOneshotPlayings(); }  // also stops voices, but not sounds from Optimize()
    // Opens a sound in advance, so that it can be played without delay.
    static std::unique_ptr<MinaAudio> Optimize(const std::string& name, bool streaming);
};

}
