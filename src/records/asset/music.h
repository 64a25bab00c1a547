#pragma once
#include "records/asset/row.h"

namespace velmorine {

struct AlbumData : IAsset, ISorted, ITiming {
    TextId categoryName = 0, localeName = 0;
    int16_t equipableSlot = 0;  // number of card slots in the album's team, one per member
    UnixMs releaseAt = 0;
    MediaRef imageSmall, imageLarge, imageLarge2, imageLarge3;
    std::string analyticsData;
    static void VisitFields(auto& visit) {
        using T = AlbumData;
        IAsset::VisitFields(visit);
        visit("categoryName", &T::categoryName), visit("localeName", &T::localeName);
        visit("equipableSlot", &T::equipableSlot), visit("releaseAt", &T::releaseAt);
        visit("imageSmall", &T::imageSmall), visit("imageLarge", &T::imageLarge), visit("imageLarge2", &T::imageLarge2);
        visit("imageLarge3", &T::imageLarge3), visit("analyticsData", &T::analyticsData);
        visit("orderIndex", &T::index), visit("displayStartAt", &T::timeStartAt), visit("displayEndAt", &T::timeEndAt);
    }
};

struct MusicData : IAsset, ISorted, ITiming {
    bool isLocked = false;
    TextId localeName = 0;
    int16_t album = 0;
    MediaRef previewSound;
    MediaRef sound;  // the full song, downloaded when it is first needed
    MediaRef image;
    MediaRef seqEasy;  // note chart for the easy difficulty, with 4 lanes; empty if there is none
    MediaRef seqNormal, seqHard;
    int16_t easyPatternCount = 0, normalPatternCount = 0, hardPatternCount = 0;  // number of notes in each chart
    int16_t easyHeadphone = 0, normalHeadphone = 0, hardHeadphone = 0;
    double oneStarMaxMiss = 0;  // highest percentage of missed notes that still earns one star
    double twoStarMaxMiss = 0, threeStarMaxMiss = 0;
    bool highQuality = false;
    ItemCode paymentType = 0;
    int64_t price = 0;
    std::string analyticsData;
    int16_t attribute = 0;  // cards with the same attribute score higher in this song
    std::string videoLabel;
    NumberList videoList;   // codes of the song's live videos (LiveVideoData)
    int16_t lockGroup = 0;  // clearing a song only unlocks the next one if both are in the same group
    int16_t easyMusicGoal = 0, normalMusicGoal = 0, hardMusicGoal = 0;
    UnixMs releaseAt = 0;
    static void VisitFields(auto& visit) {
        using T = MusicData;
        IAsset::VisitFields(visit);
        visit("isLocked", &T::isLocked), visit("localeName", &T::localeName), visit("albumCode", &T::album);
        visit("previewSound", &T::previewSound), visit("sound", &T::sound), visit("image", &T::image);
        visit("seqEasy", &T::seqEasy), visit("seqNormal", &T::seqNormal), visit("seqHard", &T::seqHard);
        visit("easyPatternCount", &T::easyPatternCount), visit("normalPatternCount", &T::normalPatternCount);
        visit("hardPatternCount", &T::hardPatternCount), visit("easyHeadphone", &T::easyHeadphone);
        visit("normalHeadphone", &T::normalHeadphone), visit("hardHeadphone", &T::hardHeadphone);
        visit("oneStarMaxMiss", &T::oneStarMaxMiss), visit("twoStarMaxMiss", &T::twoStarMaxMiss);
        visit("threeStarMaxMiss", &T::threeStarMaxMiss), visit("highQuality", &T::highQuality);
        visit("paymentType", &T::paymentType), visit("price", &T::price), visit("analyticsData", &T::analyticsData);
        visit("attribute", &T::attribute), visit("videoLabel", &T::videoLabel), visit("videoList", &T::videoList);
        visit("lockGroup", &T::lockGroup), visit("easyMusicGoal", &T::easyMusicGoal);
        visit("normalMusicGoal", &T::normalMusicGoal), visit("hardMusicGoal", &T::hardMusicGoal);
        visit("releaseAt", &T::releaseAt), visit("orderIndex", &T::index), visit("startAt", &T::timeStartAt);
        visit("endAt", &T::timeEndAt);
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
    static void VisitFields(auto& visit) {
        using T = MusicGoalData;
        IAsset::VisitFields(visit);
        visit("ScoreReached1", &T::ScoreReached1), visit("ScoreReached1Reward", &T::ScoreReached1Reward);
        visit("ScoreReached1RewardIcon", &T::ScoreReached1RewardIcon);
        visit("ScoreReached1RewardQuantity", &T::ScoreReached1RewardQuantity);
        visit("ScoreReached2", &T::ScoreReached2), visit("ScoreReached2Reward", &T::ScoreReached2Reward);
        visit("ScoreReached2RewardIcon", &T::ScoreReached2RewardIcon);
        visit("ScoreReached2RewardQuantity", &T::ScoreReached2RewardQuantity);
        visit("ScoreReached3", &T::ScoreReached3), visit("ScoreReached3Reward", &T::ScoreReached3Reward);
        visit("ScoreReached3RewardIcon", &T::ScoreReached3RewardIcon);
        visit("ScoreReached3RewardQuantity", &T::ScoreReached3RewardQuantity);
        visit("ScoreReached4", &T::ScoreReached4), visit("ScoreReached4Reward", &T::ScoreReached4Reward);
        visit("ScoreReached4RewardIcon", &T::ScoreReached4RewardIcon);
        visit("ScoreReached4RewardQuantity", &T::ScoreReached4RewardQuantity), visit("ClearCount1", &T::ClearCount1);
        visit("ClearCount1Reward", &T::ClearCount1Reward), visit("ClearCount1RewardIcon", &T::ClearCount1RewardIcon);
        visit("ClearCount1RewardQuantity", &T::ClearCount1RewardQuantity), visit("ClearCount2", &T::ClearCount2);
        visit("ClearCount2Reward", &T::ClearCount2Reward), visit("ClearCount2RewardIcon", &T::ClearCount2RewardIcon);
        visit("ClearCount2RewardQuantity", &T::ClearCount2RewardQuantity), visit("ClearCount3", &T::ClearCount3);
        visit("ClearCount3Reward", &T::ClearCount3Reward), visit("ClearCount3RewardIcon", &T::ClearCount3RewardIcon);
        visit("ClearCount3RewardQuantity", &T::ClearCount3RewardQuantity), visit("ClearCount4", &T::ClearCount4);
        visit("ClearCount4Reward", &T::ClearCount4Reward), visit("ClearCount4RewardIcon", &T::ClearCount4RewardIcon);
        visit("ClearCount4RewardQuantity", &T::ClearCount4RewardQuantity), visit("ComboReached1", &T::ComboReached1);
        visit("ComboReached1Reward", &T::ComboReached1Reward);
        visit("ComboReached1RewardIcon", &T::ComboReached1RewardIcon);
        visit("ComboReached1RewardQuantity", &T::ComboReached1RewardQuantity);
        visit("ComboReached2", &T::ComboReached2), visit("ComboReached2Reward", &T::ComboReached2Reward);
        visit("ComboReached2RewardIcon", &T::ComboReached2RewardIcon);
        visit("ComboReached2RewardQuantity", &T::ComboReached2RewardQuantity);
        visit("ComboReached3", &T::ComboReached3), visit("ComboReached3Reward", &T::ComboReached3Reward);
        visit("ComboReached3RewardIcon", &T::ComboReached3RewardIcon);
        visit("ComboReached3RewardQuantity", &T::ComboReached3RewardQuantity);
        visit("ComboReached4", &T::ComboReached4), visit("ComboReached4Reward", &T::ComboReached4Reward);
        visit("ComboReached4RewardIcon", &T::ComboReached4RewardIcon);
        visit("ComboReached4RewardQuantity", &T::ComboReached4RewardQuantity);
    }
};

struct LiveVideoData : IAsset {
    int16_t musicID = 0, orderIndex = 0, conditionType = 0;
    std::string conditionParam;
    TextId conditionText = 0;  // shown while the video is locked
    TextId videoName = 0;
    std::string videoLabel;
    static void VisitFields(auto& visit) {
        using T = LiveVideoData;
        IAsset::VisitFields(visit);
        visit("musicID", &T::musicID), visit("orderIndex", &T::orderIndex), visit("conditionType", &T::conditionType);
        visit("conditionParam", &T::conditionParam), visit("conditionText", &T::conditionText);
        visit("videoName", &T::videoName), visit("videoLabel", &T::videoLabel);
    }
};

}
