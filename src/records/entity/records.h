#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"
#include "records/entity/rewards.h"

namespace velmorine {

namespace network {  // avoids a conflict with other structures called Record

// The player's record for one song.
struct Record {
    int16_t musicID = 0;
    int32_t easyHighscore = 0, normalHighscore = 0, hardHighscore = 0;
    std::optional<ScoreGrade> easyScoreGrade, normalScoreGrade, hardScoreGrade;  // empty if never cleared
    UnixMs updatedAt = 0;
    bool isBuy = false;
    int32_t count = 0;  // number of completed plays
    static void Fields(auto& f) {
        using T = Record;
        f("musicID", &T::musicID), f("easyHighscore", &T::easyHighscore);
        f("normalHighscore", &T::normalHighscore), f("hardHighscore", &T::hardHighscore);
        f("easyScoreGrade", &T::easyScoreGrade), f("normalScoreGrade", &T::normalScoreGrade);
        f("hardScoreGrade", &T::hardScoreGrade), f("updatedAt", &T::updatedAt), f("isBuy", &T::isBuy);
        f("count", &T::count);
    }
};
inline int16_t KeyOf(const Record& row) { return row.musicID; }

}

// The player's progress towards the goals of a song.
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
    static void Fields(auto& f) {
        using T = MusicGoalStatusData;
        f("easyClear", &T::easyClear), f("easyCombo", &T::easyCombo), f("easyScore", &T::easyScore);
        f("normalClear", &T::normalClear), f("normalCombo", &T::normalCombo), f("normalScore", &T::normalScore);
        f("hardClear", &T::hardClear), f("hardCombo", &T::hardCombo), f("hardScore", &T::hardScore);
        f("easyScoreRewardLvl", &T::easyScoreRewardLvl), f("easyComboRewardLvl", &T::easyComboRewardLvl);
        f("easyClearRewardLvl", &T::easyClearRewardLvl), f("normalScoreRewardLvl", &T::normalScoreRewardLvl);
        f("normalComboRewardLvl", &T::normalComboRewardLvl), f("normalClearRewardLvl", &T::normalClearRewardLvl);
        f("hardScoreRewardLvl", &T::hardScoreRewardLvl), f("hardComboRewardLvl", &T::hardComboRewardLvl);
        f("hardClearRewardLvl", &T::hardClearRewardLvl);
    }
};

struct MusicGoalRewardsData {
    std::vector<RecentProvide> reward;
    MusicGoalStatusData data, beforeData;
    static void Fields(auto& f) {
        using T = MusicGoalRewardsData;
        f("reward", &T::reward), f("data", &T::data), f("beforeData", &T::beforeData);
    }
};

struct BestCard {
    CardEntity card;
    static void Fields(auto& f) {
        using T = BestCard;
        f("target", &T::card);
    }
};

struct BestScore {
    int32_t musicCode = 0, score = 0;
    static void Fields(auto& f) {
        using T = BestScore;
        f("target", &T::musicCode), f("count", &T::score);
    }
};

struct MostPlay {
    int32_t musicCode = 0, count = 0;
    static void Fields(auto& f) {
        using T = MostPlay;
        f("target", &T::musicCode), f("count", &T::count);
    }
};

}
