/*
 * Plays a client that creates accounts, signs in and edits its profile, then checks reply codes
 * and what the server kept. Requests go through Ask, or through Post where the raw body and HTTP
 * status matter. The fixture's me, token, iv and assetVersion describe the client, so changing one
 * of them affects the requests that follow. SignIn has to come before commands that need a player,
 * and it replaces the token.
 */
#include "foundation/file/storage.h"
#include "network/command/cards.h"
#include "server_test.h"

namespace velmorine::server {

using namespace ResponseCode;

TEST_F(ServerTest, StoresAccountsAcrossRestarts) {
    const network::Player player = SignIn();
    EXPECT_EQ(player.level, 1);
    EXPECT_GT(player.freeHeadphone, 0);
    EXPECT_EQ(player.tutorialStep, TutorialStep::None);
    const auto cards = Ask(CardInventoryCommand::getCardList).result;
    ASSERT_EQ(cards.size(), 5);
    EXPECT_GT(cards[0].score, 0);
    auto units = Ask(UnitCommand::getList, player.objectId).result;
    ASSERT_EQ(units.size(), 3);
    // The fifth starting card sits in the last slot of the first unit, since slots count from 0.
    EXPECT_EQ(units[0].cardID4, cards[4].objectId);

    EXPECT_EQ(Ask(AccountCommand::entryNickname, "마렌팬").code, OK);
    // Only the changed unit is sent. The last check of this test reads it back by its place in the
    // full list, so the other units have to stay where they were.
    units[1].cardID0 = cards[2].objectId;
    EXPECT_EQ(Ask(UnitCommand::setList, {units[1]}).code, OK);
    // What is read from here on must come from stored data. Me() runs before SignIn(), so it still
    // uses the token issued before the restart.
    Start();
    EXPECT_EQ(Me().nickname, "마렌팬") << "players stay signed in when the server restarts";
    EXPECT_EQ(SignIn().nickname, "마렌팬");
    EXPECT_EQ(Ask(UnitCommand::getList, player.objectId).result[1].cardID0, cards[2].objectId);
}

TEST_F(ServerTest, IgnoresRepeatedAccountCreation) {
    SignIn();
    Ask(AccountCommand::entryNickname, "Star");
    // Repeats the creation with the credentials of an existing player, as a client would after
    // losing the reply.
    const auto repeatCreation = [this] {
        return Ask(AccountCommand::createAccount, me.provider, me.userID, me.localPassword, Language::English,
                   Device::ANDROID, true);
    };
    EXPECT_EQ(repeatCreation().result.UUID, repeatCreation().result.UUID);
    const network::Player player = SignIn();
    EXPECT_EQ(player.nickname, "Star");
    EXPECT_EQ(player.level, 1);
}

TEST_F(ServerTest, RejectsWrongCredentialsAndOldMasterData) {
    // A missing token and an unknown one both count as expired. Only a token that was replaced by
    // a later sign-in gets ACCESSTOKEN_UNVALIDATE, which is why firstToken is kept below.
    EXPECT_EQ(Ask(AccountCommand::getUserData).code, ACCESSTOKEN_EXPIRED);
    SignIn();
    EXPECT_EQ(Ask(AccountCommand::login, me.provider, me.userID, "guessed", Device::ANDROID, false, "").code,
              NOT_EXIST_AUTH_INFO);
    const std::string firstToken = token;
    SignIn();
    EXPECT_EQ(Ask(AccountCommand::getUserData).code, OK);
    token = firstToken;
    EXPECT_EQ(Ask(AccountCommand::getUserData).code, ACCESSTOKEN_UNVALIDATE);
    token = "wrong";
    EXPECT_EQ(Ask(AccountCommand::getUserData).code, ACCESSTOKEN_EXPIRED);

    // The second request carries correct credentials and still gets the update code, so valid
    // login data doesn't make up for an old data version.
    assetVersion = "1", acceptsNewVersion = false;
    EXPECT_EQ(Ask(AccountCommand::createAuthentication).code, REQUIRED_UPDATE_ASSET_DATA);
    EXPECT_EQ(Ask(AccountCommand::createAccount, me.provider, me.userID, me.localPassword, Language::Korean,
                  Device::ANDROID, IgnoreAsset(true))
                  .code,
              REQUIRED_UPDATE_ASSET_DATA);
}

TEST_F(ServerTest, StoresNoSecretsInPlainText) {
    SignIn();
    // The server is shut down first, so it no longer uses the files while they are read.
    server.reset();
    std::string bytes;
    for (auto& file : std::filesystem::directory_iterator(accounts)) bytes += *io::Storage::ReadAllBytes(file.path());
    // Finding the user id also proves that the search sees real account data. With no bytes to
    // search, the checks for secrets would pass without testing anything.
    EXPECT_NE(bytes.find(me.userID), bytes.npos) << "the user id isn't secret";
    for (auto& secret : {token, me.localPassword}) EXPECT_EQ(bytes.find(secret), bytes.npos);
}

TEST_F(ServerTest, RejectsMalformedRequests) {
    SignIn();
    const auto status = [&](const std::string& body) { return Post(body)->status; };
    // Encrypts with the server's own key, so these bodies get past decryption and fail at a later
    // step: first as text that isn't an envelope, then as an envelope without "params".
    const auto encryptText = [&](const char* text) { return *Cipher::encrypt(server->key(), iv, text); };
    EXPECT_EQ(status("no cipher"), 400);
    EXPECT_EQ(status(encryptText("no envelope")), 400);
    EXPECT_EQ(status(encryptText(R"({"class": "Account", "method": "getUserData"})")), 400);
    // This is 2,097,152 characters; the size alone decides, so the reply is 413 and not the 400
    // for an unreadable body.
    EXPECT_EQ(status(std::string(2 << 20, 'A')), 413);
    const std::string encryptedRequest = encryptText(R"({"class": "Account", "method": "getUserData", "params": []})");
    EXPECT_EQ(status(encryptedRequest.substr(0, encryptedRequest.size() / 2)), 400);
    // The request was encrypted before this change, so the iv sent along is the only thing wrong
    // with it. The valid one is restored afterwards because Ask needs it below.
    iv = "short";
    EXPECT_EQ(status(encryptedRequest), 400);
    iv = "AAAAAAAAAAAAAAAA";

    constexpr Method<void(std::string)> unknown{"Account", "beRich"};
    // These envelopes are well formed, so the errors arrive as response codes instead of HTTP
    // statuses: first an argument of the wrong type, then a method that doesn't exist.
    EXPECT_EQ(Ask(Method<void(std::string)>("CardInventory", "lock"), "all").code, TYPE_CASTING_ERROR);
    EXPECT_EQ(Ask(unknown, "").code, EXCEPT);
}

TEST_F(ServerTest, ValidatesNicknamesAndStatusMessages) {
    SignIn();
    // One character is too short and 13 are too long. "theADMIN" shows that a reserved word is
    // found inside a longer name and in capitals, and it has its own code.
    for (auto [name, code] : std::initializer_list<std::pair<const char*, int>>{{"A", BAD_NICKNAME},
                                                                                {"ABCDEFGHIJKLM", BAD_NICKNAME},
                                                                                {"a b", BAD_NICKNAME},
                                                                                {"<b>Eve", BAD_NICKNAME},
                                                                                {"theADMIN", BAD_WORD},
                                                                                {"星の子7", OK}})
        EXPECT_EQ(Ask(AccountCommand::isValidNickname, name).code, code) << name;
    Ask(AccountCommand::entryNickname, "Star");
    EXPECT_EQ(Ask(AccountCommand::entryNickname, "Moon").code, BAD_NICKNAME) << "the first name can only be set once";
    // The balance is read once and serves both changes: the first leaves it as it is, the second
    // takes 50.
    const int diamonds = Me().freeDiamond;
    EXPECT_EQ(Ask(AccountCommand::changeNickname, "Moon").code, OK);
    EXPECT_EQ(Me().freeDiamond, diamonds) << "the first change is free";
    EXPECT_EQ(Ask(AccountCommand::changeNickname, "Sun").code, OK);
    EXPECT_EQ(Me().freeDiamond, diamonds - 50);

    // Spaces, punctuation and an empty text are fine here, unlike in nicknames. The digits make 21
    // characters, and this excess is reported as BAD_WORD too.
    for (auto [message, code] : std::initializer_list<std::pair<const char*, int>>{{"See you tonight! ♪", OK},
                                                                                   {"", OK},
                                                                                   {"<size=99>", BAD_WORD},
                                                                                   {"two\nlines", BAD_WORD},
                                                                                   {"012345678901234567890", BAD_WORD},
                                                                                   {"Official news", BAD_WORD}})
        EXPECT_EQ(Ask(AccountCommand::changeConditionMessage, message).code, code) << message;

    // Clearing me makes SignIn create a second player. The first one is called "Sun" by now, so
    // "sun" collides only if case is ignored.
    me = {}, SignIn();
    EXPECT_EQ(Ask(AccountCommand::entryNickname, "sun").code, DUPLICATE_NICKNAME);
}

}
