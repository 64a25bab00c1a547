#pragma once
#include "host/time/clock.h"
#include "host/web/web_request.h"
#include "masterdata/asset_control.h"
#include "masterdata/download/loads.h"
#include "masterdata/sheets/sheet.h"

#include <chrono>
#include <optional>

// The steps in which the master data opens, one after another.
namespace velmorine::opening {

using Gauge = std::function<void(float part)>;  // from 0 to 1, within the step

host::Async<bool> LoadBundle();               // AssetControl::Bundle; false: it can't be had
host::Async<bool> OpenStorage(Gauge gauge);   // its tables; false if one can't be had
host::Async<bool> OpenContents(Gauge gauge);  // false if the game is too old
host::Async<bool> LoadMedia(Gauge gauge);     // false if it must stop here; then State says why

host::Routine Consent();  // ends when a download may begin
void ClearDownloadPaths();

// Lets many small steps share a frame, as long as it would not be late.
class Frame {
public:
    bool IsFull() {
        if (host::Web::patience > 0) return false;
        using std::chrono::steady_clock;
        const auto now = steady_clock::now();
        if (std::exchange(frame_, host::Clock::frame) != host::Clock::frame) begin_ = now;
        return now - begin_ > std::chrono::milliseconds(6);
    }

private:
    long frame_ = -1;
    std::chrono::steady_clock::time_point begin_;
};

}
