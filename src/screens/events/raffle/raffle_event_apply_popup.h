#pragma once
#include "engine_ext/remote/download_path.h"
#include "shell/popup/popup.h"

namespace velmorine {

// How much a plus or minus that is held moves a number: by one at once; after a moment, more and more each frame. It
// counts in frames of which there are 60 a second, whatever the screen shows.
class HeldQuantity {
public:
    void Press(int direction) { direction_ = direction, frame_ = 0, held_ = 0; }
    void Release() { direction_ = 0; }
    int Move(int quantity, int limit, double seconds);

private:
    int direction_ = 0, frame_ = 0;
    double held_ = 0;
};

// How many of one thing the player wants for his tickets. Result::quantity is what he chose.
class RaffleEventApplyPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Raffle_Event_Apply";
    enum class Mode { RaffleEvent, MarathonEvent };
    struct Param : Popup::Param {
        Mode mode{};
        WWWFile::DownloadPath prizeImagePath, ticketIconPath;
        std::string prizeName, costText, ticketCountText;
        int cost = 0, ticketCount = 0;
        std::string entryQuantityText;  // a raffle tells how many entries the player has
        int entryQuantity = 0;
        std::string exchangeableQuantityText;  // an exchange tells how often it can still be had
        int buyCount = 0;
        bool buyInfinity = false;  // and nothing of the kind for what can always be had
    };
    struct Result : Popup::Result {
        int quantity = 0;
    };

    void SwitchMode(Mode mode);                          // also while it is open
    void AddEntryQuantity(int value, int min, int max);  // to what is chosen, but within these
    void ResetLongPress();                               // nothing is chosen, nor a button held
    void Update() override;
    static void Fields(auto& f) {
        using T = RaffleEventApplyPopup;
        Popup::Fields(f), f("prizeImage", &T::prizeImage), f("prizeName", &T::prizeName), f("costText", &T::costText);
        f("cost", &T::cost), f("costTicketIcon", &T::costTicketIcon), f("owned", &T::owned);
        f("ownedText", &T::ownedText), f("ownedBefore", &T::ownedBefore);
        f("ownedAfter", &T::ownedAfter), f("ticketText", &T::ticketText), f("ticketIcon", &T::ticketIcon);
        f("ticketCountBefore", &T::ticketCountBefore), f("ticketCountAfter", &T::ticketCountAfter);
        f("newEntryQuantity", &T::newEntryQuantity), f("btnIncrement", &T::btnIncrement);
        f("btnDecrement", &T::btnDecrement), f("PressPlus", &T::PressPlus), f("PressMinus", &T::PressMinus);
        f("Release", &T::Release);
    }

private:
    void OnPopupDidStart() override;
    void OnRefresh() override;
    void PressPlus(), PressMinus(), Release();
    void Press(int direction), Move(double seconds), Choose(int quantity);
    int Limit();

    HeldQuantity held_;
    Ref<host::RawImage> prizeImage, costTicketIcon, ticketIcon;
    Ref<host::SceneObject> owned;
    Ref<host::Text> prizeName, costText, cost, ownedText, ownedBefore, ownedAfter, ticketText, ticketCountBefore;
    Ref<host::Text> ticketCountAfter, newEntryQuantity;
    Ref<host::Button> btnIncrement, btnDecrement;
};

}
