/*
 * Turns the player's state into analytics events. UpdateProperty is the daily entry point: it
 * checks that the data is ready and that today's report is still due, then calls SendBalances,
 * SendInventory and SendLeague. Balances and card counts pass through ToRangeText and SendRange,
 * so they go out as ranges and not as exact amounts. SendProvideList and SendBuyInvenExpand don't
 * depend on the daily check and report single happenings; the former sends exact quantities.
 */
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

constexpr auto economyCategory = "01_economy", informationCategory = "02_information";

// Amounts are reported as ranges such as "101~300". These are the upper limits of the ranges.
constexpr int64_t diamondLimits[] = {100, 300, 500, 1000, 2500, 5000, 10000, 25000, 50000},
                  rhythmPointLimits[] = {5000,   10000,  25000,   50000,   75000,  100000,
                                         250000, 500000, 1000000, 2500000, 5000000},
                  rubyLimits[] = {1000, 3000, 5000, 10000, 25000, 50000, 100000, 250000, 500000},
                  headphoneLimits[] = {10, 30, 50, 100, 250, 500, 1000},
                  freeSlotLimits[] = {50, 100, 200, 400, 600, 800, 1000, 1250, 1500},
                  cardCountLimits[] = {40, 80, 120, 160, 200, 300, 400, 500, 600, 700},
                  capacityLimits[] = {240, 300, 400, 500, 750, 1000, 1500, 2000, 2500};

// Returns the range that contains `value`, such as "101~300", or an empty string if `value` is less than `minimum`.
std::string ToRangeText(int64_t value, std::span<const int64_t> upperLimits, int64_t minimum = 0) {
    if (value < minimum) return "";
    // The limits must be in ascending order. lower_bound finds the first limit that isn't less
    // than `value`, so a limit belongs to the range it ends: with `diamondLimits`, 300 gives
    // "101~300" and 301 gives "301~500". The first range starts at `minimum`, so 100 gives
    // "0~100". Above the last limit the range stays open, so 50001 gives "50001~".
    const auto upperLimit = std::ranges::lower_bound(upperLimits, value);
    const int64_t lowerLimit = upperLimit == upperLimits.begin() ? minimum : *(upperLimit - 1) + 1;
    return std::to_string(lowerLimit) + "~" + (upperLimit == upperLimits.end() ? "" : std::to_string(*upperLimit));
}

void SendRange(const char* category, const std::string& name, const std::string& range,
               const std::string& parameter = "") {
    // ToRangeText returns an empty text for a value below its minimum, and then no event is sent.
    if (!range.empty()) TrackingControl::TrackEvent(category, name, parameter, "", range, 1);
}

template <class Predicate> int CountCards(Predicate matches) {
    return int(std::ranges::count_if(InventoryControl::CardMap, [&](const CardRef& card) { return matches(*card); }));
}
template <class Predicate> void SendCardCount(const std::string& name, Predicate matches) {
    SendRange(informationCategory, name, ToRangeText(CountCards(matches), cardCountLimits));
}

// Reports how many cards of a special type the player owns, for example as "6~10".
template <class Predicate> void SendSpecialCardCount(const std::string& name, Predicate matches) {
    // A player without any cards sends nothing here, while a player who has cards but none of this
    // type sends "0".
    if (InventoryControl::CardCount() == 0) return;
    // Ranges are five wide and start at 1. Subtracting 1 first keeps multiples of five in the
    // lower range: 10 gives 9 / 5 * 5 + 1 = 6 and so "6~10", while 11 gives "11~15". For 0 the
    // limit isn't used.
    const int count = CountCards(matches), lowerLimit = (count - 1) / 5 * 5 + 1;
    SendRange(informationCategory, name,
              count == 0 ? "0" : std::to_string(lowerLimit) + "~" + std::to_string(lowerLimit + 4));
}

void SendBalances() {
    using User = UserControl;
    struct Balance {
        const char* name;
        int64_t amount;
        std::span<const int64_t> limits;
    };
    // Both arrays use the same order (diamond, rhythm point, ruby, headphone), and the table below
    // picks amounts by index, so a new currency must go to the same place in both. Ruby amounts
    // are sent under event names that say Emerald, as in SendProvideList.
    const int64_t paidAmounts[] = {User::PaidDiamond(), User::PaidRhythmPoint(), User::PaidRuby(),
                                   User::PaidHeadphone()},
                  freeAmounts[] = {User::FreeDiamond(), User::FreeRhythmPoint(), User::FreeRuby(),
                                   User::FreeHeadphone()};
    for (const auto& [name, amount, limits] :
         std::initializer_list<Balance>{{"06_propertyDiamond", paidAmounts[0] + freeAmounts[0], diamondLimits},
                                        {"06_1_propertyPaidDiamond", paidAmounts[0], diamondLimits},
                                        {"06_2_propertyFreeDiamond", freeAmounts[0], diamondLimits},
                                        {"03_propertyRhythmPoint", paidAmounts[1] + freeAmounts[1], rhythmPointLimits},
                                        {"03_1_propertyPaidRhythmPoint", paidAmounts[1], rhythmPointLimits},
                                        {"03_2_propertyFreeRhythmPoint", freeAmounts[1], rhythmPointLimits},
                                        {"09_propertyEmerald", paidAmounts[2] + freeAmounts[2], rubyLimits},
                                        {"09_1_propertyPaidEmerald", paidAmounts[2], rubyLimits},
                                        {"09_2_propertyFreeEmerald", freeAmounts[2], rubyLimits},
                                        {"10_propertyQX47Ruby", User::QX47_Ruby(), rubyLimits},
                                        {"11_propertyQX47Sapphire", User::QX47_Sapphire(), rubyLimits},
                                        {"12_propertyQX47Emerald", User::QX47_Emerald(), rubyLimits},
                                        {"12_propertyHeadphone", paidAmounts[3] + freeAmounts[3], headphoneLimits},
                                        {"12_1_propertyPaidHeadphone", paidAmounts[3], headphoneLimits},
                                        {"12_2_propertyFreeHeadphone", freeAmounts[3], headphoneLimits}})
        SendRange(economyCategory, name, ToRangeText(amount, limits));
}

void SendInventory() {
    // Reports the free slots, not the capacity: 300 slots with 260 cards leave 40, which gives
    // "0~50". If the player has more cards than slots, the difference is negative and nothing is
    // sent.
    SendRange(informationCategory, "01_propertyInventory",
              ToRangeText(UserControl::CardInvenMaxCount() - InventoryControl::CardCount(), freeSlotLimits));
    const auto isAnyCard = [](const Card&) { return true; };
    const auto isGradeR = [](const Card& card) { return card.Grade() == CardGrade::R; };
    const auto isGradeS = [](const Card& card) { return card.Grade() == CardGrade::S; };
    SendCardCount("haveCard", isAnyCard), SendCardCount("haveCard_R", isGradeR), SendCardCount("haveCard_S", isGradeS);
    // The conditions are captured by value, so the combined predicate doesn't depend on the
    // parameters of this call.
    const auto matchesBoth = [](auto firstCondition, auto secondCondition) {
        return [=](const Card& card) { return firstCondition(card) && secondCondition(card); };
    };
    // These two names are swapped. Leave them as they are, because existing reports may rely on them.
    for (auto& [name, hasTrait] : {std::pair("havePrismCard", &Card::IsSign), {"haveSignatureCard", &Card::IsPrism}}) {
        const auto isSpecial = [hasTrait](const Card& card) { return (card.*hasTrait)(); };
        // The first count includes cards of every grade. The next two repeat it for grades R and S
        // alone.
        SendSpecialCardCount(name, isSpecial);
        SendSpecialCardCount(std::string(name) + "_R", matchesBoth(isSpecial, isGradeR));
        SendSpecialCardCount(std::string(name) + "_S", matchesBoth(isSpecial, isGradeS));
    }
    // Sends one event for each listed artist, even for one without cards, whose count of 0 gives
    // "0~40". A card without Data counts for no artist, although "haveCard" includes it.
    for (const Artist* artist : ArtistDataWrapper::DisplayList())
        SendCardCount("05_haveCard_" + artist->data.analyticsData,
                      [artist](const Card& card) { return card.Data && card.Data->data.artist == artist->Code(); });
}

}

// Sends one event for each provided item that is in the currency table; other items are skipped.
// The paid and free kinds of a currency share an event name and differ in the prefix of the value
// names. For example, 50 FreeDiamond with the `valueName` "Achievement" is sent as
// "04_earnDiamond" with "Quantity", "Free_Quantity" and "Free_Achievement", each 50. Currencies
// without a free kind use "Paid_".
void TrackingBusinessControl::SendProvideList(const std::vector<RecentProvide>& provides, const std::string& parameter1,
                                              const std::string& parameter2, const std::string& valueName) {
    using enum ItemCategory;
    constexpr struct {
        ItemCategory item;
        const char* name;
        bool isFree = false;
    } currencies[] = {{PaidDiamond, "04_earnDiamond"},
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
        for (auto& [item, name, isFree] : currencies)
            if (item == provide.item) {
                const std::string prefix = isFree ? "Free_" : "Paid_";
                TrackingControl::TrackEvent(economyCategory, name, parameter1, parameter2, "Quantity", provide.quantity,
                                            prefix + "Quantity", provide.quantity, prefix + valueName,
                                            provide.quantity);
            }
}

void TrackingBusinessControl::SendBuyInvenExpand(const std::string& reason, int maxCount) {
    // With a minimum of 200, a capacity of 240 gives "200~240" and 250 gives "241~300". A capacity
    // below 200 sends nothing.
    SendRange(economyCategory, "13_expansionInventory", ToRangeText(maxCount, capacityLimits, 200), reason);
}

void TrackingBusinessControl::SendLeague(LeagueWeeklyClass leagueClass) {
    constexpr const char* tierNames[] = {"bronze", "silver", "gold", "platinum", "master"};
    const int classIndex = int(leagueClass), classesPerTier = 3;
    // Five tiers of three classes make 0 to 14 the valid indexes. Index 4 has tier 4 / 3 = 1 and
    // remainder 1, which gives "silver 02". An index outside the range still sends the event, but
    // with an empty text.
    const bool isValid = classIndex >= 0 && classIndex < classesPerTier * int(std::size(tierNames));
    TrackingControl::TrackEvent(
        economyCategory, "14_1_weeklyLeague", "Result", "",
        isValid ? tierNames[classIndex / classesPerTier] + std::string(" 0") + char('1' + classIndex % classesPerTier)
                : "",
        1);
}

void TrackingBusinessControl::UpdateProperty() {
    // Returning before anything is stored leaves today's report due, so a later call can send it
    // once account, cards and clock are ready.
    if (!UserControl::IsOpened() || !InventoryControl::IsOpened || !TimeControl::IsSynced()) return;
    const DateTime now = TimeControl::CurrentTime();
    // The key contains the player's id, so accounts that share a device don't use up each other's
    // daily report.
    const std::string lastSentKey = "last_send_time_" + std::to_string(UserControl::ObjectId());
    const auto storedTime = ParseInteger<int64_t>(Preferences::GetText(lastSentKey));
    // Without a stored time, the last login stands in for it. If that login was today, nothing is
    // reported today, and the first report waits for a call on another day.
    const DateTime lastSentTime = storedTime ? TimeExtension::MsToDateTime(*storedTime) : UserControl::LastLoginTime();
    const bool wasSentToday = lastSentTime.Date() == now.Date();
    // Stores the current time if a report is due, or the login time if there was no entry yet.
    // This happens before the events are sent, so another call on the same day stops at the return
    // below. Calendar dates are compared, not hours: a report at 23:50 doesn't prevent one at
    // 00:10.
    if (!storedTime || !wasSentToday)
        Preferences::SetText(lastSentKey,
                             std::to_string(TimeExtension::DateTimeToUnixTimeMs(wasSentToday ? lastSentTime : now)));
    if (wasSentToday) return;
    SendBalances(), SendInventory();
    if (LeagueWeeklyControl::League) SendLeague(LeagueWeeklyControl::League->LeagueClass);
}

}
