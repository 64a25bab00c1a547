#include "shell/popup/popup_sound.h"

#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"

#include <iterator>

namespace velmorine {

void PlaySound(PopupSoundType type) {
    using S = SoundNames;
    static constexpr const char* sounds[] = {
        S::SOUND_BUTTON_CANCEL,
        S::SOUND_BUTTON_CANCEL,
        S::SOUND_BUTTON_NORMAL,
        S::SOUND_BUTTON_SMALL,
        S::SOUND_EQUIP_CARD_INVENTORY,
        S::SOUND_RECIVEWIND,
        S::SOUND_CARD_SLIDE,
        S::SOUND_CARD_OPEN,
        S::SOUND_BOX_OPEN,
        S::SOUND_CHANGE_CARD,
        S::SOUND_GET_A_CARD,
        S::SOUND_GET_S_CARD,
        S::SOUND_GET_R_CARD,
        S::SOUND_POWER_UP_1_CARD_INVENTORY,
        S::SOUND_POWER_UP_ROOP_CARD_INVENTORY,
        S::SOUND_POWER_UP_G_CARD_INVENTORY,
        S::SOUND_GIFT,
        S::SOUND_USER_LEVELUP,
    };
    static_assert(std::size(sounds) == int(PopupSoundType::UserLevelup) + 1);
    SoundFx::Play(sounds[int(type)]);
}

}
