/*
 * Plays the sound that a component's setting selects, by turning the enum value into a position in
 * a table of sound names.
 */
#include "screens/store/reveal/gacha_sound.h"

#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"

#include <iterator>

namespace velmorine {

void GachaSound::PlayGachaSound() const {
    using Names = SoundNames;
    // NONE has no entry, so positions are shifted by one: CHEER is 1 and uses index 0,
    // CHEER_SCENE1 is 12 and uses index 11.
    static constexpr const char* soundNames[] = {
        Names::SOUND_GACHA_CHEER,      Names::SOUND_GACHA_MOVE6_LAST, Names::SOUND_GACHA_FLASH_SCENE1,
        Names::SOUND_GACHA_BURST_BIG1, Names::SOUND_GACHA_BURST_BIG2, Names::SOUND_GACHA_BURST_BIG3,
        Names::SOUND_GACHA_BURST_BIG4, Names::SOUND_GACHA_BURST_BIG5, Names::SOUND_GACHA_CHANGE,
        Names::SOUND_GACHA_FLASH_LAST, Names::SOUND_GACHA_CHEER_B3,   Names::SOUND_GACHA_CHEER_SCENE1,
    };
    // Checks only the number of names, so a new enumerator's name must also be put in the matching
    // place.
    static_assert(std::size(soundNames) == int(GachaSoundList::MAX) - 1);
    const auto sound = GachaSoundList(gachaSound);
    if (sound > GachaSoundList::NONE && sound < GachaSoundList::MAX) SoundFx::Play(soundNames[int(sound) - 1]);
}

}
