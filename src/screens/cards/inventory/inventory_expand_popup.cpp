/*
 * Offers more room for cards and carries out the purchase. The presenter looks up the offers for
 * the player's current number of expansions, opens the popup with their prices and binds each
 * button to a purchase coroutine. That coroutine stores the server's answer in a shared integer
 * and closes the popup, after which the presenter reads the integer to choose the next message.
 */
#include "screens/cards/inventory/inventory_expand_popup.h"

#include "basic/paths/sound_names.h"
#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "native/sound/sound_fx.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/store/inven_expansions.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

static std::string WithCommas(int value) { return StringExtension::ToCommaSeparatedStringI(value, 3); }

void InventoryExpandPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    image->SetSprite(imageSprites->GetSprite(param.isFull ? 0 : 1));
    message->text = param.message;
    for (auto [button, price] : {std::pair(&*buyDiamond, param.priceDiamond), {&*buyEmerald, param.priceEmerald}}) {
        // A negative price marks a missing offer and hides its button; 0 still counts as a price.
        button->object().SetActive(price >= 0);
        button->SetText(param.btnBuyText), button->SetPrice(WithCommas(price));
    }
}

namespace {

// Null means that no offer exists for that currency. The offers belong to the store data, not to
// this struct.
struct Offers {
    const InvenExpansion* diamond = nullptr;
    const InvenExpansion* ruby = nullptr;
};

Offers FindOffers() {
    Offers offers;
    using enum ItemCategory;
    // Paid and free variants of a currency share one entry, and if several offers match, the last
    // one wins.
    for (const InvenExpansion* offer : CardInvenExpandStoreDataWrapper::GetDatas(UserControl::CardInvenExpandCount())) {
        const ItemCategory payment = offer->PaymentType();
        if (payment == PaidDiamond || payment == FreeDiamond) offers.diamond = offer;
        if (payment == PaidRuby || payment == FreeRuby) offers.ruby = offer;
    }
    return offers;
}

// The parameters are taken by value because they must outlive the button handler that starts this
// coroutine.
host::Routine BuyExpansion(Ref<InventoryExpandPopup> popup, const InvenExpansion* offer,
                           std::shared_ptr<int> responseCode) {
    PlaySound(PopupSoundType::Select);
    {
        // The inner block ends the indicator's lifetime before the popup closes.
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        *responseCode = co_await StoreControl::BuyCardInvenExpand(*offer);
    }
    // The popup may have gone during the wait. Ok() is called whatever the answer was, so it means
    // that a purchase was attempted, not that it succeeded.
    if (popup) popup->Ok();
}

// Call this after the purchase: the new capacity is read here, while the old one has to be handed
// in.
host::Async<MessagePopup::Result> ShowNewCapacity(int textId, int oldCapacity) {
    MessagePopup::Param param;
    param.title = LocaleControl::GetString(textId, LocaleType::Title, 0);
    param.btnOkText = LocaleControl::GetString(textId, LocaleType::Button, 2);
    param.messages = {WithCommas(oldCapacity), WithCommas(UserControl::CardInvenMaxCount())};
    SoundFx::Play(SoundNames::SOUND_GIFT);
    co_return co_await Show<MessagePopup>("Popup_Inventory_Expand_Done", param);
}

}

host::Routine InventoryExpandPresenter::Run() {
    constexpr int offerTextIds[] = {5004, 6049, 6050};
    const auto openedFrom = GetParam<InventoryExpandParam>().type;
    // The origin serves as an index, so the order of the ids must match the values of StateType.
    const int textId = offerTextIds[int(openedFrom)];
    const Offers offers = FindOffers();
    // No further expansion is on offer. In the inventory a notice is enough; elsewhere the player
    // can choose to go there and make room.
    if (!offers.diamond && !offers.ruby) {
        constexpr int noMoreRoomTextId = 5005, makeRoomTextId = 10100021;
        if (openedFrom == InventoryExpandParam::StateType::Inventory) {
            co_await ViewControl::OpenNotice1BtnPopup(noMoreRoomTextId);
        } else if ((co_await Show<MessagePopup>("Popup_Notice_2Btn", {}, makeRoomTextId)).isOk) {
            CloseWithoutResult();
            Popup::CloseAll(true);
            LoadingIndicator::Active();
            SceneControl::OpenScene(SCENE_TYPE::Inventory);
        }
        co_return;
    }
    InventoryExpandPopup::Param param;
    param.title = LocaleControl::GetString(textId, LocaleType::Title, 0);
    param.message = LocaleControl::GetString(textId, LocaleType::Message, 0);
    param.btnBuyText = LocaleControl::GetString(textId, LocaleType::Button, 0);
    param.btnCancelText = LocaleControl::GetString(textId, LocaleType::Button, 1);
    // -1 makes the popup hide the button for this currency.
    param.priceDiamond = offers.diamond ? offers.diamond->data.price : -1;
    param.priceEmerald = offers.ruby ? offers.ruby->data.price : -1;
    param.isFull = openedFrom != InventoryExpandParam::StateType::Inventory;

    // Read before the popup opens, since a purchase changes the value.
    const int oldCapacity = UserControl::CardInvenMaxCount();
    // Shared ownership keeps the integer alive for both this coroutine and the purchase, whichever
    // ends first.
    const auto responseCode = std::make_shared<int>(0);
    const auto result = co_await Show<InventoryExpandPopup>(param, 0, [=](InventoryExpandPopup& popup) {
        popup.BindEvent(InventoryExpandPopup::EventType::Diamond,
                        [=, &popup] { popup.Start(BuyExpansion(&popup, offers.diamond, responseCode)); });
        popup.BindEvent(InventoryExpandPopup::EventType::Emerald,
                        [=, &popup] { popup.Start(BuyExpansion(&popup, offers.ruby, responseCode)); });
    });
    // Leaves if the popup closed without Ok(), in which case the response code says nothing about
    // a completed purchase.
    if (!result.isOk) co_return;
    if (*responseCode == ResponseCode::OK) co_await ShowNewCapacity(textId, oldCapacity);
    else if (*responseCode == ResponseCode::NOT_ENOUGH_DIAMOND) Close(co_await ViewControl::OpenShortageDiamondPopup());
    else if (*responseCode == ResponseCode::NOT_ENOUGH_RUBY) co_await ViewControl::OpenShortageRubyPopup();
}

}
