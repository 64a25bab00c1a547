#pragma once
#include "host/time/clock.h"
#include "host/web/web_request.h"
#include "masterdata/asset_control.h"
#include "masterdata/download/download_group.h"
#include "masterdata/sheets/sheet.h"

#include <chrono>
#include <optional>

// The steps for opening the master data, in this order.
namespace velmorine::opening {

using ProgressCallback = std::function<void(float fraction)>;  // progress of the current step, from 0 to 1

host::Async<bool> LoadBundle();  // loads the list of tables into AssetControl::Bundle; false if unavailable
// Opens the tables in the bundle. Returns false if one is unavailable.
host::Async<bool> OpenStorage(ProgressCallback reportProgress);
host::Async<bool> OpenContents(ProgressCallback reportProgress);  // false if the game is too old
// Returns false if the media can't be loaded. In this case, AssetControl::State contains the reason, or the game is
// quitting.
host::Async<bool> LoadMedia(ProgressCallback reportProgress);

host::Routine WaitForConsent();  // waits until downloads are allowed
void ClearDownloadPaths();

// Limits the work per frame to about 6 ms: when IsUsedUp() returns true, wait for the next frame.
class FrameBudget {
public:
    bool IsUsedUp() {
        if (host::Web::maxWait > 0) return false;
        using std::chrono::steady_clock;
        const auto now = steady_clock::now();
        if (std::exchange(currentFrame_, host::Clock::frame) != host::Clock::frame) frameStart_ = now;
        return now - frameStart_ > std::chrono::milliseconds(6);
    }

private:
    long currentFrame_ = -1;
    std::chrono::steady_clock::time_point frameStart_;
};

}
