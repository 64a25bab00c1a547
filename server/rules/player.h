#pragma once
#include "basic/game_config.h"
#include "records/asset/cards.h"
#include "records/asset/missions.h"
#include "records/entity/cards.h"
#include "records/entity/events.h"
#include "records/entity/rewards.h"
#include "rules.h"

// What a player has, and how it grows and shrinks. The game does the same sums for itself.
namespace velmorine::server {

using Rewards = std::vector<RecentProvide>;

constexpr Shelf<network::Player> players{"player"};
constexpr Shelf<CardEntity> cards{"cards"};
constexpr Shelf<UnitEntity> units{"units"};

constexpr Sheet<UserLevelData> levels{"userleveldata"};

// A value of the configuration, or the game's own where the content does not set it.
int64_t Setting(const Visit& visit, GameConfig key, int64_t otherwise);

// Times in which rules differ for everybody. None: there is no such event now.
constexpr Shelf<GameEventInfo> gameEvents{"gameevents"};  // of the account 0
std::optional<int> ValueOfEvent(const Visit& visit, GameEventType type);

// What is new comes little by little: on the first day there is enough to look at.
bool IsInFirstDays(const Visit& visit, int days);
inline bool IsFirstDay(const Visit& visit) { return IsInFirstDays(visit, 1); }

void LoadPlayer(Visit& visit);  // with the headphones that have come back since
void SavePlayer(Visit& visit);  // if he was loaded, and anything has changed

// A currency's paid part goes first. Refuses if there is not enough.
enum class Money { Diamond, Ruby, RhythmPoint, Headphone, QX47_Ruby, QX47_Sapphire, QX47_Emerald };
Money MoneyOf(ItemCategory item);  // refuses what nobody can pay with
int64_t Has(const Visit& visit, Money money);
void Pay(Visit& visit, Money money, int amount);

// Each gives it, and says so in the rewards that the answer lists.
void Give(Visit& visit, Rewards& rewards, ItemCategory item, int quantity);
void GiveExp(Visit& visit, Rewards& rewards, int exp);  // and what the new level brings
void RiseTo(Visit& visit, const UserLevelData& level);
// Cards that find no room wait in the message box.
void GiveCards(Visit& visit, Rewards& rewards, ItemCategory pack,
               const std::vector<std::pair<int16_t, CardGrade>>& which);
CardEntity NewCard(Visit& visit, int16_t code, CardGrade grade);

}
