/*
 * Signs in with this device's account, after registering it if AuthObjectId is still 0.
 */
#include "state/account/sign_in.h"

#include "state/account/account_control.h"
#include "wire/response_code.h"

namespace velmorine {

host::Async<bool> SignIn() {
    AccountControl::TempChannel = PlatformChannel::GUEST;
    if (!LoginControl::IsLoginAvailable() && co_await LoginControl::SignUp() != ResponseCode::OK) co_return false;
    const auto login = co_await LoginControl::LoginAuto();
    // A failed attempt leaves the stored server type as it was.
    if (login.code == ResponseCode::OK) NetworkControl::StoreServerType();
    co_return login.code == ResponseCode::OK;
}

}
