#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"
#include "records/entity/rewards.h"

namespace velmorine {

namespace network {  // avoids a conflict with other types called Record

// The player's high scores and play count for one song.
struct Record {
    int16_t musicID = 0;
    int32_t easyHighscore = 0, normalHighscore = 0, hardHighscore = 0;
    std::optional<ScoreGrade> easyScoreGrade, normalScoreGrade, hardScoreGrade;  // empty if never cleared
    UnixMs updatedAt = 0;
    bool isBuy = false;
    int32_t count = 0;  // number of completed plays
    static void Fields(auto& field) {
        using T = Record;
        field("musicID", &T::musicID), field("easyHighscore", &T::easyHighscore);
        field("normalHighscore", &T::normalHighscore), field("hardHighscore", &T::hardHighscore);
        field("easyScoreGrade", &T::easyScoreGrade), field("normalScoreGrade", &T::normalScoreGrade);
        field("hardScoreGrade", &T::hardScoreGrade), field("updatedAt", &T::updatedAt), field("isBuy", &T::isBuy);
        field("count", &T::count);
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
    static void Fields(auto& field) {
        using T = MusicGoalStatusData;
        field("easyClear", &T::easyClear), field("easyCombo", &T::easyCombo), field("easyScore", &T::easyScore);
        field("normalClear", &T::normalClear), field("normalCombo", &T::normalCombo);
        field("normalScore", &T::normalScore), field("hardClear", &T::hardClear), field("hardCombo", &T::hardCombo);
        field("hardScore", &T::hardScore), field("easyScoreRewardLvl", &T::easyScoreRewardLvl);
        field("easyComboRewardLvl", &T::easyComboRewardLvl), field("easyClearRewardLvl", &T::easyClearRewardLvl);
        field("normalScoreRewardLvl", &T::normalScoreRewardLvl);
        field("normalComboRewardLvl", &T::normalComboRewardLvl);
        field("normalClearRewardLvl", &T::normalClearRewardLvl), field("hardScoreRewardLvl", &T::hardScoreRewardLvl);
        field("hardComboRewardLvl", &T::hardComboRewardLvl), field("hardClearRewardLvl", &T::hardClearRewardLvl);
    }
};

struct MusicGoalRewardsData {
    std::vector<RecentProvide> reward;
    MusicGoalStatusData data, beforeData;
    static void Fields(auto& field) {
        using T = MusicGoalRewardsData;
        field("reward", &T::reward), field("data", &T::data), field("beforeData", &T::beforeData);
    }
};

struct BestCard {
    CardEntity card;
    static void Fields(auto& field) {
        using T = BestCard;
        field("target", &T::card);
    }
};

struct BestScore {
    int32_t musicCode = 0, score = 0;
    static void Fields(auto& field) {
        using T = BestScore;
        field("target", &T::musicCode), field("count", &T::score);
    }
};

struct MostPlay {
    int32_t musicCode = 0, count = 0;
    static void Fields(auto& field) {
        using T = MostPlay;
        field("target", &T::musicCode), field("count", &T::count);
    }
};

}
