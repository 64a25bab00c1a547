/*
 * Profile and account data of players. UserEntity is the public part, which ranking rows and the
 * account record both build on, so a member added to it appears in all of them. Player adds the
 * private part: currencies, tickets, settings and times. Both list their keys in VisitFields, and
 * Player's calls the one of its base, so profile and account keys share one level.
 */
#pragma once
#include "records/asset/row.h"
#include "records/entity/cards.h"

namespace velmorine {

// A player's profile, which other players can see.
struct UserEntity {
    int64_t objectId = 0;
    std::string nickname, conditionMessage;
    int16_t level = 0;
    // The optional members keep "not set" apart from 0, which could otherwise pass for a real
    // code.
    std::optional<int16_t> nationCode;
    std::optional<int64_t> profileCode;
    // The card is held by value, not by id. Copying a user copies it too, and it does not follow
    // later changes to the player's own copy of that card.
    std::optional<CardEntity> favoriteCard;
    static void VisitFields(auto& visit) {
        using Self = UserEntity;
        visit("objectID", &Self::objectId), visit("nickname", &Self::nickname);
        visit("conditionMessage", &Self::conditionMessage), visit("level", &Self::level);
        // These three keys differ from their members: "nation", "profileImage" and "mainCard".
        visit("nation", &Self::nationCode), visit("profileImage", &Self::profileCode);
        visit("mainCard", &Self::favoriteCard);
    }
};

using IUser = UserEntity;

namespace network {  // avoids a name clash with the Player class of the tests

// A player's account data. Paid and free items, such as diamonds, are counted separately.
struct Player : UserEntity {
    Device device{};
    Language language{};
    TutorialStep tutorialStep{};
    int32_t exp = 0, cardInvenExpandCount = 0, maxCardInvenCount = 0;
    // What the player can spend is the sum of a pair: `ruby` 30 and `freeRuby` 20 make 50. Reading
    // only one of them understates the balance.
    int32_t ruby = 0, freeRuby = 0, diamond = 0, freeDiamond = 0, rhythmPoint = 0, freeRhythmPoint = 0;
    int32_t headphone = 0, freeHeadphone = 0;
    int32_t nicknameChanger = 0, unlockTicket = 0;
    UnixMs lastHeadphoneCharge = 0, lastLogin = 0, createdAt = 0;
    // Counts changes already made, so it must be loaded before a price is shown; the default 0
    // would look like a free change.
    int32_t nickChangeCount = 0;  // if 0, the next nickname change is free
    bool canPromotion = false;
    PlatformChannel sns{};
    int64_t weeklyMileage = 0, totalMileage = 0;
    int32_t qx47_ruby = 0, qx47_sapphire = 0, qx47_emerald = 0, videoWatchItem = 0, raffleEventTicket = 0;
    int32_t marathonEventTicket = 0;
    bool adult = false;
    // Empty means that no value is stored, so check it before use and do not treat a missing value
    // as 0.
    std::optional<int32_t> birthYM;
    static void VisitFields(auto& visit) {
        using Self = Player;
        // Must stay, or the account would load without object id and nickname, the two values that
        // isMe compares.
        UserEntity::VisitFields(visit);
        visit("device", &Self::device), visit("language", &Self::language), visit("tutorialStep", &Self::tutorialStep);
        visit("exp", &Self::exp), visit("cardInvenExpandCount", &Self::cardInvenExpandCount);
        visit("maxCardInvenCount", &Self::maxCardInvenCount), visit("ruby", &Self::ruby);
        visit("freeRuby", &Self::freeRuby), visit("diamond", &Self::diamond), visit("freeDiamond", &Self::freeDiamond);
        visit("rhythmPoint", &Self::rhythmPoint), visit("freeRhythmPoint", &Self::freeRhythmPoint);
        visit("headphone", &Self::headphone), visit("freeHeadphone", &Self::freeHeadphone);
        visit("nicknameChanger", &Self::nicknameChanger), visit("unlockTicket", &Self::unlockTicket);
        visit("lastHeadphoneCharge", &Self::lastHeadphoneCharge), visit("lastLogin", &Self::lastLogin);
        visit("createdAt", &Self::createdAt), visit("nickChangeCount", &Self::nickChangeCount);
        visit("canPromotion", &Self::canPromotion), visit("sns", &Self::sns);
        visit("weeklyMileage", &Self::weeklyMileage), visit("totalMileage", &Self::totalMileage);
        // A member added above stays at its default until it is also visited here, and the
        // compiler does not point out the omission.
        visit("qx47_ruby", &Self::qx47_ruby), visit("qx47_sapphire", &Self::qx47_sapphire);
        visit("qx47_emerald", &Self::qx47_emerald), visit("videoWatchItem", &Self::videoWatchItem);
        visit("raffleEventTicket", &Self::raffleEventTicket), visit("marathonEventTicket", &Self::marathonEventTicket);
        visit("adult", &Self::adult), visit("birthYM", &Self::birthYM);
    }
};

}

}
