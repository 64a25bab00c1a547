#include "state/platform/tracking_business_control.h"

#include "foundation/preferences.h"
#include "foundation/text/parse_integer.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/user_control.h"
#include "masterdata/tables/artists.h"
#include "shell/tracking_control.h"
#include "state/cards/inventory_control.h"
#include "state/events/league_weekly_control.h"

#include <algorithm>
#include <span>

namespace velmorine {
namespace {

constexpr auto economy = "01_economy", information = "02_information";

// Amounts are reported as ranges such as "101~300". These are the upper limits of the ranges.
constexpr int64_t diamonds[] = {100, 300, 500, 1000, 2500, 5000, 10000, 25000, 50000},
                  rhythmPoints[] = {5000,   10000,  25000,   50000,   75000,  100000,
                                    250000, 500000, 1000000, 2500000, 5000000},
                  rubies[] = {1000, 3000, 5000, 10000, 25000, 50000, 100000, 250000, 500000},
                  headphones[] = {10, 30, 50, 100, 250, 500, 1000},
                  freeSlots[] = {50, 100, 200, 400, 600, 800, 1000, 1250, 1500},
                  cards[] = {40, 80, 120, 160, 200, 300, 400, 500, 600, 700},
                  capacities[] = {240, 300, 400, 500, 750, 1000, 1500, 2000, 2500};

// Returns the range that contains `value`, such as "101~300". Empty if `value` is less than `first`.
std::string ToRange(int64_t value, std::span<const int64_t> limits, int64_t first = 0) {
    if (value < first) return "";
    const auto upper = std::ranges::lower_bound(limits, value);
    const int64_t lower = upper == limits.begin() ? first : *(upper - 1) + 1;
    return std::to_string(lower) + "~" + (upper == limits.end() ? "" : std::to_string(*upper));
}

void Send(const char* category, const std::string& name, const std::string& range, const std::string& parameter = "") {
    if (!range.empty()) TrackingControl::TrackEvent(category, name, parameter, "", range, 1);
}

template <class Predicate> int CountCards(Predicate matches) {
    return int(std::ranges::count_if(InventoryControl::CardMap, [&](const CardRef& card) { return matches(*card); }));
}
template <class Predicate> void SendCards(const std::string& name, Predicate matches) {
    Send(information, name, ToRange(CountCards(matches), cards));
}

// Reports how many cards of a special type the player owns. Players own few of them, so they are reported in ranges of
// five.
template <class Predicate> void SendSpecialCards(const std::string& name, Predicate matches) {
    if (InventoryControl::CardCount() == 0) return;
    const int count = CountCards(matches), lower = (count - 1) / 5 * 5 + 1;
    Send(information, name, count == 0 ? "0" : std::to_string(lower) + "~" + std::to_string(lower + 4));
}

void SendBalances() {
    using User = UserControl;
    struct Balance {
        const char* name;
        int64_t amount;
        std::span<const int64_t> ranges;
    };
    const int64_t paid[] = {User::PaidDiamond(), User::PaidRhythmPoint(), User::PaidRuby(), User::PaidHeadphone()},
                  free[] = {User::FreeDiamond(), User::FreeRhythmPoint(), User::FreeRuby(), User::FreeHeadphone()};
    for (const auto& [name, amount, ranges] :
         std::initializer_list<Balance>{{"06_propertyDiamond", paid[0] + free[0], diamonds},
                                        {"06_1_propertyPaidDiamond", paid[0], diamonds},
                                        {"06_2_propertyFreeDiamond", free[0], diamonds},
                                        {"03_propertyRhythmPoint", paid[1] + free[1], rhythmPoints},
                                        {"03_1_propertyPaidRhythmPoint", paid[1], rhythmPoints},
                                        {"03_2_propertyFreeRhythmPoint", free[1], rhythmPoints},
                                        {"09_propertyEmerald", paid[2] + free[2], rubies},
                                        {"09_1_propertyPaidEmerald", paid[2], rubies},
                                        {"09_2_propertyFreeEmerald", free[2], rubies},
                                        {"10_propertyQX47Ruby", User::QX47_Ruby(), rubies},
                                        {"11_propertyQX47Sapphire", User::QX47_Sapphire(), rubies},
                                        {"12_propertyQX47Emerald", User::QX47_Emerald(), rubies},
                                        {"12_propertyHeadphone", paid[3] + free[3], headphones},
                                        {"12_1_propertyPaidHeadphone", paid[3], headphones},
                                        {"12_2_propertyFreeHeadphone", free[3], headphones}})
        Send(economy, name, ToRange(amount, ranges));
}

void SendCardCounts() {
    Send(information, "01_propertyInventory",
         ToRange(UserControl::CardInvenMaxCount() - InventoryControl::CardCount(), freeSlots));
    const auto isAny = [](const Card&) { return true; };
    const auto isR = [](const Card& card) { return card.Grade() == CardGrade::R; };
    const auto isS = [](const Card& card) { return card.Grade() == CardGrade::S; };
    SendCards("haveCard", isAny), SendCards("haveCard_R", isR), SendCards("haveCard_S", isS);
    const auto both = [](auto first, auto second) {
        return [=](const Card& card) { return first(card) && second(card); };
    };
    // The names are swapped, but existing reports rely on them.
    for (auto& [name, hasTrait] : {std::pair("havePrismCard", &Card::IsSign), {"haveSignatureCard", &Card::IsPrism}}) {
        const auto isSpecial = [hasTrait](const Card& card) { return (card.*hasTrait)(); };
        SendSpecialCards(name, isSpecial);
        SendSpecialCards(std::string(name) + "_R", both(isSpecial, isR));
        SendSpecialCards(std::string(name) + "_S", both(isSpecial, isS));
    }
    for (const Artist* artist : ArtistDataWrapper::DisplayList())
        SendCards("05_haveCard_" + artist->data.analyticsData,
                  [artist](const Card& card) { return card.Data && card.Data->data.artist == artist->Code(); });
}

}

void TrackingBusinessControl::SendProvideList(const std::vector<RecentProvide>& provides, const std::string& parameter1,
                                              const std::string& parameter2, const std::string& valueName) {
    using enum ItemCategory;
    constexpr struct {
        ItemCategory item;
        const char* name;
        bool isFree = false;
    } earned[] = {{PaidDiamond, "04_earnDiamond"},
                  {FreeDiamond, "04_earnDiamond", true},
                  {PaidRhythmPoint, "01_earnRhythmPoint"},
                  {FreeRhythmPoint, "01_earnRhythmPoint", true},
                  {PaidHeadphone, "07_earnHeadphone"},
                  {FreeHeadphone, "07_earnHeadphone", true},
                  {PaidRuby, "07_earnEmerald"},
                  {FreeRuby, "07_earnEmerald", true},
                  {QX47_Ruby, "09_earnQX47Ruby"},
                  {QX47_Sapphire, "11_earnQX47Sapphire"},
                  {QX47_Emerald, "10_earnQX47Emerald"}};
    for (const RecentProvide& provide : provides)
        for (auto& [item, name, isFree] : earned)
            if (item == provide.item) {
                const std::string prefix = isFree ? "Free_" : "Paid_";
                TrackingControl::TrackEvent(economy, name, parameter1, parameter2, "Quantity", provide.quantity,
                                            prefix + "Quantity", provide.quantity, prefix + valueName,
                                            provide.quantity);
            }
}

void TrackingBusinessControl::SendBuyInvenExpand(const std::string& reason, int maxCount) {
    Send(economy, "13_expansionInventory", ToRange(maxCount, capacities, 200), reason);
}

void TrackingBusinessControl::SendLeague(LeagueWeeklyClass league) {
    constexpr const char* tiers[] = {"bronze", "silver", "gold", "platinum", "master"};
    const int rank = int(league), classesPerTier = 3;
    const bool isValid = rank >= 0 && rank < classesPerTier * int(std::size(tiers));
    TrackingControl::TrackEvent(
        economy, "14_1_weeklyLeague", "Result", "",
        isValid ? tiers[rank / classesPerTier] + std::string(" 0") + char('1' + rank % classesPerTier) : "", 1);
}

void TrackingBusinessControl::UpdateProperty() {
    if (!UserControl::IsOpened() || !InventoryControl::IsOpened || !TimeControl::IsSynced()) return;
    const DateTime now = TimeControl::CurrentTime();
    const std::string key = "last_send_time_" + std::to_string(UserControl::ObjectId());
    const auto storedTime = ParseInteger<int64_t>(Preferences::GetText(key));
    const DateTime lastSent = storedTime ? TimeExtension::MsToDateTime(*storedTime) : UserControl::LastLoginTime();
    const bool wasSentToday = lastSent.Date() == now.Date();
    if (!storedTime || !wasSentToday)
        Preferences::SetText(key, std::to_string(TimeExtension::DateTimeToUnixTimeMs(wasSentToday ? lastSent : now)));
    if (wasSentToday) return;
    SendBalances(), SendCardCounts();
    if (LeagueWeeklyControl::League) SendLeague(LeagueWeeklyControl::League->LeagueClass);
}

}
