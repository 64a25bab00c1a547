#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "records/enums.h"
#include "screens/lobby/lobby_news_view.h"
#include "screens/lobby/lobby_side_views.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The lobby, with a news panel and with buttons for the game's features. The buttons can have badges.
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

    void InitHideObject();  // used while offline; hides the advancement button, memberships and collect event
    struct Pictures {       // images for the buttons of card packs and beginner missions; hidden if empty
        WWWFile::DownloadPath gochaPop, gochaPickup, beginnerMissionPop, beginnerMissionPickup;
    };
    void Initialize(const Pictures& pictures);
    void RefreshADButton(bool isShow) { btnAd->object().SetActive(isShow); }
    void SetBeginnerMission(bool isVisible) { btnBeginnerMission->object().SetActive(isVisible); }
    void SetMarathonEvent(bool isVisible) { btnMarathon->object().SetActive(isVisible); }
    void SetMark(EventType type, bool isVisible);
    void SetAdvancement(bool isActive, Language language);
    void SetMembership(const std::vector<Membership>& memberships) { membershipView->SetMembershipItem(memberships); }
    void SetRank(int rankIndex);                  // zero-based league rank; negative if unranked
    void SetLeagueNews(const std::string& text);  // shown in a speech bubble, which is hidden if `text` is empty

    void OnShowLayout() override;
    void OnHideLayout() override;
    static void VisitFields(auto& visit) {
        using T = LobbyView;
        using E = EventType;
        SceneView::VisitFields(visit), visit("newsView", &T::newsView), visit("membershipView", &T::membershipView);
        visit("collectEventView", &T::collectEventView), visit("advancementSprites", &T::advancementSprites);
        visit("btnAdvancement", &T::btnAdvancement), visit("btnMyRoom", &T::btnMyRoom), visit("btnStore", &T::btnStore);
        visit("btnInventory", &T::btnInventory), visit("btnSchedule", &T::btnSchedule),
            visit("btnPostBox", &T::btnPostBox);
        visit("btnLeague", &T::btnLeague), visit("btnPresent", &T::btnPresent), visit("btnGocha", &T::btnGocha);
        visit("btnAlbum", &T::btnAlbum), visit("btnAd", &T::btnAd), visit("btnBeginnerMission", &T::btnBeginnerMission);
        visit("btnMarathon", &T::btnMarathon), visit("rank", &T::rank), visit("leagueNews", &T::leagueNews);
        visit("gochaPickup", &T::gochaPickup), visit("gochaPop", &T::gochaPop);
        visit("beginnerMissionPickupImage", &T::beginnerMissionPickupImage);
        visit("beginnerMissionPopImage", &T::beginnerMissionPopImage);
        visit("basicMembershipPos", &T::basicMembershipPos), visit("specialMembershipPos", &T::specialMembershipPos);
        visit("OnAdvancement", &T::RaiseEvent<E::Advancement>), visit("OnMyRoom", &T::RaiseEvent<E::MyRoom>);
        visit("OnStore", &T::RaiseEvent<E::Store>), visit("OnInventory", &T::RaiseEvent<E::Inventory>);
        visit("OnSchedule", &T::RaiseEvent<E::Schedule>), visit("OnPostBox", &T::RaiseEvent<E::PostBox>);
        visit("OnLeague", &T::RaiseEvent<E::League>), visit("OnReady", &T::RaiseEvent<E::Ready>),
            visit("OnAD", &T::RaiseEvent<E::AD>);
        visit("OnCollectEvent", &T::RaiseEvent<E::CollectEvent>), visit("OnPresent", &T::RaiseEvent<E::Present>);
        visit("OnGocha", &T::RaiseEvent<E::Gocha>), visit("OnAlbum", &T::RaiseEvent<E::Album>);
        visit("OnBeginnerMission", &T::RaiseEvent<E::BeginnerMission>),
            visit("OnMarathonEvent", &T::RaiseEvent<E::MarathonEvent>);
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
    // y positions of `membershipView`, without and with the advancement button
    float basicMembershipPos = 0, specialMembershipPos = 0;
};

}
