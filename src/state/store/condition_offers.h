#pragma once
#include "masterdata/tables/product.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/offers.h"
#include "state/store/store_product.h"

namespace velmorine {

// An offer that can pop up after certain player actions, such as completing several songs or reaching a level.
struct ConditionOffer : StoreProduct<ConditionStoreData> {
    explicit ConditionOffer(const ConditionStoreData& data);
    const std::vector<PackageItem> PackageItems;

    velmorine::PrintSight PrintSight() const { return data.printSight; }
    velmorine::ActionType ActionType() const { return data.actionType; }
    int MaxActionCount() const { return data.actionCount; }
    int MaxDayCount() const { return data.dayCount; }
    int LimitedDay() const { return data.limitedDay; }
    int LimitedCount() const { return data.limitedCount; }  // purchase limit if IsLimited(); 0 if unlimited
    bool IsLimited() const { return data.isLimited; }       // if false, the offer can only be bought once
    const std::string& Subject() const { return LocaleControl::GetString(data.popupSubject); }
    const std::string& Description() const { return LocaleControl::GetString(data.storeDescription); }
    const std::string& DetailDescription() const { return LocaleControl::GetString(data.productDescription); }
    int CardQuantity() const { return AssetControl::GetCardQuantity(PackageItems); }
    WWWFile::DownloadPath ProductImagePath() const;

    // The end of the offer. If `LimitedDay` is set, this is at most that many days after the account was created.
    DateTime EndAt() const;
    bool IsDisplayed(DateTime now) const;

    // These counters are stored on the device, separately for each account. They count how many times the player has
    // performed the action, and how many times the offer has been shown, since OpenTime(). For card-level offers,
    // ActionCount is the highest level set by StoreControl::SetCardLevelConditionItem() instead, and is never reset.
    // Player-level offers don't use it.
    int ActionCount() const, DayCount() const;
    void SetActionCount(int count), SetDayCount(int count);
    bool ResetIfNewDay(DateTime now);  // if a new day has begun, resets DayCount and returns true
    DateTime OpenTime();               // start of the counting period
    void SetOpenTime(DateTime time);
    bool IsAvailable() const;  // false once the server has reported the offer as unavailable
    void SetAvailable(bool isAvailable);
};

class ConditionStoreDataWrapper : public TableView<ConditionStoreData, ConditionOffer> {
public:
    static std::vector<ConditionOffer*> HideList();  // offers outside their DisplayTerm() at the last list update
};

}
