#pragma once
#include "native/sound/sound_fx.h"

namespace velmorine {

// The player's switches for music and for effects.
class SoundControl {
public:
    static constexpr float BGM_VOLUME = SoundFx::BGM_VOLUME;
    static void Open();  // the music player takes them over

    static bool isBGM();
    static bool isEffectSound();
    static void SetBGM(bool isOn);  // heard at once
    static void SetEffectSound(bool isOn);
};

}
