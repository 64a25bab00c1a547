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
    std::string called;
    Subscription a, b, c, late;
    // This receiver removes itself when called. The next receiver must still be called.
    a = Bus::Add("key", [&](auto&) { called += "a", a.Remove(); });
    b = Bus::Add("key",
                 [&](auto&) { called += "b", c.Remove(), late = Bus::Add("key", [&](auto&) { called += "l"; }); });
    c = Bus::Add("key", [&](auto&) { called += "c"; });
    auto other = Bus::Add("other", [&](auto&) { called += "o"; });
    Bus::Notify("unknown");
    Bus::Notify("key");
    EXPECT_EQ(called, "ab");
    b.Remove();
    EXPECT_FALSE(b.Remove());
    Bus::Notify("key");
    EXPECT_EQ(called, "abl");
    Bus::NotifyAll();
    EXPECT_EQ(called, "abllo");

    EXPECT_TRUE(Bus::RemoveAllByKey("key"));
    EXPECT_FALSE(Bus::RemoveAllByKey("key"));
    Bus::Notify("key"), Bus::Notify("other");
    EXPECT_EQ(called, "ablloo");

    called.clear();
    auto both = Bus::Adds("key", {[&](auto&) { called += "1"; }, [&](auto&) { called += "2"; }});
    Bus::Notify("key"), both[0].Remove(), Bus::Notify("key");
    EXPECT_EQ(called, "122");
}

TEST(BroadcastTunnel, SurvivesReceiversThatThrowOrOwnOthers) {
    int calls = 0;
    auto inner = std::make_shared<Subscription>(Bus::Add("failing", [&](auto&) { ++calls; }));
    auto outer = Bus::Add("failing", [kept = std::move(inner)](auto&) { throw std::runtime_error("x"); });
    EXPECT_THROW(Bus::Notify("failing"), std::runtime_error);
    outer.Remove();  // also removes the inner receiver, whose subscription it has captured
    Bus::Notify("failing");
    EXPECT_EQ(calls, 1);
}

TEST(EventTunnel, AllowsOneReceiverPerKey) {
    using Tunnel = EventTunnel<int, std::string>;
    std::string got;
    Tunnel::Regist(1, [&](auto& text) { got += text, Tunnel::Unregist(1); });
    EXPECT_THROW(Tunnel::Regist(1, {}), std::invalid_argument);
    Tunnel::Send(1, "once"), Tunnel::Send(1, "twice");
    EXPECT_EQ(got, "once");
}

TEST(CancellableSignal, IsCancelledByItsConditionOrManually) {
    bool gone = false;
    CancellableSignal signal([&] { return gone; }, "song list"), copy = signal;
    EXPECT_FALSE(signal.IsCanceled());
    gone = true;
    EXPECT_TRUE(copy.IsCanceled());
    gone = false, signal.Cancel();
    EXPECT_TRUE(copy.IsCanceled());
    signal.Reset();
    EXPECT_FALSE(copy.IsCanceled());

    auto older = SingleTaskHelper::GenerateSignal("load"), newer = SingleTaskHelper::GenerateSignal("load");
    EXPECT_TRUE(older.IsCanceled());
    EXPECT_FALSE(newer.IsCanceled());
    EXPECT_TRUE(SingleTaskHelper::Cancel("load"));
    EXPECT_FALSE(SingleTaskHelper::Cancel("load"));
    EXPECT_TRUE(newer.IsCanceled());
}

TEST(CountTiming, FiresOnEveryNthUpdate) {
    CountTiming third{.Count = 3}, never{.Count = 0, .Current = -1};
    std::string fired;
    for (int i = 0; i < 6; ++i) fired += third.UpdateTiming() ? '1' : '0';
    EXPECT_EQ(fired, "001001");
    EXPECT_TRUE(never.UpdateTiming());
    EXPECT_FALSE(never.UpdateTiming());
}

}
