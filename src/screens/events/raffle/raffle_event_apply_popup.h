#pragma once
#include "engine_ext/remote/download_path.h"
#include "shell/popup/popup.h"

namespace velmorine {

// Changes a quantity while a plus or minus button is held: by one at first, then faster and faster after a short pause.
class LongPressCounter {
public:
    void Press(int direction) { direction_ = direction, nextFrame_ = 0, heldFrames_ = 0; }
    void Release() { direction_ = 0; }
    int Advance(int quantity, int maxQuantity, double elapsedSeconds);

private:
    int direction_ = 0, nextFrame_ = 0;
    double heldFrames_ = 0;
};

// Lets the player choose how many raffle entries or items to buy with tickets.
class RaffleEventApplyPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Raffle_Event_Apply";
    enum class Mode { RaffleEvent, MarathonEvent };
    struct Param : Popup::Param {
        Mode mode{};
        WWWFile::DownloadPath prizeImagePath, ticketIconPath;
        std::string prizeName, costText, ticketCountText;
        int cost = 0, ticketCount = 0;
        std::string entryQuantityText;  // label for `entryQuantity`, used in raffles
        int entryQuantity = 0;
        std::string exchangeableQuantityText;  // label for `buyCount`, used in exchanges
        int buyCount = 0;
        bool buyInfinity = false;  // whether purchases are unlimited; if so, `buyCount` is hidden
    };
    struct Result : Popup::Result {
        int quantity = 0;
    };

    void SwitchMode(Mode mode);
    void AddEntryQuantity(int value, int min, int max);  // adds `value`, but stays between `min` and `max`
    void ResetLongPress();                               // sets the quantity to 0 and ends any long press
    void Update() override;
    static void VisitFields(auto& visit) {
        using Self = RaffleEventApplyPopup;
        Popup::VisitFields(visit), visit("prizeImage", &Self::prizeImage), visit("prizeName", &Self::prizeName),
            visit("costText", &Self::costText);
        visit("cost", &Self::cost), visit("costTicketIcon", &Self::costTicketIcon), visit("owned", &Self::ownedGroup);
        visit("ownedText", &Self::ownedText), visit("ownedBefore", &Self::ownedBefore);
        visit("ownedAfter", &Self::ownedAfter), visit("ticketText", &Self::ticketText);
        visit("ticketIcon", &Self::ticketIcon), visit("ticketCountBefore", &Self::ticketCountBefore);
        visit("ticketCountAfter", &Self::ticketCountAfter), visit("newEntryQuantity", &Self::newEntryQuantity);
        visit("btnIncrement", &Self::btnIncrement), visit("btnDecrement", &Self::btnDecrement);
        visit("PressPlus", &Self::PressPlus), visit("PressMinus", &Self::PressMinus), visit("Release", &Self::Release);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void PressPlus(), PressMinus(), Release();
    void StartLongPress(int direction), UpdateQuantity(double elapsedSeconds), SetQuantity(int quantity);
    int MaxQuantity();

    LongPressCounter longPress_;
    Ref<host::RawImage> prizeImage, costTicketIcon, ticketIcon;
    Ref<host::SceneObject> ownedGroup;
    Ref<host::Text> prizeName, costText, cost, ownedText, ownedBefore, ownedAfter, ticketText, ticketCountBefore;
    Ref<host::Text> ticketCountAfter, newEntryQuantity;
    Ref<host::Button> btnIncrement, btnDecrement;
};

}
