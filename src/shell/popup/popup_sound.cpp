/*
 * Turns a popup sound type into a sound name through a table and plays it.
 */
#include "shell/popup/popup_sound.h"

#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"

#include <iterator>

namespace velmorine {

void PlaySound(PopupSoundType type) {
    using Names = SoundNames;
    // Indexed by the enum's value, so both must keep the same order: Select is 2 and gets
    // SOUND_BUTTON_NORMAL.
    static constexpr const char* soundNames[] = {
        Names::SOUND_BUTTON_CANCEL,
        Names::SOUND_BUTTON_CANCEL,
        Names::SOUND_BUTTON_NORMAL,
        Names::SOUND_BUTTON_SMALL,
        Names::SOUND_EQUIP_CARD_INVENTORY,
        Names::SOUND_RECIVEWIND,
        Names::SOUND_CARD_SLIDE,
        Names::SOUND_CARD_OPEN,
        Names::SOUND_BOX_OPEN,
        Names::SOUND_CHANGE_CARD,
        Names::SOUND_GET_A_CARD,
        Names::SOUND_GET_S_CARD,
        Names::SOUND_GET_R_CARD,
        Names::SOUND_POWER_UP_1_CARD_INVENTORY,
        Names::SOUND_POWER_UP_ROOP_CARD_INVENTORY,
        Names::SOUND_POWER_UP_G_CARD_INVENTORY,
        Names::SOUND_GIFT,
        Names::SOUND_USER_LEVELUP,
    };
    // Catches a missing or extra entry (UserLevelup is 17, so 18 names), but not two swapped ones.
    static_assert(std::size(soundNames) == int(PopupSoundType::UserLevelup) + 1);
    SoundFx::Play(soundNames[int(type)]);
}

}
