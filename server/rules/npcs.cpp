/*
 * Builds the computer-controlled players from the game's tables and looks up profiles by account
 * id. ListNpcs() computes a skill for each table row and derives the level and the favourite
 * card's grade from it, while StableRandom() picks the message and card design from the player's
 * id. A change to the tables or formulas therefore changes these players at once. FindUser()
 * expects the list that ListNpcs() returned.
 */
#include "npcs.h"

#include "cards.h"
#include "records/asset/leagues.h"
#include "records/asset/texts.h"
#include "records/growth/card_growth.h"
#include "sheets.h"

#include <algorithm>
#include <unordered_map>

namespace velmorine::server {
namespace {

constexpr Sheet<NpcData> npcSheet{"npcdata"};

constexpr int16_t korea = 410, japan = 392;
// One row per language: Korean, Japanese, then English for all other nations. ListNpcs() relies on
// this order.
constexpr const char* npcMessages[][6] = {
    {"오늘도 한 곡!", "", "풀콤보 가자", "퇴근길엔 노래", "연습 중이에요", "다 같이 앙코르"},
    {"今日も一曲", "フルコンめざし中", "", "ねむい", "まったり歌ってます", "またライブで！"},
    {"One more song", "", "Off to practice", "Coffee first", "See you at the show", "Singing in the rain"},
};

// Returns the favourite card of a computer-controlled player, with a grade and level that suit their skill.
std::optional<CardEntity> CreateFavoriteCard(const RequestContext& context, const growth::GrowthCurves& curves,
                                             const Npc& npc) {
    const auto& cardRows = context.content.Rows(cardDesignSheet);
    if (cardRows.empty()) return {};
    const CardData& cardData = cardRows[size_t(StableRandom(npc.user.objectId, 1) * double(cardRows.size()))];
    constexpr CardGrade grades[] = {CardGrade::C, CardGrade::B, CardGrade::A, CardGrade::S, CardGrade::R};
    // The whole part of this position picks the grade, and the fraction picks the level within it.
    // A skill of 0.35 gives 1.75: grade B and, with a maxLevel of 30, level 1 + int(22.5) = 23.
    // The skill must stay below 1, or the index would run past `grades`.
    const double gradePosition = npc.skill * std::size(grades);
    CardEntity card{.objectId = npc.user.objectId, .card = cardData.code, .grade = grades[int(gradePosition)]};
    card.growthType = cardData.growthType;
    const CardGradeData* grade = context.content.Find(cardGradeSheet, int16_t(card.grade));
    card.level = grade ? 1 + int((gradePosition - int(gradePosition)) * grade->maxLevel) : 1;
    const CardBalanceData* row = curves.Find(card.growthType, card.grade, card.level);
    if (!row) return {};
    card.exp = row->cardAccrueExp, card.energy = row->energy, card.score = growth::CardScore(*row, cardData.type);
    return card;
}

}

double StableRandom(int64_t id, int64_t seed) {
    uint64_t hash = uint64_t(id) * 0x9E3779B97F4A7C15u + uint64_t(seed) * 0xD1B54A32D192ED03u;
    for (const int shift : {30, 27, 31}) hash = (hash ^ hash >> shift) * 0xBF58476D1CE4E5B9u;
    // Keeps the top 53 bits, as many as a double holds exactly, so the result can't round up to 1.
    return double(hash >> 11) / double(uint64_t{1} << 53);
}

std::vector<Npc> ListNpcs(const RequestContext& context) {
    const auto& rows = context.content.Rows(npcSheet);
    std::unordered_map<TextId, const std::string*> names;
    for (const NpcData& row : rows) names[row.nickname] = nullptr;
    for (const LocaleData& text : context.content.Rows(textSheet))
        if (const auto name = names.find(text.code64); name != names.end()) name->second = &text.koKR;

    const growth::GrowthCurves curves(context.content.Rows(cardGrowthSheet));
    // Takes the last row as the highest level, so the table must be sorted and not empty.
    const int maxLevel = context.content.Rows(levelSheet).back().code;
    std::vector<Npc> npcs;
    for (const NpcData& row : rows) {
        // With 100 rows, code 3 gives 111 % 100 = 11 and a skill of 0.115. The added 0.5 keeps the
        // skill away from both 0 and 1.
        Npc& npc = npcs.emplace_back();
        // Skills are evenly distributed from 0 to 1.
        npc.skill = (double(row.code * 37 % int(rows.size())) + 0.5) / double(rows.size());
        UserEntity& user = npc.user;
        user.objectId = 1 + row.code;
        if (const std::string* name = names[row.nickname]) user.nickname = *name;
        user.level = int16_t(1 + npc.skill * (maxLevel - 1));
        user.nationCode = row.nation, user.profileCode = row.profile;
        const auto& languageMessages = npcMessages[row.nation == korea ? 0 : row.nation == japan ? 1 : 2];
        user.conditionMessage =
            languageMessages[size_t(StableRandom(user.objectId, 0) * double(std::size(languageMessages)))];
        user.favoriteCard = CreateFavoriteCard(context, curves, npc);
    }
    return npcs;
}

std::optional<UserEntity> FindUser(RequestContext& context, const std::vector<Npc>& npcs, int64_t accountId) {
    // The player's own profile comes from the request, because it may hold changes that
    // SavePlayer() hasn't stored yet.
    if (accountId == context.account.id) return context.player;
    const auto npc = std::ranges::find(npcs, accountId, [](const Npc& npc) { return npc.user.objectId; });
    if (npc != npcs.end()) return npc->user;
    return context.store.Get(accountId, players);
}

}
