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

static std::string BuildingKey() { return "npc_create_" + std::to_string(UserControl::ObjectId()) + "_weekly"; }

void NpcControl::SetBuilding(bool isBuilding) { Preferences::SetInt(BuildingKey(), isBuilding ? 1 : 0); }
bool NpcControl::GetBuilding() { return Preferences::GetInt(BuildingKey(), 1) == 1; }

std::vector<NpcControl::NpcInfo> NpcControl::InitNpc(int maxCount) {
    const std::string path = DataFiles::NPC_CACHE_PATH;
    if (!GetBuilding())
        if (auto kept = FileControl::Load<std::vector<NpcInfo>>(path);
            kept && std::ssize(*kept) >= maxCount &&
            std::ranges::all_of(*kept, [](const NpcInfo& npc) { return NpcDataWrapper::GetData(npc.npcDataCode); }))
            return std::move(*kept);

    std::vector<int16_t> codes;
    for (const NpcDesign& npc : NpcDataWrapper::Map()) codes.push_back(npc.data.code);
    std::vector<NpcInfo> drawn;
    if (codes.empty()) return drawn;
    for (int i = 0; i < maxCount; ++i) {
        const int from = i % int(codes.size());  // no repeats until all have been drawn
        std::swap(codes[size_t(from)], codes[size_t(RandomRange(from, int(codes.size())))]);
        drawn.push_back({i, codes[size_t(from)]});
    }
    if (FileControl::Save(path, drawn)) SetBuilding(false);
    return drawn;
}

int NpcControl::CalcScore(int above) {
    return above <= 0 ? 0 : RandomRange(std::min(int(0.95f * float(above)), above), above);
}

CardEntity NpcControl::SetNpcCard(LeagueWeeklyClass league) {
    CardEntity card;
    const auto& all = CardDataWrapper::CardList();
    if (all.empty()) return card;
    card.card = all[size_t(RandomRange(0, int(all.size())))].Code();
    const LeagueClass* rules = LeagueWeeklyInfoDataWrapper::GetData(league);
    const int least = std::clamp(int(rules ? rules->NpcCardMinGrade() : CardGrade::C), 0, int(CardGrade::R));
    card.grade = CardGrade(RandomRange(least, int(CardGrade::N)));
    const CardGradeInfo* grade = CardGradeDataWrapper::GetData(card.grade);
    card.level = int16_t(RandomRange(1, std::max<int>(grade ? grade->data.maxLevel : 1, 1) + 1));
    return card;
}

void NpcControl::SetupNpc(std::vector<Ranking>& ranking, int maxCount, LeagueWeeklyClass league) {
    if (std::ssize(ranking) >= maxCount) return;
    const size_t players = ranking.size();
    const auto isPlayer = [&](const std::string& name) {
        return std::ranges::any_of(ranking | std::views::take(players), [&](auto& of) { return of.Name() == name; });
    };
    for (const NpcInfo& npc : InitNpc(maxCount)) {
        const NpcDesign* design = NpcDataWrapper::GetData(npc.npcDataCode);
        if (std::ssize(ranking) == maxCount) break;
        if (!design || isPlayer(design->Nickname())) continue;  // enough others were drawn
        IUser user;
        user.objectId = -1, user.nickname = design->Nickname();
        user.profileCode = design->Profile(), user.nationCode = npc.nation;
        user.favoriteCard = SetNpcCard(league);
        Ranking place(user);
        place.Score = CalcScore(ranking.empty() ? 0 : ranking.back().Score);
        place.Record = RankingRecord({{0, int(place.Score), 0}});
        ranking.push_back(std::move(place));
    }
    ranking.resize(size_t(maxCount));  // if the table is empty, these places stay empty
    for (size_t i = players; i < ranking.size(); ++i) ranking[i].Rank = int(i);
}

}
