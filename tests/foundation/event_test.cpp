/*
 * Checks how receivers are called, added and removed, how signals are cancelled and how a counter
 * fires. The receivers append letters to a string, so one comparison shows both who was called and
 * in which order. The buses and tunnels are reached through static calls and outlive a test, while
 * receivers refer to its local variables, so they have to be gone when it ends.
 */
#include "foundation/event/broadcast_tunnel.h"
#include "foundation/event/cancellable_signal.h"
#include "foundation/event/count_timing.h"
#include "foundation/event/event_tunnel.h"
#include "foundation/event/single_task_helper.h"

#include <gtest/gtest.h>

namespace velmorine {

struct Order {};  // each value type has its own bus, so other tests can't interfere
using Bus = BroadcastTunnel<std::string, Order>;

TEST(BroadcastTunnel, NotifiesInOrderWhileReceiversAreAddedAndRemoved) {
    std::string calledReceivers;
    Subscription a, b, c, lateSubscription;
    // This receiver removes itself when called. The next receiver must still be called.
    a = Bus::Add("key", [&](auto&) { calledReceivers += "a", a.Remove(); });
    b = Bus::Add("key", [&](auto&) {
        // `c` is removed before its turn and must not be called, and the receiver added here must
        // wait for the next notification. The first round therefore gives "ab", not "abc" or
        // "abl".
        calledReceivers += "b", c.Remove(), lateSubscription = Bus::Add("key", [&](auto&) { calledReceivers += "l"; });
    });
    c = Bus::Add("key", [&](auto&) { calledReceivers += "c"; });
    auto otherSubscription = Bus::Add("other", [&](auto&) { calledReceivers += "o"; });
    Bus::Notify("unknown");
    Bus::Notify("key");
    EXPECT_EQ(calledReceivers, "ab");
    // Without this, `b` would run again in the next round and replace `lateSubscription`.
    b.Remove();
    EXPECT_FALSE(b.Remove());
    Bus::Notify("key");
    EXPECT_EQ(calledReceivers, "abl");
    Bus::NotifyAll();
    EXPECT_EQ(calledReceivers, "abllo");

    EXPECT_TRUE(Bus::RemoveAllByKey("key"));
    EXPECT_FALSE(Bus::RemoveAllByKey("key"));
    Bus::Notify("key"), Bus::Notify("other");
    EXPECT_EQ(calledReceivers, "ablloo");

    calledReceivers.clear();
    auto subscriptions =
        Bus::Adds("key", {[&](auto&) { calledReceivers += "1"; }, [&](auto&) { calledReceivers += "2"; }});
    // The first round adds "12". With the first receiver removed, the second round adds only "2".
    Bus::Notify("key"), subscriptions[0].Remove(), Bus::Notify("key");
    EXPECT_EQ(calledReceivers, "122");
}

TEST(BroadcastTunnel, SurvivesReceiversThatThrowOrOwnOthers) {
    int calls = 0;
    // The inner receiver is added first, so it counts one call before the outer one throws.
    // Destroying the outer closure then removes a second receiver while the first removal is still
    // under way.
    auto innerSubscription = std::make_shared<Subscription>(Bus::Add("failing", [&](auto&) { ++calls; }));
    auto outerSubscription = Bus::Add(
        "failing", [capturedSubscription = std::move(innerSubscription)](auto&) { throw std::runtime_error("x"); });
    EXPECT_THROW(Bus::Notify("failing"), std::runtime_error);
    outerSubscription.Remove();  // also removes the inner receiver, whose subscription it has captured
    Bus::Notify("failing");
    EXPECT_EQ(calls, 1);
}

TEST(EventTunnel, AllowsOneReceiverPerKey) {
    using Tunnel = EventTunnel<int, std::string>;
    std::string receivedText;
    // The receiver unregisters itself while it runs. The second `Send` finds no receiver and does
    // nothing.
    Tunnel::Regist(1, [&](auto& text) { receivedText += text, Tunnel::Unregist(1); });
    EXPECT_THROW(Tunnel::Regist(1, {}), std::invalid_argument);
    Tunnel::Send(1, "once"), Tunnel::Send(1, "twice");
    EXPECT_EQ(receivedText, "once");
}

TEST(CancellableSignal, IsCancelledByItsConditionOrManually) {
    bool isCancelled = false;
    CancellableSignal signal([&] { return isCancelled; }, "song list"), copy = signal;
    EXPECT_FALSE(signal.IsCanceled());
    isCancelled = true;
    EXPECT_TRUE(copy.IsCanceled());
    // The condition is false again, so only the manual cancellation, shared between the copies,
    // can explain the next result.
    isCancelled = false, signal.Cancel();
    EXPECT_TRUE(copy.IsCanceled());
    signal.Reset();
    EXPECT_FALSE(copy.IsCanceled());

    // The second signal of the same name cancels the first, so only the newest task goes on.
    auto olderSignal = SingleTaskHelper::GenerateSignal("load"), newerSignal = SingleTaskHelper::GenerateSignal("load");
    EXPECT_TRUE(olderSignal.IsCanceled());
    EXPECT_FALSE(newerSignal.IsCanceled());
    EXPECT_TRUE(SingleTaskHelper::Cancel("load"));
    EXPECT_FALSE(SingleTaskHelper::Cancel("load"));
    EXPECT_TRUE(newerSignal.IsCanceled());
}

TEST(CountTiming, FiresOnEveryNthUpdate) {
    // With a count of 3, updates 3 and 6 fire. With a count of 0 and a start of -1, only the first
    // of the two updates does.
    CountTiming timing{.Count = 3}, zeroTiming{.Count = 0, .Current = -1};
    std::string results;
    for (int i = 0; i < 6; ++i) results += timing.UpdateTiming() ? '1' : '0';
    EXPECT_EQ(results, "001001");
    EXPECT_TRUE(zeroTiming.UpdateTiming());
    EXPECT_FALSE(zeroTiming.UpdateTiming());
}

}
