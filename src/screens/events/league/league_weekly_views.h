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
    static void Fields(auto& field) {
        using T = LeagueWeeklyMusicInfoView;
        View::Fields(field), field("albumRawImage", &T::albumRawImage), field("albumTitleObject", &T::albumTitleObject);
        field("albumTitle", &T::albumTitle), field("musicName", &T::musicName), field("score", &T::score);
        field("noScoreBar", &T::noScoreBar);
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
    static void Fields(auto& field) {
        using T = LeagueWeeklyLeagueInfoView;
        LeagueView::Fields(field), field("rankingListView", &T::rankingListView), field("topRanking", &T::topRanking);
        field("remainingTime", &T::remainingTime);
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
    static void Fields(auto& field) {
        using T = LeagueWeeklyScoreCellView;
        View::Fields(field), field("empty", &T::empty), field("noEmpty", &T::noEmpty), field("album", &T::album);
        field("musicTitle", &T::musicTitle), field("score", &T::score), field("noEntry", &T::noEntry);
        field("weeklyMusicBorder", &T::weeklyMusicBorder, true);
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
    static void Fields(auto& field) {
        using T = LeagueWeeklyMyInfoView;
        View::Fields(field), field("viewTitle", &T::viewTitle), field("totalScoreTitle", &T::totalScoreTitle);
        field("totalScore", &T::totalScore), field("rewardText", &T::rewardText), field("scoreItems", &T::scoreItems);
    }

private:
    Ref<host::Text> viewTitle, totalScoreTitle, totalScore, rewardText;
    std::vector<Ref<LeagueWeeklyScoreCellView>> scoreItems;
};

}
