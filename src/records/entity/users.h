#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"

namespace velmorine {

// A player's public data.
struct UserEntity {
    int64_t objectId = 0;
    std::string nickname, conditionMessage;
    int16_t level = 0;
    std::optional<int16_t> nationCode;
    std::optional<int64_t> profileCode;
    std::optional<CardEntity> favoriteCard;
    static void Fields(auto& field) {
        using T = UserEntity;
        field("objectID", &T::objectId), field("nickname", &T::nickname);
        field("conditionMessage", &T::conditionMessage), field("level", &T::level), field("nation", &T::nationCode);
        field("profileImage", &T::profileCode), field("mainCard", &T::favoriteCard);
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
    static void Fields(auto& field) {
        using T = Player;
        UserEntity::Fields(field);
        field("device", &T::device), field("language", &T::language), field("tutorialStep", &T::tutorialStep);
        field("exp", &T::exp), field("cardInvenExpandCount", &T::cardInvenExpandCount);
        field("maxCardInvenCount", &T::maxCardInvenCount), field("ruby", &T::ruby), field("freeRuby", &T::freeRuby);
        field("diamond", &T::diamond), field("freeDiamond", &T::freeDiamond), field("rhythmPoint", &T::rhythmPoint);
        field("freeRhythmPoint", &T::freeRhythmPoint), field("headphone", &T::headphone);
        field("freeHeadphone", &T::freeHeadphone), field("nicknameChanger", &T::nicknameChanger);
        field("unlockTicket", &T::unlockTicket), field("lastHeadphoneCharge", &T::lastHeadphoneCharge);
        field("lastLogin", &T::lastLogin), field("createdAt", &T::createdAt);
        field("nickChangeCount", &T::nickChangeCount), field("canPromotion", &T::canPromotion), field("sns", &T::sns);
        field("weeklyMileage", &T::weeklyMileage), field("totalMileage", &T::totalMileage);
        field("qx47_ruby", &T::qx47_ruby), field("qx47_sapphire", &T::qx47_sapphire);
        field("qx47_emerald", &T::qx47_emerald), field("videoWatchItem", &T::videoWatchItem);
        field("raffleEventTicket", &T::raffleEventTicket), field("marathonEventTicket", &T::marathonEventTicket);
        field("adult", &T::adult), field("birthYM", &T::birthYM);
    }
};

}

}
