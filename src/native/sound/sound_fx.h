#pragma once
#include "native/sound/mina_audio.h"

namespace velmorine {

// The short sounds of buttons and screens, by their names in the sound-effect folder. Each plays once.
class SoundFx {
public:
    static constexpr float BGM_VOLUME = 0.7f, BGM_LOW_VOLUME = 0.4f;  // music, and music under a voice
    static constexpr float SE_VOLUME = 0.5f, INGAME_SE_VOLUME = 0.2f, VOICE_VOLUME = 1;

    static void Create(const std::string& baseFolder);
    static void Destroy();

    static void Play(const std::string& name, float volume = SE_VOLUME, float offset = 0);
    static int PlayAndGetId(const std::string& name);  // -1 if it can't be opened
    static int GetStatus(int id) { return MinaAudio::GetState(id); }
    static void StopAll() { MinaAudio::StopOneshotPlayings(); }                           // voices, too
    static std::unique_ptr<MinaAudio> Optimize(const std::string& name, bool streaming);  // opens it for later
};

}
