#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// A card to upgrade, and the second copy that the upgrade uses up.
class InvenUpgradeView : public View {
public:
    enum class TouchEvent { Material, Detail, Execute, SelectedCard };
    struct Param {
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        InvenCardView::Param materialParam;
        int price = 0;
    };
    void Initialize(const std::string& guideText, const std::string& noticeText, const std::string& executeText);
    void Refresh(const Param& param);
    void ShowLayout() { status->ShowLayout(); }
    void HideLayout() { status->HideLayout(); }

    void Started() override;
    static void Fields(auto& f) {
        using T = InvenUpgradeView;
        View::Fields(f), f("status", &T::status), f("ability", &T::ability), f("material", &T::material);
        f("guide", &T::guide), f("notice", &T::notice), f("executeButton", &T::executeButton);
        f("OnDetail", &T::RaiseEvent<TouchEvent::Detail>), f("OnExecute", &T::RaiseEvent<TouchEvent::Execute>);
        f("OnSelectedCard", &T::RaiseEvent<TouchEvent::SelectedCard>);
    }

private:
    template <TouchEvent type> void RaiseEvent() { DoEvent(type); }
    Ref<InvenStatusView> status;
    Ref<CardAbilityView> ability;
    Ref<InvenCardView> material;
    Ref<host::Text> guide, notice;
    Ref<ExpandButton> executeButton;
};

}
