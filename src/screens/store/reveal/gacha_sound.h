/*
 * Ties a sound chosen as serialized data to the moment a component is enabled: VisitFields exposes
 * the choice, and OnEnabled passes control to PlayGachaSound.
 */
#pragma once
#include "engine_ext/widgets/choice.h"
#include "host/object/scene_object.h"

namespace velmorine {

// Plays a sound whenever its object is activated, usually by an animation clip.
class GachaSound : public host::Component {
public:
    // Values after NONE select an entry in the table of PlayGachaSound, so the order must agree
    // with that table and with `names` below.
    enum class GachaSoundList {
        NONE,
        CHEER,
        MOVE_LAST,
        FLASH_SCENE,
        BURST_BIG_C,
        BURST_BIG_B,
        BURST_BIG_A,
        BURST_BIG_S,
        BURST_BIG_R,
        CHANGE,
        FLASH_LAST,
        CHEER_B3,
        CHEER_SCENE1,
        MAX
    };
    void PlayGachaSound() const;
    void OnEnabled() override { PlayGachaSound(); }
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("gachaSound", &GachaSound::gachaSound);
    }

private:
    // Holds one text per enumerator before MAX, in the same order. MAX is only a bound, so it has
    // none.
    static constexpr std::string_view names[] = {
        "NONE",        "CHEER",       "MOVE_LAST", "FLASH_SCENE", "BURST_BIG_C", "BURST_BIG_B", "BURST_BIG_A",
        "BURST_BIG_S", "BURST_BIG_R", "CHANGE",    "FLASH_LAST",  "CHEER_B3",    "CHEER_SCENE1"};
    Choice<GachaSoundList, names> gachaSound;
};

}
