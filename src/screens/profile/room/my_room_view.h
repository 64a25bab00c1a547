#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/profile/card/profile_card_view.h"
#include "screens/profile/room/chat_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/events/league_weekly_button_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The player's room, with their profile, favourite member and a card, and with links to related screens.
class MyRoomView : public SceneView {
public:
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

    void Initialize(const std::string& title, const std::string& backLabel, const std::string& cardBookLabel,
                    const std::string& achievementLabel, const std::string& statisticsLabel,
                    const std::string& attendanceLabel, const std::string& favoriteLabel);
    void SetMark(EventType type, bool isVisible);
    void RefreshCard(const CardLargeView::Param& param, const std::string& artistText, const std::string& themeText);
    void RefreshMember(const WWWFile::DownloadPath& imagePath);  // shows the favourite member; an empty path hides her
    velmorine::LeagueWeeklyButtonView& LeagueButtonView() const { return *leagueButtonView; }
    velmorine::ProfileCardView& ProfileCardView() const { return *profileCardView; }

    void OnShowLayout() override { ShowEffects(true); }
    void OnHideLayout() override { ShowEffects(false); }
    static void VisitFields(auto& visit) {
        using T = MyRoomView;
        using E = EventType;
        SceneView::VisitFields(visit), visit("headlineView", &T::headlineView),
            visit("headerTitle", &T::headerTitle, true);
        visit("card", &T::card);
        visit("artistName", &T::artistName), visit("themeName", &T::themeName), visit("member", &T::member);
        visit("chatView", &T::chatView), visit("btnBack", &T::btnBack), visit("btnCardBook", &T::btnCardBook);
        visit("btnAchievement", &T::btnAchievement), visit("btnStatistics", &T::btnStatistics);
        visit("btnAttendance", &T::btnAttendance), visit("btnFavorite", &T::btnFavorite);
        visit("markCardBook", &T::markCardBook), visit("markAchievement", &T::markAchievement),
            visit("effects", &T::effects);
        visit("leagueButtonView", &T::leagueButtonView), visit("profileCardView", &T::profileCardView);
        visit("OnLeagueWeekly", &T::RaiseEvent<E::LeagueWeekly>), visit("OnCardBook", &T::RaiseEvent<E::CardBook>);
        visit("OnAchievement", &T::RaiseEvent<E::Achievement>), visit("OnStatistics", &T::RaiseEvent<E::Statistics>);
        visit("OnAttendance", &T::RaiseEvent<E::Attendance>), visit("OnFavorite", &T::RaiseEvent<E::Favorite>);
        visit("OnEditNickname", &T::RaiseEvent<E::EditNickname>),
            visit("OnEditComment", &T::RaiseEvent<E::EditComment>);
        visit("OnProfile", &T::RaiseEvent<E::Profile>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void ShowEffects(bool isShown);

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
