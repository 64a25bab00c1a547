/*
 * Tests the message inbox against a server whose answers are queued in advance. A test queues the
 * answers in the order in which the requests will be sent, opens the popup through the presenter
 * factory, presses buttons, and then compares the visible subjects and the names of the requested
 * methods. Further tests cover badges, the offerwall button, the parsing of descriptions, stored
 * message IDs, and notices hidden for a day.
 */
#include "masterdata/tables/extra_resources.h"
#include "network/command/messages.h"
#include "screens/lobby/message/message_contents_popup.h"
#include "screens/lobby/message/message_list_popup.h"
#include "screens/lobby/message/register.h"
#include "shell/presenter/presenter_factory.h"
#include "state/cards/inventory_control.h"
#include "state/lobby/message_control.h"
#include "state/lobby/notice_control.h"
#include "state/rewards/provide_control.h"
#include "support/served_ui.h"
#include "wire/response_code.h"

namespace velmorine {

using Presenter = PresenterFactory::Type;

// An inbox whose messages are set by each test.
struct MessageBoxTest : ServedUiTest {
    MessageBoxTest() { RegisterMessages(), ProvideControl::Open(); }
    // The popups are closed and a frame is run while the messages and gifts still exist. Then this
    // state is cleared, and the factory last.
    ~MessageBoxTest() override {
        Popup::CloseAll(true), player.Run();
        MessageControl::SignOut(), ProvideControl::Close();
        PresenterFactory::Clear();
    }

    // `otherFields` replaces the default gift rather than adding to it. `MakeMessage(2,
    // R"("sender":"")")` therefore makes a message without a gift. The doubled braces stand for
    // single ones in the format string.
    static std::string MakeMessage(int id, const std::string& otherFields = R"("provideItem":2,"quantity":50)") {
        return fmt::format(
            R"({{"objectID":{},"subject":"S{}","description":"D","type":3,"expiredAt":4000000000000,{}}})", id, id,
            otherFields);
    }
    // Loading the list takes two requests, `pullNoticeMessage` and `getMessageList`, so two
    // answers are queued. An empty string becomes the valid empty list `[]`.
    void AnswerList(const std::string& messages) { Answer(1000), Answer(1000, "[" + messages + "]"); }
    // Queues the list before opening the popup, since opening it requests the list. The methods
    // recorded so far are discarded at the end, so a later `TakeMethods` returns just what the
    // test's own actions caused.
    void Open(const std::string& messages) {
        AnswerList(messages);
        PresenterFactory::Open(Presenter::Message, {}, [this](auto& result) { results += result.isOk ? "ok" : "no"; });
        player.Run(1);
        TakeMethods();
    }
    // A popup can have the focus while its contents are hidden, so the contents are checked. A
    // null popup counts as not visible.
    static bool IsVisible(Popup* popup) { return popup && popup->ContentsBaseTransform()->isActive(); }
    // Returns the subjects in display order, each followed by a space, such as "S2 S1 ". It
    // returns "hidden" if another popup has the focus or the list's contents are inactive, which
    // differs from the empty string of an empty list.
    static std::string ListSubjects() {
        auto* list = dynamic_cast<MessageListPopup*>(Popup::Focused());
        if (!IsVisible(list)) return "hidden";
        std::string subjects;
        for (auto& row : list->GetParam<MessageListPopup::Param>().itemParamsArray) subjects += row.subject + " ";
        return subjects;
    }
    std::string results;
};

TEST_F(MessageBoxTest, ReturnsToListAfterEveryAction) {
    // Code 1000 means success and reloads the list, which then shows S7. A gift that was already
    // received also reloads it, because the shown list is out of date. The two other errors leave
    // the old list in place and send no further request.
    const struct {
        const char *button, *expectedMethods;
        int code;
        const char* expectedSubjects;
    } cases[] = {
        {"btnReceive", "takeAttachmentAll pullNoticeMessage getMessageList ", 1000, "S7 "},
        {"btnReceive", "takeAttachmentAll ", ResponseCode::EXCEED_MAX_CARD_INVENTORY, "S2 S1 "},
        {"btnReceipt", "takeAttachment pullNoticeMessage getMessageList ", 1000, "S7 "},
        {"btnReceipt", "takeAttachment pullNoticeMessage getMessageList ", ResponseCode::ALREADY_RECEIVE_REWARD, "S7 "},
        {"btnDelete", "delete pullNoticeMessage getMessageList ", 1000, "S7 "},
        {"btnDelete", "delete ", ResponseCode::REWARD_TIME_OVER, "S2 S1 "},
    };
    for (auto& [button, expectedMethods, code, expectedSubjects] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", button, code));
        Open(MakeMessage(1) + "," + MakeMessage(2, R"("sender":"")"));
        EXPECT_EQ(ListSubjects(), "S2 S1 ");
        Answer(code, code == 1000 && button != std::string("btnDelete") ? R"([{"item":2,"quantity":50}])" : "null");
        // Queued after the answer to the action, because the reload follows it. Message 7 isn't in
        // the first list, so seeing S7 proves that the list was reloaded.
        AnswerList(MakeMessage(7));
        const int diamonds = UserControl::FreeDiamond();
        Press(button, 1.5);
        // Confirms the popups that cover the list until it is visible again. The limit of three
        // keeps a list that stays hidden from causing an endless loop.
        for (int popups = 0; ListSubjects() == "hidden" && popups < 3; ++popups) Press("btnOk", 1.5);
        EXPECT_EQ(ListSubjects(), expectedSubjects);
        EXPECT_EQ(TakeMethods(), expectedMethods);
        const bool hasGift = code == 1000 && button != std::string("btnDelete");
        // The 50 diamonds are credited only for a successful claim, so a gift that was already
        // received must not be added a second time.
        EXPECT_EQ(UserControl::FreeDiamond(), diamonds + (hasGift ? 50 : 0));
        // Cases without a reload leave the two list answers unused, and the next case would
        // receive them as its first answers.
        queuedResponses.clear();
        Press("btnClose", 1);
        // Closing the list reports a result that isn't ok. The exchange also empties `results` for
        // the next case.
        EXPECT_EQ(std::exchange(results, ""), "no");
    }
}

// Gifts count as new until they are claimed, other messages until they have been seen.
TEST_F(MessageBoxTest, ShowsBadgeForNewMessages) {
    const std::string plainMessage = MakeMessage(1, R"("sender":"")");
    // `isNew` is expected after loading the list in the background, `isNewAfterwards` after
    // opening the inbox. The cases depend on their order: the second one expects no badge because
    // the first has already shown message 1. In the last case the unclaimed gift keeps the badge
    // on.
    const struct {
        std::string messages;
        bool isNew, isNewAfterwards;
    } cases[] = {{"", false, false},
                 {plainMessage, true, false},
                 {plainMessage, false, false},
                 {MakeMessage(2) + "," + plainMessage, true, true}};
    for (auto& [messages, isNew, isNewAfterwards] : cases) {
        SCOPED_TRACE(messages);
        AnswerList(messages);
        MessageControl::GetMessageList(true), player.Run(1);
        EXPECT_EQ(MessageControl::IsNewMark(), isNew);
        Open(messages);
        if (messages == plainMessage) player.SaveScreenshot("message_list_read");
        EXPECT_EQ(MessageControl::IsNewMark(), isNewAfterwards);
        Press("btnClose", 1);
    }
}

// A gift claimed from an open message also disappears from the list behind it.
TEST_F(MessageBoxTest, OpensMessage) {
    Open(MakeMessage(1) + "," + MakeMessage(2));
    Press("OnDetail", 1);
    ASSERT_TRUE(dynamic_cast<MessageContentsPopup*>(Popup::Focused()));
    player.SaveScreenshot("message_contents");
    // The first answer is for the claim and the next two are for the reload, which no longer
    // contains the claimed message 2.
    Answer(1000, R"([{"item":2,"quantity":50}])"), AnswerList(MakeMessage(1));
    Press("btnReceipt", 1), Press("btnOk", 1);
    ASSERT_TRUE(dynamic_cast<MessageContentsPopup*>(Popup::Focused()));
    EXPECT_EQ(TakeMethods(), "takeAttachment pullNoticeMessage getMessageList ");
    Press("btnReceipt", 1);
    EXPECT_EQ(TakeMethods(), "") << "the gift has already been taken";
    Press("btnClose", 1);
    EXPECT_EQ(ListSubjects(), "S1 ");
}

// The offerwall button has a tag that advertises an event until the event ends.
TEST_F(MessageBoxTest, OpensOfferwallIfAvailable) {
    Open(MakeMessage(1));
    auto& list = dynamic_cast<MessageListPopup&>(*Popup::Focused());
    auto& param = list.GetParam<MessageListPopup::Param>();
    const auto& button = *list.object().Find("btnOfferwall");
    const auto& event = *list.object().Find("offerwallEvent");
    int openedCount = 0;
    // Replaces the popup's own handlers with a counter, so the press is observed without opening
    // an offerwall.
    list.RemoveEvents(), list.BindEvent(MessageListPopup::TouchEvent::Offerwall, [&] { ++openedCount; });
    EXPECT_FALSE(button.isActive());
    bool isOver = false;
    param.isOfferwall = param.isOfferwallEvent = true;
    // The clock reads `isOver` by reference, so the test can move from 1 to 2 January without
    // setting the function again. The second date equals the closing time, which must already
    // count as over.
    param.nowFunc = [&] { return isOver ? DateTime(2027, 1, 2) : DateTime(2027, 1, 1); };
    param.closeTimeFunc = [] { return DateTime(2027, 1, 2); };
    list.Refresh(), player.Run();
    Press("btnOfferwall");
    player.SaveScreenshot("message_list_offers");
    EXPECT_EQ(openedCount, 1);
    EXPECT_TRUE(event.isActive());
    // No refresh is requested here: the tag must disappear by itself while the popup is running.
    isOver = true, player.Run();
    EXPECT_FALSE(event.isActive());
    // `isAd` takes precedence: the button is hidden although `isOfferwall` is still true.
    param.isAd = true, list.Refresh();
    EXPECT_FALSE(button.isActive());
}

TEST_F(MessageBoxTest, DoesNotRequestCardsWithoutRoom) {
    // Three cards don't fit into an inventory of two, so a popup must appear and no request may be
    // sent. With the limit at three, the same gift fits exactly.
    UserControl::CardInvenMaxCount.Set(2);
    Open(MakeMessage(1, R"("provideItem":14,"quantity":3)"));
    Press("btnReceipt", 1);
    EXPECT_EQ(ListSubjects(), "hidden");
    EXPECT_EQ(TakeMethods(), "");
    Press("btnOk", 1), Press("btnClose", 1);
    UserControl::CardInvenMaxCount.Set(3);
    Open(MakeMessage(1, R"("provideItem":14,"quantity":3)"));
    Press("btnReceipt", 1);
    // Compares just the first 15 characters, the method name and its space, because no answer is
    // queued and what follows the request doesn't matter here.
    EXPECT_EQ(TakeMethods().substr(0, 15), "takeAttachment ");
}

TEST_F(MessageBoxTest, ClosesAtOnceIfListIsUnavailable) {
    // A single answer is queued, so the first request for the list fails. The presenter must then
    // report its result without leaving a popup open.
    Answer(ResponseCode::REWARD_TIME_OVER);
    PresenterFactory::Open(Presenter::Message, {}, [this](auto& result) { results += result.isOk ? "ok" : "no"; });
    player.Run(1);
    EXPECT_EQ(results, "no");
    EXPECT_EQ(Popup::OpenCount(), 0);
}

TEST_F(MessageBoxTest, ParsesDescriptions) {
    // A description can be plain text or a JSON object. If the link isn't usable, the whole
    // description is shown as it stands, but the picture is still taken from it. Text of the wrong
    // type, and valid JSON that isn't an object, such as 12, are also shown unchanged.
    const struct {
        const char *description, *text, *href;
        bool hasPicture;
    } cases[] = {
        {"plain", "plain", "", false},
        {R"({"text":"a","href":"qv://store","image":"http://x/y.png"})", "a", "qv://store", true},
        {R"({"text":"a","href":"nowhere","image":"http://x/y.png"})",
         R"({"text":"a","href":"nowhere","image":"http://x/y.png"})", "", true},
        {R"({"text":[5]})", R"({"text":[5]})", "", false},
        {"12", "12", "", false},
    };
    for (auto& [description, text, href, hasPicture] : cases) {
        const auto content = MessageControl::ConvertDescription(1, description);
        EXPECT_EQ(content.text, text);
        EXPECT_EQ(content.href, href);
        EXPECT_EQ(bool(content.image), hasPicture);
    }
    const MessageControl::Data message(Message{.subject = "Hello", .description = "Locale@20404001"});
    EXPECT_EQ(message.SubjectText(), "Hello");
    EXPECT_EQ(message.DescriptionText(), LocaleControl::GetString(20404001));
}

TEST_F(MessageBoxTest, StoresSeenMessages) {
    MessageControl::SetMessageID(0, 7), MessageControl::SetMessageID(1, 8), MessageControl::SetMessageID(2, 9);
    MessageControl::DeleteMessageID(1);
    // The IDs are strings, so this joins "7" with an empty one. Deleting slot 1 must leave it
    // empty rather than move 9 up, which would give "79".
    EXPECT_EQ(MessageControl::GetMessageID(0) + MessageControl::GetMessageID(1), "7");
    // Tells the save that three slots were in use. With one message left, slot 0 must become "12"
    // and the old 9 in slot 2 must be removed, so the joined text is "12".
    Preferences::SetInt("msg_count", 3);
    network::Storage<int64_t, Message>::Open({{.objectID = 12}});
    MessageControl::Open();
    MessageControl::MessageListSaveForClient();
    EXPECT_EQ(MessageControl::GetMessageID(0) + MessageControl::GetMessageID(2), "12");
}

// A notice that the player hides for today returns the next day, according to the device's clock.
TEST_F(MessageBoxTest, ClosedNoticeReturnsNextDay) {
    constexpr int64_t day = 24 * 60 * 60 * 1000;
    Preferences::DeleteAll();  // no notice has been hidden yet
    const NoticeControl::Data notice(Notice{.code = 3});
    EXPECT_TRUE(notice.IsShowAvailable());
    notice.CloseForToday();
    EXPECT_FALSE(notice.IsShowAvailable());
    EXPECT_TRUE(notice.TodayNotShow());
    EXPECT_EQ(notice.CloseTime(), NoticeControl::Today());
    NoticeControl::SetTodayWebNoticeNotShow(true);
    EXPECT_FALSE(NoticeControl::IsWebNoticeAvailable()) << "closed for today";
    // Moves the closing time back to yesterday, which must make the web notice available again
    // without resetting anything else.
    NoticeControl::SetWebNoticeCloseTime(notice.CloseTime() + -std::chrono::days(1));
    EXPECT_TRUE(NoticeControl::IsWebNoticeAvailable());
    const auto previousClock = host::Clock::wallTime;
    // After 365 or 366 days the calendar can show the same day and month again, so a comparison
    // that ignored the year would still hide the notice.
    for (const int64_t days : {1, 365, 366}) {
        host::Clock::wallTime = [=] { return previousClock() + days * day; };
        EXPECT_TRUE(notice.IsShowAvailable()) << days;
    }
    // The clock is global, so it must be put back for the tests that follow.
    host::Clock::wallTime = previousClock;
}

}
