#pragma once
#include "state/events/ranking.h"

namespace velmorine {

// Fills the places of a league that no player holds. Who they are stays for a week; what they have reached, and the
// cards that they show, are drawn anew each time.
class NpcControl {
public:
    struct NpcInfo {  // one who was drawn, as the file "np.json" keeps him
        int32_t index = 0;
        int16_t npcDataCode = 0, nation = 0;
        static void Fields(auto& f) {
            f("index", &NpcInfo::index), f("npcDataCode", &NpcInfo::npcDataCode), f("nation", &NpcInfo::nation);
        }
    };

    // Adds them behind the others, the best first, up to `maxCount`.
    static void SetupNpc(std::vector<Ranking>& ranking, int maxCount, LeagueWeeklyClass league);
    static void SetBuilding(bool isBuilding);  // others are drawn for the player's next league
    static bool GetBuilding();

    static int CalcScore(int above);  // a little less than that of the one above
    static CardEntity SetNpcCard(LeagueWeeklyClass league);

private:
    static std::vector<NpcInfo> InitNpc(int maxCount);
};

}
