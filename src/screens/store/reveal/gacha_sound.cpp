#include "screens/store/reveal/gacha_sound.h"

#include "basic/paths/sound_names.h"
#include "native/sound/sound_fx.h"

#include <iterator>

namespace velmorine {

void GachaSound::PlayGachaSound() const {
    using S = SoundNames;
    static constexpr const char* soundFiles[] = {
        S::SOUND_GACHA_CHEER,      S::SOUND_GACHA_MOVE6_LAST, S::SOUND_GACHA_FLASH_SCENE1, S::SOUND_GACHA_BURST_BIG1,
        S::SOUND_GACHA_BURST_BIG2, S::SOUND_GACHA_BURST_BIG3, S::SOUND_GACHA_BURST_BIG4,   S::SOUND_GACHA_BURST_BIG5,
        S::SOUND_GACHA_CHANGE,     S::SOUND_GACHA_FLASH_LAST, S::SOUND_GACHA_CHEER_B3,     S::SOUND_GACHA_CHEER_SCENE1,
    };
    static_assert(std::size(soundFiles) == int(GachaSoundList::MAX) - 1);
    const auto sound = GachaSoundList(gachaSound);
    if (sound > GachaSoundList::NONE && sound < GachaSoundList::MAX) SoundFx::Play(soundFiles[int(sound) - 1]);
}

}
