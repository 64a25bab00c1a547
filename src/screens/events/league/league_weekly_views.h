#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "foundation/time/date_time.h"
#include "screens/events/shared/league_view.h"
#include "screens/events/shared/ranking_list_view.h"

namespace velmorine {

// The song of the week, with the player's score.
class LeagueWeeklyMusicInfoView : public View {
public:
    struct Param {
        WWWFile::DownloadPath albumImagePath;
        std::string albumTitle, musicName;
        int score = 0;
        std::string noScoreText;  // shown instead of a score of 0
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyMusicInfoView;
        View::VisitFields(visit), visit("albumRawImage", &T::albumRawImage),
            visit("albumTitleObject", &T::albumTitleObject);
        visit("albumTitle", &T::albumTitle), visit("musicName", &T::musicName), visit("score", &T::score);
        visit("noScoreBar", &T::noScoreBar);
    }

private:
    Ref<host::RawImage> albumRawImage;
    Ref<host::SceneObject> albumTitleObject;
    Ref<FlowTitle> albumTitle, musicName;
    Ref<host::Text> score, noScoreBar;
};

// Shows the player's weekly league: its class, remaining time and ranking.
class LeagueWeeklyLeagueInfoView : public LeagueView {
public:
    void UpdateRemainingTime(DateTime end, DateTime now);
    LeagueWeeklyRankingListView& RankingListView() const { return *rankingListView; }
    RankingView& TopRanking() const { return *topRanking; }
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyLeagueInfoView;
        LeagueView::VisitFields(visit), visit("rankingListView", &T::rankingListView),
            visit("topRanking", &T::topRanking);
        visit("remainingTime", &T::remainingTime);
    }

private:
    Ref<LeagueWeeklyRankingListView> rankingListView;
    Ref<RankingView> topRanking;
    Ref<host::Text> remainingTime;
};

// One of the player's songs with its score, or an empty slot.
class LeagueWeeklyScoreCellView : public View {
public:
    struct Param {
        bool isClear = false;  // whether the slot contains a song
        WWWFile::DownloadPath albumPath;
        std::string musicTitle, score, noEntryText;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyScoreCellView;
        View::VisitFields(visit), visit("empty", &T::empty), visit("noEmpty", &T::noEmpty), visit("album", &T::album);
        visit("musicTitle", &T::musicTitle), visit("score", &T::score), visit("noEntry", &T::noEntry);
        visit("weeklyMusicBorder", &T::weeklyMusicBorder, true);
    }

private:
    Ref<host::SceneObject> empty, noEmpty, weeklyMusicBorder;
    Ref<host::RawImage> album;
    Ref<FlowTitle> musicTitle;
    Ref<host::Text> score, noEntry;
};

class LeagueWeeklyMyInfoView : public View {
public:
    struct Param {
        std::string viewTitle, totalScoreTitle, totalScore, rewardLabel;
        std::vector<LeagueWeeklyScoreCellView::Param> scoreParams;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using T = LeagueWeeklyMyInfoView;
        View::VisitFields(visit), visit("viewTitle", &T::viewTitle), visit("totalScoreTitle", &T::totalScoreTitle);
        visit("totalScore", &T::totalScore), visit("rewardText", &T::rewardText), visit("scoreItems", &T::scoreItems);
    }

private:
    Ref<host::Text> viewTitle, totalScoreTitle, totalScore, rewardText;
    std::vector<Ref<LeagueWeeklyScoreCellView>> scoreItems;
};

}
