#include "screens/cards/growth/recommended_equip_popup.h"

#include "basic/locale_control.h"
#include "screens/cards/inventory/toggle_choice.h"
#include "state/cards/card_screens.h"

namespace velmorine {

void RecommendedEquipPopup::OnPopupDidStart() {
    MessagePopup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    ToggleChoice::SetCaptions(attributesToggles, {param.allText, param.snowText, param.moonText, param.flowerText});
    ToggleChoice::Restore(attributesToggles, {0});
}

void RecommendedEquipPopup::OnSelect(host::Toggle& toggle) {
    if (toggle.on()) DoEvent(TouchEvent::Select, {.number = double(toggle.object().tag)});
}

host::Routine RecommendedEquipPresenter::Run() {
    const auto choose = GetParam<RecommendedEquipParam>().ok;
    const auto text = [](int index) { return LocaleControl::GetString(7014, LocaleType::Button, index); };
    RecommendedEquipPopup::Param param;
    param.SetTexts(7014);
    param.allText = text(2), param.snowText = text(3), param.moonText = text(4), param.flowerText = text(5);
    const auto attribute = std::make_shared<int>(-1);
    const auto result = co_await Show<RecommendedEquipPopup>(param, 0, [attribute](RecommendedEquipPopup& popup) {
        popup.BindEvent(RecommendedEquipPopup::TouchEvent::Select, [attribute](int code) {
            PlaySound(PopupSoundType::Select);
            *attribute = code - 1;
        });
    });
    if (result.isOk && choose) choose(*attribute);
    Close(true);
}

}
