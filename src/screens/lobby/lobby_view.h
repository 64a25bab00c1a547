#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "records/enums.h"
#include "screens/lobby/lobby_news_view.h"
#include "screens/lobby/lobby_side_views.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The lobby's feature buttons with their badges, and a news panel at the side.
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
    static void Fields(auto& field) {
        using T = LobbyView;
        using E = EventType;
        SceneView::Fields(field), field("newsView", &T::newsView), field("membershipView", &T::membershipView);
        field("collectEventView", &T::collectEventView), field("advancementSprites", &T::advancementSprites);
        field("btnAdvancement", &T::btnAdvancement), field("btnMyRoom", &T::btnMyRoom), field("btnStore", &T::btnStore);
        field("btnInventory", &T::btnInventory), field("btnSchedule", &T::btnSchedule),
            field("btnPostBox", &T::btnPostBox);
        field("btnLeague", &T::btnLeague), field("btnPresent", &T::btnPresent), field("btnGocha", &T::btnGocha);
        field("btnAlbum", &T::btnAlbum), field("btnAd", &T::btnAd), field("btnBeginnerMission", &T::btnBeginnerMission);
        field("btnMarathon", &T::btnMarathon), field("rank", &T::rank), field("leagueNews", &T::leagueNews);
        field("gochaPickup", &T::gochaPickup), field("gochaPop", &T::gochaPop);
        field("beginnerMissionPickupImage", &T::beginnerMissionPickupImage);
        field("beginnerMissionPopImage", &T::beginnerMissionPopImage);
        field("basicMembershipPos", &T::basicMembershipPos), field("specialMembershipPos", &T::specialMembershipPos);
        field("OnAdvancement", &T::RaiseEvent<E::Advancement>), field("OnMyRoom", &T::RaiseEvent<E::MyRoom>);
        field("OnStore", &T::RaiseEvent<E::Store>), field("OnInventory", &T::RaiseEvent<E::Inventory>);
        field("OnSchedule", &T::RaiseEvent<E::Schedule>), field("OnPostBox", &T::RaiseEvent<E::PostBox>);
        field("OnLeague", &T::RaiseEvent<E::League>), field("OnReady", &T::RaiseEvent<E::Ready>),
            field("OnAD", &T::RaiseEvent<E::AD>);
        field("OnCollectEvent", &T::RaiseEvent<E::CollectEvent>), field("OnPresent", &T::RaiseEvent<E::Present>);
        field("OnGocha", &T::RaiseEvent<E::Gocha>), field("OnAlbum", &T::RaiseEvent<E::Album>);
        field("OnBeginnerMission", &T::RaiseEvent<E::BeginnerMission>),
            field("OnMarathonEvent", &T::RaiseEvent<E::MarathonEvent>);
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
