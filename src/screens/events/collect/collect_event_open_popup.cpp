/*
 * Plays a box's opening animation and closes the popup when it ends. OnPopupDidStart() picks the
 * animation, StartOpening() runs it, and Update() watches for its end.
 */
#include "screens/events/collect/collect_event_open_popup.h"

#include "basic/asset_path_control.h"
#include "native/sound/sound_fx.h"

namespace velmorine {

void CollectEventOpenPopup::PlaySFX(int boxIndex) {
    // The number comes from a clip event and matches BoxType. Other numbers play no sound.
    if (boxIndex == 0) SoundFx::Play(AssetPathControl::SOUND_COLLECT_BOX_NORMAL);
    if (boxIndex == 1) SoundFx::Play(AssetPathControl::SOUND_COLLECT_BOX_PREMIUM);
}

void CollectEventOpenPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    // The popup can start more than once. Adding the listener again would play each sound twice.
    if (!std::exchange(isListening_, true))
        for (auto& animation : boxAnimations)
            animation->onClipEvent.Add([](const host::Clip::Event& event) { PlaySFX(int(event.number)); });
    for (size_t i = 0; i < boxAnimations.size(); ++i) boxAnimations[i]->object().SetActive(i == size_t(param.boxType));
    // Must be set before StartOpening(), which plays a clip on it.
    currentBoxAnimation_ = boxAnimations.at(size_t(param.boxType));
    isOpening_ = false;
    touchText->text = param.boxType == BoxType::Premium ? param.touchText : "";
    if (param.boxType == BoxType::Premium) currentBoxAnimation_->Play("idle");
    else StartOpening();
}

void CollectEventOpenPopup::StartOpening() {
    isOpening_ = true;
    touchText->text.clear();
    currentBoxAnimation_->Play("open");
}

void CollectEventOpenPopup::OnBack() {
    if (!IsOpened() || IsClosing()) return;
    // A touch and the back action both end up here. They start the opening once, and don't skip or
    // close it afterwards.
    if (!isOpening_) StartOpening();
}

void CollectEventOpenPopup::Update() {
    Popup::Update();
    // Checks isOpening_ so that a premium box that is still waiting isn't closed when "idle" isn't
    // playing.
    if (IsOpened() && !IsClosing() && isOpening_ && !currentBoxAnimation_->isPlaying()) Close();
}

}
