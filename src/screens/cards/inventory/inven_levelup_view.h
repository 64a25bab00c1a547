#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/motion/enable_component.h"
#include "foundation/time/date_time.h"
#include "host/canvas/scroll_view.h"
#include "screens/cards/inventory/inven_card_view.h"
#include "screens/cards/inventory/inven_status_view.h"
#include "shared_ui/cards/card_ability_view.h"

namespace velmorine {

// A slot for a material card, with the experience that it adds.
class InvenMaterialCardView : public View {
public:
    struct Param {
        InvenCardView::Param cardParam;
        std::string exp;
    };
    void Refresh(const Param& param) { card->Refresh(param.cardParam), exp->text = param.exp; }
    static void Fields(auto& f) {
        using T = InvenMaterialCardView;
        View::Fields(f), f("card", &T::card), f("exp", &T::exp);
    }
    Ref<InvenCardView> card;

private:
    Ref<host::Text> exp;
};

// A preview of a level-up, with the materials and the price.
class InvenLevelupView : public View {
public:
    enum class TouchEvent { Material, Detail, Execute, Recommend, SelectedCard };  // event value of Material: its index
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
    void ShowLayout() { status->ShowLayout(); }
    void HideLayout() { status->HideLayout(); }

    void Started() override;
    void Enabled() override;
    void Update() override;
    static void Fields(auto& f) {
        using T = InvenLevelupView;
        View::Fields(f), f("status", &T::status), f("ability", &T::ability), f("materialCards", &T::materialCards);
        f("materialScroll", &T::materialScroll), f("recommendButton", &T::recommendButton);
        f("executeButton", &T::executeButton), f("notice", &T::notice), f("eventPanel", &T::eventPanel);
        f("captions", &T::captions), f("events", &T::events);
        f("OnDetail", &T::RaiseEvent<TouchEvent::Detail>), f("OnExecute", &T::RaiseEvent<TouchEvent::Execute>);
        f("OnRecommend", &T::RaiseEvent<TouchEvent::Recommend>),
            f("OnSelectedCard", &T::RaiseEvent<TouchEvent::SelectedCard>);
    }

private:
    template <TouchEvent type> void RaiseEvent() { DoEvent(type); }
    struct Event {  // a temporary bonus for level-ups
        Ref<host::SceneObject> caption;
        Ref<host::Text> text, remainingTime;
        std::function<bool()> isOpen;
        std::function<DateTime()> closeTime;
        bool isRunning = false;
        static void Fields(auto& f) {
            f("caption", &Event::caption), f("text", &Event::text), f("remainingTime", &Event::remainingTime);
        }
    };
    void ReloadEvents(const Param& param);
    void StartEvents();
    void SetEvent();

    std::function<DateTime()> now_;

    Ref<InvenStatusView> status;
    Ref<CardAbilityView> ability;
    std::vector<Ref<InvenMaterialCardView>> materialCards;
    Ref<host::ScrollView> materialScroll;
    Ref<ExpandButton> recommendButton, executeButton;
    Ref<host::SceneObject> notice;  // shown if no card is selected
    Ref<host::SceneObject> eventPanel;
    Ref<EnableComponent> captions;  // alternates between the two events
    std::vector<Event> events;      // [0]: better odds; [1]: discount
};

}
