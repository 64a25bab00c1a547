#pragma once
#include "basic/game_config.h"
#include "records/asset/cards.h"
#include "records/asset/missions.h"
#include "records/entity/cards.h"
#include "records/entity/events.h"
#include "records/entity/rewards.h"
#include "rules.h"

// The player's currencies, items, experience and cards. The game updates its own copy of these values, so both must
// follow the same rules.
namespace velmorine::server {

using Rewards = std::vector<RecentProvide>;

constexpr Shelf<network::Player> players{"player"};
constexpr Shelf<CardEntity> cards{"cards"};
constexpr Shelf<UnitEntity> units{"units"};

constexpr Sheet<UserLevelData> levels{"userleveldata"};

// Returns a value of the configuration, or `fallback` if the content doesn't set it.
int64_t Setting(const RequestContext& context, GameConfig key, int64_t fallback);

// Events that change a rule for all players, such as more experience. GameEventValue returns null if no event of this
// type is running.
constexpr Shelf<GameEventInfo> gameEvents{"gameevents"};  // events added by hand; stored under `sharedAccount`
std::optional<int> GameEventValue(const RequestContext& context, GameEventType type);

// Some features only appear after the first days, to avoid overwhelming new players.
bool IsWithinFirstDays(const RequestContext& context, int days);
inline bool IsPlayersFirstDay(const RequestContext& context) { return IsWithinFirstDays(context, 1); }

void LoadPlayer(RequestContext& context);  // adds the headphones that have recharged meanwhile
void SavePlayer(RequestContext& context);  // does nothing if no player was loaded

// Pay() spends the paid part of a currency before the free part, and rejects the request if there isn't enough.
enum class Currency { Diamond, Ruby, RhythmPoint, Headphone, QX47_Ruby, QX47_Sapphire, QX47_Emerald };
Currency CurrencyOf(ItemCategory item);  // rejects items that aren't a currency
int64_t BalanceOf(const RequestContext& context, Currency currency);
void Pay(RequestContext& context, Currency currency, int amount);

// Gives an item to the player, and adds it to `rewards`.
void Give(RequestContext& context, Rewards& rewards, ItemCategory item, int quantity);
void GiveExp(RequestContext& context, Rewards& rewards, int exp);  // may also raise the player's level
void RaiseLevel(RequestContext& context, const UserLevelData& level);
// If there isn't enough room for the cards, they are sent to the message box.
void GiveCards(RequestContext& context, Rewards& rewards, ItemCategory packCategory,
               const std::vector<std::pair<int16_t, CardGrade>>& cardPicks);
CardEntity CreateCard(RequestContext& context, int16_t designCode, CardGrade grade);

}
