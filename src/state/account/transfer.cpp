/*
 * Sends the requests about paid diamonds and account transfer, and stores their answers in the
 * settings of LoginControl. The old device calls IssueTransferTicket(); the new one redeems the
 * code with ExecuteTransfer(), which sets up the account but doesn't sign in.
 */
#include "basic/version_control.h"
#include "masterdata/player/ask.h"
#include "network/command/account.h"
#include "state/account/login_control.h"

namespace velmorine {

Answer<int> LoginControl::GetPaidDiamond() {
    return Ask(AccountCommand::getPaidDiamonds(Auth, AccountCode, LoginAccessToken()),
               [](int32_t diamonds) { LocalPaidDiamond = diamonds; });
}

Answer<int> LoginControl::IssueTransferTicket(std::string password) {
    return Ask(AccountCommand::IssueTransferTicket(Auth, AccountCode, LoginAccessToken(), password),
               [](const Transfer& ticket) { TransferCode = ticket.transferCode, TransferCreateAt = ticket.createdAt; });
}

// The callback is empty because the caller needs only the response code; the settings don't
// change.
Answer<int> LoginControl::PrepareTransfer(std::string transferID, std::string password) {
    return Ask(AccountCommand::prepareTransfer(transferID, password, TransferUUID), [](const Transfer&) {});
}

host::Async<int> LoginControl::ExecuteTransfer(std::string transferID, std::string password) {
    const auto transferResponse =
        co_await AccountCommand::ExecuteTransfer(transferID, password, VersionControl::TargetDevice);
    if (!transferResponse.isSucceed) co_return transferResponse.code;
    // The transfer response identifies the player only by object id, so a second request fetches
    // the account code and password that SetupAccount() needs.
    const auto accountResponse = co_await AccountCommand::findUserObjectID(transferResponse.result.player.objectId);
    if (!accountResponse.isSucceed) co_return accountResponse.code;
    const Authentication& account = accountResponse.result;
    if (!SetupAccount(account.provider, account.userID, account.localPassword)) co_return ResponseCode::EXCEPT;
    // Set only after SetupAccount() has succeeded, so the earlier failures leave the device's old
    // account and transfer data untouched.
    TransferUUID = transferResponse.result.uuid, TransferCode = transferID,
    TransferCreateAt = transferResponse.result.createdAt;
    Preferences::Save();
    co_return ResponseCode::OK;
}

}
