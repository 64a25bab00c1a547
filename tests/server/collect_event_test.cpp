/*
 * Plays songs to collect items, spends them on boxes and enters raffles with tickets, checking
 * limits, prices and expiry along the way. `PassTime` moves the clock and reads the version again,
 * but doesn't sign in anew. `Items` and `OpenBox` ask `CurrentEvent` first, because the events 1
 * and 2 take turns and a request for one that is over is refused. Where a test needs cards,
 * diamonds or a large number of tickets, it writes them to the store or the player instead of
 * earning them.
 */
#include "network/command/cards.h"
#include "network/command/events.h"
#include "network/command/game.h"
#include "network/command/messages.h"
#include "records/asset/events.h"
#include "server/rules/player.h"
#include "server_test.h"

// Tests the collect event and the raffle. The event's boxes contain raffle tickets.
namespace velmorine::server {

using namespace ResponseCode;
using enum CollectEventBoxOpenType;

struct CollectEventTest : ServerTest {
    CollectEventTest() {
        SignIn();
        FinishTutorial();
    }
    void PassTime(int64_t time) {
        now += time;
        ReadVersion();
    }
    // Returns the code of the running collect event, or 0 between events.
    int16_t CurrentEvent() {
        for (const int16_t code : {1, 2})
            if (Ask(PromotionCommand::getCollectEventInfo, code).code == OK) return code;
        return 0;
    }
    int Items() { return Ask(PromotionCommand::getCollectEventInfo, CurrentEvent()).result.itemHaveCount; }
    int Play(int items, Difficult difficulty = Difficult::NORMAL) {
        const int64_t session = Ask(GameCommand::stageStart, 1, difficulty, -1).result;
        return Ask(GameCommand::stageComplete, session, 5000, 0, 0, 0, 100, 100, {}, int16_t(items), 0, {}, "[]").code;
    }
    auto OpenBox(CollectEventBoxOpenType type) { return Ask(PromotionCommand::playGotcha, CurrentEvent(), type); }
    // Pulls the notices first, so that a letter they add is already in the list.
    std::vector<Message> Messages() {  // returns the messages about raffles
        Ask(PostBoxCommand::pullNoticeMessage);
        auto all = Ask(PostBoxCommand::getMessageList).result;
        std::erase_if(all, [](const Message& message) { return !message.subject.starts_with("Locale@7021004"); });
        return all;
    }
};

TEST_F(CollectEventTest, LimitsItemsToTheSpecialNotesOfASong) {
    EXPECT_EQ(Play(20), OK);
    EXPECT_EQ(Play(-1), EXCEPT);
    EXPECT_EQ(Play(21), EXCEPT);
    EXPECT_EQ(Play(25, Difficult::HARD), OK);
    // 20 + 25; the refused songs with -1 and 21 items add nothing.
    EXPECT_EQ(Items(), 45);
}

TEST_F(CollectEventTest, AddsBonusesForCardsWithSpecialEffects) {
    constexpr int16_t prismCardCodes[] = {46, 47, 48, 49};  // one prism card for each theme with special effects
    UnitEntity unit = Ask(UnitCommand::getList, Me().objectId).result.at(0);
    // The slots point into the local `unit`, so it must be stored again after the loop.
    int64_t* cardSlots[] = {&unit.cardID0, &unit.cardID1, &unit.cardID2, &unit.cardID3};
    for (int i = 0; i < 4; ++i) {
        *cardSlots[i] = 900 + i;
        Put(Me().objectId, cards, 900 + i,
            CardEntity{.objectId = 900 + i, .card = prismCardCodes[i], .grade = CardGrade::R});
    }
    Put(Me().objectId, units, unit.objectId, unit);
    int boostedSongCount = 0, items = 0;
    for (const int16_t song : {1, 2, 4, 5, 7}) {
        const int64_t session = Ask(GameCommand::stageStart, song, Difficult::NORMAL, -1).result;
        // The unit's number goes along with the result, since the cards in this unit bring the
        // bonus; `Play` passes 0 instead.
        const auto reply =
            Ask(GameCommand::stageComplete, session, 5000, 0, 0, 0, 100, 100, {}, 20, int16_t(unit.unitNo), {}, "[]");
        ASSERT_EQ(reply.code, OK);
        const int extraItems = reply.result.extraCollectItem;
        items += 20 + extraItems, boostedSongCount += extraItems > 0;
        EXPECT_EQ(Items(), items);
        const int points = Me().freeRhythmPoint;
        // Grants the points of the song just completed once more, with the same bonus. Without the
        // bonus, each song brings 350.
        const auto repeatedReward = Ask(GameCommand::provideRewardAgain, Difficult::NORMAL, 3).result;
        EXPECT_EQ(Me().freeRhythmPoint, points + repeatedReward[0].quantity);
        EXPECT_EQ(repeatedReward[0].quantity, reply.result.reward[0].quantity);
        EXPECT_EQ(repeatedReward[0].includeBonusQuantity > 0, extraItems > 0) << song;
        EXPECT_EQ(repeatedReward[0].quantity - repeatedReward[0].includeBonusQuantity, 350);
    }
    EXPECT_TRUE(boostedSongCount == 1 || boostedSongCount == 2) << boostedSongCount;
}

TEST_F(CollectEventTest, ChargesForBoxesAndLimitsPremiumOnes) {
    const auto prices = Row<CollectEventData>("collecteventdata", CurrentEvent());
    // Checks the refusal at each amount below the price. The last song exceeds the price by fewer
    // than 20 items: at a price of 50, three songs would bring 60, and 10 would remain.
    while (Items() < prices.openItemValue1) {
        EXPECT_EQ(OpenBox(GeneralBox).code, COLLECT_EVENT_NOT_ENOUGH_ITEM);
        ChangeMe([](auto& player) { player.freeHeadphone = 20; });
        Play(20);
    }
    const int remainingItems = Items() - prices.openItemValue1;
    const int tickets = Me().raffleEventTicket;
    const auto reply = OpenBox(GeneralBox);
    ASSERT_EQ(reply.code, OK);
    // `ticketCount` is the number of items left here, not of raffle tickets, which are in
    // `raffleEventTicket`.
    EXPECT_EQ(reply.result.ticketCount, remainingItems);
    EXPECT_GE(reply.result.receiveItem.size(), 2);
    // Read in advance, so that no request for the current event comes between the free box and its
    // `Retry`.
    const int16_t event = CurrentEvent();
    EXPECT_GT(Me().raffleEventTicket, tickets);
    EXPECT_EQ(OpenBox(GeneralBox).code, COLLECT_EVENT_NOT_ENOUGH_ITEM);

    EXPECT_EQ(OpenBox(PremiumBoxFree).code, OK);
    EXPECT_EQ(Retry(PromotionCommand::playGotcha, event, PremiumBoxFree).code, OK) << "the response was lost";
    EXPECT_EQ(Ask(PromotionCommand::getCollectEventInfo, event).result.premiumBoxOpenCount, 1);
    EXPECT_EQ(OpenBox(PremiumBoxFree).code, COLLECT_EVEN_NOT_YET_OPEN_BOX);
    EXPECT_EQ(OpenBox(PremiumBoxUseItem).code, COLLECT_EVENT_NOT_ENOUGH_ITEM);
    // Exactly enough for two boxes. The third one is refused because of the daily limit even
    // though no diamonds are left, so the limit takes precedence over the price.
    ChangeMe([&](auto& player) { player.diamond = 0, player.freeDiamond = 2 * prices.openItemValue3; });
    EXPECT_EQ(OpenBox(PremiumBoxUseDiamond).code, OK);
    EXPECT_EQ(OpenBox(PremiumBoxUseDiamond).code, OK);
    EXPECT_EQ(OpenBox(PremiumBoxUseDiamond).code, COLLECT_EVEN_NOT_YET_OPEN_BOX) << "only three per day";
    PassTime(day);
    EXPECT_EQ(Ask(PromotionCommand::getCollectEventInfo, CurrentEvent()).result.premiumBoxLastOpenTime, std::nullopt);
    EXPECT_EQ(OpenBox(PremiumBoxFree).code, OK);
    EXPECT_EQ(OpenBox(CollectEventBoxOpenType(3)).code, EXCEPT);
}

TEST_F(CollectEventTest, NeverChargesForFreePremiumBoxes) {
    // Leaves nothing to pay with, as no song has been played either. If a box opens, it was free,
    // whichever way of payment was requested.
    const auto openWithoutMoney = [this](CollectEventBoxOpenType type) {
        ChangeMe([](auto& player) { player.diamond = player.freeDiamond = 0; });
        return OpenBox(type).code;
    };
    // Midnight is that of UTC+9, at the end of the following day. The boxes open at 12:00, at
    // 20:00 after eight hours, and at 0:00 after only four, because a new day has begun. One
    // millisecond before the latter two, they are still refused.
    const int64_t midnight = (DayOf(now) + 2) * day - 9 * hour;
    PassTime(midnight - 12 * hour - now);
    EXPECT_EQ(openWithoutMoney(PremiumBoxUseDiamond), OK) << "the first box of the day is free";
    PassTime(8 * hour - 1);
    EXPECT_EQ(openWithoutMoney(PremiumBoxUseItem), COLLECT_EVENT_NOT_ENOUGH_ITEM);
    PassTime(1);
    EXPECT_EQ(openWithoutMoney(PremiumBoxUseItem), OK) << "free again after eight hours";
    PassTime(4 * hour - 1);
    EXPECT_EQ(openWithoutMoney(PremiumBoxUseDiamond), NOT_ENOUGH_DIAMOND);
    PassTime(1);
    EXPECT_EQ(openWithoutMoney(PremiumBoxUseDiamond), OK) << "free again on the next day";
}

TEST_F(CollectEventTest, ResetsItemsForEachEvent) {
    Play(20);
    const int16_t firstEvent = CurrentEvent();
    PassTime(14 * day);
    EXPECT_EQ(CurrentEvent(), 3 - firstEvent);
    EXPECT_EQ(Items(), 0);
    EXPECT_EQ(Ask(PromotionCommand::getCollectEventInfo, firstEvent).code, COLLECT_EVENT_TIME_OVER);
    PassTime(14 * day);
    EXPECT_EQ(CurrentEvent(), firstEvent);
    EXPECT_EQ(Items(), 0) << "items of the previous event have expired";
    int songsWithoutItems = 0;
    // 28 songs, one every 12 hours, cover a whole event, so its last day contains two of them.
    for (int hours = 0; hours < 14 * 24; hours += 12, PassTime(12 * hour)) {
        const int previousItems = Items();
        Play(10);
        // Between events, no items can be gained either, so such songs are left out.
        if (CurrentEvent() && Items() == previousItems) ++songsWithoutItems;
    }
    EXPECT_EQ(songsWithoutItems, 2) << "on the last day, boxes can be opened, but no items collected";
}

TEST_F(CollectEventTest, DrawsRafflesAfterTheirEnd) {
    const auto getRaffleStatus = [&](int16_t event) { return Ask(RaffleEventCommand::getRaffleEventStatus, event); };
    const auto enter = [&](int16_t prize, int count) { return Ask(RaffleEventCommand::applyForPrize, prize, count); };
    const int16_t event = getRaffleStatus(1).code == OK ? 1 : 2;
    EXPECT_EQ(getRaffleStatus(7).code, NOT_RAFFLE_EVENT_PERIOD);
    const auto prizes = getRaffleStatus(event).result.raffleEventItems;
    ASSERT_EQ(prizes.size(), 8);
    const int price = Row<RaffleEventItemData>("raffleeventitemdata", prizes[0].code).cost;
    ChangeMe([&](auto& player) { player.raffleEventTicket = 100'000'000 * price; });
    EXPECT_EQ(enter(prizes[0].code, 0).code, EXCEPT);
    // The tickets pay for 100,000,000 entries. The cost of INT32_MAX entries must not wrap around
    // to an affordable amount.
    EXPECT_EQ(enter(prizes[0].code, INT32_MAX).code, NOT_ENOUGH_RAFFLE_TICKETS);
    EXPECT_EQ(enter(prizes[0].code, 40'000'000).result.raffleEventItems[0].entryQty, 40'000'000);
    const auto entryReply = enter(prizes[0].code, 50'000'000);  // with so many entries, winning is almost certain
    // Entries for the same prize add up: 40,000,000 + 50,000,000. The tickets for the other
    // 10,000,000 remain.
    EXPECT_EQ(entryReply.result.raffleEventItems[0].entryQty, 90'000'000);
    EXPECT_EQ(entryReply.result.ticketCount, 10'000'000 * price);
    EXPECT_TRUE(Messages().empty());

    PassTime(40 * day);  // the player returns long after the end of the raffle
    const auto messages = Messages();
    ASSERT_EQ(messages.size(), 1);
    EXPECT_EQ(messages[0].provideItem, ItemCategory::CardPackS);
    EXPECT_EQ(Ask(PostBoxCommand::takeAttachment, messages[0].objectID).result.at(0).quantity, 1);
    EXPECT_TRUE(Messages().empty()) << "the prize is sent once";

    const int16_t nextEvent = getRaffleStatus(1).code == OK ? 1 : 2;
    EXPECT_EQ(getRaffleStatus(nextEvent).result.raffleEventItems[0].entryQty, 0);
    // With a single entry, the result is open, so only the number of letters is checked below, not
    // their content.
    EXPECT_EQ(enter(getRaffleStatus(nextEvent).result.raffleEventItems[0].code, 1).code, OK);
    PassTime(30 * day);
    EXPECT_EQ(Messages().size(), 1) << "whether the player has won or not";
}

}
