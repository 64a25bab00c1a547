#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/motion/enable_component.h"
#include "foundation/time/date_time.h"
#include "host/canvas/scroll_view.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// A slot for a material card, with the experience points that the card adds.
class InvenMaterialCardView : public View {
public:
    struct Param {
        InvenCardView::Param cardParam;
        std::string exp;
    };
    void Refresh(const Param& param) { card->Refresh(param.cardParam), exp->text = param.exp; }
    static void VisitFields(auto& visit) {
        using Self = InvenMaterialCardView;
        View::VisitFields(visit), visit("card", &Self::card), visit("exp", &Self::exp);
    }
    Ref<InvenCardView> card;

private:
    Ref<host::Text> exp;
};

// Previews a level-up, with its materials and price.
class InvenLevelupView : public View {
public:
    // Material carries the index of the tapped material slot, which may be empty.
    enum class TouchEvent { Material, Detail, Execute, Recommend, SelectedCard };
    using Material = InvenMaterialCardView::Param;
    struct Param {
        InvenStatusView::Param statusParam;
        CardAbilityView::Param abilityParam;
        std::vector<Material> materialParams;
        int price = 0;
        std::function<bool()> isOpenProbabilityEventFunc, isOpenDiscountEventFunc;
        std::function<DateTime()> nowFunc, probabilityEventCloseTimeFunc, discountEventCloseTimeFunc;
        std::string probabilityEventText, discountEventText, recommendText;
        bool isEmpty = false;
    };
    void Initialize(const std::string& executeText);
    void Refresh(const Param& param, bool isReload, bool isEventReload);
    void SetMaterialScroll(float value);  // 1 scrolls to the start, 0 to the end
    void ShowLayout() { statusView->ShowLayout(); }
    void HideLayout() { statusView->HideLayout(); }

    void OnStarted() override;
    void OnEnabled() override;
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = InvenLevelupView;
        View::VisitFields(visit), visit("status", &Self::statusView), visit("ability", &Self::abilityView),
            visit("materialCards", &Self::materialCards);
        visit("materialScroll", &Self::materialScroll), visit("recommendButton", &Self::recommendButton);
        visit("executeButton", &Self::executeButton), visit("notice", &Self::notice);
        visit("eventPanel", &Self::eventPanel), visit("captions", &Self::eventCaptions), visit("events", &Self::events);
        visit("OnDetail", &Self::RaiseEvent<TouchEvent::Detail>);
        visit("OnExecute", &Self::RaiseEvent<TouchEvent::Execute>);
        visit("OnRecommend", &Self::RaiseEvent<TouchEvent::Recommend>);
        visit("OnSelectedCard", &Self::RaiseEvent<TouchEvent::SelectedCard>);
    }

private:
    template <TouchEvent type> void RaiseEvent() { DoEvent(type); }
    struct Event {  // an event that temporarily improves the odds or reduces the price
        Ref<host::SceneObject> caption;
        Ref<host::Text> text, remainingTime;
        std::function<bool()> isOpen;
        std::function<DateTime()> closeTime;
        bool isRunning = false;
        static void VisitFields(auto& visit) {
            visit("caption", &Event::caption), visit("text", &Event::text),
                visit("remainingTime", &Event::remainingTime);
        }
    };
    void ReloadEvents(const Param& param);
    void StartEvents();
    void SetEvent();

    std::function<DateTime()> getNow_;

    Ref<InvenStatusView> statusView;
    Ref<CardAbilityView> abilityView;
    std::vector<Ref<InvenMaterialCardView>> materialCards;
    Ref<host::ScrollView> materialScroll;
    Ref<ExpandButton> recommendButton, executeButton;
    Ref<host::SceneObject> notice;  // shown if no card is selected
    Ref<host::SceneObject> eventPanel;
    Ref<EnableComponent> eventCaptions;  // alternates between the captions of two events
    std::vector<Event> events;           // [0]: event with better odds; [1]: event with a discount
};

}
