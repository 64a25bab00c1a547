#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/expand_button.h"
#include "foundation/time/date_time.h"
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

// A box in the collect event, with its price.
class CollectEventBoxView : public View {
public:
    enum class TouchEvent { Detail, Open, PayOpen, DiamondOpen };
    struct Param {
        std::function<std::string()> boxTitle;
        std::string cost, btnText;
        WWWFile::DownloadPath itemPath;
    };
    static void Fields(auto& f) {
        using T = CollectEventBoxView;
        View::Fields(f), f("boxTitle", &T::boxTitle), f("btnOpen", &T::btnOpen), f("itemIcon", &T::itemIcon, true);
        f("itemPrice", &T::itemPrice, true), f("OnDetail", &T::RaiseEvent<TouchEvent::Detail>);
        f("OnOpen", &T::RaiseEvent<TouchEvent::Open>), f("OnPayOpen", &T::RaiseEvent<TouchEvent::PayOpen>);
        f("OnDiamondOpen", &T::RaiseEvent<TouchEvent::DiamondOpen>);
    }

protected:
    void ShowBox(const Param& param);
    Ref<ExpandButton> btnOpen;
    Ref<host::Text> boxTitle;

private:
    template <TouchEvent event> void RaiseEvent() { DoEvent(event); }
    Ref<host::Text> itemPrice;
    Ref<host::RawImage> itemIcon;
};

// A box that is opened with items earned by playing songs.
class GeneralBoxView : public CollectEventBoxView {
public:
    void Refresh(const Param& param) { ShowBox(param); }
};

// A box that is free at intervals, and costs items or diamonds in between. It can only be opened a limited number of
// times per day.
class PremiumBoxView : public CollectEventBoxView {
public:
    struct Param : CollectEventBoxView::Param {
        std::function<DateTime()> timeFunc, nextOpenTime;
        std::function<bool()> isSoldOut;
        std::string remainingTimeTitle, soldOut, btnImmediatelyText, diamondValue;
    };
    void Refresh(const Param& param);
    void Update() override;
    static void Fields(auto& f) {
        using T = PremiumBoxView;
        CollectEventBoxView::Fields(f), f("timeRect", &T::timeRect), f("remainingTimeTitle", &T::remainingTimeTitle);
        f("remainingTime", &T::remainingTime), f("soldOut", &T::soldOut), f("btnPayOpen", &T::btnPayOpen);
        f("payItemIcon", &T::payItemIcon), f("payItemPrice", &T::payItemPrice);
        f("btnDiamondOpen", &T::btnDiamondOpen), f("diamondItemPrice", &T::diamondItemPrice);
    }

private:
    void SetButton(bool isRemainingTime);
    std::optional<Param> param_;
    Ref<host::SceneObject> timeRect;
    Ref<host::Text> remainingTimeTitle, remainingTime, soldOut, payItemPrice, diamondItemPrice;
    Ref<host::RawImage> payItemIcon;
    Ref<ExpandButton> btnPayOpen, btnDiamondOpen;
};

}
