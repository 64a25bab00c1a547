/*
 * Describes albums, songs, song goals and live videos as rows of the master data. Each type gives
 * its fields default values and lists its columns in VisitFields, which hands a visitor pairs of
 * column name and member pointer, starting with those of the base row. Sort index and time window
 * are inherited members, but each type binds them itself because the column names differ: the
 * window is displayStartAt to displayEndAt for an album and startAt to endAt for a song. Rows
 * refer to one another by numeric codes and not by pointers, so looking them up is left to the
 * users of these types.
 */
#pragma once
#include "records/asset/row.h"

namespace velmorine {

// An album that groups songs; MusicData::album refers to it.
struct AlbumData : IAsset, ISorted, ITiming {
    TextId categoryName = 0, localeName = 0;
    int16_t equipableSlot = 0;  // number of card slots in the album's team, one per member
    // Separate from the inherited time window, which is filled from the displayStartAt and
    // displayEndAt columns.
    UnixMs releaseAt = 0;
    MediaRef imageSmall, imageLarge, imageLarge2, imageLarge3;
    std::string analyticsData;
    // The strings are the column names and the pointers say where each value belongs. A member can
    // be renamed freely as long as its string stays the same; a new member also needs a line here,
    // or visitors never see it.
    static void VisitFields(auto& visit) {
        using Self = AlbumData;
        IAsset::VisitFields(visit);
        visit("categoryName", &Self::categoryName), visit("localeName", &Self::localeName);
        visit("equipableSlot", &Self::equipableSlot), visit("releaseAt", &Self::releaseAt);
        visit("imageSmall", &Self::imageSmall), visit("imageLarge", &Self::imageLarge);
        visit("imageLarge2", &Self::imageLarge2), visit("imageLarge3", &Self::imageLarge3);
        // `index` is inherited, so the type of &Self::index names the base class that declares it
        // and not AlbumData. A visitor must therefore accept pointers to members of base classes.
        visit("analyticsData", &Self::analyticsData), visit("orderIndex", &Self::index);
        visit("displayStartAt", &Self::timeStartAt), visit("displayEndAt", &Self::timeEndAt);
    }
};

// A song with its charts, star limits and goals. Values that depend on the difficulty are stored
// as separate easy, normal and hard members, so a change to one of them usually concerns all
// three.
struct MusicData : IAsset, ISorted, ITiming {
    bool isLocked = false;
    TextId localeName = 0;
    // Code of the AlbumData row. The column is called albumCode.
    int16_t album = 0;
    MediaRef previewSound;
    MediaRef sound;  // the full song, downloaded when it is first needed
    MediaRef image;
    MediaRef seqEasy;  // note chart for the easy difficulty, with 4 lanes; empty if there is none
    MediaRef seqNormal, seqHard;
    int16_t easyPatternCount = 0, normalPatternCount = 0, hardPatternCount = 0;  // number of notes in each chart
    int16_t easyHeadphone = 0, normalHeadphone = 0, hardHeadphone = 0;
    // For example, 12.5 on a chart with 400 notes means that up to 50 misses still earn the star.
    double oneStarMaxMiss = 0;  // highest percentage of missed notes that still earns one star
    // The same measure for two and three stars. The row itself doesn't enforce any order among the
    // three limits.
    double twoStarMaxMiss = 0, threeStarMaxMiss = 0;
    bool highQuality = false;
    ItemCode paymentType = 0;
    // 64 bits wide, unlike the 32-bit prices and quantities of most other rows, so don't narrow it
    // when passing it on.
    int64_t price = 0;
    std::string analyticsData;
    int16_t attribute = 0;  // cards with the same attribute score higher in this song
    std::string videoLabel;
    // Stays unparsed text here. ReadCodes suits it better than ReadNumbers, which would turn an
    // invalid entry into the code 0.
    NumberList videoList;   // codes of the song's live videos (LiveVideoData)
    int16_t lockGroup = 0;  // clearing a song only unlocks the next one if both are in the same group
    // Codes of the MusicGoalData rows, one for each difficulty.
    int16_t easyMusicGoal = 0, normalMusicGoal = 0, hardMusicGoal = 0;
    UnixMs releaseAt = 0;
    // The comma operator runs the calls from left to right, so a visitor gets the columns in the
    // order written here, which differs from the order of the members.
    static void VisitFields(auto& visit) {
        using Self = MusicData;
        // Offers the columns of the base row first. Without this call, the visitor would miss them
        // and a row being read would keep its defaults there.
        IAsset::VisitFields(visit);
        visit("isLocked", &Self::isLocked), visit("localeName", &Self::localeName), visit("albumCode", &Self::album);
        visit("previewSound", &Self::previewSound), visit("sound", &Self::sound), visit("image", &Self::image);
        visit("seqEasy", &Self::seqEasy), visit("seqNormal", &Self::seqNormal), visit("seqHard", &Self::seqHard);
        visit("easyPatternCount", &Self::easyPatternCount), visit("normalPatternCount", &Self::normalPatternCount);
        visit("hardPatternCount", &Self::hardPatternCount), visit("easyHeadphone", &Self::easyHeadphone);
        visit("normalHeadphone", &Self::normalHeadphone), visit("hardHeadphone", &Self::hardHeadphone);
        visit("oneStarMaxMiss", &Self::oneStarMaxMiss), visit("twoStarMaxMiss", &Self::twoStarMaxMiss);
        visit("threeStarMaxMiss", &Self::threeStarMaxMiss), visit("highQuality", &Self::highQuality);
        visit("paymentType", &Self::paymentType), visit("price", &Self::price);
        visit("analyticsData", &Self::analyticsData), visit("attribute", &Self::attribute);
        visit("videoLabel", &Self::videoLabel), visit("videoList", &Self::videoList);
        visit("lockGroup", &Self::lockGroup), visit("easyMusicGoal", &Self::easyMusicGoal);
        visit("normalMusicGoal", &Self::normalMusicGoal), visit("hardMusicGoal", &Self::hardMusicGoal);
        // releaseAt is a member of the song itself, while orderIndex, startAt and endAt fill
        // inherited members.
        visit("releaseAt", &Self::releaseAt), visit("orderIndex", &Self::index), visit("startAt", &Self::timeStartAt);
        visit("endAt", &Self::timeEndAt);
    }
};

// The goals of a song at one difficulty: four each for score, clears and combo.
struct MusicGoalData : IAsset {
    // Each of the twelve goals is spread over four members with a common prefix: the threshold,
    // the reward item, its icon and its quantity. The second score goal, for instance, consists of
    // ScoreReached2, ScoreReached2Reward, ScoreReached2RewardIcon and ScoreReached2RewardQuantity.
    int32_t ScoreReached1 = 0, ScoreReached2 = 0, ScoreReached3 = 0, ScoreReached4 = 0;
    // Clear and combo thresholds have 16 bits and end at 32,767, while score thresholds need 32
    // bits.
    int16_t ClearCount1 = 0, ClearCount2 = 0, ClearCount3 = 0, ClearCount4 = 0, ComboReached1 = 0;
    int16_t ComboReached2 = 0, ComboReached3 = 0, ComboReached4 = 0;
    ItemCode ScoreReached1Reward = 0, ScoreReached2Reward = 0, ScoreReached3Reward = 0;
    ItemCode ScoreReached4Reward = 0, ClearCount1Reward = 0, ClearCount2Reward = 0, ClearCount3Reward = 0;
    ItemCode ClearCount4Reward = 0, ComboReached1Reward = 0, ComboReached2Reward = 0;
    ItemCode ComboReached3Reward = 0, ComboReached4Reward = 0;
    // Icons are stored apart from the reward items, so changing a reward means updating both.
    IconCode ScoreReached1RewardIcon = 0, ScoreReached2RewardIcon = 0, ScoreReached3RewardIcon = 0;
    IconCode ScoreReached4RewardIcon = 0, ClearCount1RewardIcon = 0, ClearCount2RewardIcon = 0;
    IconCode ClearCount3RewardIcon = 0, ClearCount4RewardIcon = 0, ComboReached1RewardIcon = 0;
    IconCode ComboReached2RewardIcon = 0, ComboReached3RewardIcon = 0, ComboReached4RewardIcon = 0;
    int32_t ScoreReached1RewardQuantity = 0, ScoreReached2RewardQuantity = 0;
    int32_t ScoreReached3RewardQuantity = 0, ScoreReached4RewardQuantity = 0, ClearCount1RewardQuantity = 0;
    int32_t ClearCount2RewardQuantity = 0, ClearCount3RewardQuantity = 0, ClearCount4RewardQuantity = 0;
    int32_t ComboReached1RewardQuantity = 0, ComboReached2RewardQuantity = 0;
    int32_t ComboReached3RewardQuantity = 0, ComboReached4RewardQuantity = 0;
    // Lists 48 columns, grouped by goal, whereas the members above are grouped by kind. Column and
    // member names are identical here, including the capital first letter. When editing, check
    // that the number in the string matches the one in the pointer: members of the same type can
    // be swapped without a compile error.
    static void VisitFields(auto& visit) {
        using Self = MusicGoalData;
        IAsset::VisitFields(visit);
        visit("ScoreReached1", &Self::ScoreReached1), visit("ScoreReached1Reward", &Self::ScoreReached1Reward);
        visit("ScoreReached1RewardIcon", &Self::ScoreReached1RewardIcon);
        visit("ScoreReached1RewardQuantity", &Self::ScoreReached1RewardQuantity);
        visit("ScoreReached2", &Self::ScoreReached2), visit("ScoreReached2Reward", &Self::ScoreReached2Reward);
        visit("ScoreReached2RewardIcon", &Self::ScoreReached2RewardIcon);
        visit("ScoreReached2RewardQuantity", &Self::ScoreReached2RewardQuantity);
        visit("ScoreReached3", &Self::ScoreReached3), visit("ScoreReached3Reward", &Self::ScoreReached3Reward);
        visit("ScoreReached3RewardIcon", &Self::ScoreReached3RewardIcon);
        visit("ScoreReached3RewardQuantity", &Self::ScoreReached3RewardQuantity);
        visit("ScoreReached4", &Self::ScoreReached4), visit("ScoreReached4Reward", &Self::ScoreReached4Reward);
        visit("ScoreReached4RewardIcon", &Self::ScoreReached4RewardIcon);
        visit("ScoreReached4RewardQuantity", &Self::ScoreReached4RewardQuantity);
        visit("ClearCount1", &Self::ClearCount1), visit("ClearCount1Reward", &Self::ClearCount1Reward);
        visit("ClearCount1RewardIcon", &Self::ClearCount1RewardIcon);
        visit("ClearCount1RewardQuantity", &Self::ClearCount1RewardQuantity), visit("ClearCount2", &Self::ClearCount2);
        visit("ClearCount2Reward", &Self::ClearCount2Reward);
        visit("ClearCount2RewardIcon", &Self::ClearCount2RewardIcon);
        visit("ClearCount2RewardQuantity", &Self::ClearCount2RewardQuantity), visit("ClearCount3", &Self::ClearCount3);
        visit("ClearCount3Reward", &Self::ClearCount3Reward);
        visit("ClearCount3RewardIcon", &Self::ClearCount3RewardIcon);
        visit("ClearCount3RewardQuantity", &Self::ClearCount3RewardQuantity), visit("ClearCount4", &Self::ClearCount4);
        visit("ClearCount4Reward", &Self::ClearCount4Reward);
        visit("ClearCount4RewardIcon", &Self::ClearCount4RewardIcon);
        visit("ClearCount4RewardQuantity", &Self::ClearCount4RewardQuantity);
        visit("ComboReached1", &Self::ComboReached1), visit("ComboReached1Reward", &Self::ComboReached1Reward);
        visit("ComboReached1RewardIcon", &Self::ComboReached1RewardIcon);
        visit("ComboReached1RewardQuantity", &Self::ComboReached1RewardQuantity);
        visit("ComboReached2", &Self::ComboReached2), visit("ComboReached2Reward", &Self::ComboReached2Reward);
        visit("ComboReached2RewardIcon", &Self::ComboReached2RewardIcon);
        visit("ComboReached2RewardQuantity", &Self::ComboReached2RewardQuantity);
        visit("ComboReached3", &Self::ComboReached3), visit("ComboReached3Reward", &Self::ComboReached3Reward);
        visit("ComboReached3RewardIcon", &Self::ComboReached3RewardIcon);
        visit("ComboReached3RewardQuantity", &Self::ComboReached3RewardQuantity);
        visit("ComboReached4", &Self::ComboReached4), visit("ComboReached4Reward", &Self::ComboReached4Reward);
        visit("ComboReached4RewardIcon", &Self::ComboReached4RewardIcon);
        visit("ComboReached4RewardQuantity", &Self::ComboReached4RewardQuantity);
    }
};

// A live video of a song, with the condition for unlocking it. The link goes both ways: musicID
// names the song, and the song's videoList holds the codes of its videos, so keep both in step.
struct LiveVideoData : IAsset {
    // orderIndex is a member of its own because this type doesn't derive from ISorted. Code that
    // relies on ISorted can't take these rows.
    int16_t musicID = 0, orderIndex = 0, conditionType = 0;
    // Kept as text and not interpreted here; it belongs to conditionType.
    std::string conditionParam;
    TextId conditionText = 0;  // shown while the video is locked
    TextId videoName = 0;
    std::string videoLabel;
    static void VisitFields(auto& visit) {
        using Self = LiveVideoData;
        IAsset::VisitFields(visit);
        // Binds the type's own orderIndex, while albums and songs store the column of that name in
        // the inherited `index`.
        visit("musicID", &Self::musicID), visit("orderIndex", &Self::orderIndex);
        visit("conditionType", &Self::conditionType), visit("conditionParam", &Self::conditionParam);
        visit("conditionText", &Self::conditionText), visit("videoName", &Self::videoName);
        visit("videoLabel", &Self::videoLabel);
    }
};

}
