#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"
#include "records/entity/rewards.h"

namespace velmorine {

namespace network {

// A player's high scores and play count for one song.
struct Record {
    int16_t musicID = 0;
    int32_t easyHighscore = 0, normalHighscore = 0, hardHighscore = 0;
    std::optional<ScoreGrade> easyScoreGrade, normalScoreGrade, hardScoreGrade;  // empty if never cleared
    UnixMs updatedAt = 0;
    bool isBuy = false;
    int32_t count = 0;  // how often the player has completed the song
    static void VisitFields(auto& visit) {
        using T = Record;
        visit("musicID", &T::musicID), visit("easyHighscore", &T::easyHighscore);
        visit("normalHighscore", &T::normalHighscore), visit("hardHighscore", &T::hardHighscore);
        visit("easyScoreGrade", &T::easyScoreGrade), visit("normalScoreGrade", &T::normalScoreGrade);
        visit("hardScoreGrade", &T::hardScoreGrade), visit("updatedAt", &T::updatedAt), visit("isBuy", &T::isBuy);
        visit("count", &T::count);
    }
};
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
    int16_t easyScoreRewardLvl = 0, easyComboRewardLvl = 0, easyClearRewardLvl = 0;
    int16_t normalScoreRewardLvl = 0, normalComboRewardLvl = 0, normalClearRewardLvl = 0;
    int16_t hardScoreRewardLvl = 0, hardComboRewardLvl = 0, hardClearRewardLvl = 0;
    static void VisitFields(auto& visit) {
        using T = MusicGoalStatusData;
        visit("easyClear", &T::easyClear), visit("easyCombo", &T::easyCombo), visit("easyScore", &T::easyScore);
        visit("normalClear", &T::normalClear), visit("normalCombo", &T::normalCombo);
        visit("normalScore", &T::normalScore), visit("hardClear", &T::hardClear), visit("hardCombo", &T::hardCombo);
        visit("hardScore", &T::hardScore), visit("easyScoreRewardLvl", &T::easyScoreRewardLvl);
        visit("easyComboRewardLvl", &T::easyComboRewardLvl), visit("easyClearRewardLvl", &T::easyClearRewardLvl);
        visit("normalScoreRewardLvl", &T::normalScoreRewardLvl);
        visit("normalComboRewardLvl", &T::normalComboRewardLvl);
        visit("normalClearRewardLvl", &T::normalClearRewardLvl), visit("hardScoreRewardLvl", &T::hardScoreRewardLvl);
        visit("hardComboRewardLvl", &T::hardComboRewardLvl), visit("hardClearRewardLvl", &T::hardClearRewardLvl);
    }
};

struct MusicGoalRewardsData {
    std::vector<RecentProvide> reward;
    MusicGoalStatusData data, beforeData;
    static void VisitFields(auto& visit) {
        using T = MusicGoalRewardsData;
        visit("reward", &T::reward), visit("data", &T::data), visit("beforeData", &T::beforeData);
    }
};

struct BestCard {
    CardEntity card;
    static void VisitFields(auto& visit) {
        using T = BestCard;
        visit("target", &T::card);
    }
};

struct BestScore {
    int32_t musicCode = 0, score = 0;
    static void VisitFields(auto& visit) {
        using T = BestScore;
        visit("target", &T::musicCode), visit("count", &T::score);
    }
};

struct MostPlay {
    int32_t musicCode = 0, count = 0;
    static void VisitFields(auto& visit) {
        using T = MostPlay;
        visit("target", &T::musicCode), visit("count", &T::count);
    }
};

}
