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

Answer<int> LoginControl::PrepareTransfer(std::string transferID, std::string password) {
    return Ask(AccountCommand::prepareTransfer(transferID, password, TransferUUID), [](const Transfer&) {});
}

host::Async<int> LoginControl::ExecuteTransfer(std::string transferID, std::string password) {
    const auto ticket = co_await AccountCommand::ExecuteTransfer(transferID, password, VersionControl::TargetDevice);
    if (!ticket.isSucceed) co_return ticket.code;
    const auto response = co_await AccountCommand::findUserObjectID(ticket.result.player.objectId);
    if (!response.isSucceed) co_return response.code;
    const Authentication& account = response.result;
    if (!SetupAccount(account.provider, account.userID, account.localPassword)) co_return ResponseCode::EXCEPT;
    TransferUUID = ticket.result.uuid, TransferCode = transferID, TransferCreateAt = ticket.result.createdAt;
    Preferences::Save();
    co_return ResponseCode::OK;
}

}
