#pragma once
#include "records/asset/row.h"

namespace velmorine {

struct AlbumData : IAsset, ISorted, ITiming {
    TextId categoryName = 0, localeName = 0;
    int16_t equipableSlot = 0;  // card slots, one for each member
    UnixMs releaseAt = 0;
    MediaRef imageSmall, imageLarge, imageLarge2, imageLarge3;
    std::string analyticsData;
    static void Fields(auto& f) {
        using T = AlbumData;
        IAsset::Fields(f);
        f("categoryName", &T::categoryName), f("localeName", &T::localeName), f("equipableSlot", &T::equipableSlot);
        f("releaseAt", &T::releaseAt), f("imageSmall", &T::imageSmall), f("imageLarge", &T::imageLarge);
        f("imageLarge2", &T::imageLarge2), f("imageLarge3", &T::imageLarge3), f("analyticsData", &T::analyticsData);
        f("orderIndex", &T::index), f("displayStartAt", &T::timeStartAt), f("displayEndAt", &T::timeEndAt);
    }
};

struct MusicData : IAsset, ISorted, ITiming {
    bool isLocked = false;
    TextId localeName = 0;
    int16_t album = 0;
    MediaRef previewSound;
    MediaRef sound;  // downloaded together with the charts when the player installs the song
    MediaRef image;
    MediaRef seqEasy;  // charts with 4, 7 and 13 lanes; empty if there is no chart
    MediaRef seqNormal, seqHard;
    int16_t easyPatternCount = 0, normalPatternCount = 0, hardPatternCount = 0;  // number of notes
    int16_t easyHeadphone = 0, normalHeadphone = 0, hardHeadphone = 0;
    double oneStarMaxMiss = 0;  // percentage of notes that may be missed
    double twoStarMaxMiss = 0, threeStarMaxMiss = 0;
    bool highQuality = false;
    ItemCode paymentType = 0;
    int64_t price = 0;
    std::string analyticsData;
    int16_t attribute = 0;  // cards with the same attribute earn a bonus
    std::string videoLabel;
    NumberList videoList;   // LiveVideoData codes
    int16_t lockGroup = 0;  // clearing a song only unlocks the next one if both are in the same group
    int16_t easyMusicGoal = 0, normalMusicGoal = 0, hardMusicGoal = 0;
    UnixMs releaseAt = 0;
    static void Fields(auto& f) {
        using T = MusicData;
        IAsset::Fields(f);
        f("isLocked", &T::isLocked), f("localeName", &T::localeName), f("albumCode", &T::album);
        f("previewSound", &T::previewSound), f("sound", &T::sound), f("image", &T::image);
        f("seqEasy", &T::seqEasy), f("seqNormal", &T::seqNormal), f("seqHard", &T::seqHard);
        f("easyPatternCount", &T::easyPatternCount), f("normalPatternCount", &T::normalPatternCount);
        f("hardPatternCount", &T::hardPatternCount), f("easyHeadphone", &T::easyHeadphone);
        f("normalHeadphone", &T::normalHeadphone), f("hardHeadphone", &T::hardHeadphone);
        f("oneStarMaxMiss", &T::oneStarMaxMiss), f("twoStarMaxMiss", &T::twoStarMaxMiss);
        f("threeStarMaxMiss", &T::threeStarMaxMiss), f("highQuality", &T::highQuality);
        f("paymentType", &T::paymentType), f("price", &T::price), f("analyticsData", &T::analyticsData);
        f("attribute", &T::attribute), f("videoLabel", &T::videoLabel), f("videoList", &T::videoList);
        f("lockGroup", &T::lockGroup), f("easyMusicGoal", &T::easyMusicGoal);
        f("normalMusicGoal", &T::normalMusicGoal), f("hardMusicGoal", &T::hardMusicGoal);
        f("releaseAt", &T::releaseAt), f("orderIndex", &T::index), f("startAt", &T::timeStartAt);
        f("endAt", &T::timeEndAt);
    }
};

// Four goals each for score, clears and combo, for one song at one difficulty.
struct MusicGoalData : IAsset {
    int32_t ScoreReached1 = 0, ScoreReached2 = 0, ScoreReached3 = 0, ScoreReached4 = 0;
    int16_t ClearCount1 = 0, ClearCount2 = 0, ClearCount3 = 0, ClearCount4 = 0, ComboReached1 = 0;
    int16_t ComboReached2 = 0, ComboReached3 = 0, ComboReached4 = 0;
    ItemCode ScoreReached1Reward = 0, ScoreReached2Reward = 0, ScoreReached3Reward = 0;
    ItemCode ScoreReached4Reward = 0, ClearCount1Reward = 0, ClearCount2Reward = 0, ClearCount3Reward = 0;
    ItemCode ClearCount4Reward = 0, ComboReached1Reward = 0, ComboReached2Reward = 0;
    ItemCode ComboReached3Reward = 0, ComboReached4Reward = 0;
    IconCode ScoreReached1RewardIcon = 0, ScoreReached2RewardIcon = 0, ScoreReached3RewardIcon = 0;
    IconCode ScoreReached4RewardIcon = 0, ClearCount1RewardIcon = 0, ClearCount2RewardIcon = 0;
    IconCode ClearCount3RewardIcon = 0, ClearCount4RewardIcon = 0, ComboReached1RewardIcon = 0;
    IconCode ComboReached2RewardIcon = 0, ComboReached3RewardIcon = 0, ComboReached4RewardIcon = 0;
    int32_t ScoreReached1RewardQuantity = 0, ScoreReached2RewardQuantity = 0;
    int32_t ScoreReached3RewardQuantity = 0, ScoreReached4RewardQuantity = 0, ClearCount1RewardQuantity = 0;
    int32_t ClearCount2RewardQuantity = 0, ClearCount3RewardQuantity = 0, ClearCount4RewardQuantity = 0;
    int32_t ComboReached1RewardQuantity = 0, ComboReached2RewardQuantity = 0;
    int32_t ComboReached3RewardQuantity = 0, ComboReached4RewardQuantity = 0;
    static void Fields(auto& f) {
        using T = MusicGoalData;
        IAsset::Fields(f);
        f("ScoreReached1", &T::ScoreReached1), f("ScoreReached1Reward", &T::ScoreReached1Reward);
        f("ScoreReached1RewardIcon", &T::ScoreReached1RewardIcon);
        f("ScoreReached1RewardQuantity", &T::ScoreReached1RewardQuantity), f("ScoreReached2", &T::ScoreReached2);
        f("ScoreReached2Reward", &T::ScoreReached2Reward);
        f("ScoreReached2RewardIcon", &T::ScoreReached2RewardIcon);
        f("ScoreReached2RewardQuantity", &T::ScoreReached2RewardQuantity), f("ScoreReached3", &T::ScoreReached3);
        f("ScoreReached3Reward", &T::ScoreReached3Reward);
        f("ScoreReached3RewardIcon", &T::ScoreReached3RewardIcon);
        f("ScoreReached3RewardQuantity", &T::ScoreReached3RewardQuantity), f("ScoreReached4", &T::ScoreReached4);
        f("ScoreReached4Reward", &T::ScoreReached4Reward);
        f("ScoreReached4RewardIcon", &T::ScoreReached4RewardIcon);
        f("ScoreReached4RewardQuantity", &T::ScoreReached4RewardQuantity), f("ClearCount1", &T::ClearCount1);
        f("ClearCount1Reward", &T::ClearCount1Reward), f("ClearCount1RewardIcon", &T::ClearCount1RewardIcon);
        f("ClearCount1RewardQuantity", &T::ClearCount1RewardQuantity), f("ClearCount2", &T::ClearCount2);
        f("ClearCount2Reward", &T::ClearCount2Reward), f("ClearCount2RewardIcon", &T::ClearCount2RewardIcon);
        f("ClearCount2RewardQuantity", &T::ClearCount2RewardQuantity), f("ClearCount3", &T::ClearCount3);
        f("ClearCount3Reward", &T::ClearCount3Reward), f("ClearCount3RewardIcon", &T::ClearCount3RewardIcon);
        f("ClearCount3RewardQuantity", &T::ClearCount3RewardQuantity), f("ClearCount4", &T::ClearCount4);
        f("ClearCount4Reward", &T::ClearCount4Reward), f("ClearCount4RewardIcon", &T::ClearCount4RewardIcon);
        f("ClearCount4RewardQuantity", &T::ClearCount4RewardQuantity), f("ComboReached1", &T::ComboReached1);
        f("ComboReached1Reward", &T::ComboReached1Reward);
        f("ComboReached1RewardIcon", &T::ComboReached1RewardIcon);
        f("ComboReached1RewardQuantity", &T::ComboReached1RewardQuantity), f("ComboReached2", &T::ComboReached2);
        f("ComboReached2Reward", &T::ComboReached2Reward);
        f("ComboReached2RewardIcon", &T::ComboReached2RewardIcon);
        f("ComboReached2RewardQuantity", &T::ComboReached2RewardQuantity), f("ComboReached3", &T::ComboReached3);
        f("ComboReached3Reward", &T::ComboReached3Reward);
        f("ComboReached3RewardIcon", &T::ComboReached3RewardIcon);
        f("ComboReached3RewardQuantity", &T::ComboReached3RewardQuantity), f("ComboReached4", &T::ComboReached4);
        f("ComboReached4Reward", &T::ComboReached4Reward);
        f("ComboReached4RewardIcon", &T::ComboReached4RewardIcon);
        f("ComboReached4RewardQuantity", &T::ComboReached4RewardQuantity);
    }
};

struct LiveVideoData : IAsset {
    int16_t musicID = 0, orderIndex = 0, conditionType = 0;
    std::string conditionParam;
    TextId conditionText = 0;  // shown while the video is locked
    TextId videoName = 0;
    std::string videoLabel;
    static void Fields(auto& f) {
        using T = LiveVideoData;
        IAsset::Fields(f);
        f("musicID", &T::musicID), f("orderIndex", &T::orderIndex), f("conditionType", &T::conditionType);
        f("conditionParam", &T::conditionParam), f("conditionText", &T::conditionText);
        f("videoName", &T::videoName), f("videoLabel", &T::videoLabel);
    }
};

}
