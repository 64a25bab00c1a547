#pragma once
#include "shared_ui/cards/card_small_view.h"
#include "shell/popup/message_popup.h"
#include "state/music/music_goal_status_control.h"

namespace velmorine {

// The weekly league's song of the week, and the cards with the required theme, if any.
class AppointMusicPopup : public MessagePopup {
public:
    static constexpr auto layout = "Popup_Appoint_Music";
    using PopupType = AppointMusicParam::PopupType;
    enum class TouchEvent { Shop, Play, Inventory };
    struct Param : MessagePopup::Param {
        PopupType popupType{};
        std::string appointMusicTitle, appointMusicName;
        WWWFile::DownloadPath appointMusicImagePath;
        std::vector<std::optional<CardSmallView::Param>> cardParams;
        bool isThemeLimit = false;
        std::string noThemeText, appointTheme, btnShopText, btnPlayText, btnInventoryText;
    };
    static void Fields(auto& f) {
        using T = AppointMusicPopup;
        MessagePopup::Fields(f), f("weeklyMusic", &T::weeklyMusic), f("weeklyMusicTitle", &T::weeklyMusicTitle);
        f("weeklyMusicName", &T::weeklyMusicName), f("weeklyMusicImage", &T::weeklyMusicImage);
        f("deck", &T::deck), f("card", &T::card), f("cards", &T::cards), f("theme", &T::theme);
        f("noDeck", &T::noDeck), f("noThemeImage", &T::noThemeImage), f("noTheme", &T::noTheme);
        f("btnShop", &T::btnShop), f("btnPlay", &T::btnPlay), f("btnInventory", &T::btnInventory);
        f("OnShop", &T::RaiseEvent<TouchEvent::Shop>), f("OnPlay", &T::RaiseEvent<TouchEvent::Play>);
        f("OnInventory", &T::RaiseEvent<TouchEvent::Inventory>);
    }

private:
    // Keep the row of cards centred: the position of a single card, and the shift to the left for each additional one.
    static constexpr float CardBasePosX = 312, CardIntervalPosX = 52;

    void OnPopupDidStart() override;
    void ShowTheme(const Param& param);
    void RefreshCard(const Param& param);
    void ShowButtons(const Param& param);
    template <TouchEvent event> void RaiseEvent() { DoEvent(event); }

    Ref<host::SceneObject> weeklyMusic, deck, card, noDeck, noThemeImage;
    Ref<host::Text> weeklyMusicTitle, weeklyMusicName, theme, noTheme;
    Ref<host::RawImage> weeklyMusicImage;
    std::vector<Ref<CardSmallView>> cards;
    Ref<ExpandButton> btnShop, btnPlay, btnInventory;
};

}
