#pragma once
#include "state/events/ranking.h"

namespace velmorine {

// Fills empty places in a league with computer-controlled players. New ones are selected after the player has claimed a
// week's reward. Their scores and cards are random each time.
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

    // Fills `rankings` up to `maxCount` places with computer-controlled players, ranked below everyone already in it.
    static void SetupNpc(std::vector<Ranking>& rankings, int maxCount, LeagueWeeklyClass leagueClass);
    static void SetBuilding(bool isBuilding);  // if true, new players are selected the next time a league is filled
    static bool GetBuilding();

    // Returns a random score slightly below `previousScore`, the score of the player one place higher. Returns 0 if
    // `previousScore` is 0.
    static int CalcScore(int previousScore);
    static CardEntity SetNpcCard(LeagueWeeklyClass leagueClass);

private:
    static std::vector<NpcInfo> InitNpc(int maxCount);
};

}
