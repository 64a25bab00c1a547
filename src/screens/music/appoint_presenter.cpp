/*
 * Prepares and shows the popup about the song of the week, and tells the caller whether the player
 * went on to the store or the song. Show() collects the texts and cards, preloads the images,
 * binds the button events and waits for the popup to close. Each button stores its target in
 * shared control state, opens a scene and then closes the popup. Whether it closes with Ok() or
 * Close() determines the result of Show().
 */
#include "screens/music/appoint_presenter.h"

#include "masterdata/preload_control.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/text_format.h"
#include "state/cards/card_design.h"
#include "state/cards/inventory_control.h"
#include "state/events/league_weekly_control.h"
#include "state/music/select_music_control.h"
#include "state/store/store_control.h"

#include <algorithm>

namespace velmorine {
namespace {

// Returns the album's normal cards (not signed or prism ones) with this theme, sorted by member.
std::vector<std::optional<CardSmallView::Param>> GetCardViewData(int16_t albumCode, int16_t themeCode) {
    std::vector<const CardDesign*> themeCards;
    for (const CardDesign& card : CardDataWrapper::CardList())
        if (card.data.album == albumCode && card.data.type == CardType::Normal && card.data.theme == themeCode)
            themeCards.push_back(&card);
    // Sorts by the artist's index and then by card code, so the order is the same each time. Cards
    // without an artist get INT16_MAX and go last: indexes 2, none and 1 become 1, 2 and none.
    std::ranges::sort(themeCards, {}, [](const CardDesign* card) {
        const Artist* artist = card->ArtistData();
        return std::pair(artist ? artist->data.index : INT16_MAX, card->Code());
    });
    std::vector<std::optional<CardSmallView::Param>> cardParams;
    for (const CardDesign* card : themeCards) cardParams.push_back(GetCardSmallParam(*card, CardGrade::N, false));
    return cardParams;
}

void OpenSceneAndClosePopup(SCENE_TYPE scene, AppointMusicPopup& popup, bool closesWithOk) {
    PlaySound(PopupSoundType::Select);
    LoadingIndicator::Active();
    // The popup may be gone by the time this callback runs, so it is held by a Ref and tested
    // first. Ok() makes Show() return true, and Close() makes it return false.
    SceneControl::OpenScene(scene, [popup = Ref<AppointMusicPopup>(&popup), closesWithOk] {
        if (popup && closesWithOk) popup->Ok();
        else if (popup) popup->Close();
    });
}

// The handlers keep references to the popup and the song, so both must stay valid while the popup
// can raise events.
void BindEvents(AppointMusicPopup& popup, const Song& song) {
    popup.BindEvent(AppointMusicPopup::TouchEvent::Shop, [&popup] {
        StoreControl::SetStoreTabType(StoreTab::CardPack);
        OpenSceneAndClosePopup(SCENE_TYPE::Store, popup, /*closesWithOk=*/true);
    });
    popup.BindEvent(AppointMusicPopup::TouchEvent::Play, [&popup, &song] {
        // The selection must be stored before the scene is opened, because the scene is given no
        // song directly.
        SelectMusicControl::ForcedSelectMusicInfo = true;
        GameControl::ForceSelectedMusicCode = song.Code(), GameControl::ForceSelectedAlbumCode = song.AlbumCode();
        OpenSceneAndClosePopup(SCENE_TYPE::SelectMusic, popup, /*closesWithOk=*/true);
    });
    popup.BindEvent(AppointMusicPopup::TouchEvent::Inventory, [&popup, &song] {
        InventoryControl::SelectAlbumCode(song.AlbumCode());
        OpenSceneAndClosePopup(SCENE_TYPE::Inventory, popup, /*closesWithOk=*/false);
    });
}

}

host::Async<bool> AppointMusicPresenter::Show(AppointMusicPopup::PopupType type, int16_t songCode, int16_t themeCode) {
    constexpr int popupTextId = 6099;
    constexpr auto preloadKey = "AppointMusic";
    const Song* song = MusicDataWrapper::GetData(songCode);
    // For an unknown song no popup opens, and the caller gets the same result as when the player
    // just closes it.
    if (!song) co_return false;
    constexpr int songOfTheWeekTextId = 20403405, themeTextId = 20403406, getPacksTextId = 20403407,
                  playTextId = 20403408;
    constexpr int myCardsTextId = 20403409, anyCardTextId = 20403411;
    const auto getText = [](int64_t textId) { return LocaleControl::GetString(textId); };
    AppointMusicPopup::Param param;
    param.SetTexts(popupTextId);
    // Zero is a valid theme code, so only negative values mean that any card will do.
    param.popupType = type, param.isThemeLimit = themeCode >= 0;
    param.appointMusicTitle = getText(songOfTheWeekTextId), param.appointMusicName = song->MusicName();
    param.btnShopText = getText(getPacksTextId), param.btnPlayText = getText(playTextId),
    param.btnInventoryText = getText(myCardsTextId);
    param.noThemeText = getText(anyCardTextId);
    if (param.isThemeLimit) {
        const Theme* requiredTheme = ThemeDataWrapper::GetData(themeCode);
        // If the theme isn't found, the text is still shown, with an empty name in it.
        param.appointTheme = FormatText(getText(themeTextId), {requiredTheme ? requiredTheme->Name() : ""});
        param.cardParams = GetCardViewData(song->AlbumCode(), themeCode);
    }
    if (const AlbumInfo* album = song->Album()) param.appointMusicImagePath = album->ImageLargePath();
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        // The entries can be dereferenced without a test, because GetCardViewData() adds no empty
        // ones. Keep it so if that function changes.
        for (auto& card : param.cardParams) PreloadControl::AddDownloadPath(preloadKey, card->photoPath);
        PreloadControl::AddDownloadPath(preloadKey, param.appointMusicImagePath);
        co_await PreloadControl::PreloadTexture(preloadKey);
    }
    // The namespace is needed here, because this class's own Show() hides the function of the same
    // name.
    const auto result = co_await velmorine::Show<AppointMusicPopup>(
        param, 0, [song](AppointMusicPopup& popup) { BindEvents(popup, *song); });
    // The buttons for the store and the song close the popup with Ok(), which doesn't set `isUserAction`. A click on
    // the OK button does.
    co_return result.isOk && !result.isUserAction;
}

// Takes only the popup type from its param. The song and the theme are those of the current
// league, and the result of Show() becomes the result of the presenter.
host::Routine AppointMusicPresenter::Run() {
    using League = LeagueWeeklyControl;
    const auto type = GetParam<AppointMusicParam>().popupType;
    Close(co_await Show(type, League::AppointMusicID(), League::AppointThemeID()));
}

}
