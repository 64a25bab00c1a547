#include "shell/services/sound_control.h"

#include "foundation/preferences.h"
#include "native/sound/bgm_player.h"

namespace velmorine {

void SoundControl::Open() { BgmPlayer::isBGM = isBGM(), BgmPlayer::isEffectSound = isEffectSound(); }

bool SoundControl::isBGM() { return Preferences::GetInt("setting_bgm", 1) != 0; }
bool SoundControl::isEffectSound() { return Preferences::GetInt("setting_effect_sound", 1) != 0; }

void SoundControl::SetBGM(bool isOn) {
    Preferences::SetInt("setting_bgm", isOn);
    BgmPlayer::isBGM = isOn;
    BgmPlayer::SetVolume(isOn ? BGM_VOLUME : 0, true);
}

void SoundControl::SetEffectSound(bool isOn) {
    Preferences::SetInt("setting_effect_sound", isOn);
    BgmPlayer::isEffectSound = isOn;
}

}
