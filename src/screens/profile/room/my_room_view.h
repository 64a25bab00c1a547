#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/profile/card/profile_card_view.h"
#include "screens/profile/room/chat_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/events/league_weekly_button_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The player's room: their profile, their favourite member, one of their cards, and links to related screens.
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

    void Initialize(const std::string& header, const std::string& back, const std::string& cardBook,
                    const std::string& achievement, const std::string& statistics, const std::string& attendance,
                    const std::string& favorite);
    void SetMark(EventType type, bool isVisible);
    void RefreshCard(const CardLargeView::Param& param, const std::string& artist, const std::string& theme);
    void RefreshMember(const WWWFile::DownloadPath& picture);  // shows a member's image in the room
    velmorine::LeagueWeeklyButtonView& LeagueButtonView() const { return *leagueButtonView; }
    velmorine::ProfileCardView& ProfileCardView() const { return *profileCardView; }

    void OnShowLayout() override { ShowEffects(true); }
    void OnHideLayout() override { ShowEffects(false); }
    static void Fields(auto& f) {
        using T = MyRoomView;
        using E = EventType;
        SceneView::Fields(f), f("headlineView", &T::headlineView), f("headerTitle", &T::headerTitle, true);
        f("card", &T::card);
        f("artistName", &T::artistName), f("themeName", &T::themeName), f("member", &T::member);
        f("chatView", &T::chatView), f("btnBack", &T::btnBack), f("btnCardBook", &T::btnCardBook);
        f("btnAchievement", &T::btnAchievement), f("btnStatistics", &T::btnStatistics);
        f("btnAttendance", &T::btnAttendance), f("btnFavorite", &T::btnFavorite);
        f("markCardBook", &T::markCardBook), f("markAchievement", &T::markAchievement), f("effects", &T::effects);
        f("leagueButtonView", &T::leagueButtonView), f("profileCardView", &T::profileCardView);
        f("OnLeagueWeekly", &T::RaiseEvent<E::LeagueWeekly>), f("OnCardBook", &T::RaiseEvent<E::CardBook>);
        f("OnAchievement", &T::RaiseEvent<E::Achievement>), f("OnStatistics", &T::RaiseEvent<E::Statistics>);
        f("OnAttendance", &T::RaiseEvent<E::Attendance>), f("OnFavorite", &T::RaiseEvent<E::Favorite>);
        f("OnEditNickname", &T::RaiseEvent<E::EditNickname>), f("OnEditComment", &T::RaiseEvent<E::EditComment>);
        f("OnProfile", &T::RaiseEvent<E::Profile>);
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
