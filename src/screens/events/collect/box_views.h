/*
 * Defines the views for the general and the premium event box. Texts are copied from a Param on
 * Refresh(), while values that change on their own come from callbacks in the Param. A touch only
 * raises a TouchEvent; the code that shows the views binds the handlers and opens the box.
 */
#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/expand_button.h"
#include "foundation/time/date_time.h"
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

// Common base of both boxes. It exposes the touch methods for all events, although only the
// premium box has buttons for PayOpen and DiamondOpen.
class CollectEventBoxView : public View {
public:
    enum class TouchEvent { Detail, Open, PayOpen, DiamondOpen };
    struct Param {
        // A callback, because the premium box's title contains a count that must be read again on
        // each update.
        std::function<std::string()> boxTitle;
        std::string cost, btnText;
        WWWFile::DownloadPath itemPath;
    };
    static void VisitFields(auto& visit) {
        using Self = CollectEventBoxView;
        View::VisitFields(visit), visit("boxTitle", &Self::boxTitle), visit("btnOpen", &Self::btnOpen),
            visit("itemIcon", &Self::itemIcon, true);
        visit("itemPrice", &Self::itemPrice, true), visit("OnDetail", &Self::RaiseEvent<TouchEvent::Detail>);
        visit("OnOpen", &Self::RaiseEvent<TouchEvent::Open>);
        visit("OnPayOpen", &Self::RaiseEvent<TouchEvent::PayOpen>);
        visit("OnDiamondOpen", &Self::RaiseEvent<TouchEvent::DiamondOpen>);
    }

protected:
    void ShowBox(const Param& param);
    Ref<ExpandButton> btnOpen;
    Ref<host::Text> boxTitle;

private:
    // Gives each event a method without parameters, so that VisitFields() can expose it by name.
    template <TouchEvent event> void RaiseEvent() { DoEvent(event); }
    Ref<host::Text> itemPrice;
    Ref<host::RawImage> itemIcon;
};

// A box that is opened with items earned by playing songs.
class GeneralBoxView : public CollectEventBoxView {
public:
    void Refresh(const Param& param) { ShowBox(param); }
};

// A box that is periodically free and otherwise costs items or diamonds. It can only be opened a few times a day.
class PremiumBoxView : public CollectEventBoxView {
public:
    // Extends the common Param, so ShowBox() accepts it too.
    struct Param : CollectEventBoxView::Param {
        // Update() calls these and isSoldOut without checking them, so all three must be set
        // before Refresh().
        std::function<DateTime()> timeFunc, nextOpenTime;
        std::function<bool()> isSoldOut;
        std::string remainingTimeTitle, soldOut, btnImmediatelyText, diamondValue;
    };
    void Refresh(const Param& param);
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = PremiumBoxView;
        CollectEventBoxView::VisitFields(visit), visit("timeRect", &Self::timeRect),
            visit("remainingTimeTitle", &Self::remainingTimeTitle);
        visit("remainingTime", &Self::remainingTime), visit("soldOut", &Self::soldOut);
        visit("btnPayOpen", &Self::btnPayOpen), visit("payItemIcon", &Self::payItemIcon);
        visit("payItemPrice", &Self::payItemPrice), visit("btnDiamondOpen", &Self::btnDiamondOpen);
        visit("diamondItemPrice", &Self::diamondItemPrice);
    }

private:
    void SetButton(bool isRemainingTime);
    // A copy of the last param. It is empty until the first Refresh(), and Update() does nothing
    // until then.
    std::optional<Param> param_;
    // Holds the countdown. It is hidden when the box is free or sold out.
    Ref<host::SceneObject> timeRect;
    Ref<host::Text> remainingTimeTitle, remainingTime, soldOut, payItemPrice, diamondItemPrice;
    Ref<host::RawImage> payItemIcon;
    Ref<ExpandButton> btnPayOpen, btnDiamondOpen;
};

}
