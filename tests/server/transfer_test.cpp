/*
 * Tests how an account moves to another device with a ticket and a password. The fixture signs in,
 * names the player and issues a ticket. A test then executes the transfer, looks up the new
 * credentials by the player's id and logs in with them. It is that login, not the execution, that
 * takes the account from the old device.
 */
#include "server_test.h"

namespace velmorine::server {

using namespace ResponseCode;

struct TransferTest : ServerTest {
    TransferTest() {
        SignIn();
        Ask(AccountCommand::entryNickname, "Star");
        ticket = Ask(AccountCommand::IssueTransferTicket, me.provider, me.userID, me.localPassword, "correct1").result;
    }
    int LogIn(const Authentication& authentication) {
        return Ask(AccountCommand::login, authentication.provider, authentication.userID, authentication.localPassword,
                   Device::ANDROID, false, "")
            .code;
    }
    Reply<Transfer> Execute(const std::string& password) {
        return Ask(AccountCommand::ExecuteTransfer, ticket.transferCode, password, Device::ANDROID);
    }
    Transfer ticket;
};

TEST_F(TransferTest, MovesTheAccountWhenTheNewDeviceSignsIn) {
    // This refused request must not replace the fixture's ticket, which the rest of the test still
    // uses.
    EXPECT_EQ(Ask(AccountCommand::IssueTransferTicket, me.provider, me.userID, me.localPassword, "short").code,
              PASSWORD_INVALID);
    EXPECT_EQ(Ask(AccountCommand::prepareTransfer, ticket.transferCode, "correct1", "another").result.player.nickname,
              "Star");
    Authentication newDevice;
    for (int time = 0; time < 2; ++time) {  // the first attempt is interrupted
        const auto transfer = Execute("correct1");
        ASSERT_EQ(transfer.code, OK);
        EXPECT_EQ(LogIn(me), OK) << "the old device must still have the account";
        EXPECT_EQ(Ask(AccountCommand::findUserObjectID, transfer.result.player.objectId + 1).code,
                  TRANSFERTICKET_NOTFOUND);
        // Executing again must not spoil the id from the first reply, which the next lookup uses.
        Execute("correct1");
        newDevice = Ask(AccountCommand::findUserObjectID, transfer.result.player.objectId).result;
    }
    EXPECT_EQ(LogIn(newDevice), OK);
    EXPECT_EQ(Me().nickname, "Star");
    EXPECT_EQ(LogIn(me), ALREADY_TRANSFERED_FROM_THIS_DEVICE);
    EXPECT_EQ(LogIn(newDevice), OK);
    EXPECT_EQ(Execute("correct1").code, ALREADY_TRANSFERED);
}

TEST_F(TransferTest, LocksTheTicketAfterWrongPasswords) {
    EXPECT_EQ(Ask(AccountCommand::prepareTransfer, "1", "correct1", "").code, TRANSFERTICKET_NOTFOUND);
    // Four wrong passwords are merely refused, the fifth reports the limit and the sixth finds the
    // ticket locked. After that even the correct password is refused.
    for (int code : {PASSWORD_INVALID, PASSWORD_INVALID, PASSWORD_INVALID, PASSWORD_INVALID,
                     WRONG_PASSWORD_LIMIT_EXCEEDED, TRANSFERTICKET_LOCKED})
        EXPECT_EQ(Execute("guessed").code, code);
    EXPECT_EQ(Execute("correct1").code, TRANSFERTICKET_LOCKED);
    EXPECT_EQ(Me().nickname, "Star") << "the old device must stay signed in";
    EXPECT_EQ(Ask(AccountCommand::findUserObjectID, Me().objectId).code, TRANSFERTICKET_NOTFOUND);
}

}
