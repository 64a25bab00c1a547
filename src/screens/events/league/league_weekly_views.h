/*
 * Declares the building blocks of the weekly league page: the song of the week, the league with
 * its ranking, and the player's own scores. Each view receives its data through a Param passed to
 * Refresh(), or through small update calls, and offers its widget members by name in
 * VisitFields(). The score cells are nested in the player's own view, which passes one Param to
 * each of them.
 */
#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "foundation/time/date_time.h"
#include "screens/events/shared/league_view.h"
#include "screens/events/shared/ranking_list_view.h"

namespace velmorine {

// The song of the week, with the player's score.
class LeagueWeeklyMusicInfoView : public View {
public:
    // Holds the raw score as a number, since Refresh() both formats it and decides from it which
    // label is visible.
    struct Param {
        WWWFile::DownloadPath albumImagePath;
        std::string albumTitle, musicName;
        int score = 0;
        std::string noScoreText;  // shown instead of a score of 0
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklyMusicInfoView;
        // The base class fields are visited too. A new widget member needs its own entry here, or
        // the visitor never gets to see it.
        View::VisitFields(visit), visit("albumRawImage", &Self::albumRawImage),
            visit("albumTitleObject", &Self::albumTitleObject);
        visit("albumTitle", &Self::albumTitle), visit("musicName", &Self::musicName), visit("score", &Self::score);
        visit("noScoreBar", &Self::noScoreBar);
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
    // Takes both times from the caller, so the view needs no clock of its own. The text changes
    // only when this is called again.
    void UpdateRemainingTime(DateTime end, DateTime now);
    // Dereferences the reference directly, so the list must be bound before the first call.
    LeagueWeeklyRankingListView& RankingListView() const { return *rankingListView; }
    RankingView& TopRanking() const { return *topRanking; }
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklyLeagueInfoView;
        LeagueView::VisitFields(visit), visit("rankingListView", &Self::rankingListView),
            visit("topRanking", &Self::topRanking);
        visit("remainingTime", &Self::remainingTime);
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
        // Selects which of the other fields count: true uses albumPath, musicTitle and score,
        // false uses only noEntryText.
        bool isClear = false;  // whether the slot contains a song
        WWWFile::DownloadPath albumPath;
        std::string musicTitle, score, noEntryText;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklyScoreCellView;
        View::VisitFields(visit), visit("empty", &Self::empty), visit("noEmpty", &Self::noEmpty),
            visit("album", &Self::album);
        visit("musicTitle", &Self::musicTitle), visit("score", &Self::score), visit("noEntry", &Self::noEntry);
        // The one widget that Refresh() checks for null before use, so the cell also works without
        // it.
        visit("weeklyMusicBorder", &Self::weeklyMusicBorder, true);
    }

private:
    // empty and noEmpty are switched in opposite directions, so one of them is active after each
    // Refresh().
    Ref<host::SceneObject> empty, noEmpty, weeklyMusicBorder;
    Ref<host::RawImage> album;
    Ref<FlowTitle> musicTitle;
    Ref<host::Text> score, noEntry;
};

// The player's own summary, with a total, a reward label and a cell for each song slot.
class LeagueWeeklyMyInfoView : public View {
public:
    struct Param {
        // Ready to display, including the total score: the view does no formatting or
        // localisation.
        std::string viewTitle, totalScoreTitle, totalScore, rewardLabel;
        std::vector<LeagueWeeklyScoreCellView::Param> scoreParams;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = LeagueWeeklyMyInfoView;
        View::VisitFields(visit), visit("viewTitle", &Self::viewTitle),
            visit("totalScoreTitle", &Self::totalScoreTitle);
        visit("totalScore", &Self::totalScore), visit("rewardText", &Self::rewardText);
        visit("scoreItems", &Self::scoreItems);
    }

private:
    Ref<host::Text> viewTitle, totalScoreTitle, totalScore, rewardText;
    // Matched to scoreParams by position, so the order of the cells decides which song appears
    // where. Refresh() doesn't create cells.
    std::vector<Ref<LeagueWeeklyScoreCellView>> scoreItems;
};

}
