#pragma once
#include "shared_ui/cards/card_small_view.h"
#include "shell/popup/message_popup.h"
#include "state/music/music_goal_status_control.h"

namespace velmorine {

// A popup about the weekly league's song of the week. If a card theme is required, shows the album's normal cards with
// that theme.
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
    static void VisitFields(auto& visit) {
        using Self = AppointMusicPopup;
        MessagePopup::VisitFields(visit), visit("weeklyMusic", &Self::weeklyMusic),
            visit("weeklyMusicTitle", &Self::weeklyMusicTitle);
        visit("weeklyMusicName", &Self::weeklyMusicName), visit("weeklyMusicImage", &Self::weeklyMusicImage);
        visit("deck", &Self::deck), visit("card", &Self::card), visit("cards", &Self::cards);
        visit("theme", &Self::theme), visit("noDeck", &Self::noDeck), visit("noThemeImage", &Self::noThemeImage);
        visit("noTheme", &Self::noTheme), visit("btnShop", &Self::btnShop), visit("btnPlay", &Self::btnPlay);
        visit("btnInventory", &Self::btnInventory), visit("OnShop", &Self::RaiseEvent<TouchEvent::Shop>);
        visit("OnPlay", &Self::RaiseEvent<TouchEvent::Play>);
        visit("OnInventory", &Self::RaiseEvent<TouchEvent::Inventory>);
    }

private:
    // `card` is the parent of all cards. To keep the row centred, its x position is CardBasePosX for one card and
    // CardIntervalPosX less for each additional card.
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
