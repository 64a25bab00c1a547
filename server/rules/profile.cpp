/*
 * Handles the choice, purchase and award of profile pictures, and the choice of a nation. Bought
 * and awarded pictures are recorded in the shelf `ownedPictures`, while free ones are worked out
 * from the table and the player's level when needed. ChangeProfile() accepts a picture from either
 * source. BuyPicture() and GivePicture() count a picture towards missions only when it is new, so
 * both look in the shelf before they write to it.
 */
#include "profile.h"

#include "missions.h"
#include "network/command/account.h"
#include "records/asset/artists.h"
#include "records/asset/reference.h"
#include "sheets.h"
#include "title_jack.h"

#include <algorithm>

namespace velmorine::server {
namespace {

constexpr Sheet<NationData> nationSheet{"nationdata"};

using Picture = RecentProvide::ProfileEntity;
constexpr Shelf<Picture> ownedPictures{"profileimages"};  // key: picture code

bool IsOnSale(const RequestContext& context, const ProfileData& picture) {
    return picture.sell && picture.paymentType && picture.userLevel <= context.player.level &&
           IsActive(picture, context.now);
}

bool IsFree(const RequestContext& context, const ProfileData& picture) {
    return !picture.sell && !picture.onlyReward && picture.userLevel <= context.player.level;
}

// The game always sends both values, or 0 for one that the player hasn't chosen yet. So 0 and unchanged values are
// ignored.
void ChangeProfile(RequestContext& context, MinusOneAsZero<int64_t> pictureCode, MinusOneAsZero<int32_t> nationCode) {
    network::Player& player = context.player;
    if (pictureCode.value && pictureCode.value != player.profileCode.value_or(0)) {
        const ProfileData& newPicture = context.RequireRow(profilePictureSheet, pictureCode.value);
        Require(IsFree(context, newPicture) || context.Get(ownedPictures, newPicture.code64));
        // While the favourite member is locked, the player can still switch between pictures of
        // the same artist. Without a known current picture there is nothing to compare, so any
        // artist is accepted.
        const ProfileData* oldPicture =
            context.content.Find(profilePictureSheet, int64_t(player.profileCode.value_or(0)));
        Require(!oldPicture || oldPicture->artist == newPicture.artist || !IsFavoriteMemberLocked(context),
                ResponseCode::TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER);
        player.profileCode = newPicture.code64;
    }
    if (nationCode.value && nationCode.value != player.nationCode.value_or(0)) {
        // The keys of the nation table are int16_t. Without this check, 65,946 would be cut to 410
        // and select that nation.
        Require(nationCode.value == int16_t(nationCode.value));
        player.nationCode = context.RequireRow(nationSheet, int16_t(nationCode.value)).code;
    }
}

void BuyPicture(RequestContext& context, int64_t pictureCode) {
    const ProfileData* picture = context.content.Find(profilePictureSheet, pictureCode);
    Require(picture, ResponseCode::CAN_NOT_BUY_PROFILE);
    Require(!context.Get(ownedPictures, pictureCode), ResponseCode::ALREADY_HAVE_PROFILE);
    Require(IsOnSale(context, *picture), ResponseCode::CAN_NOT_BUY_PROFILE);
    // IsOnSale() has made sure that paymentType is set. Pay() rejects the request if the balance
    // is too low, so the picture is recorded only afterwards.
    Pay(context, CurrencyOf(context.RequireRow(itemSheet, *picture->paymentType).category), picture->price);
    context.Put(ownedPictures, pictureCode, Picture{int32_t(pictureCode)});
    AdvanceMissions(context, MissionType::PROFILE_COUNT);
}

// Lists what was bought or given; pictures that are merely free don't appear here.
std::vector<int64_t> ListOwnedPictures(RequestContext& context) {
    std::vector<int64_t> codes;
    for (const Picture& picture : context.All(ownedPictures)) codes.push_back(picture.profileCode);
    return codes;
}

// Gives the demo account one picture that players can buy, and one that they must earn.
void SetUpDemoPictures(RequestContext& context) {
    network::Player& player = context.player;
    if (!player.profileCode) player.profileCode = context.content.Rows(profilePictureSheet).front().code64;
    if (!player.nationCode) player.nationCode = context.content.Rows(nationSheet).front().code;
    // Writes straight to the shelf, so the demo account neither pays nor advances a mission. If
    // the table has no picture of a kind, that kind is skipped.
    for (bool ProfileData::* sourceFlag : {&ProfileData::sell, &ProfileData::onlyReward}) {
        const auto& rows = context.content.Rows(profilePictureSheet);
        const auto firstPicture = std::ranges::find(rows, true, sourceFlag);
        if (firstPicture != rows.end())
            context.Put(ownedPictures, firstPicture->code64, Picture{int32_t(firstPicture->code64)});
    }
}

}

void GivePicture(RequestContext& context, Rewards& rewards, int64_t pictureCode) {
    const Picture picture{int32_t(context.RequireRow(profilePictureSheet, pictureCode).code64)};
    // Must come before the write, after which the picture would always look owned. A duplicate
    // brings no mission progress but still appears in `rewards`.
    if (!context.Get(ownedPictures, pictureCode)) AdvanceMissions(context, MissionType::PROFILE_COUNT);
    context.Put(ownedPictures, pictureCode, picture);
    RecentProvide& reward = rewards.emplace_back();
    reward.item = ItemCategory::Profile, reward.quantity = 1;
    static_cast<Picture&>(reward.context.emplace_back()) = picture;
}

// Several pictures can share one achievement, so the whole table is searched. A picture without an
// achievementCode doesn't match, even if the argument is 0.
void GiveAchievementPictures(RequestContext& context, Rewards& rewards, int64_t achievementCode) {
    for (const ProfileData& picture : context.content.Rows(profilePictureSheet))
        if (picture.achievementCode && picture.achievementCode == achievementCode)
            GivePicture(context, rewards, picture.code64);
}

void AddProfileRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoPictures);
    rules.AddHandler(AccountCommand::changeProfileImage, ChangeProfile);
    rules.AddHandler(AccountCommand::buyProfileImage, BuyPicture);
    rules.AddHandler(AccountCommand::getBuyProfileImage, ListOwnedPictures);
}

}
