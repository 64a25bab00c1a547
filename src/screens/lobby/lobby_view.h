/*
 * Defines the lobby screen as a set of widget references with small setters that the scene calls.
 * VisitFields binds widgets and click handlers by name. A click on a button runs RaiseEvent with
 * that button's EventType, and the callback that the scene registered with BindEvent responds to
 * it. The news, membership and collect event panels are views of their own, and the first two
 * raise separate events that carry the index of the clicked item.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "records/enums.h"
#include "screens/lobby/lobby_news_view.h"
#include "screens/lobby/lobby_side_views.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The lobby screen, with a news panel and buttons for the game's features. The buttons can have badges.
class LobbyView : public SceneView {
public:
    // Names both the button that was clicked and the button whose badge SetMark changes. Not every
    // value has a badge: Ready and League, for example, only raise clicks.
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

    // These accessors dereference the stored references without a check, so the references have to
    // be bound before the scene uses them.
    LobbyNewsView& NewsView() const { return *newsView; }
    LobbyMembershipView& MembershipView() const { return *membershipView; }
    LobbyCollectEventView& CollectEventView() const { return *collectEventView; }

    void InitHideObject();  // used while offline; hides the advancement button, memberships and collect event
    struct ButtonImages {   // images for the buttons of card packs and beginner missions; hidden if empty
        WWWFile::DownloadPath gochaPop, gochaPickup, beginnerMissionPop, beginnerMissionPickup;
    };
    // Call this before SetMark, because it hides the badges of the buttons.
    void Initialize(const ButtonImages& images);
    // This setter and the next two show or hide a whole button, whereas SetMark changes only the
    // icon on it.
    void RefreshADButton(bool isShow) { btnAd->object().SetActive(isShow); }
    void SetBeginnerMission(bool isVisible) { btnBeginnerMission->object().SetActive(isVisible); }
    void SetMarathonEvent(bool isVisible) { btnMarathon->object().SetActive(isVisible); }
    // Does more than change the display for Album: it can also move the badge status in
    // GameControl from None to Displayed, even if `isVisible` is false.
    void SetMark(EventType type, bool isVisible);
    // Also picks the button's sprite for the language and moves the membership panel, so the
    // button shouldn't be shown or hidden separately.
    void SetAdvancement(bool isActive, Language language);
    // The panel shows only memberships with at least one day left, and no more of them than it has
    // item views.
    void SetMembership(const std::vector<Membership>& memberships) { membershipView->SetMembershipItem(memberships); }
    void SetRank(int rankIndex);                  // zero-based league rank; negative if unranked
    void SetLeagueNews(const std::string& text);  // shown in a speech bubble, which is hidden if `text` is empty

    // Both hooks call the SceneView version first and then switch the background particles.
    void OnShowLayout() override;
    void OnHideLayout() override;
    // Pairs names with members and handlers, after those of the base class. No constructor sets
    // the references, so a new one needs a line here as well as its declaration. Many members
    // share a type, so the compiler won't notice if two of them are swapped.
    static void VisitFields(auto& visit) {
        using Self = LobbyView;
        using E = EventType;
        SceneView::VisitFields(visit), visit("newsView", &Self::newsView),
            visit("membershipView", &Self::membershipView);
        visit("collectEventView", &Self::collectEventView), visit("advancementSprites", &Self::advancementSprites);
        visit("btnAdvancement", &Self::btnAdvancement), visit("btnMyRoom", &Self::btnMyRoom);
        visit("btnStore", &Self::btnStore), visit("btnInventory", &Self::btnInventory);
        visit("btnSchedule", &Self::btnSchedule), visit("btnPostBox", &Self::btnPostBox);
        visit("btnLeague", &Self::btnLeague), visit("btnPresent", &Self::btnPresent);
        visit("btnGocha", &Self::btnGocha), visit("btnAlbum", &Self::btnAlbum), visit("btnAd", &Self::btnAd);
        visit("btnBeginnerMission", &Self::btnBeginnerMission), visit("btnMarathon", &Self::btnMarathon);
        visit("rank", &Self::rank), visit("leagueNews", &Self::leagueNews), visit("gochaPickup", &Self::gochaPickup);
        visit("gochaPop", &Self::gochaPop), visit("beginnerMissionPickupImage", &Self::beginnerMissionPickupImage);
        visit("beginnerMissionPopImage", &Self::beginnerMissionPopImage);
        visit("basicMembershipPos", &Self::basicMembershipPos);
        visit("specialMembershipPos", &Self::specialMembershipPos);
        visit("OnAdvancement", &Self::RaiseEvent<E::Advancement>), visit("OnMyRoom", &Self::RaiseEvent<E::MyRoom>);
        visit("OnStore", &Self::RaiseEvent<E::Store>), visit("OnInventory", &Self::RaiseEvent<E::Inventory>);
        visit("OnSchedule", &Self::RaiseEvent<E::Schedule>), visit("OnPostBox", &Self::RaiseEvent<E::PostBox>);
        visit("OnLeague", &Self::RaiseEvent<E::League>), visit("OnReady", &Self::RaiseEvent<E::Ready>);
        visit("OnAD", &Self::RaiseEvent<E::AD>), visit("OnCollectEvent", &Self::RaiseEvent<E::CollectEvent>);
        visit("OnPresent", &Self::RaiseEvent<E::Present>), visit("OnGocha", &Self::RaiseEvent<E::Gocha>);
        visit("OnAlbum", &Self::RaiseEvent<E::Album>);
        visit("OnBeginnerMission", &Self::RaiseEvent<E::BeginnerMission>);
        visit("OnMarathonEvent", &Self::RaiseEvent<E::MarathonEvent>);
    }

private:
    // The event is a template argument, so each instantiation is a separate member function
    // without parameters that can be bound to one button. RaiseEvent<E::Store>, bound as
    // "OnStore", sends Store.
    template <EventType event> void RaiseEvent() { DoEvent(event); }

    Ref<LobbyNewsView> newsView;
    Ref<LobbyMembershipView> membershipView;
    Ref<LobbyCollectEventView> collectEventView;
    Ref<SpritesComponent> advancementSprites;
    Ref<ExpandButton> btnAdvancement, btnMyRoom, btnStore, btnInventory, btnSchedule, btnPostBox, btnLeague, btnPresent,
        btnGocha, btnAlbum, btnAd, btnBeginnerMission, btnMarathon;
    // The parent object of `leagueNews` has to be the speech bubble, because SetLeagueNews shows
    // and hides that parent.
    Ref<host::Text> rank, leagueNews;
    // Each of these images is shown only if ButtonImages has a path for it.
    Ref<host::RawImage> gochaPickup, gochaPop, beginnerMissionPickupImage, beginnerMissionPopImage;
    // y positions of `membershipView`, without and with the advancement button
    float basicMembershipPos = 0, specialMembershipPos = 0;
};

}
