#pragma once
#include "basic/game_config.h"
#include "records/asset/cards.h"
#include "records/asset/missions.h"
#include "records/entity/cards.h"
#include "records/entity/events.h"
#include "records/entity/rewards.h"
#include "rules.h"

// The player's currencies, items, experience and cards. The game updates its own copy of these values, so its rules
// must match the server's.
namespace velmorine::server {

using Rewards = std::vector<RecentProvide>;

constexpr Shelf<network::Player> players{"player"};
constexpr Shelf<CardEntity> cards{"cards"};
constexpr Shelf<UnitEntity> units{"units"};

constexpr Sheet<UserLevelData> levelSheet{"userleveldata"};

// Returns a setting from the table gameconfigdata, or `fallback` if it isn't set there.
int64_t Setting(const RequestContext& context, GameConfig key, int64_t fallback);

// Events that change a rule for all players, such as double experience. GameEventValue() returns the value of the
// running event of the given type, or std::nullopt if there is none.
constexpr Shelf<GameEventInfo> gameEvents{"gameevents"};  // added to the database by hand, under `sharedAccountId`
std::optional<int> GameEventValue(const RequestContext& context, GameEventType type);

// Whether this is one of the player's first `days` days. Some features are held back then, so as not to overwhelm new
// players. Always false for the demo account.
bool IsWithinFirstDays(const RequestContext& context, int days);
inline bool IsPlayersFirstDay(const RequestContext& context) { return IsWithinFirstDays(context, 1); }

void LoadPlayer(RequestContext& context);  // also adds headphones that have recharged
void SavePlayer(RequestContext& context);  // does nothing if `context.player` is empty

// Pay() spends the paid part of a currency before the free part. Rejects the request if the player doesn't have enough.
enum class Currency { Diamond, Ruby, RhythmPoint, Headphone, QX47_Ruby, QX47_Sapphire, QX47_Emerald };
Currency CurrencyOf(ItemCategory item);  // rejects the request if the item isn't a currency
int64_t BalanceOf(const RequestContext& context, Currency currency);
void Pay(RequestContext& context, Currency currency, int amount);

// Adds an item to the player's balance and to `rewards`. Only supports items with a balance (see BalanceFieldOf).
void AddToBalance(RequestContext& context, Rewards& rewards, ItemCategory item, int quantity);
void GiveExp(RequestContext& context, Rewards& rewards, int exp);  // may also raise the player's level
void RaiseLevel(RequestContext& context, const UserLevelData& newLevel);
// Sends the cards to the message box instead if they don't all fit into the inventory.
void GiveCards(RequestContext& context, Rewards& rewards, ItemCategory packCategory,
               const std::vector<std::pair<int16_t, CardGrade>>& cardPicks);
CardEntity CreateCard(RequestContext& context, int16_t designCode, CardGrade grade);

}
