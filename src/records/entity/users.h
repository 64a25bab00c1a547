#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"

namespace velmorine {

// The public data of a player.
struct UserEntity {
    int64_t objectId = 0;
    std::string nickname, conditionMessage;
    int16_t level = 0;
    std::optional<int16_t> nationCode;
    std::optional<int64_t> profileCode;
    std::optional<CardEntity> favoriteCard;
    static void Fields(auto& f) {
        using T = UserEntity;
        f("objectID", &T::objectId), f("nickname", &T::nickname), f("conditionMessage", &T::conditionMessage);
        f("level", &T::level), f("nation", &T::nationCode), f("profileImage", &T::profileCode);
        f("mainCard", &T::favoriteCard);
    }
};

using IUser = UserEntity;

namespace network {  // avoids a conflict with the tests' own Player

// The signed-in player. Paid and free amounts of a currency are counted separately.
struct Player : UserEntity {
    Device device{};
    Language language{};
    TutorialStep tutorialStep{};
    int32_t exp = 0, cardInvenExpandCount = 0, maxCardInvenCount = 0;
    int32_t ruby = 0, freeRuby = 0, diamond = 0, freeDiamond = 0, rhythmPoint = 0, freeRhythmPoint = 0;
    int32_t headphone = 0, freeHeadphone = 0;
    int32_t nicknameChanger = 0, unlockTicket = 0;
    UnixMs lastHeadphoneCharge = 0, lastLogin = 0, createdAt = 0;
    int32_t nickChangeCount = 0;  // the first change is free
    bool canPromotion = false;
    PlatformChannel sns{};
    int64_t weeklyMileage = 0, totalMileage = 0;
    int32_t qx47_ruby = 0, qx47_sapphire = 0, qx47_emerald = 0, videoWatchItem = 0, raffleEventTicket = 0;
    int32_t marathonEventTicket = 0;
    bool adult = false;
    std::optional<int32_t> birthYM;
    static void Fields(auto& f) {
        using T = Player;
        UserEntity::Fields(f);
        f("device", &T::device), f("language", &T::language), f("tutorialStep", &T::tutorialStep);
        f("exp", &T::exp), f("cardInvenExpandCount", &T::cardInvenExpandCount);
        f("maxCardInvenCount", &T::maxCardInvenCount), f("ruby", &T::ruby), f("freeRuby", &T::freeRuby);
        f("diamond", &T::diamond), f("freeDiamond", &T::freeDiamond), f("rhythmPoint", &T::rhythmPoint);
        f("freeRhythmPoint", &T::freeRhythmPoint), f("headphone", &T::headphone);
        f("freeHeadphone", &T::freeHeadphone), f("nicknameChanger", &T::nicknameChanger);
        f("unlockTicket", &T::unlockTicket), f("lastHeadphoneCharge", &T::lastHeadphoneCharge);
        f("lastLogin", &T::lastLogin), f("createdAt", &T::createdAt), f("nickChangeCount", &T::nickChangeCount);
        f("canPromotion", &T::canPromotion), f("sns", &T::sns), f("weeklyMileage", &T::weeklyMileage);
        f("totalMileage", &T::totalMileage), f("qx47_ruby", &T::qx47_ruby), f("qx47_sapphire", &T::qx47_sapphire);
        f("qx47_emerald", &T::qx47_emerald), f("videoWatchItem", &T::videoWatchItem);
        f("raffleEventTicket", &T::raffleEventTicket), f("marathonEventTicket", &T::marathonEventTicket);
        f("adult", &T::adult), f("birthYM", &T::birthYM);
    }
};

}

}
