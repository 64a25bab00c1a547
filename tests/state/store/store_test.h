/*
 * Gives store tests a signed-in player, a clock they control and catalogues filled from JSON rows.
 * The constructor freezes the platform clock and sets the server time before it opens the player;
 * the destructor undoes this. Tests usually call Sell() to open a catalogue and Codes() to compare
 * the products it offers.
 */
#pragma once
#include "basic/fresh_device.h"
#include "foundation/time/time_extension.h"
#include "masterdata/player/user_control.h"
#include "native/platform_clock.h"
#include "records/read_rows.h"
#include "shell/time_control.h"

namespace velmorine {

// A player who joined on 1 March 2026. The clock only changes when `SetClock` is called.
struct StoreTest : FreshDevice {
    StoreTest() {
        // With a constant platform clock, no time passes between two SetClock() calls.
        PlatformClock::now = [] { return 0.; };
        SetClock({2026, 3, 5, 12});
        network::Player player;
        player.objectId = 8, player.level = 19, player.createdAt = Ms({2026, 3, 1, 12});
        UserControl::Open(player);
    }
    ~StoreTest() override {
        UserControl::Close();
        TimeControl::Close(), TimeControl::RequestServerTime = nullptr;
        PlatformClock::now = realClock_;
    }
    static int64_t Ms(DateTime time) { return TimeExtension::DateTimeToUnixTimeMs(time); }
    static void SetClock(DateTime time) {
        // The reply comes at once, within the request, so no server is needed.
        TimeControl::RequestServerTime = [time](bool, TimeControl::Reply reply) { reply(Ms(time)); };
        TimeControl::Open({}), TimeControl::Update();
    }
    template <class Catalogue> static void Sell(const std::string& rows) {
        using Row = std::remove_cvref_t<decltype(std::declval<typename Catalogue::Data>().data)>;
        // The rows must be in place before the catalogue opens.
        FreshDevice::Open(*ReadRows<Row>("a test", rows));
        Catalogue::Open();
    }
    static std::string Codes(const auto& products) {
        std::string codes;
        for (auto* product : products) codes += std::to_string(product->Code()) + " ";
        return codes;
    }

private:
    // Member initializers run before the constructor's body, so this saves the real clock before
    // it is replaced.
    decltype(PlatformClock::now) realClock_ = PlatformClock::now;
};

}
