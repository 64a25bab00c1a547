/*
 * Declares the upgrade panel, which combines the shared status and ability views with a single
 * material slot and an execute button. Its owner sets the fixed texts once through Initialize,
 * passes the changing data to Refresh, and receives the player's actions as TouchEvents.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// Shows the card to upgrade, and the second copy of it that will be used up.
class InvenUpgradeView : public View {
public:
    // Material comes from the click listener set in OnStarted, the others from the handlers bound
    // in VisitFields.
    enum class TouchEvent { Material, Detail, Execute, SelectedCard };
    struct Param {
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        InvenCardView::Param materialParam;
        // The default of 0 leaves the execute button disabled.
        int price = 0;
    };
    void Initialize(const std::string& guideText, const std::string& noticeText, const std::string& executeText);
    void Refresh(const Param& param);
    // Passed on to the status view, which switches the effect of its large card.
    void ShowLayout() { statusView->ShowLayout(); }
    void HideLayout() { statusView->HideLayout(); }

    void OnStarted() override;
    static void VisitFields(auto& visit) {
        using Self = InvenUpgradeView;
        View::VisitFields(visit), visit("status", &Self::statusView), visit("ability", &Self::abilityView),
            visit("material", &Self::materialView);
        visit("guide", &Self::guide), visit("notice", &Self::notice), visit("executeButton", &Self::executeButton);
        visit("OnDetail", &Self::RaiseEvent<TouchEvent::Detail>);
        visit("OnExecute", &Self::RaiseEvent<TouchEvent::Execute>);
        visit("OnSelectedCard", &Self::RaiseEvent<TouchEvent::SelectedCard>);
    }

private:
    // Each event gets its own member function without parameters, so that it can be bound by name
    // in VisitFields.
    template <TouchEvent type> void RaiseEvent() { DoEvent(type); }
    Ref<InvenStatusView> statusView;
    Ref<CardAbilityView> abilityView;
    Ref<InvenCardView> materialView;
    Ref<host::Text> guide, notice;
    Ref<ExpandButton> executeButton;
};

}
