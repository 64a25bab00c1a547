#pragma once
#include "engine_ext/remote/download_path.h"
#include "engine_ext/widgets/expand_button.h"
#include "foundation/time/date_time.h"
#include "host/canvas/image.h"
#include "shell/view.h"

namespace velmorine {

class CollectEventBoxView : public View {
public:
    enum class TouchEvent { Detail, Open, PayOpen, DiamondOpen };
    struct Param {
        std::function<std::string()> boxTitle;
        std::string cost, btnText;
        WWWFile::DownloadPath itemPath;
    };
    static void VisitFields(auto& visit) {
        using T = CollectEventBoxView;
        View::VisitFields(visit), visit("boxTitle", &T::boxTitle), visit("btnOpen", &T::btnOpen),
            visit("itemIcon", &T::itemIcon, true);
        visit("itemPrice", &T::itemPrice, true), visit("OnDetail", &T::RaiseEvent<TouchEvent::Detail>);
        visit("OnOpen", &T::RaiseEvent<TouchEvent::Open>), visit("OnPayOpen", &T::RaiseEvent<TouchEvent::PayOpen>);
        visit("OnDiamondOpen", &T::RaiseEvent<TouchEvent::DiamondOpen>);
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

// A box that is periodically free and otherwise costs items or diamonds. It can only be opened a few times a day.
class PremiumBoxView : public CollectEventBoxView {
public:
    struct Param : CollectEventBoxView::Param {
        std::function<DateTime()> timeFunc, nextOpenTime;
        std::function<bool()> isSoldOut;
        std::string remainingTimeTitle, soldOut, btnImmediatelyText, diamondValue;
    };
    void Refresh(const Param& param);
    void Update() override;
    static void VisitFields(auto& visit) {
        using T = PremiumBoxView;
        CollectEventBoxView::VisitFields(visit), visit("timeRect", &T::timeRect),
            visit("remainingTimeTitle", &T::remainingTimeTitle);
        visit("remainingTime", &T::remainingTime), visit("soldOut", &T::soldOut), visit("btnPayOpen", &T::btnPayOpen);
        visit("payItemIcon", &T::payItemIcon), visit("payItemPrice", &T::payItemPrice);
        visit("btnDiamondOpen", &T::btnDiamondOpen), visit("diamondItemPrice", &T::diamondItemPrice);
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
