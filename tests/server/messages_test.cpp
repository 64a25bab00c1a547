/*
 * Checks the post box: how messages arrive, give their attachments, expire and are translated, and
 * what happens when cards don't fit. A newly signed-in player gets three messages, which most
 * counts here build on. The tests read them through `ReadMessages`, take attachments by message
 * ID, and compare the player and the card list before and after. Some states, such as the
 * inventory's size or a membership, are written straight to the database with `Put`. The last two
 * tests cover unread news and the daily items of a membership.
 */
#include "network/command/messages.h"

#include "network/command/cards.h"
#include "network/command/game.h"
#include "network/command/store.h"
#include "server/rules/player.h"
#include "server_test.h"

#include <set>

namespace velmorine::server {

using namespace ResponseCode;

struct MessagesTest : ServerTest {
    MessagesTest() { SignIn(); }
    // Pulls new notices before reading, so the list is up to date. Calling it repeatedly must not
    // add messages again, which the first test checks.
    std::vector<Message> ReadMessages() {
        EXPECT_EQ(Ask(PostBoxCommand::pullNoticeMessage).code, OK);
        return Ask(PostBoxCommand::getMessageList).result;
    }
    // Returns the ID of the first matching message, or 0 if there is none.
    int64_t FindMessageWith(ItemCategory item, int quantity = 0) {  // 0 matches any quantity
        for (auto& message : ReadMessages())
            if (message.provideItem == item && (!quantity || message.quantity == quantity)) return message.objectID;
        return 0;
    }
    size_t CardCount() { return Ask(CardInventoryCommand::getCardList).result.size(); }
    // Sets the limit relative to the cards already owned: with 5 cards, `SetFreeSlots(2)` gives a
    // limit of 7. `Put` writes the whole player, so a fresh copy from `Me()` is changed, and
    // nothing else about the player is lost.
    void SetFreeSlots(int cards) {
        auto player = Me();
        player.maxCardInvenCount = int32_t(CardCount()) + cards;
        Put(player.objectId, players, 0, player);
    }
};

TEST_F(MessagesTest, GivesEachAttachmentOnce) {
    ASSERT_EQ(ReadMessages().size(), 3);
    EXPECT_EQ(ReadMessages().size(), 3) << "each message is sent once";
    const int previousDiamonds = Me().freeDiamond;
    const int64_t diamonds = FindMessageWith(ItemCategory::FreeDiamond);
    const auto reply = Ask(PostBoxCommand::takeAttachment, diamonds);
    ASSERT_EQ(reply.result.size(), 1);
    EXPECT_EQ(Me().freeDiamond, previousDiamonds + reply.result[0].quantity);
    EXPECT_EQ(Ask(PostBoxCommand::takeAttachment, diamonds).code, ALREADY_RECEIVE_REWARD);
    // A message disappears from the list once its attachment is taken.
    EXPECT_EQ(ReadMessages().size(), 2);

    const size_t cards = CardCount();
    const auto remainingRewards = Ask(PostBoxCommand::takeAttachmentAll);
    EXPECT_EQ(remainingRewards.result.size(), 2);
    // No push means that nothing had to be left behind; compare the test with a full inventory.
    EXPECT_EQ(remainingRewards.pushText(), "");
    // The repeated request must return the same answer as before. The counts below show that the
    // attachments weren't given twice: the pack added three cards, not six.
    EXPECT_EQ(Retry(PostBoxCommand::takeAttachmentAll).json->dump(), remainingRewards.json->dump())
        << "the response was lost";
    EXPECT_EQ(CardCount(), cards + 3);
    EXPECT_TRUE(ReadMessages().empty());
    EXPECT_TRUE(Ask(PostBoxCommand::takeAttachmentAll).result.empty());
    EXPECT_EQ(Me().freeDiamond, previousDiamonds + reply.result[0].quantity);
}

TEST_F(MessagesTest, KeepsAttachmentsIfTheInventoryIsFull) {
    const int64_t packMessage = FindMessageWith(ItemCategory::CardPackNormal);
    // The pack holds three cards, so two free slots are one too few. It must not be opened in
    // part.
    SetFreeSlots(2);
    EXPECT_EQ(Ask(PostBoxCommand::takeAttachment, packMessage).code, EXCEED_MAX_CARD_INVENTORY);
    // Taking everything skips the pack but still gives the other two rewards, and a push tells the
    // game why one is left.
    const auto otherRewards = Ask(PostBoxCommand::takeAttachmentAll);
    EXPECT_EQ(otherRewards.result.size(), 2);
    EXPECT_EQ(otherRewards.pushText(), "exceedMaxCardInventory[] ");
    ASSERT_EQ(ReadMessages().size(), 1);
    // With just the pack left, the same command fails with an error code instead of a push.
    EXPECT_EQ(Ask(PostBoxCommand::takeAttachmentAll).code, EXCEED_MAX_CARD_INVENTORY) << "nothing can be taken";
    SetFreeSlots(3);
    EXPECT_EQ(Ask(PostBoxCommand::takeAttachment, packMessage).result.at(0).context.size(), 3);
    EXPECT_TRUE(ReadMessages().empty());
}

TEST_F(MessagesTest, KeepsCardsThatDoNotFitIntoTheInventory) {
    // Steps 0 and 1 come first; step 2 is the one that gives the card.
    for (const int16_t step : {0, 1}) Ask(GameCommand::tutorialStepComplete, step);
    const size_t cards = CardCount();
    // The gift must still succeed with a full inventory. It goes to the post box instead, and the
    // card count stays the same.
    SetFreeSlots(0);
    const auto gift = Ask(GameCommand::tutorialStepComplete, 2);
    ASSERT_EQ(gift.code, OK);
    EXPECT_NE(gift.pushText().find("sendCardPackInPostBox"), std::string::npos);
    EXPECT_EQ(CardCount(), cards);
    // The quantity 1 tells this message from the pack that new players get, which has the same
    // item type.
    const int64_t keptMessage = FindMessageWith(ItemCategory::CardPackNormal, 1);
    SetFreeSlots(1);
    const auto card = Ask(PostBoxCommand::takeAttachment, keptMessage).result.at(0).context.at(0);
    EXPECT_EQ(card.grade, CardGrade::B) << "must be exactly the card that was given";
    EXPECT_EQ(CardCount(), cards + 1);
}

TEST_F(MessagesTest, TranslatesMessagesAndLetsThemExpire) {
    // A set drops duplicates, so it reaches three texts only if the one notice reads differently
    // in each of the three languages.
    std::set<std::string> texts;
    for (const Language language : {Language::Korean, Language::Japanese, Language::English}) {
        Ask(AccountCommand::changeLanguage, me.userObjectID, token, language);
        for (auto& message : ReadMessages())
            if (message.type == MessageType::NOTICE) texts.insert(message.subject + message.description);
    }
    EXPECT_EQ(texts.size(), 3);
    // A copy of the list, so `messages[1]` still means the same message after the first one is
    // deleted.
    const auto messages = ReadMessages();
    Ask(PostBoxCommand::deleteMessage, messages.at(0).objectID);
    EXPECT_EQ(ReadMessages().size(), 2);
    // At exactly `expiredAt` a message has already expired: its attachment is refused, and the
    // list contains only messages with a later time.
    now = messages.at(1).expiredAt;
    EXPECT_EQ(Ask(PostBoxCommand::takeAttachment, messages[1].objectID).code, REWARD_TIME_OVER);
    for (auto& message : ReadMessages()) EXPECT_GT(message.expiredAt, now);
}

TEST_F(MessagesTest, MarksNewsAsReadWhenThePageIsOpened) {
    const auto countUnread = [this] { return Ask(PostBoxCommand::getUnreadWebNoticeMessage).result; };
    // Opens the news page as the game does: the user ID and the token form a JSON array, which is
    // encrypted with the server's key and sent as `req`. The page is expected to load with status
    // 200 even if the token is wrong or the change can't be saved.
    const auto openPage = [this](const std::string& pageToken) {
        const nlohmann::json login{std::to_string(me.userObjectID), pageToken};
        const std::string text = CipherSimple::encrypt(server->key(), login.dump()).value();
        EXPECT_EQ(http->Get(httplib::append_query_params("/news/en", {{"req", text}}))->status, 200);
    };
    const int previousCount = countUnread();
    EXPECT_GT(previousCount, 0);
    // A wrong token, unreadable data and a missing parameter must all leave the news unread.
    openPage("somebody else"), http->Get("/news/en?req=x"), http->Get("/news/en");
    {
        // `BEGIN IMMEDIATE` takes SQLite's write lock, so the server can't save anything until the
        // rollback. The page must load regardless.
        Database otherConnection(accounts + "/accounts.db");
        otherConnection.Run("BEGIN IMMEDIATE");
        openPage(token);
        otherConnection.Run("ROLLBACK");
    }
    EXPECT_EQ(countUnread(), previousCount) << "the change couldn't be saved";
    // The same request works once the lock is gone, so the failed attempt did no lasting harm.
    openPage(token);
    EXPECT_EQ(countUnread(), 0);
}

TEST_F(MessagesTest, DeliversEachDayOfAMembershipOnce) {
    constexpr int64_t day = 24 * 60 * 60 * 1000;
    // Fetches the three initial messages first, so the counts below are 3 + 1 = 4 and then 4 + 2 =
    // 6.
    ReadMessages();
    // Continues a membership at 28, last updated yesterday, so today becomes 29 and only 30 is
    // left.
    Put(me.userObjectID, Shelf<MembershipEntity>{"memberships"}, 1, MembershipEntity{28, 1, 30, now - day});
    const auto today = Ask(StoreCommand::getMembership).result.at(0);
    EXPECT_EQ(today.code, 29);
    // The first reply of the day still has the old `lastUpdate`, which makes the game announce the
    // day. The second one already has the current time.
    EXPECT_LT(today.lastUpdate, now) << "must be announced in the game";
    EXPECT_EQ(Ask(StoreCommand::getMembership).result.at(0).lastUpdate, now) << "announced once a day";
    // Setting the clock back five days and forward again must neither count a day nor send another
    // message.
    now -= 5 * day;
    Ask(StoreCommand::getMembership);
    now += 5 * day;
    EXPECT_EQ(Ask(StoreCommand::getMembership).result.at(0).code, 29) << "the clock was wrong for a while";
    EXPECT_EQ(ReadMessages().size(), 4);
    now += day;
    EXPECT_EQ(Ask(StoreCommand::getMembership).result.at(0).code, 30);
    EXPECT_EQ(ReadMessages().size(), 6) << "the last day gives two items";
    // After the last day, the membership is gone from the list.
    now += day;
    EXPECT_TRUE(Ask(StoreCommand::getMembership).result.empty());
}

}
