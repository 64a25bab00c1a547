/*
 * Writes the lobby's state to its widgets: badges, button images, rank and league news. The
 * setters act on the widgets directly, but SetMark also updates the album's badge status in
 * GameControl. Initialize hides the badges, so marks have to be set after it. The layout hooks
 * turn the background particles on and off together with the lobby.
 */
#include "screens/lobby/lobby_view.h"

#include "basic/urls_control.h"
#include "play/loading/game_control.h"
#include "shared_ui/background_image.h"
#include "shared_ui/view_control.h"

namespace velmorine {

void LobbyView::InitHideObject() {
    btnAdvancement->object().SetActive(false);
    membershipView->object().SetActive(false), collectEventView->object().SetActive(false);
}

void LobbyView::Initialize(const ButtonImages& images) {
    for (ExpandButton* button : {&*btnMyRoom, &*btnStore, &*btnInventory, &*btnSchedule, &*btnPostBox, &*btnLeague,
                                 &*btnPresent, &*btnGocha, &*btnAlbum, &*btnAd, &*btnBeginnerMission, &*btnMarathon})
        button->SetIconVisible(false);
    for (auto& [image, path] : {std::pair(gochaPop, images.gochaPop), std::pair(gochaPickup, images.gochaPickup),
                                std::pair(beginnerMissionPopImage, images.beginnerMissionPop),
                                std::pair(beginnerMissionPickupImage, images.beginnerMissionPickup)}) {
        // An empty path hides the image, and no texture is requested for it.
        image->object().SetActive(bool(path));
        if (path) URLsControl::SetCdnTexture(image, path);
    }
}

void LobbyView::SetMark(EventType type, bool isVisible) {
    using Status = GameControl::NewMarkOnLobbyStatus;
    // Types that aren't in this table, such as League and AD, match no entry and leave every
    // button unchanged.
    const std::pair<EventType, ExpandButton*> badgeButtons[] = {
        {EventType::MyRoom, btnMyRoom},
        {EventType::Store, btnStore},
        {EventType::Inventory, btnInventory},
        {EventType::Schedule, btnSchedule},
        {EventType::PostBox, btnPostBox},
        {EventType::Present, btnPresent},
        {EventType::Gocha, btnGocha},
        {EventType::Album, btnAlbum},
        {EventType::MarathonEvent, btnMarathon},
        {EventType::BeginnerMission, btnBeginnerMission},
    };
    // Only None moves on to Displayed, so repeated calls don't set a later status back.
    if (type == EventType::Album && GameControl::AlbumNewMarkOnLobbyStatus == Status::None)
        // The next visit to the card book removes the badge for unlockable benefits.
        GameControl::AlbumNewMarkOnLobbyStatus = Status::Displayed;
    for (auto& [buttonType, button] : badgeButtons)
        if (buttonType == type) button->SetIconVisible(isVisible);
}

void LobbyView::SetAdvancement(bool isActive, Language language) {
    btnAdvancement->object().SetActive(isActive);
    btnAdvancement->SetBasicsSprite(advancementSprites->GetSprite(ViewControl::GetLanguageImageIndex(language)));
    // Set on every call, so the panel also moves back when the advancement button disappears.
    membershipView->object().box.pos.y = isActive ? specialMembershipPos : basicMembershipPos;
}

void LobbyView::SetRank(int rankIndex) {
    rank->object().SetActive(rankIndex >= 0);
    // Index 0 is shown as 1. A negative index such as -1 gives 0, but the text is hidden then.
    rank->text = std::to_string(rankIndex + 1);
}

void LobbyView::SetLeagueNews(const std::string& text) {
    // Switches the parent and not the text itself, so that the bubble around the text disappears
    // with it.
    leagueNews->object().parent()->SetActive(!text.empty());
    leagueNews->text = text;
}

void LobbyView::OnShowLayout() {
    SceneView::OnShowLayout();
    BackgroundImage::SetParticleLayoutEnabled(true);
}
void LobbyView::OnHideLayout() {
    SceneView::OnHideLayout();
    BackgroundImage::SetParticleLayoutEnabled(false);
}

}
