#pragma once
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"
#include "state/store/store_product.h"

namespace velmorine {

// An offer that appears by itself once the player has done something often enough (StoreControl::ConditionIncrease).
// What was counted for it is kept on the device, for each account.
struct ConditionOffer : StoreProduct<ConditionStoreData> {
    explicit ConditionOffer(const ConditionStoreData& data);
    const std::vector<PackageItem> PackageItems;

    velmorine::PrintSight PrintSight() const { return data.printSight; }
    velmorine::ActionType ActionType() const { return data.actionType; }
    int MaxActionCount() const { return data.actionCount; }
    int MaxDayCount() const { return data.dayCount; }
    int LimitedDay() const { return data.limitedDay; }
    int LimitedCount() const { return data.limitedCount; }  // 0: no limit
    bool IsLimited() const { return data.isLimited; }       // stays once it was bought
    const std::string& Subject() const { return LocaleControl::GetString(data.popupSubject); }
    const std::string& Description() const { return LocaleControl::GetString(data.storeDescription); }
    const std::string& DetailDescription() const { return LocaleControl::GetString(data.productDescription); }
    int CardQuantity() const { return AssetControl::GetCardQuantity(PackageItems); }
    WWWFile::DownloadPath ProductImagePath() const;

    DateTime EndAt() const;                // of its period or of the player's first days, whichever is earlier
    bool IsDisplayed(DateTime now) const;  // within both

    // Of its counting day, which begins with the first time that something happens:
    int ActionCount() const, DayCount() const;  // how often it happened, and how often the offer was shown
    void SetActionCount(int count), SetDayCount(int count);
    bool BeginDay(DateTime now);  // false if it goes on
    DateTime OpenTime();          // when it began: now, if nobody has asked before
    void SetOpenTime(DateTime time);
    bool IsAvailable() const;  // the server still sells it
    void SetAvailable(bool isAvailable);
};

class ConditionStoreDataWrapper : public TableView<ConditionStoreData, ConditionOffer> {
public:
    static std::vector<ConditionOffer*> HideList();  // those whose period had not begun, or was over, at that update
};

}
