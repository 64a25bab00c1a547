#pragma once
#include "records/asset/row.h"

namespace velmorine {

struct AlbumData : IAsset, ISorted, ITiming {
    TextId categoryName = 0, localeName = 0;
    int16_t equipableSlot = 0;  // number of cards in the album's team, one per singer
    UnixMs releaseAt = 0;
    MediaRef imageSmall, imageLarge, imageLarge2, imageLarge3;
    std::string analyticsData;
    static void Fields(auto& field) {
        using T = AlbumData;
        IAsset::Fields(field);
        field("categoryName", &T::categoryName), field("localeName", &T::localeName);
        field("equipableSlot", &T::equipableSlot), field("releaseAt", &T::releaseAt);
        field("imageSmall", &T::imageSmall), field("imageLarge", &T::imageLarge), field("imageLarge2", &T::imageLarge2);
        field("imageLarge3", &T::imageLarge3), field("analyticsData", &T::analyticsData);
        field("orderIndex", &T::index), field("displayStartAt", &T::timeStartAt), field("displayEndAt", &T::timeEndAt);
    }
};

struct MusicData : IAsset, ISorted, ITiming {
    bool isLocked = false;
    TextId localeName = 0;
    int16_t album = 0;
    MediaRef previewSound;
    MediaRef sound;  // the full song, downloaded when it is first needed
    MediaRef image;
    MediaRef seqEasy;  // note chart for the easy difficulty, with 4 lanes; may be empty
    MediaRef seqNormal, seqHard;
    int16_t easyPatternCount = 0, normalPatternCount = 0, hardPatternCount = 0;  // number of notes
    int16_t easyHeadphone = 0, normalHeadphone = 0, hardHeadphone = 0;
    double oneStarMaxMiss = 0;  // maximum percentage of missed notes for one star
    double twoStarMaxMiss = 0, threeStarMaxMiss = 0;
    bool highQuality = false;
    ItemCode paymentType = 0;
    int64_t price = 0;
    std::string analyticsData;
    int16_t attribute = 0;  // cards with the same attribute earn a bonus
    std::string videoLabel;
    NumberList videoList;   // codes of the song's concert videos (LiveVideoData)
    int16_t lockGroup = 0;  // clearing a song only unlocks the next one if both are in the same group
    int16_t easyMusicGoal = 0, normalMusicGoal = 0, hardMusicGoal = 0;
    UnixMs releaseAt = 0;
    static void Fields(auto& field) {
        using T = MusicData;
        IAsset::Fields(field);
        field("isLocked", &T::isLocked), field("localeName", &T::localeName), field("albumCode", &T::album);
        field("previewSound", &T::previewSound), field("sound", &T::sound), field("image", &T::image);
        field("seqEasy", &T::seqEasy), field("seqNormal", &T::seqNormal), field("seqHard", &T::seqHard);
        field("easyPatternCount", &T::easyPatternCount), field("normalPatternCount", &T::normalPatternCount);
        field("hardPatternCount", &T::hardPatternCount), field("easyHeadphone", &T::easyHeadphone);
        field("normalHeadphone", &T::normalHeadphone), field("hardHeadphone", &T::hardHeadphone);
        field("oneStarMaxMiss", &T::oneStarMaxMiss), field("twoStarMaxMiss", &T::twoStarMaxMiss);
        field("threeStarMaxMiss", &T::threeStarMaxMiss), field("highQuality", &T::highQuality);
        field("paymentType", &T::paymentType), field("price", &T::price), field("analyticsData", &T::analyticsData);
        field("attribute", &T::attribute), field("videoLabel", &T::videoLabel), field("videoList", &T::videoList);
        field("lockGroup", &T::lockGroup), field("easyMusicGoal", &T::easyMusicGoal);
        field("normalMusicGoal", &T::normalMusicGoal), field("hardMusicGoal", &T::hardMusicGoal);
        field("releaseAt", &T::releaseAt), field("orderIndex", &T::index), field("startAt", &T::timeStartAt);
        field("endAt", &T::timeEndAt);
    }
};

// The goals of a song at one difficulty: four each for score, clears and combo.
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
    static void Fields(auto& field) {
        using T = MusicGoalData;
        IAsset::Fields(field);
        field("ScoreReached1", &T::ScoreReached1), field("ScoreReached1Reward", &T::ScoreReached1Reward);
        field("ScoreReached1RewardIcon", &T::ScoreReached1RewardIcon);
        field("ScoreReached1RewardQuantity", &T::ScoreReached1RewardQuantity);
        field("ScoreReached2", &T::ScoreReached2), field("ScoreReached2Reward", &T::ScoreReached2Reward);
        field("ScoreReached2RewardIcon", &T::ScoreReached2RewardIcon);
        field("ScoreReached2RewardQuantity", &T::ScoreReached2RewardQuantity);
        field("ScoreReached3", &T::ScoreReached3), field("ScoreReached3Reward", &T::ScoreReached3Reward);
        field("ScoreReached3RewardIcon", &T::ScoreReached3RewardIcon);
        field("ScoreReached3RewardQuantity", &T::ScoreReached3RewardQuantity);
        field("ScoreReached4", &T::ScoreReached4), field("ScoreReached4Reward", &T::ScoreReached4Reward);
        field("ScoreReached4RewardIcon", &T::ScoreReached4RewardIcon);
        field("ScoreReached4RewardQuantity", &T::ScoreReached4RewardQuantity), field("ClearCount1", &T::ClearCount1);
        field("ClearCount1Reward", &T::ClearCount1Reward), field("ClearCount1RewardIcon", &T::ClearCount1RewardIcon);
        field("ClearCount1RewardQuantity", &T::ClearCount1RewardQuantity), field("ClearCount2", &T::ClearCount2);
        field("ClearCount2Reward", &T::ClearCount2Reward), field("ClearCount2RewardIcon", &T::ClearCount2RewardIcon);
        field("ClearCount2RewardQuantity", &T::ClearCount2RewardQuantity), field("ClearCount3", &T::ClearCount3);
        field("ClearCount3Reward", &T::ClearCount3Reward), field("ClearCount3RewardIcon", &T::ClearCount3RewardIcon);
        field("ClearCount3RewardQuantity", &T::ClearCount3RewardQuantity), field("ClearCount4", &T::ClearCount4);
        field("ClearCount4Reward", &T::ClearCount4Reward), field("ClearCount4RewardIcon", &T::ClearCount4RewardIcon);
        field("ClearCount4RewardQuantity", &T::ClearCount4RewardQuantity), field("ComboReached1", &T::ComboReached1);
        field("ComboReached1Reward", &T::ComboReached1Reward);
        field("ComboReached1RewardIcon", &T::ComboReached1RewardIcon);
        field("ComboReached1RewardQuantity", &T::ComboReached1RewardQuantity);
        field("ComboReached2", &T::ComboReached2), field("ComboReached2Reward", &T::ComboReached2Reward);
        field("ComboReached2RewardIcon", &T::ComboReached2RewardIcon);
        field("ComboReached2RewardQuantity", &T::ComboReached2RewardQuantity);
        field("ComboReached3", &T::ComboReached3), field("ComboReached3Reward", &T::ComboReached3Reward);
        field("ComboReached3RewardIcon", &T::ComboReached3RewardIcon);
        field("ComboReached3RewardQuantity", &T::ComboReached3RewardQuantity);
        field("ComboReached4", &T::ComboReached4), field("ComboReached4Reward", &T::ComboReached4Reward);
        field("ComboReached4RewardIcon", &T::ComboReached4RewardIcon);
        field("ComboReached4RewardQuantity", &T::ComboReached4RewardQuantity);
    }
};

struct LiveVideoData : IAsset {
    int16_t musicID = 0, orderIndex = 0, conditionType = 0;
    std::string conditionParam;
    TextId conditionText = 0;  // shown while the video is locked
    TextId videoName = 0;
    std::string videoLabel;
    static void Fields(auto& field) {
        using T = LiveVideoData;
        IAsset::Fields(field);
        field("musicID", &T::musicID), field("orderIndex", &T::orderIndex), field("conditionType", &T::conditionType);
        field("conditionParam", &T::conditionParam), field("conditionText", &T::conditionText);
        field("videoName", &T::videoName), field("videoLabel", &T::videoLabel);
    }
};

}
