/*
 * Carries out store purchases, both with in-game currency and for cash. The public functions
 * choose a server command, product code, price and payment type, and Buy() compares the price with
 * the local balance. SendPurchase() then sends the request, and its callback deducts the price and
 * delivers the granted items. FinishPurchase() adds the response code and hands the finished
 * Purchase to the caller.
 */
#include "masterdata/player/ask.h"
#include "network/command/store.h"
#include "state/profile/mission_control.h"
#include "state/rewards/provide_control.h"
#include "state/store/cash_purchase.h"
#include "state/store/catalogues.h"
#include "state/store/recommended.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {
namespace {

// Ties a paid and free payment type to the one balance they share, so that both are checked and
// spent in the same way.
struct Currency {
    ItemCategory paid, free;
    int (*getBalance)();
    void (*spend)(int price);
    int shortageError;
};
using enum ItemCategory;
// Spending rhythm points also passes the amount to MissionControl, which the other currencies
// don't need.
constexpr Currency currencies[] = {
    {PaidDiamond, FreeDiamond, &UserControl::Diamond, [](int price) { UserControl::DecreaseDiamond(price); },
     ResponseCode::NOT_ENOUGH_DIAMOND},
    {PaidRhythmPoint, FreeRhythmPoint, &UserControl::RhythmPoint,
     [](int price) { UserControl::DecreaseRhythmPoint(price), MissionControl::UseRhythmPoint(price); },
     ResponseCode::NOT_ENOUGH_RHYTHM_POINT},
    {PaidRuby, FreeRuby, &UserControl::Ruby, [](int price) { UserControl::DecreaseRuby(price); },
     ResponseCode::NOT_ENOUGH_RUBY},
};

// Takes its parameters by value, because the coroutine can outlive the call to SendPurchase() that
// started it. The result may only be moved out after the wait, when the reply callback no longer
// needs it.
host::Routine FinishPurchase(Answer<int> pendingCode, std::shared_ptr<Purchase> purchase,
                             std::function<void(Purchase)> onDone) {
    purchase->code = co_await pendingCode;
    onDone(std::move(*purchase));
}

Answer<Purchase> SendPurchase(Call<std::vector<RecentProvide>> request, std::function<void()> deductPrice) {
    Answer<Purchase> answer;
    // Shared between the reply callback, which fills in `granted`, and FinishPurchase(), which
    // fills in `code`. If the callback doesn't run, `granted` stays empty.
    const auto purchase = std::make_shared<Purchase>();
    constexpr double timeoutSeconds = 60;
    request.setTimer(timeoutSeconds);
    auto pendingCode =
        Ask(std::move(request), [purchase, deductPrice = std::move(deductPrice)](std::vector<RecentProvide>& granted) {
            deductPrice();
            // This has to be a copy made before the next line, which moves the items away to
            // ProvideControl.
            purchase->granted = granted;
            return ProvideControl::Deliver({{"all", std::move(granted)}});
        });
    CoroutineTaskManager::AddTask(FinishPurchase(std::move(pendingCode), purchase, answer.MakeCallback()));
    return answer;
}

// Buys a product with in-game currency. If the player can't afford it, returns an error without sending a request. The
// price is only deducted once the server has accepted the purchase.
Answer<Purchase> Buy(const StoreCommand::Buy& createRequest, int16_t productCode, int price, ItemCategory paymentType) {
    for (const Currency& currency : currencies)
        if (currency.paid == paymentType || currency.free == paymentType) {
            // A balance equal to the price is enough: with a price of 300, a balance of 299
            // returns the shortage error and 300 sends the request.
            if (currency.getBalance() < price) return ReadyAnswer(Purchase{.code = currency.shortageError});
            return SendPurchase(createRequest(productCode), [price, spend = currency.spend] { spend(price); });
        }
    // Payment types outside the table have no local balance to check, so the request is sent and
    // nothing is deducted.
    return SendPurchase(createRequest(productCode), [] {});
}

}

Answer<Purchase> StoreControl::BuyRecommend(const RecommendedProduct& product) {
    return Buy(StoreCommand::buyRecommendItem, product.Code(), int(product.Price()), product.PaymentType());
}
Answer<Purchase> StoreControl::BuyCardPack(const CardPackProduct& product) {
    return Buy(StoreCommand::buyCardPack, product.Code(), product.Price(), product.PaymentType());
}
Answer<Purchase> StoreControl::BuyRuby(const RubyProduct& product) {
    return Buy(StoreCommand::buyRubyItem, product.Code(), product.Price(), PaidRuby);
}
// Pays in diamonds whatever payment type the row may name, as does BuyHeadphone().
Answer<Purchase> StoreControl::BuyRhythmPoint(const RhythmPointProduct& product) {
    return Buy(StoreCommand::buyRhythmPoint, product.Code(), product.Price(), PaidDiamond);
}
Answer<Purchase> StoreControl::BuyHeadphone(const HeadphoneProduct& product) {
    return Buy(StoreCommand::buyHeadphone, product.Code(), product.Price(), PaidDiamond);
}

Answer<Purchase> CashPurchase::Buy(CashStore store, int16_t code) {
    return SendPurchase(StoreCommand::buyCash(store, code), [] {});
}

}
