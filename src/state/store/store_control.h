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
struct RecommendedProduct;
struct RhythmPointProduct;
struct RubyProduct;

enum class StoreTab { Recommend, Diamond, Ruby, RhythmPoint, CardPack, Headphone };

// Purchases in the store, purchase counts, and offers that pop up.
class StoreControl {
public:
    static void Open(), Close();  // called on sign-in and sign-out
    static inline bool IsOpened = false;

    // These functions buy products with in-game currencies. If the player can't afford the product, they return
    // NOT_ENOUGH_DIAMOND, _RHYTHM_POINT or _RUBY without sending a request. Only BuyCardInvenExpand() leaves this check
    // to the server.
    //     const Purchase purchase = co_await StoreControl::BuyRuby(*product);
    static Answer<Purchase> BuyRecommend(const RecommendedProduct& product);
    static Answer<Purchase> BuyCardPack(const CardPackProduct& product);
    static Answer<Purchase> BuyRuby(const RubyProduct& product);
    static Answer<Purchase> BuyRhythmPoint(const RhythmPointProduct& product);
    static Answer<Purchase> BuyHeadphone(const HeadphoneProduct& product);
    static Answer<int> BuyCardInvenExpand(const InvenExpansion& product);

    // Purchases that count towards the purchase limits of the following products. The counts are loaded from the
    // server, but code that sells a product must also update them:
    //     ++StoreControl::CountMap[product.Code()];
    using Counts = std::map<int16_t, int64_t>;
    static inline Counts CountMap;              // recommended products
    static inline Counts ConditionCountMap;     // offers that pop up after certain player actions
    static inline Counts ComebackUserCountMap;  // offers for returning players
    static int64_t FindCount(int16_t code) { return GetCount(CountMap, code); }
    static int64_t FindConditionCount(int16_t code) { return GetCount(ConditionCountMap, code); }
    static int64_t FindComebackUserCount(int16_t code) { return GetCount(ComebackUserCountMap, code); }
    static int64_t FindLimitedCount(int16_t code);                  // remaining stock, shared by all players
    static Answer<int> GetBuyCount(), GetConditionStoreBuyCount();  // returns OK or EXCEPT, like the next two functions
    static Answer<int> GetLimitedBuyCount();                        // loads the remaining stock
    static Answer<int> GetPurchaseEvent();                          // loads the number of purchases in diamond events
    static inline bool HasPurchaseEvents = false;                   // true once GetPurchaseEvent() has succeeded
    static void SetLimitedData(const std::vector<LimitedBuyCount>& counts);
    static void SetComebackUserData(const std::vector<ComebackUserStoreBuyCount>& counts);

    // If `onlyPurchasable` is true, ignores products whose purchase limit the player has reached.
    static bool HasRecommendedProduct(bool onlyPurchasable);
    static bool IsExistLimitedItem();  // whether a recommended product has limited stock
    static std::vector<WWWFile::DownloadPath> GetMembershipImagesPath();

    static inline StoreTab TabType = StoreTab::Recommend;  // the selected tab of the store
    static void SetStoreTabType(StoreTab tab);             // also notifies listeners of TabChanged
    static constexpr const char* TabChanged = "store.tab";

    static inline NewMark IsNewMark{"Store"};  // the badge for new recommended products
    static void CheckNewMark();

    // Offers that pop up after certain player actions. ConditionIncrease() counts such an action. Unless `sight` is
    // None, it ignores offers for other screens.
    static void ConditionIncrease(PrintSight sight, ActionType action);
    static void SetCardLevelConditionItem(int level);                 // call this when a card has reached `level`
    static std::vector<ConditionOffer*> GetConditionStoreItemList();  // offers to show in the current scene
    static bool CheckConditionStoreItem(const ConditionOffer& offer);
    static inline std::set<int16_t> BuyConditionItemMap;  // bought since the popup opened; limited ones stay visible
    // Asks the server whether the offers are still available and marks those that aren't.
    static Answer<int> IsAvailablePopupStore(const std::vector<ConditionOffer*>& offers);

    // The player can hide these popup offers until the end of the day, according to the device's clock.
    static bool IsAvailableConditionStore(), IsAvailableComebackUserStore();
    static void HideConditionStoreToday(), HideComebackUserStoreToday();

private:
    static int64_t GetCount(const Counts& counts, int16_t code) {
        const auto found = counts.find(code);
        return found == counts.end() ? 0 : found->second;
    }
    static inline Counts remainingStock_;
};

}
