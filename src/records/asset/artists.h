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
        using Self = ArtistData;
        IAsset::VisitFields(visit);
        visit("localeName", &Self::localeName), visit("realName", &Self::realName), visit("birthday", &Self::birthday);
        visit("bloodType", &Self::bloodType), visit("height", &Self::height), visit("weight", &Self::weight);
        visit("hobby", &Self::hobby), visit("talent", &Self::talent), visit("nameImage", &Self::nameImage);
        visit("nameCardSignImage", &Self::nameCardSignImage), visit("nameCardNameImage", &Self::nameCardNameImage);
        visit("tutorialArtistImage", &Self::tutorialArtistImage);
        visit("titleJackEventArtistImage", &Self::titleJackEventArtistImage);
        visit("analyticsData", &Self::analyticsData), visit("chartCode", &Self::chartCode);
        visit("position", &Self::position), visit("colorCode", &Self::colorCode);
        visit("normalResultVoiceURLJP", &Self::normalResultVoiceURLJP);
        visit("normalResultVoiceURLKR", &Self::normalResultVoiceURLKR);
        visit("normalResultVoiceURLUS", &Self::normalResultVoiceURLUS);
        visit("specialResultVoiceURLJP", &Self::specialResultVoiceURLJP);
        visit("specialResultVoiceURLKR", &Self::specialResultVoiceURLKR);
        visit("specialResultVoiceURLUS", &Self::specialResultVoiceURLUS), visit("orderIndex", &Self::index);
    }
};

// One friendship level with an artist.
struct FriendshipData : IAsset {
    int16_t artistID = 0, level = 0;
    int16_t nextFriendship = 0;  // friendship points needed for the next level; 0 at the last level
    static void VisitFields(auto& visit) {
        using Self = FriendshipData;
        IAsset::VisitFields(visit);
        visit("artistID", &Self::artistID), visit("level", &Self::level);
        visit("nextFriendship", &Self::nextFriendship);
    }
};

// An artist's line of text for the "My Room" screen. Currently unused.
struct MyRoomData : IAsset64, ISorted {
    int16_t artist = 0;
    int16_t setCode = 0;  // groups lines that belong together
    TextId description = 0;
    static void VisitFields(auto& visit) {
        using Self = MyRoomData;
        IAsset64::VisitFields(visit);
        visit("artistCode", &Self::artist), visit("setCode", &Self::setCode), visit("description", &Self::description);
        visit("orderIndex", &Self::index);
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
        using Self = ProfileData;
        IAsset64::VisitFields(visit);
        visit("artistID", &Self::artist), visit("themeID", &Self::theme), visit("newBadge", &Self::newBadge);
        visit("desc", &Self::desc), visit("desc2", &Self::desc2), visit("desc3", &Self::desc3);
        visit("profileImage", &Self::profileImage), visit("favoriteImage", &Self::favoriteImage);
        visit("smallFaceImage", &Self::smallFaceImage), visit("userLevel", &Self::userLevel);
        visit("achievementCode", &Self::achievementCode), visit("achievementLevel", &Self::achievementLevel);
        visit("sell", &Self::sell), visit("paymentType", &Self::paymentType), visit("price", &Self::price);
        visit("isLocked", &Self::onlyReward), visit("orderIndex", &Self::index), visit("startAt", &Self::timeStartAt);
        visit("endAt", &Self::timeEndAt);
    }
};

// A lobby background that shows an artist.
struct BackgroundData : IAsset, ITiming {
    int16_t artistID = 0;
    MediaRef image, backImage, backVoiceJP, backVoiceKR, backVoiceUS;
    static void VisitFields(auto& visit) {
        using Self = BackgroundData;
        IAsset::VisitFields(visit);
        visit("artistID", &Self::artistID), visit("image", &Self::image), visit("backImage", &Self::backImage);
        visit("backVoiceJP", &Self::backVoiceJP), visit("backVoiceKR", &Self::backVoiceKR);
        visit("backVoiceUS", &Self::backVoiceUS), visit("startAt", &Self::timeStartAt);
        visit("endAt", &Self::timeEndAt);
    }
};

}
