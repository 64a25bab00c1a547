#pragma once
#include "engine_ext/remote/download_path.h"
#include "records/asset/enums.h"
#include "records/entity/attendance.h"
#include "records/entity/stores.h"
#include "shell/answer.h"
#include "state/new_mark.h"
#include "state/store/purchase.h"

#include <map>
#include <set>

namespace velmorine {

struct CardPackProduct;
struct ConditionOffer;
struct HeadphoneProduct;
struct InvenExpansion;
struct Recommended;
struct RhythmPointProduct;
struct RubyProduct;

enum class StoreTab { Recommend, Diamond, Ruby, RhythmPoint, CardPack, Headphone };

// What the player has bought, and what the stores offer him.
class StoreControl {
public:
    static void Open(), Close();  // with each sign-in
    static inline bool IsOpened = false;

    // Purchases with the currencies of the game. Who has too little is told so without asking the server
    // (NOT_ENOUGH_DIAMOND, _RHYTHM_POINT, _RUBY).
    //     const Purchase bought = co_await StoreControl::BuyRuby(*product);
    static Answer<Purchase> BuyRecommend(const Recommended& product);
    static Answer<Purchase> BuyCardPack(const CardPackProduct& product);
    static Answer<Purchase> BuyRuby(const RubyProduct& product);
    static Answer<Purchase> BuyRhythmPoint(const RhythmPointProduct& product);
    static Answer<Purchase> BuyHeadphone(const HeadphoneProduct& product);
    static Answer<int> BuyCardInvenExpand(const InvenExpansion& product);  // more room for cards

    // How often he has bought what is limited. The server tells it at sign-in; who sells something counts on:
    //     ++StoreControl::CountMap[product.Code()];
    using Counts = std::map<int16_t, int64_t>;
    static inline Counts CountMap;              // of what is recommended
    static inline Counts ConditionCountMap;     // of offers that appear by themselves
    static inline Counts ComebackUserCountMap;  // of offers for returning players
    static int64_t FindCount(int16_t code) { return Find(CountMap, code); }
    static int64_t FindConditionCount(int16_t code) { return Find(ConditionCountMap, code); }
    static int64_t FindComebackUserCount(int16_t code) { return Find(ComebackUserCountMap, code); }
    static int64_t FindLimitedCount(int16_t code);                  // what is left of it for all players
    static Answer<int> GetBuyCount(), GetConditionStoreBuyCount();  // 1000 or EXCEPT, as the next two
    static Answer<int> GetLimitedBuyCount();                        // asks the server what is left
    static Answer<int> GetPurchaseEvent();                          // and what he has bought of diamond events
    static inline bool HasPurchaseEvents = false;                   // it has told that since the sign-in
    static void SetLimitedData(const std::vector<LimitedBuyCount>& counts);
    static void SetComebackUserData(const std::vector<ComebackUserStoreBuyCount>& counts);

    static bool HasRecommended(bool canBeBought);  // offers that are shown, or can still be bought
    static bool IsExistLimitedItem();              // one of them is limited for all players together
    static std::vector<WWWFile::DownloadPath> GetMembershipImagesPath();

    static inline StoreTab TabType = StoreTab::Recommend;  // that the store shows, when it opens or at once
    static void SetStoreTabType(StoreTab tab);             // announced as TabChanged
    static constexpr const char* TabChanged = "store.tab";

    static inline NewMark IsNewMark{"Store"};  // something is recommended that he has not seen
    static void CheckNewMark();

    // Offers that appear by themselves, once something has happened often enough.
    static void ConditionIncrease(PrintSight sight, ActionType action);  // None: wherever they appear
    static void SetCardLevelConditionItem(int level);                    // a card has reached it
    static std::vector<ConditionOffer*> GetConditionStoreItemList();     // for the scene that is open
    static bool CheckConditionStoreItem(const ConditionOffer& offer);
    static inline std::set<int16_t> BuyConditionItemMap;  // bought while they are on the screen, where they stay
    static Answer<int> IsAvailablePopupStore(const std::vector<ConditionOffer*>& offers);  // asks the server

    // Until the device's next day, he may have said that he will not see them. Set: not today.
    static bool IsAvailableConditionStore(), IsAvailableComebackUserStore();
    static void HideConditionStoreToday(), HideComebackUserStoreToday();

private:
    static int64_t Find(const Counts& counts, int16_t code) {
        const auto found = counts.find(code);
        return found == counts.end() ? 0 : found->second;
    }
    static inline Counts limited_;
};

}
