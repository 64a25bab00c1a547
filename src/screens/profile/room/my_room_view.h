#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "screens/profile/card/profile_card_view.h"
#include "screens/profile/room/chat_view.h"
#include "shared_ui/cards/card_large_view.h"
#include "shared_ui/events/league_weekly_button_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The player's room, with their profile, favourite member, a card and links to related screens.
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
    void RefreshMember(const WWWFile::DownloadPath& picture);  // shows the favourite member's image
    velmorine::LeagueWeeklyButtonView& LeagueButtonView() const { return *leagueButtonView; }
    velmorine::ProfileCardView& ProfileCardView() const { return *profileCardView; }

    void OnShowLayout() override { ShowEffects(true); }
    void OnHideLayout() override { ShowEffects(false); }
    static void Fields(auto& field) {
        using T = MyRoomView;
        using E = EventType;
        SceneView::Fields(field), field("headlineView", &T::headlineView), field("headerTitle", &T::headerTitle, true);
        field("card", &T::card);
        field("artistName", &T::artistName), field("themeName", &T::themeName), field("member", &T::member);
        field("chatView", &T::chatView), field("btnBack", &T::btnBack), field("btnCardBook", &T::btnCardBook);
        field("btnAchievement", &T::btnAchievement), field("btnStatistics", &T::btnStatistics);
        field("btnAttendance", &T::btnAttendance), field("btnFavorite", &T::btnFavorite);
        field("markCardBook", &T::markCardBook), field("markAchievement", &T::markAchievement),
            field("effects", &T::effects);
        field("leagueButtonView", &T::leagueButtonView), field("profileCardView", &T::profileCardView);
        field("OnLeagueWeekly", &T::RaiseEvent<E::LeagueWeekly>), field("OnCardBook", &T::RaiseEvent<E::CardBook>);
        field("OnAchievement", &T::RaiseEvent<E::Achievement>), field("OnStatistics", &T::RaiseEvent<E::Statistics>);
        field("OnAttendance", &T::RaiseEvent<E::Attendance>), field("OnFavorite", &T::RaiseEvent<E::Favorite>);
        field("OnEditNickname", &T::RaiseEvent<E::EditNickname>),
            field("OnEditComment", &T::RaiseEvent<E::EditComment>);
        field("OnProfile", &T::RaiseEvent<E::Profile>);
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
