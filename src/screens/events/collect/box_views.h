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
    static void Fields(auto& field) {
        using T = CollectEventBoxView;
        View::Fields(field), field("boxTitle", &T::boxTitle), field("btnOpen", &T::btnOpen),
            field("itemIcon", &T::itemIcon, true);
        field("itemPrice", &T::itemPrice, true), field("OnDetail", &T::RaiseEvent<TouchEvent::Detail>);
        field("OnOpen", &T::RaiseEvent<TouchEvent::Open>), field("OnPayOpen", &T::RaiseEvent<TouchEvent::PayOpen>);
        field("OnDiamondOpen", &T::RaiseEvent<TouchEvent::DiamondOpen>);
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

// A box that is periodically free, and otherwise costs items or diamonds. It has a daily limit.
class PremiumBoxView : public CollectEventBoxView {
public:
    struct Param : CollectEventBoxView::Param {
        std::function<DateTime()> timeFunc, nextOpenTime;
        std::function<bool()> isSoldOut;
        std::string remainingTimeTitle, soldOut, btnImmediatelyText, diamondValue;
    };
    void Refresh(const Param& param);
    void Update() override;
    static void Fields(auto& field) {
        using T = PremiumBoxView;
        CollectEventBoxView::Fields(field), field("timeRect", &T::timeRect),
            field("remainingTimeTitle", &T::remainingTimeTitle);
        field("remainingTime", &T::remainingTime), field("soldOut", &T::soldOut), field("btnPayOpen", &T::btnPayOpen);
        field("payItemIcon", &T::payItemIcon), field("payItemPrice", &T::payItemPrice);
        field("btnDiamondOpen", &T::btnDiamondOpen), field("diamondItemPrice", &T::diamondItemPrice);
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
