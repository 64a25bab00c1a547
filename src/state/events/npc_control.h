#pragma once
#include "state/events/ranking.h"

namespace velmorine {

// Fills empty places in a league with computer-controlled players. They stay the same until the player claims the
// week's reward, but their scores and cards are chosen at random each time.
class NpcControl {
public:
    struct NpcInfo {  // a selected player, as stored in the file "np.json"
        int32_t index = 0;
        int16_t npcDataCode = 0, nation = 0;
        static void VisitFields(auto& visit) {
            visit("index", &NpcInfo::index), visit("npcDataCode", &NpcInfo::npcDataCode),
                visit("nation", &NpcInfo::nation);
        }
    };

    // Adds computer-controlled players below the others until there are `maxCount`, in descending order of score.
    static void SetupNpc(std::vector<Ranking>& ranking, int maxCount, LeagueWeeklyClass league);
    static void SetBuilding(bool isBuilding);  // true to select new players when a league is next filled
    static bool GetBuilding();

    // Returns a random score slightly below `previousScore`, the score one place higher, or 0 if that is 0.
    static int CalcScore(int previousScore);
    static CardEntity SetNpcCard(LeagueWeeklyClass league);

private:
    static std::vector<NpcInfo> InitNpc(int maxCount);
};

}
