/*
 * Results per song: high scores and grades, goal progress with the rewards claimed for it, and the
 * player's best card, best score and most played song. Only Record and its KeyOf are in the nested
 * network namespace; the other types are in velmorine itself. The last three structs share the
 * keys "target" and "count", whose meaning depends on the struct being read.
 */
#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"
#include "records/entity/rewards.h"

namespace velmorine {

namespace network {

// A player's high scores and play count for one song.
struct Record {
    int16_t musicID = 0;
    // A score of 0 does not tell whether the song was cleared; the grades below do, by being empty
    // or not.
    int32_t easyHighscore = 0, normalHighscore = 0, hardHighscore = 0;
    std::optional<ScoreGrade> easyScoreGrade, normalScoreGrade, hardScoreGrade;  // empty if never cleared
    UnixMs updatedAt = 0;
    bool isBuy = false;
    int32_t count = 0;  // how many times the player has completed the song
    static void VisitFields(auto& visit) {
        using Self = Record;
        visit("musicID", &Self::musicID), visit("easyHighscore", &Self::easyHighscore);
        visit("normalHighscore", &Self::normalHighscore), visit("hardHighscore", &Self::hardHighscore);
        visit("easyScoreGrade", &Self::easyScoreGrade), visit("normalScoreGrade", &Self::normalScoreGrade);
        visit("hardScoreGrade", &Self::hardScoreGrade), visit("updatedAt", &Self::updatedAt);
        visit("isBuy", &Self::isBuy), visit("count", &Self::count);
    }
};
// Keyed by song, so a container that uses this key has room for one record per song. It sits in
// the network namespace, where argument-dependent lookup for Record searches.
inline int16_t KeyOf(const Record& row) { return row.musicID; }

}

// The player's progress towards a song's goals.
struct MusicGoalStatusData {
    int16_t easyClear = 0, easyCombo = 0;
    int64_t easyScore = 0;
    int16_t normalClear = 0, normalCombo = 0;
    int64_t normalScore = 0;
    int16_t hardClear = 0, hardCombo = 0;
    int64_t hardScore = 0;
    // Reward levels are tracked apart from the progress above, separately for score, combo and
    // clear at each of the three difficulties. That makes nine counters, and a new goal kind would
    // need three more, with their visits.
    int16_t easyScoreRewardLvl = 0, easyComboRewardLvl = 0, easyClearRewardLvl = 0;
    int16_t normalScoreRewardLvl = 0, normalComboRewardLvl = 0, normalClearRewardLvl = 0;
    int16_t hardScoreRewardLvl = 0, hardComboRewardLvl = 0, hardClearRewardLvl = 0;
    static void VisitFields(auto& visit) {
        using Self = MusicGoalStatusData;
        visit("easyClear", &Self::easyClear), visit("easyCombo", &Self::easyCombo);
        visit("easyScore", &Self::easyScore), visit("normalClear", &Self::normalClear);
        visit("normalCombo", &Self::normalCombo), visit("normalScore", &Self::normalScore);
        visit("hardClear", &Self::hardClear), visit("hardCombo", &Self::hardCombo);
        visit("hardScore", &Self::hardScore), visit("easyScoreRewardLvl", &Self::easyScoreRewardLvl);
        visit("easyComboRewardLvl", &Self::easyComboRewardLvl), visit("easyClearRewardLvl", &Self::easyClearRewardLvl);
        visit("normalScoreRewardLvl", &Self::normalScoreRewardLvl);
        visit("normalComboRewardLvl", &Self::normalComboRewardLvl);
        visit("normalClearRewardLvl", &Self::normalClearRewardLvl);
        visit("hardScoreRewardLvl", &Self::hardScoreRewardLvl), visit("hardComboRewardLvl", &Self::hardComboRewardLvl);
        visit("hardClearRewardLvl", &Self::hardClearRewardLvl);
    }
};

struct MusicGoalRewardsData {
    std::vector<RecentProvide> reward;
    // Two snapshots of the same goals, so the change can be worked out by comparing them:
    // `easyScoreRewardLvl` of 1 in `beforeData` and 3 in `data` is a rise of two levels.
    MusicGoalStatusData data, beforeData;
    static void VisitFields(auto& visit) {
        using Self = MusicGoalRewardsData;
        visit("reward", &Self::reward), visit("data", &Self::data), visit("beforeData", &Self::beforeData);
    }
};

struct BestCard {
    CardEntity card;
    static void VisitFields(auto& visit) {
        using Self = BestCard;
        // Here "target" is a complete card object, not a code as in the two structs below.
        visit("target", &Self::card);
    }
};

struct BestScore {
    int32_t musicCode = 0, score = 0;
    static void VisitFields(auto& visit) {
        using Self = BestScore;
        // The score travels under "count", so do not take that key for a number of plays; in
        // MostPlay it is one.
        visit("target", &Self::musicCode), visit("count", &Self::score);
    }
};

struct MostPlay {
    int32_t musicCode = 0, count = 0;
    static void VisitFields(auto& visit) {
        using Self = MostPlay;
        visit("target", &Self::musicCode), visit("count", &Self::count);
    }
};

}
