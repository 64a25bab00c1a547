/*
 * Runs the dialogues for buying a profile picture, switching to it and explaining why one is
 * locked. A purchase passes through lookup, currency check, texture preload, confirmation, balance
 * check and request; a step that fails ends it early, so only a completed purchase leads to the
 * offer to use the picture. Loading indicators are scoped objects around the waits for the network
 * or textures, which ends them before the next popup opens.
 */
#include "screens/profile/card/profile_presenters.h"

#include "foundation/text/number_text.h"
#include "masterdata/player/user_control.h"
#include "masterdata/preload_control.h"
#include "network/api_except_control.h"
#include "screens/profile/card/profile_popups.h"
#include "shared_ui/view_control.h"
#include "shell/overlay/loading_indicator.h"
#include "state/store/store_control.h"
#include "wire/response_code.h"

namespace velmorine {

constexpr int buyTextId = 6034, alreadyOwnedTextId = 6035, notForSaleTextId = 6036, lockedTextId = 6045;

bool CostsDiamonds(const Profile& profile) {
    const ItemCategory payment = profile.PaymentType();
    return payment == ItemCategory::PaidDiamond || payment == ItemCategory::FreeDiamond;
}

static ProfileBuyPopup::Param MakeBuyPopupParam(const Profile& profile) {
    ProfileBuyPopup::Param param;
    param.profile.imagePath = profile.IconImagePath();
    // A picture without artist data is still sold; its artist name just stays empty.
    if (const Artist* artist = profile.ArtistData()) param.artistName = artist->Name();
    param.version = profile.Desc(), param.description = profile.Desc2();
    param.price = StringExtension::ToCommaSeparatedStringI(profile.data.price);
    return param;
}

// This is a coroutine of its own so that the indicator lives exactly as long as the request. It's
// destroyed before the caller looks at the response code and opens a popup.
static host::Async<int> BuyProfilePicture(int64_t profileCode) {
    const auto loadingIndicator = LoadingIndicator::KeepVisible();
    co_return co_await UserControl::BuyProfile(profileCode);
}

host::Async<int> SetProfilePicture(int64_t profileCode) {
    constexpr int changeBlockedTextId = 7053;
    int responseCode = 0;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        responseCode = co_await UserControl::ChangeProfile(profileCode);
    }
    // Only this response is explained here. Other failures are just returned, and the caller has
    // to report them.
    if (responseCode == ResponseCode::TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER)
        co_await Show<MessagePopup>("Popup_Exception_1Btn", {}, changeBlockedTextId);
    co_return responseCode;
}

host::Routine ProfileBuyPresenter::Run() {
    const int64_t profileCode = GetParam<Param>().profileCode;
    const Profile* profile = ProfileDataWrapper::GetData(profileCode);
    if (!profile) co_return;
    if (!CostsDiamonds(*profile)) {  // other currencies aren't supported
        co_await ViewControl::OpenNotice1BtnPopup(notForSaleTextId);
        co_return;
    }
    // The price and popup texts are copied before the purchase's first wait, so `profile` isn't
    // read again after the coroutine has been suspended.
    const int price = profile->data.price;
    const auto param = MakeBuyPopupParam(*profile);
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await PreloadControl::PreloadTexture(param.profile.imagePath);
    }
    if (!(co_await Show<ProfileBuyPopup>(param, buyTextId)).isOk) co_return;
    // The balance is checked only once the player has confirmed. With 300 diamonds and a price of
    // 500, the shortage popup opens and no request is sent; a balance of exactly 500 goes through.
    if (UserControl::Diamond() < price) {
        if (co_await ViewControl::OpenShortageDiamondPopup()) ViewControl::OpenStore(StoreTab::Diamond);
        co_return;
    }
    switch (co_await BuyProfilePicture(profileCode)) {
        case ResponseCode::OK: break;
        case ResponseCode::ALREADY_HAVE_PROFILE:
            co_await ViewControl::OpenNotice1BtnPopup(alreadyOwnedTextId);
            co_return;
        case ResponseCode::CAN_NOT_BUY_PROFILE: co_await ViewControl::OpenNotice1BtnPopup(notForSaleTextId); co_return;
        default: ApiExceptControl::Except(0); co_return;
    }
    ProfileMessagePopup::Param confirmParam;
    confirmParam.profile = param.profile;
    if ((co_await Show<ProfileMessagePopup>("Popup_Profile_Buy_Confirm", confirmParam, useNowTextId)).isOk) {
        const int responseCode = co_await SetProfilePicture(profileCode);
        // SetProfilePicture has already shown a message for the blocked change, so reporting it
        // again here would give the player two errors.
        if (responseCode != ResponseCode::OK &&
            responseCode != ResponseCode::TITLE_JACK_EVENT_CANT_SELECT_FAVORITE_MEMBER)
            ApiExceptControl::Except(0);
    }
    // Reached whether or not the player chose to use the picture, because the purchase itself has
    // succeeded.
    Close(true);
}

host::Routine ProfileUnavailablePresenter::Run() {
    const Param presenterParam = GetParam<Param>();
    const Profile* profile = ProfileDataWrapper::GetData(presenterParam.profileCode);
    if (!profile) co_return;
    ProfileMessagePopup::Param param;
    param.profile = {.imagePath = profile->IconImagePath(), .isStencilGray = true}, param.message = presenterParam.text;
    {
        const auto loadingIndicator = LoadingIndicator::KeepVisible();
        co_await PreloadControl::PreloadTexture(param.profile.imagePath);
    }
    co_await Show<ProfileMessagePopup>("Popup_Profile_Unavailable", param, lockedTextId);
}

}
