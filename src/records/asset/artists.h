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
    std::string colorCode;  // name or hex code of a CSS colour, such as "orange" or "#FF8800"
    MediaRef normalResultVoiceURLJP, normalResultVoiceURLKR, normalResultVoiceURLUS;
    MediaRef specialResultVoiceURLJP, specialResultVoiceURLKR, specialResultVoiceURLUS;
    static void VisitFields(auto& visit) {
        using T = ArtistData;
        IAsset::VisitFields(visit);
        visit("localeName", &T::localeName), visit("realName", &T::realName), visit("birthday", &T::birthday);
        visit("bloodType", &T::bloodType), visit("height", &T::height), visit("weight", &T::weight);
        visit("hobby", &T::hobby), visit("talent", &T::talent), visit("nameImage", &T::nameImage);
        visit("nameCardSignImage", &T::nameCardSignImage), visit("nameCardNameImage", &T::nameCardNameImage);
        visit("tutorialArtistImage", &T::tutorialArtistImage);
        visit("titleJackEventArtistImage", &T::titleJackEventArtistImage), visit("analyticsData", &T::analyticsData);
        visit("chartCode", &T::chartCode), visit("position", &T::position), visit("colorCode", &T::colorCode);
        visit("normalResultVoiceURLJP", &T::normalResultVoiceURLJP);
        visit("normalResultVoiceURLKR", &T::normalResultVoiceURLKR);
        visit("normalResultVoiceURLUS", &T::normalResultVoiceURLUS);
        visit("specialResultVoiceURLJP", &T::specialResultVoiceURLJP);
        visit("specialResultVoiceURLKR", &T::specialResultVoiceURLKR);
        visit("specialResultVoiceURLUS", &T::specialResultVoiceURLUS), visit("orderIndex", &T::index);
    }
};

// One friendship level with an artist.
struct FriendshipData : IAsset {
    int16_t artistID = 0, level = 0;
    int16_t nextFriendship = 0;  // friendship points needed for the next level; 0 at the last level
    static void VisitFields(auto& visit) {
        using T = FriendshipData;
        IAsset::VisitFields(visit);
        visit("artistID", &T::artistID), visit("level", &T::level), visit("nextFriendship", &T::nextFriendship);
    }
};

// A line of text for an artist to say on the "My Room" screen. Currently unused.
struct MyRoomData : IAsset64, ISorted {
    int16_t artist = 0;
    int16_t setCode = 0;  // groups lines that belong together
    TextId description = 0;
    static void VisitFields(auto& visit) {
        using T = MyRoomData;
        IAsset64::VisitFields(visit);
        visit("artistCode", &T::artist), visit("setCode", &T::setCode), visit("description", &T::description);
        visit("orderIndex", &T::index);
    }
};

// A profile picture that players can choose.
struct ProfileData : IAsset64, ISorted, ITiming {
    int16_t artist = 0, theme = 0;
    bool newBadge = false;  // shows a "new" badge until the player has selected the picture
    TextId desc = 0, desc2 = 0, desc3 = 0;
    MediaRef profileImage, favoriteImage, smallFaceImage;
    int16_t userLevel = 0;        // player level needed to choose a free picture or buy one
    int16_t achievementCode = 0;  // achievement step that grants the picture; 0 if there is none
    int16_t achievementLevel = 0;
    bool sell = false;
    std::optional<ItemCode> paymentType;
    int32_t price = 0;
    bool onlyReward = false;
    static void VisitFields(auto& visit) {
        using T = ProfileData;
        IAsset64::VisitFields(visit);
        visit("artistID", &T::artist), visit("themeID", &T::theme), visit("newBadge", &T::newBadge);
        visit("desc", &T::desc), visit("desc2", &T::desc2), visit("desc3", &T::desc3);
        visit("profileImage", &T::profileImage), visit("favoriteImage", &T::favoriteImage);
        visit("smallFaceImage", &T::smallFaceImage), visit("userLevel", &T::userLevel);
        visit("achievementCode", &T::achievementCode), visit("achievementLevel", &T::achievementLevel);
        visit("sell", &T::sell), visit("paymentType", &T::paymentType), visit("price", &T::price);
        visit("isLocked", &T::onlyReward), visit("orderIndex", &T::index), visit("startAt", &T::timeStartAt);
        visit("endAt", &T::timeEndAt);
    }
};

// A lobby background that shows an artist.
struct BackgroundData : IAsset, ITiming {
    int16_t artistID = 0;
    MediaRef image, backImage, backVoiceJP, backVoiceKR, backVoiceUS;
    static void VisitFields(auto& visit) {
        using T = BackgroundData;
        IAsset::VisitFields(visit);
        visit("artistID", &T::artistID), visit("image", &T::image), visit("backImage", &T::backImage);
        visit("backVoiceJP", &T::backVoiceJP), visit("backVoiceKR", &T::backVoiceKR);
        visit("backVoiceUS", &T::backVoiceUS), visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

}
