/*
 * Holds the widgets of the player's room and turns its button presses into events. VisitFields()
 * lists the widgets and the event methods under the names used to connect them. Each event method
 * passes its EventType to DoEvent(), and MyRoomScene binds the matching action. Data comes the
 * other way, from the scene through the Refresh methods, SetMark() and the two child views
 * returned by reference.
 */
#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/profile/card/profile_card_view.h"
#include "screens/profile/room/chat_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/events/league_weekly_button_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The player's room. Shows their profile, their favourite member and one of their cards, with links to related screens.
class MyRoomView : public SceneView {
public:
    // A new button needs a value here, a RaiseEvent entry in VisitFields() and a binding in
    // MyRoomScene::BindView().
    enum class EventType {
        LeagueWeekly,
        CardBook,
        Achievement,
        Statistics,
        Attendance,
        Favorite,
        EditNickname,
        EditComment,
        Profile
    };

    // All seven parameters have the same type, so swapped labels compile without an error; the
    // call in MyRoomScene::OnOpen() must follow this order.
    void Initialize(const std::string& title, const std::string& backLabel, const std::string& cardBookLabel,
                    const std::string& achievementLabel, const std::string& statisticsLabel,
                    const std::string& attendanceLabel, const std::string& favoriteLabel);
    void SetMark(EventType type, bool isVisible);
    void RefreshCard(const CardLargeView::Param& param, const std::string& artistText, const std::string& themeText);
    void RefreshMember(const WWWFile::DownloadPath& imagePath);  // shows the favourite member; an empty path hides her
    velmorine::LeagueWeeklyButtonView& LeagueButtonView() const { return *leagueButtonView; }
    // The method has the same name as its return type, so the type needs the namespace in front of
    // it within this class.
    velmorine::ProfileCardView& ProfileCardView() const { return *profileCardView; }

    // Effects follow the visibility of the layout: the room's own and the card's are switched
    // together.
    void OnShowLayout() override { SetEffectsVisible(true); }
    void OnHideLayout() override { SetEffectsVisible(false); }
    static void VisitFields(auto& visit) {
        using Self = MyRoomView;
        using E = EventType;
        // The extra true for headerTitle goes with its null check in Initialize(), which no other
        // widget there gets.
        SceneView::VisitFields(visit), visit("headlineView", &Self::headlineView),
            visit("headerTitle", &Self::headerTitle, true);
        visit("card", &Self::card), visit("artistName", &Self::artistName), visit("themeName", &Self::themeName);
        visit("member", &Self::member), visit("chatView", &Self::chatView), visit("btnBack", &Self::btnBack);
        visit("btnCardBook", &Self::btnCardBook), visit("btnAchievement", &Self::btnAchievement);
        visit("btnStatistics", &Self::btnStatistics), visit("btnAttendance", &Self::btnAttendance);
        visit("btnFavorite", &Self::btnFavorite), visit("markCardBook", &Self::markCardBook);
        visit("markAchievement", &Self::markAchievement), visit("effects", &Self::effects);
        visit("leagueButtonView", &Self::leagueButtonView), visit("profileCardView", &Self::profileCardView);
        // Each event gets its own instance of RaiseEvent, since a bare method pointer can't carry
        // the event as an argument.
        visit("OnLeagueWeekly", &Self::RaiseEvent<E::LeagueWeekly>);
        visit("OnCardBook", &Self::RaiseEvent<E::CardBook>), visit("OnAchievement", &Self::RaiseEvent<E::Achievement>);
        visit("OnStatistics", &Self::RaiseEvent<E::Statistics>);
        visit("OnAttendance", &Self::RaiseEvent<E::Attendance>), visit("OnFavorite", &Self::RaiseEvent<E::Favorite>);
        visit("OnEditNickname", &Self::RaiseEvent<E::EditNickname>);
        visit("OnEditComment", &Self::RaiseEvent<E::EditComment>), visit("OnProfile", &Self::RaiseEvent<E::Profile>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void SetEffectsVisible(bool isVisible);

    Ref<HeadlineView> headlineView;
    Ref<CardLargeView> card;
    Ref<host::Text> headerTitle, artistName, themeName;
    Ref<host::RawImage> member;
    Ref<MyRoomChatView> chatView;
    Ref<ExpandButton> btnBack, btnCardBook, btnAchievement, btnStatistics, btnAttendance, btnFavorite;
    Ref<host::Image> markCardBook, markAchievement;
    std::vector<Ref<host::SceneObject>> effects;
    Ref<velmorine::LeagueWeeklyButtonView> leagueButtonView;
    Ref<velmorine::ProfileCardView> profileCardView;
};

}
