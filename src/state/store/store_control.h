#pragma once
#include "records/asset/enums.h"
#include "records/entity/attendance.h"
#include "shell/answer.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

struct InvenExpansion;

enum class StoreTab { Recommend, Diamond, Ruby, RhythmPoint, CardPack, Headphone };

// What the player has bought, and what the stores offer him.
class StoreControl {
public:
    static void Open();
    static Answer<int> GetBuyCount(), GetConditionStoreBuyCount();  // 1000 or EXCEPT
    static inline std::map<int16_t, int64_t> CountMap;              // how often, of what is recommended
    static int64_t FindCount(int16_t code);
    static bool HasRecommended(bool canBeBought);  // offers that are shown, or can still be bought
    static void SetComebackUserData(const std::vector<ComebackUserStoreBuyCount>& counts);

    static inline StoreTab TabType = StoreTab::Recommend;  // that the store shows, when it opens or at once
    static void SetStoreTabType(StoreTab tab);             // announced as TabChanged
    static constexpr const char* TabChanged = "store.tab";

    static inline NewMark IsNewMark{"Store"};  // something is recommended that he has not seen
    static void CheckNewMark();

    // Offers that appear by themselves, once something has happened often enough.
    static void ConditionIncrease(PrintSight sight, ActionType action);  // None: wherever they appear
    static void SetCardLevelConditionItem(int level);                    // a card has reached it

    // More room for cards. The answer is 1000, or why the server refused.
    static Answer<int> BuyCardInvenExpand(const InvenExpansion& product);
};

}
