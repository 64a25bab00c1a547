/*
 * Chooses the keys for each lane mode and shows their names under the lanes. Show builds the
 * labels, invisible at first, and Update then fades the whole group according to isPlaying and the
 * latest input.
 */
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

std::span<const Key> KeysForMode(MODE mode) {
    using enum Key;
    // The arrays are static because the returned spans, one of which PlayKeyNames keeps, only
    // point to them.
    static constexpr Key fourKeys[] = {D, F, J, K}, sevenKeys[] = {S, D, F, Space, J, K, L};
    // Every second lane uses a key of the seven-lane mode. The lanes in between use the keyboard row above.
    static constexpr Key thirteenKeys[] = {S, E, D, R, F, T, Space, U, J, I, K, O, L};
    if (mode == MODE::_4K) return fourKeys;
    if (mode == MODE::_7K) return sevenKeys;
    return thirteenKeys;
}

void PlayKeyNames::Show(const PlaySession& session) {
    for (auto& oldLabel : object().children()) oldLabel->Destroy();
    keys_ = KeysForMode(session.Mode()), usesKeyboard_ = true, isPlaying = false;
    object().Get<host::Group>()->alpha = 0;
    const int stride = session.Field().LaneLayoutFor(session.Mode()).stride;
    int lane = 0;
    for (const Key key : keys_) {
        auto keyLabel = host::LoadLayout("play/control/key");
        keyLabel->box.pos.x = session.Field().Lanes.BottomCenPos[lane].x;
        // With a stride of 2, the keys take lanes 0, 2, 4 and so on, so none is raised.
        if (lane % 2 && stride == 1) keyLabel->box.pos.y += 36;  // one row higher, as on the keyboard
        if (key == Key::Space) keyLabel->box.size.x = 104;
        keyLabel->GetInChildren<host::Text>()->text = key == Key::Space ? "SPACE" : host::KeyName(key);
        object().AddChild(std::move(keyLabel));
        lane += stride;
    }
}

void PlayKeyNames::Update() {
    const auto& input = host::Input::now;
    for (auto& touch : input.touches)
        usesKeyboard_ &= !isPlaying || touch.phase != host::Touch::Began || touch.fingerId < 0;
    // Keys are checked after touches, so a key pressed in the same frame as a touch keeps the
    // names visible.
    for (const Key key : keys_) usesKeyboard_ |= input.WasPressed(key);

    constexpr float faintAlpha = 0.5f, alphaPerSec = 3;
    const float targetAlpha = !isPlaying ? 1 : usesKeyboard_ ? faintAlpha : 0;
    const float maxAlphaStep = alphaPerSec * static_cast<float>(host::Clock::delta);
    float& alpha = object().Get<host::Group>()->alpha;
    // Limits the change per frame without overshooting: with a delta of 0.02 s, the step is at
    // most 0.06, so alpha goes from 1 to 0.94 on its way to 0.5.
    alpha += std::clamp(targetAlpha - alpha, -maxAlphaStep, maxAlphaStep);
}

}
