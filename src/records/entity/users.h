#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"

namespace velmorine {

// A player's profile, which other players can see.
struct UserEntity {
    int64_t objectId = 0;
    std::string nickname, conditionMessage;
    int16_t level = 0;
    std::optional<int16_t> nationCode;
    std::optional<int64_t> profileCode;
    std::optional<CardEntity> favoriteCard;
    static void VisitFields(auto& visit) {
        using T = UserEntity;
        visit("objectID", &T::objectId), visit("nickname", &T::nickname);
        visit("conditionMessage", &T::conditionMessage), visit("level", &T::level), visit("nation", &T::nationCode);
        visit("profileImage", &T::profileCode), visit("mainCard", &T::favoriteCard);
    }
};

using IUser = UserEntity;

namespace network {  // avoids a name clash with the Player class of the tests

// A player's account data. Paid diamonds, for example, are counted separately from free ones.
struct Player : UserEntity {
    Device device{};
    Language language{};
    TutorialStep tutorialStep{};
    int32_t exp = 0, cardInvenExpandCount = 0, maxCardInvenCount = 0;
    int32_t ruby = 0, freeRuby = 0, diamond = 0, freeDiamond = 0, rhythmPoint = 0, freeRhythmPoint = 0;
    int32_t headphone = 0, freeHeadphone = 0;
    int32_t nicknameChanger = 0, unlockTicket = 0;
    UnixMs lastHeadphoneCharge = 0, lastLogin = 0, createdAt = 0;
    int32_t nickChangeCount = 0;  // if 0, the next nickname change is free
    bool canPromotion = false;
    PlatformChannel sns{};
    int64_t weeklyMileage = 0, totalMileage = 0;
    int32_t qx47_ruby = 0, qx47_sapphire = 0, qx47_emerald = 0, videoWatchItem = 0, raffleEventTicket = 0;
    int32_t marathonEventTicket = 0;
    bool adult = false;
    std::optional<int32_t> birthYM;
    static void VisitFields(auto& visit) {
        using T = Player;
        UserEntity::VisitFields(visit);
        visit("device", &T::device), visit("language", &T::language), visit("tutorialStep", &T::tutorialStep);
        visit("exp", &T::exp), visit("cardInvenExpandCount", &T::cardInvenExpandCount);
        visit("maxCardInvenCount", &T::maxCardInvenCount), visit("ruby", &T::ruby), visit("freeRuby", &T::freeRuby);
        visit("diamond", &T::diamond), visit("freeDiamond", &T::freeDiamond), visit("rhythmPoint", &T::rhythmPoint);
        visit("freeRhythmPoint", &T::freeRhythmPoint), visit("headphone", &T::headphone);
        visit("freeHeadphone", &T::freeHeadphone), visit("nicknameChanger", &T::nicknameChanger);
        visit("unlockTicket", &T::unlockTicket), visit("lastHeadphoneCharge", &T::lastHeadphoneCharge);
        visit("lastLogin", &T::lastLogin), visit("createdAt", &T::createdAt);
        visit("nickChangeCount", &T::nickChangeCount), visit("canPromotion", &T::canPromotion), visit("sns", &T::sns);
        visit("weeklyMileage", &T::weeklyMileage), visit("totalMileage", &T::totalMileage);
        visit("qx47_ruby", &T::qx47_ruby), visit("qx47_sapphire", &T::qx47_sapphire);
        visit("qx47_emerald", &T::qx47_emerald), visit("videoWatchItem", &T::videoWatchItem);
        visit("raffleEventTicket", &T::raffleEventTicket), visit("marathonEventTicket", &T::marathonEventTicket);
        visit("adult", &T::adult), visit("birthYM", &T::birthYM);
    }
};

}

}
