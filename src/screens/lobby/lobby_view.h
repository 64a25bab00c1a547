#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "records/enums.h"
#include "screens/lobby/lobby_news_view.h"
#include "screens/lobby/lobby_side_views.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The view of the lobby: buttons for the game's features, with their badges, and news at the side.
class LobbyView : public SceneView {
public:
    enum class EventType {
        Advancement,
        MyRoom,
        Store,
        Inventory,
        Schedule,
        PostBox,
        League,
        Ready,
        Membership,
        AD,
        CollectEvent,
        Present,
        Gocha,
        Album,
        BeginnerMission,
        MarathonEvent
    };

    LobbyNewsView& NewsView() const { return *newsView; }
    LobbyMembershipView& MembershipView() const { return *membershipView; }
    LobbyCollectEventView& CollectEventView() const { return *collectEventView; }

    void InitHideObject();  // hides views that need a connection
    struct Pictures {       // images on two of the buttons; hidden if empty
        WWWFile::DownloadPath gochaPop, gochaPickup, beginnerMissionPop, beginnerMissionPickup;
    };
    void Initialize(const Pictures& pictures);
    void RefreshADButton(bool isShow) { btnAd->object().SetActive(isShow); }
    void SetBeginnerMission(bool isVisible) { btnBeginnerMission->object().SetActive(isVisible); }
    void SetMarathonEvent(bool isVisible) { btnMarathon->object().SetActive(isVisible); }
    void SetMark(EventType type, bool isVisible);
    void SetAdvancement(bool isActive, Language language);
    void SetMembership(const std::vector<Membership>& memberships) { membershipView->SetMembershipItem(memberships); }
    void SetRank(int rankIndex);                  // starts at 0, as in leagues; negative if unranked
    void SetLeagueNews(const std::string& text);  // in a speech bubble, which is hidden if `text` is empty

    void OnShowLayout() override;
    void OnHideLayout() override;
    static void Fields(auto& f) {
        using T = LobbyView;
        using E = EventType;
        SceneView::Fields(f), f("newsView", &T::newsView), f("membershipView", &T::membershipView);
        f("collectEventView", &T::collectEventView), f("advancementSprites", &T::advancementSprites);
        f("btnAdvancement", &T::btnAdvancement), f("btnMyRoom", &T::btnMyRoom), f("btnStore", &T::btnStore);
        f("btnInventory", &T::btnInventory), f("btnSchedule", &T::btnSchedule), f("btnPostBox", &T::btnPostBox);
        f("btnLeague", &T::btnLeague), f("btnPresent", &T::btnPresent), f("btnGocha", &T::btnGocha);
        f("btnAlbum", &T::btnAlbum), f("btnAd", &T::btnAd), f("btnBeginnerMission", &T::btnBeginnerMission);
        f("btnMarathon", &T::btnMarathon), f("rank", &T::rank), f("leagueNews", &T::leagueNews);
        f("gochaPickup", &T::gochaPickup), f("gochaPop", &T::gochaPop);
        f("beginnerMissionPickupImage", &T::beginnerMissionPickupImage);
        f("beginnerMissionPopImage", &T::beginnerMissionPopImage);
        f("basicMembershipPos", &T::basicMembershipPos), f("specialMembershipPos", &T::specialMembershipPos);
        f("OnAdvancement", &T::RaiseEvent<E::Advancement>), f("OnMyRoom", &T::RaiseEvent<E::MyRoom>);
        f("OnStore", &T::RaiseEvent<E::Store>), f("OnInventory", &T::RaiseEvent<E::Inventory>);
        f("OnSchedule", &T::RaiseEvent<E::Schedule>), f("OnPostBox", &T::RaiseEvent<E::PostBox>);
        f("OnLeague", &T::RaiseEvent<E::League>), f("OnReady", &T::RaiseEvent<E::Ready>),
            f("OnAD", &T::RaiseEvent<E::AD>);
        f("OnCollectEvent", &T::RaiseEvent<E::CollectEvent>), f("OnPresent", &T::RaiseEvent<E::Present>);
        f("OnGocha", &T::RaiseEvent<E::Gocha>), f("OnAlbum", &T::RaiseEvent<E::Album>);
        f("OnBeginnerMission", &T::RaiseEvent<E::BeginnerMission>),
            f("OnMarathonEvent", &T::RaiseEvent<E::MarathonEvent>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }

    Ref<LobbyNewsView> newsView;
    Ref<LobbyMembershipView> membershipView;
    Ref<LobbyCollectEventView> collectEventView;
    Ref<SpritesComponent> advancementSprites;
    Ref<ExpandButton> btnAdvancement, btnMyRoom, btnStore, btnInventory, btnSchedule, btnPostBox, btnLeague, btnPresent,
        btnGocha, btnAlbum, btnAd, btnBeginnerMission, btnMarathon;
    Ref<host::Text> rank, leagueNews;
    Ref<host::RawImage> gochaPickup, gochaPop, beginnerMissionPickupImage, beginnerMissionPopImage;
    // y position of `membershipView`, without and with the advancement button
    float basicMembershipPos = 0, specialMembershipPos = 0;
};

}
