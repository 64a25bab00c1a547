/*
 * Tops up a league ranking with computer-controlled players whose scores fall away from the last
 * entry's. `SetupNpc` takes them from `InitNpc`, which reuses the selection in the cache file
 * until the building flag asks for a new draw, then gives each one a card from `SetNpcCard` and a
 * score from `CalcScore`. The flag lives in the preferences under a key with the player's id.
 */
#include "state/events/npc_control.h"

#include "basic/paths/data_files.h"
#include "foundation/file/file_control.h"
#include "foundation/math/random.h"
#include "foundation/preferences.h"
#include "masterdata/player/user_control.h"
#include "state/cards/card_design.h"
#include "state/cards/card_grades.h"
#include "state/events/league_tables.h"

#include <algorithm>
#include <ranges>

namespace velmorine {

using SystemExtension::RandomRange;

static std::string BuildingFlagKey() { return "npc_create_" + std::to_string(UserControl::ObjectId()) + "_weekly"; }

void NpcControl::SetBuilding(bool isBuilding) { Preferences::SetInt(BuildingFlagKey(), isBuilding ? 1 : 0); }
// A player without a stored flag counts as building, so their first selection is drawn rather than
// loaded.
bool NpcControl::GetBuilding() { return Preferences::GetInt(BuildingFlagKey(), 1) == 1; }

std::vector<NpcControl::NpcInfo> NpcControl::InitNpc(int maxCount) {
    const std::string cachePath = DataFiles::NPC_CACHE_PATH;
    // The cached selection is used only if it is large enough and the table still has a row for
    // each of its codes. A selection of 50 also serves a league of 30, because `SetupNpc` stops
    // once the list is full.
    if (!GetBuilding())
        if (auto storedNpcs = FileControl::Load<std::vector<NpcInfo>>(cachePath);
            storedNpcs && std::ssize(*storedNpcs) >= maxCount &&
            std::ranges::all_of(*storedNpcs,
                                [](const NpcInfo& npc) { return NpcDataWrapper::GetData(npc.npcDataCode); }))
            return std::move(*storedNpcs);

    std::vector<int16_t> npcCodes;
    for (const NpcDesign& npc : NpcDataWrapper::Map()) npcCodes.push_back(npc.data.code);
    std::vector<NpcInfo> npcs;
    if (npcCodes.empty()) return npcs;
    for (int i = 0; i < maxCount; ++i) {
        const int position = i % int(npcCodes.size());  // no repeats until all have been drawn
        // Swaps in a random code from this position or later. With 3 codes and a `maxCount` of 5,
        // the positions are 0, 1, 2, 0, 1.
        std::swap(npcCodes[size_t(position)], npcCodes[size_t(RandomRange(position, int(npcCodes.size())))]);
        npcs.push_back({i, npcCodes[size_t(position)]});
    }
    // If saving fails, the flag stays set and the next call draws again.
    if (FileControl::Save(cachePath, npcs)) SetBuilding(false);
    return npcs;
}

// The upper bound is exclusive: 1000 gives 950 to 999, and 1 gives 0.
int NpcControl::CalcScore(int previousScore) {
    return previousScore <= 0 ? 0
                              : RandomRange(std::min(int(0.95f * float(previousScore)), previousScore), previousScore);
}

CardEntity NpcControl::SetNpcCard(LeagueWeeklyClass leagueClass) {
    CardEntity card;
    const auto& cards = CardDataWrapper::CardList();
    if (cards.empty()) return card;
    card.card = cards[size_t(RandomRange(0, int(cards.size())))].Code();
    const LeagueClass* leagueData = LeagueWeeklyInfoDataWrapper::GetData(leagueClass);
    const int minGrade =
        std::clamp(int(leagueData ? leagueData->NpcCardMinGrade() : CardGrade::C), 0, int(CardGrade::R));
    card.grade = CardGrade(RandomRange(minGrade, int(CardGrade::N)));
    const CardGradeInfo* gradeData = CardGradeDataWrapper::GetData(card.grade);
    // The added 1 makes the maximum level reachable. Without a row for the grade, the level is 1.
    card.level = int16_t(RandomRange(1, std::max<int>(gradeData ? gradeData->data.maxLevel : 1, 1) + 1));
    return card;
}

void NpcControl::SetupNpc(std::vector<Ranking>& rankings, int maxCount, LeagueWeeklyClass leagueClass) {
    if (std::ssize(rankings) >= maxCount) return;
    const size_t playerCount = rankings.size();
    const auto isNameTaken = [&](const std::string& name) {
        return std::ranges::any_of(rankings | std::views::take(playerCount),
                                   [&](auto& entry) { return entry.Name() == name; });
    };
    for (const NpcInfo& npc : InitNpc(maxCount)) {
        const NpcDesign* design = NpcDataWrapper::GetData(npc.npcDataCode);
        if (std::ssize(rankings) == maxCount) break;
        if (!design || isNameTaken(design->Nickname())) continue;  // there are usually spares, as `maxCount` were drawn
        IUser user;
        user.objectId = -1, user.nickname = design->Nickname();
        user.profileCode = design->Profile(), user.nationCode = npc.nation;
        user.favoriteCard = SetNpcCard(leagueClass);
        Ranking entry(user);
        // Each score builds on the entry above it, so `rankings` must arrive with its lowest score
        // last.
        entry.Score = CalcScore(rankings.empty() ? 0 : rankings.back().Score);
        entry.Record = RankingRecord({{0, int(entry.Score), 0}});
        rankings.push_back(std::move(entry));
    }
    rankings.resize(size_t(maxCount));  // the last places stay empty if there weren't enough players
    // Entries that were already in the list keep their `Rank`.
    for (size_t i = playerCount; i < rankings.size(); ++i) rankings[i].Rank = int(i);
}

}
