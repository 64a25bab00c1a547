#include "play/screen/play_keys.h"

namespace velmorine {

using host::Key;

std::span<const PlayKey> KeysOf(MODE mode) {
    static constexpr PlayKey four[] = {{Key::D, "D"}, {Key::F, "F"}, {Key::J, "J"}, {Key::K, "K"}};
    static constexpr PlayKey seven[] = {{Key::S, "S"}, {Key::D, "D"}, {Key::F, "F"}, {Key::Space, "SPACE"},
                                        {Key::J, "J"}, {Key::K, "K"}, {Key::L, "L"}};
    // The lanes between those seven have the keys that stand between theirs, a row higher.
    static constexpr PlayKey thirteen[] = {
        {Key::S, "S"}, {Key::E, "E"}, {Key::D, "D"}, {Key::R, "R"}, {Key::F, "F"}, {Key::T, "T"}, {Key::Space, "SPACE"},
        {Key::U, "U"}, {Key::J, "J"}, {Key::I, "I"}, {Key::K, "K"}, {Key::O, "O"}, {Key::L, "L"}};
    if (mode == MODE::_4K) return four;
    if (mode == MODE::_7K) return seven;
    return thirteen;
}

}
