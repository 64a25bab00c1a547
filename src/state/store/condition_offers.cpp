/*
 * Keeps the state of pop-up offers and works out when they run. Counters, opening time and
 * availability live in Preferences rather than in the offer objects, under keys with the account
 * and offer code. The end of an offer follows from its term and, where a day limit is set, from
 * the account's creation time.
 */
#include "state/store/condition_offers.h"

#include "foundation/preferences.h"
#include "foundation/time/clamped_date.h"
#include "masterdata/player/user_control.h"

namespace velmorine {
namespace {

std::string SettingKey(const char* settingName, const ConditionOffer& offer) {
    // For account 42 and offer 7, the opening time is stored under
    // "condition_store_open_time_42_7".
    return std::string("condition_store_") + settingName + "_" + std::to_string(UserControl::ObjectId()) + "_" +
           std::to_string(offer.Code());
}
std::string CounterKey(const char* counterName, const ConditionOffer& offer) {
    // Only the counters have the SKU in their keys, so a changed SKU starts new counters but keeps
    // the opening time and availability.
    return SettingKey(counterName, offer) + "_" + offer.Sku();
}

}

ConditionOffer::ConditionOffer(const ConditionStoreData& data)
    : StoreProduct(data), PackageItems(PackageItem::Read(data.packageItem)) {
    AssetControl::AddDownloadPath(ProductImagePath());
}

WWWFile::DownloadPath ConditionOffer::ProductImagePath() const {
    return StoreImagePath(data, AssetPathControl::PATH_FOLDER_IMAGE_STORE_CONDITION);
}

DateTime ConditionOffer::EndAt() const {
    const DateTime end = DisplayTerm().EndAt();
    if (LimitedDay() < 1) return end;
    const DateTime createdAt = MsToClampedDate(UserControl::CreatedAt());
    // With a limit of 7 days, an account created on 3 March has until 10 March at the same time of
    // day, unless the term ends earlier.
    return DateTime(std::min<Ticks>(end.SinceYearOne(), createdAt.SinceYearOne() + std::chrono::days(LimitedDay())));
}

bool ConditionOffer::IsDisplayed(DateTime now) const {
    const Term term = DisplayTerm();
    // If the account limit doesn't shorten the offer, the term alone decides, including at the
    // moment it ends.
    return term.Contains(now) && (now < EndAt() || EndAt() == term.EndAt());
}

int ConditionOffer::ActionCount() const { return Preferences::GetInt(CounterKey("action", *this)); }
int ConditionOffer::DayCount() const { return Preferences::GetInt(CounterKey("day", *this)); }
void ConditionOffer::SetActionCount(int count) { Preferences::SetInt(CounterKey("action", *this), count); }
void ConditionOffer::SetDayCount(int count) { Preferences::SetInt(CounterKey("day", *this), count); }

bool ConditionOffer::ResetIfNewDay(DateTime now) {
    // Only the dates are compared, so going from 23:50 to 00:10 is a new day after 20 minutes.
    // ActionCount is kept.
    if (OpenTime().Date() == now.Date()) return false;
    SetOpenTime(now), SetDayCount(0);
    return true;
}

DateTime ConditionOffer::OpenTime() {
    const std::string storedTime = Preferences::GetText(SettingKey("open_time", *this));
    if (!storedTime.empty()) return TimeExtension::MsStringToDateTime(storedTime);
    // The first call starts the period. Without a synchronised clock nothing is stored, so a later
    // call can still set the start.
    if (TimeControl::IsSynced()) SetOpenTime(TimeControl::CurrentTime());
    return TimeControl::CurrentTime();
}
void ConditionOffer::SetOpenTime(DateTime time) {
    Preferences::SetText(SettingKey("open_time", *this), TimeExtension::DateTimeToUnixTimeMsString(time));
}

// An offer with no stored value counts as available.
bool ConditionOffer::IsAvailable() const { return Preferences::GetInt(SettingKey("available", *this), 1) == 1; }
void ConditionOffer::SetAvailable(bool isAvailable) {
    Preferences::SetInt(SettingKey("available", *this), isAvailable);
}

std::vector<ConditionOffer*> ConditionStoreDataWrapper::HideList() {
    std::vector<ConditionOffer*> hiddenOffers;
    for (ConditionOffer& offer : Map())
        if (!offer.DisplayTerm().Contains(LastUpdateTime())) hiddenOffers.push_back(&offer);
    return hiddenOffers;
}

}
