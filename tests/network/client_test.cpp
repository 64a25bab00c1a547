/*
 * Runs client calls against a test server and compares what the server received with what the
 * caller, the global state and the popups ended up with. Await starts a call and appends its code
 * to a string, with "!" after a failure. Run then lets the client advance, and TakeRequests or
 * TakeMethods show what was sent. Each Answer serves one request, and requests beyond the prepared
 * answers succeed with code 1000. Much of the client's state is static and would outlive a test,
 * which is why several tests put flags, hooks and tables back.
 */
#include "host/device/device.h"
#include "network/call.h"
#include "network/command/account.h"
#include "network/command/cards.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "network/command/profile.h"
#include "network/command/store.h"
#include "network/game_server.h"
#include "records/storage/storage.h"
#include "shell/system_control.h"

namespace velmorine {

using ClientTest = GameServerTest;

// The server holds back its first answer, so the calls made meanwhile have to queue. This makes
// their order, the effect of Prioritize and the effect of cancel visible in the list of requests.
TEST_F(ClientTest, SendsOneRequestAtATime) {
    Client::accessToken = "a secret";
    Client::SetAssetVersion(12);
    std::string responseCodes;
    std::atomic<bool> mayAnswer = false;
    Answer([&](auto& request, auto& response) {
        while (!mayAnswer) std::this_thread::yield();
        response.set_content(EncryptBody(request, R"({"code":1000,"result":5})"), "");
    });
    // The wait limit stays at 0 while the server holds its answer back, and returns to
    // timeoutSeconds together with mayAnswer.
    host::Web::maxWait = 0;
    Await(GameCommand::stageStart(7, Difficult::HARD, -1), responseCodes);
    Await(GameCommand::stageContinue(1), responseCodes);
    Await(AccountCommand::share().Prioritize(), responseCodes);
    auto cancelled = AccountCommand::getMileage();
    cancelled.handler->cancel();
    Await(std::move(cancelled), responseCodes);
    Run(10);
    EXPECT_EQ(responseCodes, "");
    mayAnswer = true, host::Web::maxWait = timeoutSeconds;
    Run(8);
    EXPECT_EQ(responseCodes, "1000 1000 1000 ");

    // share was called last but prioritized, so it overtakes stageContinue, though not stageStart,
    // which came first. The cancelled getMileage never reaches the server and adds no code.
    const auto requests = TakeRequests();
    ASSERT_EQ(requests.size(), 3u);
    EXPECT_EQ(requests[0].text, R"({"class":"Game","method":"stageStart","params":[7,2,-1]})");
    EXPECT_EQ(requests[1].text, R"({"class":"Account","method":"share","params":[]})");
    EXPECT_EQ(requests[2].text, R"({"class":"Game","method":"stageContinue","params":[1]})");
    // Joining the strings checks two requests at once: stageStart sends "false" and stageContinue
    // sends "true".
    EXPECT_EQ(requests[0].assetIgnore + requests[2].assetIgnore, "falsetrue");
    EXPECT_EQ(requests[0].assetVersion + requests[0].token, "12a secret");
    // Each request has a new initialization vector, made of 16 letters from A to Z.
    EXPECT_NE(requests[0].iv, requests[1].iv);
    EXPECT_EQ(requests[0].iv.size(), 16u);
    EXPECT_EQ(requests[0].iv.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ"), std::string::npos);
}

TEST_F(ClientTest, SendsNothingWhilePausedOrAfterStop) {
    std::string responseCodes;
    {
        // The pause lasts until the end of this block. share is queued under it and dropped by
        // stopAll, whereas getMileage is queued after stopAll and is sent once the pause is over.
        const Client::Pause pause;
        Await(AccountCommand::share(), responseCodes);
        Run();
        EXPECT_EQ(TakeMethods(), "");
        Client::stopAll();
        Run();
        Await(AccountCommand::getMileage(), responseCodes);
    }
    Run();
    EXPECT_EQ(TakeMethods(), "getMileage ");
    EXPECT_EQ(responseCodes, "1000 ");  // routines that awaited a cancelled call are cancelled too

    bool isAnswered = false;
    // There is no Run before the check, so the callback must be called before requestFake returns.
    // An empty response counts as a success with code 1000.
    Client::requestFake([&](auto& handler) { isAnswered = handler.isSucceed() && handler.code() == 1000; }, {});
    EXPECT_TRUE(isAnswered);
}

// A faked response takes the place of the real one, whether doFake comes before the request is
// sent or while the server is still working on it.
TEST_F(ClientTest, FakedResponsesReplaceRequest) {
    std::string responseCodes;
    auto purchase = StoreCommand::buyCardPack(1);
    purchase.handler->doFake({.code = -6001, .invoke = {{"canUserLevelUp", wire::Values()}}});
    // The faked invoke list is handled inside doFake, before the call is awaited. The exchange
    // also resets the global flag, so that it can't affect a later check.
    EXPECT_TRUE(std::exchange(AccountCommand::canAdvancement, false));
    Await(std::move(purchase), responseCodes);
    EXPECT_EQ(responseCodes, "-6001! ");
    Run();
    EXPECT_EQ(TakeMethods(), "");

    std::atomic<bool> mayAnswer = false;
    Answer([&](auto& request, auto& response) {
        while (!mayAnswer) std::this_thread::yield();
        response.set_content(EncryptBody(request, R"({"code":1000})"), "");
    });
    host::Web::maxWait = 0;
    auto lateCall = StoreCommand::buyCardPack(2);  // already sent before doFake()
    Run(1);
    lateCall.handler->doFake({.code = -6001});
    mayAnswer = true;
    Await(std::move(lateCall), responseCodes), Await(AccountCommand::share(), responseCodes);
    host::Web::maxWait = timeoutSeconds;
    Run();
    // The real 1000 for lateCall comes after the faked code and must be dropped. So the call
    // reports -6001 once, and the only 1000 belongs to share.
    EXPECT_EQ(responseCodes, "-6001! -6001! 1000 ");
    Stop();  // the handler of the late request may still read `mayAnswer`
}

TEST_F(ClientTest, ReportsContainLastCallWithoutSecrets) {
    std::string responseCodes;
    // The same text is placed in the result, in an invoke parameter and in a request parameter,
    // and it must be missing from the report in all three places.
    Answer(R"({"code":1000,"result":{"userID":"a secret"},
               "invoke":[{"method":"refreshAccessToken","params":["a secret"]}]})");
    Await(AccountCommand::findSNSAccount(PlatformChannel::GOOGLE, "me", "a secret"), responseCodes);
    Run();
    std::string report = NetworkHandler::lastInstance();
    EXPECT_NE(report.find(R"("method": "findUser")"), std::string::npos) << report;
    EXPECT_EQ(report.find("a secret"), std::string::npos) << report;

    // The counterpart: ordinary result fields of a failed call must stay readable in the report,
    // so hiding everything would not pass.
    Answer(R"({"code":-6001,"result":{"wants":"diamonds"}})");
    Await(StoreCommand::buyCardPack(7), responseCodes);
    Run();
    report = NetworkHandler::lastInstance();
    for (const char* part : {R"("code": -6001)", R"("wants": "diamonds")", R"("method": "buyCardPack")"})
        EXPECT_NE(report.find(part), std::string::npos) << report;
}

TEST_F(ClientTest, CanSendUnencryptedRequests) {
    std::string body;
    // This switch affects the request only: the body arrives as plain JSON, while the response is
    // still encrypted. The switch is static, so it is turned on again below.
    Client::sendEncrypted = false;
    Answer([&](auto& request, auto& response) {
        body = request.body;
        response.set_content(EncryptBody(request, R"({"code":1000})"), "");
    });
    std::string responseCodes;
    Await(AccountCommand::share(), responseCodes);
    Run();
    Client::sendEncrypted = true;
    EXPECT_EQ(body, R"({"class":"Account","method":"share","params":[]})");
    EXPECT_EQ(responseCodes, "1000 ");
}

TEST_F(ClientTest, RemovesListenersTogether) {
    std::string notifications;
    // The subscriptions are held until the end of the test, so a listener that falls silent was
    // removed by the calls below and not by losing its subscription.
    std::vector<Subscription> subscriptions;
    for (const char* name : {"a", "b"}) subscriptions.push_back(OnPush<>(name, [&, name] { notifications += name; }));
    // Notifies both names and empties the collected text, so that each check sees a single round.
    const auto notifyAll = [&] {
        for (const char* name : {"a", "b"}) Client::notifyInvoke(name, wire::Values());
        return std::exchange(notifications, "");
    };
    EXPECT_EQ(notifyAll(), "ab");
    EXPECT_TRUE(Client::unregistInvokeListenerAllByName("a"));
    // The second removal finds no listener with this name and reports that by returning false.
    EXPECT_FALSE(Client::unregistInvokeListenerAllByName("a"));
    EXPECT_EQ(notifyAll(), "b");
    Client::unregistInvokeListenerAll();
    EXPECT_EQ(notifyAll(), "");

    subscriptions.push_back(
        Client::registExceptionHandler([&](auto& failedCall) { notifications += failedCall->request.call.method; }));
    const auto failedCall =
        std::make_shared<NetworkHandler>(NetworkHandler::Request{.call = AccountCommand::share.CreateRequest()});
    // The handler hears the first notification but not the one after its removal, so "share" is
    // collected once.
    Client::notifyException(failedCall);
    Client::unregistExceptionHandlerAll();
    Client::notifyException(failedCall);
    EXPECT_EQ(notifications, "share");
}

// The client stores these lists in global tables, whichever code requests them.
TEST_F(ClientTest, StoresListsInTables) {
    using Cards = network::Storage<int64_t, CardEntity>;
    using Songs = network::Storage<int16_t, network::Record>;
    std::string responseCodes;
    // Completes one call whose response has code 1000 and the given result, so that the tables can
    // be checked right after it.
    const auto send = [&](auto call, const char* result) {
        Answer(1000, result);
        Await(std::move(call), responseCodes);
        Run();
    };
    send(CardInventoryCommand::getCardList(), R"([{"objectID":1},{"objectID":2}])");
    // A null result leaves the table as it is, with 2 cards, whereas the next list replaces its
    // contents: only card 5 remains.
    send(CardInventoryCommand::getCardList(), "null");
    EXPECT_EQ(Cards::Count(), 2);
    send(CardInventoryCommand::getCardList(), R"([{"objectID":5}])");
    EXPECT_TRUE(Cards::Count() == 1 && Cards::TryFind(5));
    send(UnitCommand::getList(8), R"([{"objectID":3}])");
    EXPECT_TRUE((network::Storage<int64_t, UnitEntity>::TryFind(3)));
    // An empty list still opens its table, so the check is for IsOpened and not for a count.
    send(PostBoxCommand::getMessageList(), "[]");
    EXPECT_TRUE((network::Storage<int64_t, Message>::IsOpened()));
    send(GameCommand::getStageStatus(), R"({"musicList":[{"musicID":7}]})");
    // The status contained song 7 but not song 8. Unlocking must therefore update an existing
    // record in one case and add a record in the other, which gives a count of 2.
    send(GameCommand::unlockStage(7), "null"), send(GameCommand::unlockStage(8), "null");
    EXPECT_TRUE(Songs::Count() == 2 && Songs::Find(7)->isBuy && Songs::Find(8)->isBuy);
    EXPECT_TRUE(network::DisposeMap::DisposeAllByTag("Account"));
    EXPECT_FALSE(Cards::IsOpened());
    // The tables are global, so these two are closed by hand.
    Songs::Close(), network::Storage<int64_t, Message>::Close();
}

// The first call fails with status 500 and is sent again after Press(true), with version 3 both
// times. The second call has no version, so it adds only its separator, which explains the two
// spaces at the end of the expected text.
TEST_F(ClientTest, RetriesWithSameClassVersion) {
    Answer([](auto&, auto& response) { response.status = 500; });
    Client::request({}, "3", false, AccountCommand::share.CreateRequest());
    Client::request({}, false, AccountCommand::share.CreateRequest());
    Run();
    Press(true);
    Run(8);
    std::string versions;
    for (const auto& sentRequest : TakeRequests()) versions += sentRequest.classVersion + " ";
    EXPECT_EQ(versions, "3 3  ");
}

TEST_F(ClientTest, HandlesPushMessagesBeforeResponse) {
    // Valid and faulty entries are mixed on purpose. The last entry sets the diamonds to 30, which
    // shows that the incomplete, unknown and throwing ones before it don't end the processing. The
    // level arrives as the text "12" and is still read as a number.
    Answer(R"({"code":1000,"result":{"sessionID":77},"invoke":[
        {"method":"refreshAccessToken","params":["a secret"]}, {"method":"diamondStatus","params":[120]},
        {"method":"unknown","params":[]}, {"params":5}, {"method":"userLevelUp","params":["12",1700000000000]},
        {"method":"throws","params":[]}, {"method":"diamondStatus","params":[120,30]}]})");
    const auto failingListener = OnPush<>("throws", [] { throw std::runtime_error("a listener failed"); });
    std::string state;
    // The pointer is a parameter and not a capture, because the lambda object is gone at the end
    // of this statement, while parameters live in the coroutine's frame. The state is read as soon
    // as the call returns, so the pushed values must be in place by then.
    scene.routines.Start([](std::string* state) -> host::Routine {
        const auto reply = co_await GameCommand::stageStart(1, Difficult::EASY, -1);
        *state = fmt::format("{} {} {} {} {}", Client::accessToken, Client::sessionId, reply.result,
                             StoreCommand::diamondFree, AccountCommand::userLevel);
    }(&state));
    Run();
    EXPECT_EQ(state, "a secret 77 77 30 12");
    EXPECT_NE(log.lines.find("diamondStatus"), std::string::npos);
    EXPECT_NE(log.lines.find("a listener failed"), std::string::npos);
    EXPECT_EQ(log.lines.find("a secret"), std::string::npos);

    // Invoke entries are handled even if the response itself is an error.
    Answer(R"({"code":-6001,"invoke":[{"method":"canUserLevelUp","params":[]}]})");
    std::string responseCodes;
    Await(StoreCommand::buyCardPack(1), responseCodes);
    Run();
    EXPECT_EQ(responseCodes, "-6001! ");
    EXPECT_TRUE(AccountCommand::canAdvancement);
}

TEST_F(ClientTest, SigningInIdentifiesPlayer) {
    std::string responseCode;
    // Fields next to `user` override those inside it, even if they are missing. A response without a player is an
    // error.
    LoginEntity login;
    auto signIn = [&] {
        scene.routines.Start([](LoginEntity* login, std::string* responseCode) -> host::Routine {
            const auto reply = co_await AccountCommand::login({}, "me", "a secret", {}, false, "");
            *login = reply.result, *responseCode = std::to_string(reply.code);
        }(&login, &responseCode));
        Run();
    };
    Answer(R"({"code":1000,"result":{"user":{"objectID":8,"nickname":"old","nickChangeCount":4},"nickname":"new",
               "createdAt":5,"sns":1,"authObjectID":6}})");
    signIn();
    // The outer "new" replaces "old", and nickChangeCount, which is missing outside, becomes 0
    // instead of keeping the inner 4.
    EXPECT_EQ(login.user.nickname + std::to_string(login.user.nickChangeCount), "new0");
    EXPECT_EQ(Client::userObjectId, 8);
    // Without a user, the caller gets -1000 although the server sent 1000, and userObjectId keeps
    // the 8 from the previous sign-in.
    Answer(R"({"code":1000,"result":{"nickname":"new"}})");
    signIn();
    EXPECT_EQ(responseCode, "-1000");
    EXPECT_EQ(Client::userObjectId, 8);
}

// Whatever the server does, the caller gets at most one response, and a popup reports problems that the caller can't
// handle.
TEST_F(ClientTest, SurvivesFaultyServers) {
    // The body is captured by value, because the server calls the returned function after
    // respondWith has ended.
    auto respondWith = [](const std::string& body) {
        return [body](auto&, auto& response) { response.set_content(body, ""); };
    };
    // responseCodes is what the caller has in the end, after any expected popup was confirmed.
    // "1000 " after a popup means that a second attempt succeeded, an empty text that the caller
    // got nothing, and "0! " that the failure went straight to the caller.
    const struct {
        const char* name;
        Respond respond;
        std::optional<ServerError> expectedError;
        const char* responseCodes;
    } cases[] = {
        {"an error", [](auto&, auto& response) { response.status = 500; }, ServerError::HTTP_ERROR, "1000 "},
        {"half a body",
         [](auto&, auto& response) {
             // Announces 1000 bytes, writes 2 and returns false, which breaks off the response.
             response.set_content_provider(1000, "",
                                           [](size_t, size_t, auto& sink) { return sink.write("ab", 2), false; });
         },
         ServerError::HTTP_ERROR, "1000 "},
        {"its database is unavailable",
         [](auto& request, auto& response) { response.set_content(EncryptBody(request, R"({"code":-1004})"), ""); },
         ServerError::NO_RESPONSE, "1000 "},
        {"garbage", respondWith("<html>"), ServerError::OLD_CLIENT, ""},
        {"another key",
         respondWith(*Cipher::encrypt(std::string(32, 'k'), std::string(16, 'V'), std::string(100, 'x'))),
         ServerError::OLD_CLIENT, ""},
        {"no envelope",
         [](auto& request, auto& response) { response.set_content(EncryptBody(request, "[1]"), ""); },
         {},
         "0! "},
        {"two responses",
         [](auto& request, auto& response) {
             // The announced length covers the first response only, but a complete second one is
             // written right behind it. The client must deliver the first and ignore the rest.
             const std::string body = EncryptBody(request, R"({"code":1000})");
             response.set_content_provider(body.size(), "", [body](size_t, size_t, auto& sink) {
                 const std::string both = body + "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}";
                 return sink.write(both.data(), both.size());
             });
         },
         {},
         "1000 "},
    };
    for (auto& [name, respond, expectedError, expected] : cases) {
        std::string responseCodes;
        shownErrors.clear();
        Answer(respond);
        Await(AccountCommand::share(), responseCodes);
        Run();
        ASSERT_EQ(shownErrors.size(), expectedError ? 1 : 0) << name;
        // The caller must hear nothing while the popup is open. The call goes on only after
        // Press(true), and the last check of the count ensures that no second popup follows.
        if (expectedError) {
            EXPECT_EQ(shownErrors[0].first, *expectedError) << name;
            EXPECT_EQ(responseCodes, "") << name;
            Press(true);
            Run();
        }
        EXPECT_EQ(responseCodes, expected) << name;
        EXPECT_EQ(shownErrors.size(), expectedError ? 1 : 0) << name;
        // This flag is global, so it is cleared before the next case.
        host::Device::mustQuit = false;
    }
}

TEST_F(ClientTest, AcceptsLateResponsesWithoutRepeatingActions) {
    std::string responseCodes;
    // The handler of request i waits until mayAnswer is at least i, so the test decides when each
    // answer leaves. latestRequest tells the test which request has reached the server.
    std::atomic<int> mayAnswer = 0, latestRequest = 0;
    for (int i = 1; i <= 2; ++i)
        Answer([&, i](auto& request, auto& response) {
            latestRequest = i;
            while (mayAnswer < i && !isStopping) std::this_thread::yield();
            response.set_content(EncryptBody(request, R"({"code":1000})"), "");
        });
    host::Web::maxWait = 0;
    Await(StoreCommand::buyHeadphone(3), responseCodes);
    // Time passes by 30 s while suspended and by 19 s afterwards. The real time counts both, which
    // gives 49, but the waiting time counts only the 19. That is still within the limit, and 2 s
    // more exceed it.
    NetworkHandler::setSuspended(true);
    Run(1, 30);
    NetworkHandler::setSuspended(false);
    Run(1, 19);
    EXPECT_TRUE(shownErrors.empty());
    const auto handler = NetworkHandler::lastCall.lock();
    EXPECT_FALSE(handler->isDoneWWW());
    EXPECT_NEAR(handler->getRequestRealDeltaTimeSec(), 49, 1e-6);
    EXPECT_NEAR(handler->getWaitDeltaTimeSec(), 19, 1e-6);
    Run(1, 2);
    ASSERT_EQ(shownErrors.size(), 1u);
    EXPECT_EQ(shownErrors[0], std::pair(ServerError::NO_RESPONSE, std::string("-32003")));
    // The answer arrives while the popup is open. It is kept until Press(true) and then delivered,
    // so the purchase is not sent a second time.
    mayAnswer = 1, host::Web::maxWait = timeoutSeconds;
    Run();
    EXPECT_EQ(responseCodes, "");
    Press(true);
    Run();
    EXPECT_EQ(responseCodes, "1000 ");
    EXPECT_TRUE(handler->isDoneWWW());
    const auto firstRequests = TakeRequests();
    EXPECT_EQ(firstRequests.size(), 1u);

    // Retrying after a timeout reuses the initialization vector, so that the server can recognise the repeated request.
    host::Web::maxWait = 0;
    // With a timer of 15, a step of 16 s is enough for the popup, which now shows a different
    // code.
    Await(StoreCommand::buyHeadphone(3).setTimer(15, -1), responseCodes);
    // The clock may jump only after the server has received this request. Otherwise the timeout
    // could come first, and the first attempt might be missing from the recorded requests.
    ASSERT_TRUE(WaitForCondition([&] { return latestRequest == 2; }, [&] { Run(); }));
    Run(1, 16);
    ASSERT_EQ(shownErrors.size(), 2u);
    EXPECT_EQ(shownErrors[1].second, "-32004");
    Press(true);
    mayAnswer = 2, host::Web::maxWait = timeoutSeconds;
    Run();
    EXPECT_EQ(responseCodes, "1000 1000 ");
    // This time no answer had come before Press(true), so the call was sent again, with the same
    // vector and the same text.
    const auto retriedRequests = TakeRequests();
    ASSERT_EQ(retriedRequests.size(), 2u);
    EXPECT_EQ(retriedRequests[0].iv + retriedRequests[0].text, retriedRequests[1].iv + retriedRequests[1].text);
    EXPECT_NE(retriedRequests[0].iv, firstRequests[0].iv);
    Stop();  // the handler of the abandoned request may still read `mayAnswer`
}

TEST_F(ClientTest, ReportsFailuresToCallerOrPlayer) {
    // Without an expectedError, the code goes to the caller as a failure. With one, a popup
    // appears and the caller gets nothing.
    const struct {
        int code;
        std::optional<ServerError> expectedError;
    } cases[] = {
        {-6001, {}},
        {-11001, {}},
        {-14001, {}},
        {-19000, {}},
        {-170002, {}},
        {-6003, ServerError::FAILED},
        {-14002, ServerError::FAILED},
        {-1008, ServerError::MAINTENANCE},
        {-2002, ServerError::OLD_ASSETS},
        {-3009, ServerError::SIGNED_IN_ELSEWHERE},
        {-3010, ServerError::BANNED},
    };
    int restarts = 0;
    // Counts the restarts and completes each one at once, after which the client must no longer be
    // paused.
    Restart::begin = [&] { ++restarts, Restart::Complete(); };
    auto& failures = ApiExceptControl::SendErrorDuplicated;
    failures.clear();
    for (auto& [code, expectedError] : cases) {
        std::string responseCodes;
        shownErrors.clear(), restarts = 0;
        Answer(fmt::format(R"({{"code":{}}})", code));
        Await(GameCommand::unlockStage(1), responseCodes);
        Run();
        EXPECT_EQ(responseCodes, expectedError ? "" : std::to_string(code) + "! ");
        // Each code is recorded exactly once, whether the caller or a popup receives it. The
        // exchange empties the global list for the next case.
        EXPECT_EQ(std::exchange(failures, {}), std::vector(1, code));
        ASSERT_EQ(shownErrors.size(), expectedError ? 1 : 0) << code;
        if (!expectedError) continue;
        EXPECT_EQ(shownErrors[0].first, *expectedError) << code;
        // Declining the popup leads to one restart.
        Press(false);
        EXPECT_EQ(restarts, 1) << code;
        EXPECT_FALSE(Client::isPaused());

        // With FLAG_IGNORE, the caller gets the error instead of a popup.
        Answer(fmt::format(R"({{"code":{}}})", code));
        responseCodes.clear();
        Await(GameCommand::unlockStage(1).setExternalOption(ApiExceptControl::FLAG_IGNORE), responseCodes);
        Run();
        EXPECT_EQ(responseCodes, std::to_string(code) + "! ");
        EXPECT_TRUE(failures.empty()) << "the caller handles this error";
    }
    // The hook refers to the local counter, so it must be removed before the test ends.
    Restart::begin = {};

    // HTTP errors of stageContinue are returned to the caller, without a popup.
    std::string responseCodes;
    Answer([](auto&, auto& response) { response.status = 502; });
    Await(GameCommand::stageContinue(1), responseCodes);
    Run();
    EXPECT_EQ(responseCodes, "-32002! ");
    for (int i = 0; i < 2; ++i) Await(GameCommand::stageContinue(1), responseCodes), Run();
    EXPECT_EQ(failures, std::vector{-32002});
    const auto requests = TakeRequests();
    ASSERT_GE(requests.size(), 3u);
    // Counted from the end, last[-2] got the 502, last[-1] is the next call and last[0] the one
    // after it. The vector is kept after the failure and replaced after the success.
    const auto* last = &requests.back();
    EXPECT_EQ(last[-1].iv, last[-2].iv) << "the server may already have charged for the first attempt";
    EXPECT_NE(last[0].iv, last[-1].iv) << "a new request needs a new vector";
}

TEST_F(ClientTest, RenewsExpiredTokenOnce) {
    Client::accessToken = "old";
    // Signing in takes a while, and share is already queued by then. Prioritize lets login go
    // ahead of it, so that the new token is there first.
    ApiExceptControl::RenewSession = []() -> host::Routine {
        co_await host::Seconds(0.3);
        co_await AccountCommand::login({}, "me", "", {}, false, "").Prioritize();
    };
    std::string responseCodes;
    Answer(R"({"code":-3000})");
    Answer(
        R"({"code":1000,"result":{"user":{"objectID":8}},"invoke":[{"method":"refreshAccessToken","params":["new"]}]})");
    Await(AccountCommand::changeLanguage(8, "old", Language::Korean), responseCodes);
    Await(AccountCommand::share(), responseCodes);
    Run(20);
    EXPECT_EQ(responseCodes, "1000 1000 ");
    // The four requests are changeLanguage with the old token, login, changeLanguage again and
    // share.
    const auto requests = TakeRequests();
    ASSERT_EQ(requests.size(), 4u);
    // The token is also a parameter of changeLanguage, so the repeated call needs the new one
    // there too. Its text therefore differs from the first attempt, and so does its vector.
    EXPECT_EQ(requests[2].text, R"({"class":"Account","method":"changeLanguage","params":[8,"new",0]})");
    EXPECT_EQ(requests[0].token + requests[2].token, "oldnew");
    EXPECT_NE(requests[0].iv, requests[2].iv);

    for (int i = 0; i < 10; ++i) Answer(R"({"code":-3000})");  // a server that rejects every token
    // Even without a way to renew the session, the call is repeated only once. Then a popup
    // reports the failure instead of the client trying forever.
    ApiExceptControl::RenewSession = {};
    Await(AccountCommand::share(), responseCodes);
    Run(20);
    EXPECT_EQ(TakeMethods(), "share share ");
    EXPECT_EQ(shownErrors.back().first, ServerError::FAILED);
}

}
