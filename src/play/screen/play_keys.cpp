#include "play/screen/play_keys.h"

#include "host/canvas/group.h"
#include "host/canvas/text.h"
#include "host/input/input.h"
#include "host/layout/layout.h"
#include "host/time/clock.h"
#include "play/rules/play_session.h"

#include <algorithm>

namespace velmorine {

using host::Key;

std::span<const Key> KeysOf(MODE mode) {
    using enum Key;
    static constexpr Key four[] = {D, F, J, K}, seven[] = {S, D, F, Space, J, K, L};
    // The keys for seven lanes. The lanes in between use the keys one row higher.
    static constexpr Key thirteen[] = {S, E, D, R, F, T, Space, U, J, I, K, O, L};
    if (mode == MODE::_4K) return four;
    if (mode == MODE::_7K) return seven;
    return thirteen;
}

void PlayKeyNames::Show(const PlaySession& session) {
    for (auto& key : object().children()) key->Destroy();
    keys_ = KeysOf(session.Mode()), areUsed_ = isPlaying = false;
    object().Get<host::Group>()->alpha = 0;
    const int stride = session.Field().RectsOf(session.Mode()).stride;
    int lane = 0;
    for (const Key key : keys_) {
        auto made = host::Load("play/control/key");
        made->box.pos.x = session.Field().Lanes.BottomCenPos[lane].x;
        if (lane % 2 && stride == 1) made->box.pos.y += 36;  // one row higher, as on the keyboard
        if (key == Key::Space) made->box.size.x = 104;
        made->GetInChildren<host::Text>()->text = key == Key::Space ? "SPACE" : host::NameOf(key);
        object().Adopt(std::move(made));
        lane += stride;
    }
}

void PlayKeyNames::Update() {
    const auto& input = host::Input::now;
    for (auto& touch : input.touches) areUsed_ &= touch.phase != host::Touch::Began || touch.finger < 0;
    for (const Key key : keys_) areUsed_ |= input.Down(key);

    constexpr float faint = 0.5f, change = 3;  // opacity, and its change per second
    const float wanted = !isPlaying ? 1 : areUsed_ ? faint : 0, step = change * static_cast<float>(host::Clock::delta);
    float& alpha = object().Get<host::Group>()->alpha;
    alpha += std::clamp(wanted - alpha, -step, step);
}

}
