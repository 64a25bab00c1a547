/*
 * Lets the player pick one attribute or all, and passes the choice on only after OK. OnSelect
 * sends the tag of the toggle that was switched on. The presenter's handler keeps it, less 1, in a
 * value shared with Run, which calls the callback after the popup has ended.
 */
#include "screens/cards/growth/recommended_equip_popup.h"

#include "basic/locale_control.h"
#include "screens/cards/inventory/toggle_choice.h"
#include "state/cards/card_screens.h"

namespace velmorine {

void RecommendedEquipPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    ToggleChoice::SetCaptions(attributesToggles, {param.allText, param.snowText, param.moonText, param.flowerText});
    constexpr int allAttributesIndex = 0;
    ToggleChoice::RestoreSelection(attributesToggles, {allAttributesIndex});
}

void RecommendedEquipPopup::OnSelect(host::Toggle& toggle) {
    // A change of selection can also switch the old toggle off; that half of the change is
    // ignored.
    if (toggle.isOn()) DoEvent(TouchEvent::Select, {.number = double(toggle.object().tag)});
}

host::Routine RecommendedEquipPresenter::Run() {
    const auto onOk = GetParam<RecommendedEquipParam>().ok;
    constexpr int autoUnitTextId = 7014;
    const auto getButtonText = [](int index) {
        return LocaleControl::GetString(autoUnitTextId, LocaleType::Button, index);
    };
    RecommendedEquipPopup::Param param;
    param.SetTexts(autoUnitTextId);
    param.allText = getButtonText(2), param.snowText = getButtonText(3), param.moonText = getButtonText(4),
    param.flowerText = getButtonText(5);
    // Starts at -1 to match the preselected first toggle, so OK without a click means all
    // attributes. A toggle with tag 2 gives 1.
    const auto selectedAttribute = std::make_shared<int>(-1);
    const auto result =
        co_await Show<RecommendedEquipPopup>(param, 0, [selectedAttribute](RecommendedEquipPopup& popup) {
            popup.BindEvent(RecommendedEquipPopup::TouchEvent::Select, [selectedAttribute](int toggleIndex) {
                PlaySound(PopupSoundType::Select);
                *selectedAttribute = toggleIndex - 1;
            });
        });
    // The callback is optional, and a cancelled popup drops the choice.
    if (result.isOk && onOk) onOk(*selectedAttribute);
    Close(true);
}

}
