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

constexpr Sheet<NationData> nations{"nationdata"};

using Picture = RecentProvide::ProfileEntity;
constexpr Shelf<Picture> owned{"profileimages"};  // key: picture code

bool IsOnSale(const RequestContext& context, const ProfileData& picture) {
    return picture.sell && picture.paymentType && picture.userLevel <= context.player.level &&
           IsOn(picture, context.now);
}

bool IsFree(const RequestContext& context, const ProfileData& picture) {
    return !picture.sell && !picture.onlyReward && picture.userLevel <= context.player.level;
}

// The game always sends both values, even if only one has changed.
void Change(RequestContext& context, ZeroForNone<int64_t> picture, ZeroForNone<int32_t> nation) {
    network::Player& player = context.player;
    if (picture.value && picture.value != player.profileCode.value_or(0)) {
        const ProfileData& row = context.Row(profilePictures, picture.value);
        Require(IsFree(context, row) || context.Get(owned, row.code64));
        const ProfileData* before = context.content.Find(profilePictures, int64_t(player.profileCode.value_or(0)));
        Require(!before || before->artist == row.artist || !HasTakenSides(context),
                ResponseCode::TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER);
        player.profileCode = row.code64;
    }
    if (nation.value && nation.value != player.nationCode.value_or(0)) {
        Require(nation.value == int16_t(nation.value));
        player.nationCode = context.Row(nations, int16_t(nation.value)).code;
    }
}

void BuyPicture(RequestContext& context, int64_t code) {
    const ProfileData* picture = context.content.Find(profilePictures, code);
    Require(picture, ResponseCode::CAN_NOT_BUY_PROFILE);
    Require(!context.Get(owned, code), ResponseCode::ALREADY_HAVE_PROFILE);
    Require(IsOnSale(context, *picture), ResponseCode::CAN_NOT_BUY_PROFILE);
    Pay(context, MoneyOf(context.Row(items, *picture->paymentType).category), picture->price);
    context.Put(owned, code, Picture{int32_t(code)});
    Count(context, MissionType::PROFILE_COUNT);
}

std::vector<int64_t> Owned(RequestContext& context) {
    std::vector<int64_t> codes;
    for (const Picture& picture : context.All(owned)) codes.push_back(picture.profileCode);
    return codes;
}

// The showcase player owns a bought picture and an earned one.
void ShowPictures(RequestContext& context) {
    network::Player& player = context.player;
    if (!player.profileCode) player.profileCode = context.content.Rows(profilePictures).front().code64;
    if (!player.nationCode) player.nationCode = context.content.Rows(nations).front().code;
    for (bool ProfileData::* kind : {&ProfileData::sell, &ProfileData::onlyReward}) {
        const auto& rows = context.content.Rows(profilePictures);
        const auto first = std::ranges::find(rows, true, kind);
        if (first != rows.end()) context.Put(owned, first->code64, Picture{int32_t(first->code64)});
    }
}

}

void GivePicture(RequestContext& context, Rewards& rewards, int64_t code) {
    const Picture picture{int32_t(context.Row(profilePictures, code).code64)};
    if (!context.Get(owned, code)) Count(context, MissionType::PROFILE_COUNT);
    context.Put(owned, code, picture);
    RecentProvide& reward = rewards.emplace_back();
    reward.item = ItemCategory::Profile, reward.quantity = 1;
    static_cast<Picture&>(reward.context.emplace_back()) = picture;
}

void GivePicturesOf(RequestContext& context, Rewards& rewards, int64_t achievement) {
    for (const ProfileData& picture : context.content.Rows(profilePictures))
        if (picture.achievementCode && picture.achievementCode == achievement)
            GivePicture(context, rewards, picture.code64);
}

void AddProfile(Rules& rules) {
    rules.ForShowcase(ShowPictures);
    rules.On(AccountCommand::changeProfileImage, Change);
    rules.On(AccountCommand::buyProfileImage, BuyPicture);
    rules.On(AccountCommand::getBuyProfileImage, Owned);
}

}
