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

bool IsOnSale(const Visit& visit, const ProfileData& picture) {
    return picture.sell && picture.paymentType && picture.userLevel <= visit.player.level && IsOn(picture, visit.now);
}

bool IsFree(const Visit& visit, const ProfileData& picture) {
    return !picture.sell && !picture.onlyReward && picture.userLevel <= visit.player.level;
}

// The game always sends both values, even if only one has changed.
void Change(Visit& visit, ZeroForNone<int64_t> picture, ZeroForNone<int32_t> nation) {
    network::Player& player = visit.player;
    if (picture.value && picture.value != player.profileCode.value_or(0)) {
        const ProfileData& row = visit.Row(profilePictures, picture.value);
        Demand(IsFree(visit, row) || visit.Get(owned, row.code64));
        const ProfileData* before = visit.content.Find(profilePictures, int64_t(player.profileCode.value_or(0)));
        Demand(!before || before->artist == row.artist || !HasTakenSides(visit),
               ResponseCode::TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER);
        player.profileCode = row.code64;
    }
    if (nation.value && nation.value != player.nationCode.value_or(0)) {
        Demand(nation.value == int16_t(nation.value));
        player.nationCode = visit.Row(nations, int16_t(nation.value)).code;
    }
}

void BuyPicture(Visit& visit, int64_t code) {
    const ProfileData* picture = visit.content.Find(profilePictures, code);
    Demand(picture, ResponseCode::CAN_NOT_BUY_PROFILE);
    Demand(!visit.Get(owned, code), ResponseCode::ALREADY_HAVE_PROFILE);
    Demand(IsOnSale(visit, *picture), ResponseCode::CAN_NOT_BUY_PROFILE);
    Pay(visit, MoneyOf(visit.Row(items, *picture->paymentType).category), picture->price);
    visit.Put(owned, code, Picture{int32_t(code)});
    Count(visit, MissionType::PROFILE_COUNT);
}

std::vector<int64_t> Owned(Visit& visit) {
    std::vector<int64_t> codes;
    for (const Picture& picture : visit.All(owned)) codes.push_back(picture.profileCode);
    return codes;
}

// The showcase player owns a bought picture and an earned one.
void ShowPictures(Visit& visit) {
    network::Player& player = visit.player;
    if (!player.profileCode) player.profileCode = visit.content.Rows(profilePictures).front().code64;
    if (!player.nationCode) player.nationCode = visit.content.Rows(nations).front().code;
    for (bool ProfileData::* kind : {&ProfileData::sell, &ProfileData::onlyReward}) {
        const auto& rows = visit.content.Rows(profilePictures);
        const auto first = std::ranges::find(rows, true, kind);
        if (first != rows.end()) visit.Put(owned, first->code64, Picture{int32_t(first->code64)});
    }
}

}

void GivePicture(Visit& visit, Rewards& rewards, int64_t code) {
    const Picture picture{int32_t(visit.Row(profilePictures, code).code64)};
    if (!visit.Get(owned, code)) Count(visit, MissionType::PROFILE_COUNT);
    visit.Put(owned, code, picture);
    RecentProvide& reward = rewards.emplace_back();
    reward.item = ItemCategory::Profile, reward.quantity = 1;
    static_cast<Picture&>(reward.context.emplace_back()) = picture;
}

void GivePicturesOf(Visit& visit, Rewards& rewards, int64_t achievement) {
    for (const ProfileData& picture : visit.content.Rows(profilePictures))
        if (picture.achievementCode && picture.achievementCode == achievement)
            GivePicture(visit, rewards, picture.code64);
}

void AddProfile(Rules& rules) {
    rules.ForShowcase(ShowPictures);
    rules.On(AccountCommand::changeProfileImage, Change);
    rules.On(AccountCommand::buyProfileImage, BuyPicture);
    rules.On(AccountCommand::getBuyProfileImage, Owned);
}

}
