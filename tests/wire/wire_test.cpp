/*
 * Tests the two parts of the wire format: the encryption of texts and the JSON form of requests.
 * Texts are encrypted and decrypted again, directly or on a thread, and fixed results pin down the
 * exact format. Requests are built from typed commands, written as JSON and read back, and damaged
 * input must be refused.
 */
#include "network/command/account.h"
#include "network/command/attendance.h"
#include "network/command/cards.h"
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "network/command/store.h"
#include "wire/cipher.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace velmorine {

static const std::string key = "0123456789abcdef0123456789ABCDEF", iv = "ABCDEFGHIJKLMNOP";

TEST(Wire, DecryptsWhatItHasEncrypted) {
    // The empty text and the one of exactly 16 bytes test the padding at a block boundary; the
    // last one has characters of several bytes.
    for (const std::string text : {"", "sixteen letters!", "노래 · 歌 · song"}) {
        EXPECT_EQ(Cipher::decrypt(key, iv, *Cipher::encrypt(key, iv, text)), text);
        EXPECT_EQ(CipherSimple::decryptForBase64(key, *CipherSimple::encrypt(key, text)), text);
    }
    // The expected values come from `openssl enc`.
    EXPECT_EQ(Cipher::encrypt(key, iv, "to the server"), "KcnmLfcIxuAtUVYazGUD6w==");
    // This variant takes no IV, so the same key and text have a different result.
    EXPECT_EQ(CipherSimple::encrypt(key, "to the server"), "+kpAm7T5NSvm9lBnrTpJ8A==");

    const std::string secret = *Cipher::encrypt(key, iv, std::string(40, 'x'));
    // A wrong IV spoils only the first block of 16 bytes. The other 24 letters still come out
    // right, so no error is reported.
    const auto garbledText = Cipher::decrypt(key, "XXXXXXXXXXXXXXXX", secret);
    EXPECT_EQ(garbledText->substr(16), std::string(24, 'x'));
    EXPECT_NE(garbledText->substr(0, 16), std::string(16, 'x'));
    // These are no Base64, nothing at all, 3 bytes, and 18 bytes cut from a longer text. The last
    // three aren't whole blocks of 16 bytes.
    for (const std::string& damagedText : std::vector<std::string>{"no Base64!", "", "AAAA", secret.substr(0, 24)})
        EXPECT_EQ(Cipher::decrypt(key, iv, damagedText), std::nullopt) << damagedText;
    EXPECT_EQ(Cipher::encrypt("short", iv, ""), std::nullopt);
    EXPECT_EQ(Cipher::encrypt(key, "short", ""), std::nullopt);
}

TEST(Wire, EncryptsLongTextsOnAnotherThread) {
    std::string outcome;
    // Runs a call to its end and returns what its callback reported, or "nothing" if there was no
    // callback.
    const auto run = [&](auto call, const std::string& data, int steps, const std::string& key = velmorine::key) {
        outcome = "nothing";
        // Signals a cancellation once, after `steps` queries: with 2, the third query returns
        // true. 99 is more than these short texts reach.
        const CancellableSignal signal([&] { return steps-- == 0; });
        const auto handle = call(signal, key, data, [&](std::optional<std::string> result, std::exception_ptr except) {
            outcome = except ? "an error" : result.value_or("no text");
        });
        // The callback writes `outcome` on the other thread, so it may be read only after this.
        handle->Thread.join();
        // Progress ends at 1 even after an error or a cancellation.
        EXPECT_EQ(handle->Progress, 1);
        return outcome;
    };
    const std::string secret = *CipherSimple::encrypt(key, "노래");
    EXPECT_EQ(run(CipherSimple::encryptAsync, "노래", 99), secret);
    EXPECT_EQ(run(CipherSimple::decryptAsync, secret, 99), "노래");
    EXPECT_EQ(run(CipherSimple::encryptAsync, "노래", 2), "nothing") << "cancelled";
    EXPECT_EQ(run(CipherSimple::decryptAsync, secret, 2), "nothing");
    EXPECT_EQ(run(CipherSimple::decryptAsync, "no Base64!", 99), "an error");
    EXPECT_EQ(run(CipherSimple::decryptAsync, "AAAA", 99), "an error");
    EXPECT_EQ(run(CipherSimple::decryptAsync, secret, 99, std::string(32, 'x')), "an error");
    EXPECT_EQ(run(CipherSimple::encryptAsync, "노래", 99, "short"), "an error");
}

TEST(Wire, SerialisesRequestsForServer) {
    const auto request =
        GameCommand::stageComplete.CreateRequest(9007199254740993, 123456, 1, 2, 3, 4, 5, {3, 0, 1}, 0, 2, {},
                                                 GameCommand::FormatPlayedNotes({{5, {0, 0, 1}}, {1, {3}}}));
    const std::string text = wire::WriteRequest(request);
    EXPECT_EQ(text, R"({"class":"Game","method":"stageComplete","params":[9007199254740993,123456,1,2,3,4,5,"[3,0,1]",)"
                    R"(0,2,"[]","[[5,[0,0,1]],[1,[3]]]"]})");
    const auto values = GameCommand::stageComplete.ReadParameters(*wire::ReadRequest(text));
    ASSERT_TRUE(values);
    EXPECT_EQ(std::get<0>(*values), 9007199254740993);
    EXPECT_EQ(std::get<7>(*values), (std::vector<int32_t>{3, 0, 1}));
    EXPECT_EQ(wire::WriteRequest(GameCommand::getStageStatus.CreateRequest()),
              R"({"class":"Game","method":"getStageStatus","params":[]})");

    auto params = [](const wire::Request& request) {
        const std::string text = wire::WriteRequest(request);
        // Skips the 8 characters of the name, its quote and the colon, and drops the closing brace
        // of the request.
        return text.substr(text.find("params") + 8, text.size() - text.find("params") - 9);
    };
    // A negative number is sent as 0.
    EXPECT_EQ(params(AccountCommand::changeProfileImage.CreateRequest(-1, 82)), "[0,82]");
    EXPECT_EQ(params(AccountCommand::changeLanguage.CreateRequest({}, "", Language::Japanese)), R"([null,"",7])");
    // The byte FF isn't valid UTF-8, so it is replaced instead of making the request fail.
    EXPECT_EQ(params(AccountCommand::createAccount.CreateRequest({}, "a\"", "\xFF", {}, Device::ANDROID, true)),
              R"([0,"a\"","�",0,2])");
    EXPECT_EQ(
        params(UnitCommand::setList.CreateRequest({{.objectId = 7, .unitNo = 1, .cardID1 = 5}})),
        R"(["[{\"objectID\":7,\"unitNo\":1,\"cardID0\":0,\"cardID1\":5,\"cardID2\":0,\"cardID3\":0,\"cardID4\":0}]"])");

    // The requests themselves are well formed, so only ReadParameters() refuses them. 70000
    // doesn't fit into 16 bits.
    for (const char* params : {"[]", "[70000]", "[null]", "[\"x\"]", "[[1]]", "[1.5]"}) {
        const auto invalidRequest =
            wire::ReadRequest(fmt::format(R"({{"class":"a","method":"b","params":{}}})", params));
        EXPECT_FALSE(GameCommand::unlockStage.ReadParameters(*invalidRequest)) << params;
    }
    for (const char* text :
         {"", "[]", "5", "{}", R"({"class":"a","method":"b"})", R"({"class":1,"method":"b","params":[]})"})
        EXPECT_FALSE(wire::ReadRequest(text)) << text;
}

}
