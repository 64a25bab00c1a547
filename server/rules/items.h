#pragma once
#include "records/entity/users.h"

#include <algorithm>
#include <string_view>

// Items that players can receive. The content builder checks the tables with these functions, so an unsupported item
// fails the build instead of a player's request.
namespace velmorine::server {

// Returns the member of Player that counts this item, or null if there is none.
constexpr int32_t network::Player::* BalanceFieldOf(ItemCategory item) {
    using Player = network::Player;
    switch (item) {
        case ItemCategory::PaidDiamond: return &Player::diamond;
        case ItemCategory::FreeDiamond: return &Player::freeDiamond;
        case ItemCategory::PaidRhythmPoint: return &Player::rhythmPoint;
        case ItemCategory::FreeRhythmPoint: return &Player::freeRhythmPoint;
        case ItemCategory::PaidHeadphone: return &Player::headphone;
        case ItemCategory::FreeHeadphone: return &Player::freeHeadphone;
        case ItemCategory::PaidRuby: return &Player::ruby;
        case ItemCategory::FreeRuby: return &Player::freeRuby;
        case ItemCategory::NicknameChanger: return &Player::nicknameChanger;
        case ItemCategory::PassTicket: return &Player::unlockTicket;
        case ItemCategory::QX47_Ruby: return &Player::qx47_ruby;
        case ItemCategory::QX47_Sapphire: return &Player::qx47_sapphire;
        case ItemCategory::QX47_Emerald: return &Player::qx47_emerald;
        case ItemCategory::VideoWatchItem: return &Player::videoWatchItem;
        case ItemCategory::RaffleEventTicket: return &Player::raffleEventTicket;
        case ItemCategory::MarathonEventItem: return &Player::marathonEventTicket;
        default: return nullptr;
    }
}

// In attendance calendars, the icon determines the reward. Returns the item for an icon, or None if the icon doesn't
// stand for one.
constexpr ItemCategory ItemForIcon(IconCode icon) {
    switch (icon) {
        case 201: return ItemCategory::FreeDiamond;
        case 202: return ItemCategory::FreeRhythmPoint;
        case 203: return ItemCategory::FreeHeadphone;
        case 204: return ItemCategory::FreeRuby;
        case 205: return ItemCategory::PassTicket;
        case 210: return ItemCategory::NicknameChanger;
        case 211: return ItemCategory::VideoWatchItem;
        case 212: return ItemCategory::QX47_Ruby;
        case 213: return ItemCategory::QX47_Sapphire;
        case 214: return ItemCategory::QX47_Emerald;
        case 216: return ItemCategory::CardPackNormal;
        default: return ItemCategory::None;
    }
}

// Whether a table's rewards may be sent with SendMessage(). If so, the content builder only accepts items that such
// messages support: those with a balance (see BalanceFieldOf), and the default card pack of a category. Any new table
// whose rewards are sent this way must be added here.
constexpr bool AreRewardsSentAsMessages(std::string_view sheetName) {
    constexpr std::string_view sheets[] = {
        "achievementdata", "eventleagueweeklyrewarddata",  "leagueweeklyrewarddata",
        "membershipdata",  "marathoneventpointrewarddata", "marathoneventrankingrewarddata",
        "musicgoal",       "raffleeventitemdata",          "rankingeventrewarddata"};
    return std::ranges::count(sheets, sheetName) > 0;
}

}
