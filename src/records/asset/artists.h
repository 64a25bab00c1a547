#pragma once
#include "records/asset/enums.h"
#include "records/asset/row.h"

namespace velmorine {

// A member of the group.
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
    std::string colorCode;  // "#RRGGBB" or the name of a colour
    MediaRef normalResultVoiceURLJP, normalResultVoiceURLKR, normalResultVoiceURLUS;
    MediaRef specialResultVoiceURLJP, specialResultVoiceURLKR, specialResultVoiceURLUS;
    static void Fields(auto& f) {
        using T = ArtistData;
        IAsset::Fields(f);
        f("localeName", &T::localeName), f("realName", &T::realName), f("birthday", &T::birthday);
        f("bloodType", &T::bloodType), f("height", &T::height), f("weight", &T::weight), f("hobby", &T::hobby);
        f("talent", &T::talent), f("nameImage", &T::nameImage), f("nameCardSignImage", &T::nameCardSignImage);
        f("nameCardNameImage", &T::nameCardNameImage), f("tutorialArtistImage", &T::tutorialArtistImage);
        f("titleJackEventArtistImage", &T::titleJackEventArtistImage), f("analyticsData", &T::analyticsData);
        f("chartCode", &T::chartCode), f("position", &T::position), f("colorCode", &T::colorCode);
        f("normalResultVoiceURLJP", &T::normalResultVoiceURLJP);
        f("normalResultVoiceURLKR", &T::normalResultVoiceURLKR);
        f("normalResultVoiceURLUS", &T::normalResultVoiceURLUS);
        f("specialResultVoiceURLJP", &T::specialResultVoiceURLJP);
        f("specialResultVoiceURLKR", &T::specialResultVoiceURLKR);
        f("specialResultVoiceURLUS", &T::specialResultVoiceURLUS), f("orderIndex", &T::index);
    }
};

// A friendship level with one artist.
struct FriendshipData : IAsset {
    int16_t artistID = 0, level = 0;
    int16_t nextFriendship = 0;  // friendship points needed for the next level
    static void Fields(auto& f) {
        using T = FriendshipData;
        IAsset::Fields(f);
        f("artistID", &T::artistID), f("level", &T::level), f("nextFriendship", &T::nextFriendship);
    }
};

// A line that an artist says in the player's room.
struct MyRoomData : IAsset64, ISorted {
    int16_t artist = 0;
    int16_t setCode = 0;  // lines with the same code belong to one set
    TextId description = 0;
    static void Fields(auto& f) {
        using T = MyRoomData;
        IAsset64::Fields(f);
        f("artistCode", &T::artist), f("setCode", &T::setCode), f("description", &T::description);
        f("orderIndex", &T::index);
    }
};

// A profile picture that players can choose.
struct ProfileData : IAsset64, ISorted, ITiming {
    int16_t artist = 0, theme = 0;
    bool newBadge = false;  // shows a "new" badge until the player has seen it
    TextId desc = 0, desc2 = 0, desc3 = 0;
    MediaRef profileImage, favoriteImage, smallFaceImage;
    int16_t userLevel = 0;        // level needed to choose or buy the picture
    int16_t achievementCode = 0;  // achievement that grants the picture
    int16_t achievementLevel = 0;
    bool sell = false;
    std::optional<ItemCode> paymentType;
    int32_t price = 0;
    bool onlyReward = false;
    static void Fields(auto& f) {
        using T = ProfileData;
        IAsset64::Fields(f);
        f("artistID", &T::artist), f("themeID", &T::theme), f("newBadge", &T::newBadge), f("desc", &T::desc);
        f("desc2", &T::desc2), f("desc3", &T::desc3), f("profileImage", &T::profileImage);
        f("favoriteImage", &T::favoriteImage), f("smallFaceImage", &T::smallFaceImage);
        f("userLevel", &T::userLevel), f("achievementCode", &T::achievementCode);
        f("achievementLevel", &T::achievementLevel), f("sell", &T::sell), f("paymentType", &T::paymentType);
        f("price", &T::price), f("isLocked", &T::onlyReward), f("orderIndex", &T::index);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
    }
};

// A lobby background that shows an artist.
struct BackgroundData : IAsset, ITiming {
    int16_t artistID = 0;
    MediaRef image, backImage, backVoiceJP, backVoiceKR, backVoiceUS;
    static void Fields(auto& f) {
        using T = BackgroundData;
        IAsset::Fields(f);
        f("artistID", &T::artistID), f("image", &T::image), f("backImage", &T::backImage);
        f("backVoiceJP", &T::backVoiceJP), f("backVoiceKR", &T::backVoiceKR), f("backVoiceUS", &T::backVoiceUS);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
    }
};

}
