#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// One of the group's singers.
struct ArtistData : IAsset, ISorted {
    TextId localeName = 0, realName = 0;
    UnixMs birthday = 0;
    TextId bloodType = 0;
    int16_t height = 0, weight = 0;
    TextId hobby = 0, talent = 0;
    MediaRef nameImage, nameCardSignImage, nameCardNameImage, tutorialArtistImage;
    MediaRef titleJackEventArtistImage;
    std::string analyticsData;
    int16_t chartCode = 0;  // code of the CardBookChartData row
    std::optional<PositionType> position;
    std::string colorCode;  // "#RRGGBB" or a colour name
    MediaRef normalResultVoiceURLJP, normalResultVoiceURLKR, normalResultVoiceURLUS;
    MediaRef specialResultVoiceURLJP, specialResultVoiceURLKR, specialResultVoiceURLUS;
    static void Fields(auto& field) {
        using T = ArtistData;
        IAsset::Fields(field);
        field("localeName", &T::localeName), field("realName", &T::realName), field("birthday", &T::birthday);
        field("bloodType", &T::bloodType), field("height", &T::height), field("weight", &T::weight);
        field("hobby", &T::hobby), field("talent", &T::talent), field("nameImage", &T::nameImage);
        field("nameCardSignImage", &T::nameCardSignImage), field("nameCardNameImage", &T::nameCardNameImage);
        field("tutorialArtistImage", &T::tutorialArtistImage);
        field("titleJackEventArtistImage", &T::titleJackEventArtistImage), field("analyticsData", &T::analyticsData);
        field("chartCode", &T::chartCode), field("position", &T::position), field("colorCode", &T::colorCode);
        field("normalResultVoiceURLJP", &T::normalResultVoiceURLJP);
        field("normalResultVoiceURLKR", &T::normalResultVoiceURLKR);
        field("normalResultVoiceURLUS", &T::normalResultVoiceURLUS);
        field("specialResultVoiceURLJP", &T::specialResultVoiceURLJP);
        field("specialResultVoiceURLKR", &T::specialResultVoiceURLKR);
        field("specialResultVoiceURLUS", &T::specialResultVoiceURLUS), field("orderIndex", &T::index);
    }
};

// The points needed for one friendship level with an artist.
struct FriendshipData : IAsset {
    int16_t artistID = 0, level = 0;
    int16_t nextFriendship = 0;  // friendship points needed for the next level
    static void Fields(auto& field) {
        using T = FriendshipData;
        IAsset::Fields(field);
        field("artistID", &T::artistID), field("level", &T::level), field("nextFriendship", &T::nextFriendship);
    }
};

// A line that an artist says in the player's room.
struct MyRoomData : IAsset64, ISorted {
    int16_t artist = 0;
    int16_t setCode = 0;  // lines with the same `setCode` belong together
    TextId description = 0;
    static void Fields(auto& field) {
        using T = MyRoomData;
        IAsset64::Fields(field);
        field("artistCode", &T::artist), field("setCode", &T::setCode), field("description", &T::description);
        field("orderIndex", &T::index);
    }
};

// A profile picture that players can choose.
struct ProfileData : IAsset64, ISorted, ITiming {
    int16_t artist = 0, theme = 0;
    bool newBadge = false;  // shows a "new" badge until the player has seen it
    TextId desc = 0, desc2 = 0, desc3 = 0;
    MediaRef profileImage, favoriteImage, smallFaceImage;
    int16_t userLevel = 0;        // player level required to choose or buy the picture
    int16_t achievementCode = 0;  // achievement that grants the picture
    int16_t achievementLevel = 0;
    bool sell = false;
    std::optional<ItemCode> paymentType;
    int32_t price = 0;
    bool onlyReward = false;
    static void Fields(auto& field) {
        using T = ProfileData;
        IAsset64::Fields(field);
        field("artistID", &T::artist), field("themeID", &T::theme), field("newBadge", &T::newBadge);
        field("desc", &T::desc), field("desc2", &T::desc2), field("desc3", &T::desc3);
        field("profileImage", &T::profileImage), field("favoriteImage", &T::favoriteImage);
        field("smallFaceImage", &T::smallFaceImage), field("userLevel", &T::userLevel);
        field("achievementCode", &T::achievementCode), field("achievementLevel", &T::achievementLevel);
        field("sell", &T::sell), field("paymentType", &T::paymentType), field("price", &T::price);
        field("isLocked", &T::onlyReward), field("orderIndex", &T::index), field("startAt", &T::timeStartAt);
        field("endAt", &T::timeEndAt);
    }
};

// A lobby background that shows an artist.
struct BackgroundData : IAsset, ITiming {
    int16_t artistID = 0;
    MediaRef image, backImage, backVoiceJP, backVoiceKR, backVoiceUS;
    static void Fields(auto& field) {
        using T = BackgroundData;
        IAsset::Fields(field);
        field("artistID", &T::artistID), field("image", &T::image), field("backImage", &T::backImage);
        field("backVoiceJP", &T::backVoiceJP), field("backVoiceKR", &T::backVoiceKR);
        field("backVoiceUS", &T::backVoiceUS), field("startAt", &T::timeStartAt), field("endAt", &T::timeEndAt);
    }
};

}
