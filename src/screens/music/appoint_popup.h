#pragma once
#include "shared_ui/cards/card_small_view.h"
#include "shell/popup/message_popup.h"
#include "state/music/music_goal_status_control.h"

namespace velmorine {

// Shows the weekly league's song of the week and, if a theme is required, the cards with that theme.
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
    static void Fields(auto& field) {
        using T = AppointMusicPopup;
        MessagePopup::Fields(field), field("weeklyMusic", &T::weeklyMusic),
            field("weeklyMusicTitle", &T::weeklyMusicTitle);
        field("weeklyMusicName", &T::weeklyMusicName), field("weeklyMusicImage", &T::weeklyMusicImage);
        field("deck", &T::deck), field("card", &T::card), field("cards", &T::cards), field("theme", &T::theme);
        field("noDeck", &T::noDeck), field("noThemeImage", &T::noThemeImage), field("noTheme", &T::noTheme);
        field("btnShop", &T::btnShop), field("btnPlay", &T::btnPlay), field("btnInventory", &T::btnInventory);
        field("OnShop", &T::RaiseEvent<TouchEvent::Shop>), field("OnPlay", &T::RaiseEvent<TouchEvent::Play>);
        field("OnInventory", &T::RaiseEvent<TouchEvent::Inventory>);
    }

private:
    // The x position of a single card. Each additional card shifts the row to the left by CardIntervalPosX, which keeps
    // the row centred.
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
