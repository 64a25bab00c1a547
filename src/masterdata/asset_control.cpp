/*
 * Runs the opening sequence as one coroutine task: table list, tables, contents, then media. The
 * steps report back through `State` and the shared openingProgress, which callers poll.
 * ReadAhead() starts the same sequence early, and the next Open() adopts that task instead of
 * starting another. Close() can interrupt the sequence between frames, so whatever a step opens
 * has to be released there.
 */
#include "masterdata/asset_control.h"

#include "basic/asset_path_control.h"
#include "basic/version_control.h"
#include "engine_ext/coroutine_task_manager.h"
#include "foundation/log.h"
#include "foundation/preferences.h"
#include "host/device/device.h"
#include "host/task/waits.h"
#include "masterdata/contents_registry.h"
#include "masterdata/download/movie_loader.h"
#include "masterdata/opening/steps.h"
#include "network/client.h"
#include "network/network_control.h"
#include "records/asset/reference.h"
#include "records/storage/storage.h"

#include <cmath>
#include <filesystem>

namespace velmorine {
namespace {

constexpr const char* installedVersionKey = "ver_asset_i";

struct OpeningProgress {
    float total = 0, rangeStart = 0, rangeEnd = 0, preparationProgress = 0;

    // Starts a new range of the progress bar where the previous one ended.
    void SetRange(float newRangeEnd) { total = rangeStart = std::exchange(rangeEnd, newRangeEnd); }
    // Never moves the bar backwards within a range. In the range from 0.01 to 0.02, a fraction of
    // 0.5 gives 0.015, and a later 0.3 leaves it there.
    void SetFractionOfRange(float fraction) {
        total = std::max(total, rangeStart + (rangeEnd - rangeStart) * std::clamp(fraction, 0.f, 1.f));
    }
} openingProgress;

Ref<host::Job> openTask;
bool isReadingAhead = false;

void EnterState(AssetControl::STATE newState, float rangeEnd, float preparationProgress) {
    AssetControl::State = newState;
    // Starting a range also completes the previous one, so the bar jumps to its end even if the
    // last step never reported 1.
    openingProgress.SetRange(rangeEnd), openingProgress.preparationProgress = preparationProgress;
}
void SetProgress(float fraction) { openingProgress.SetFractionOfRange(fraction); }
void SetTableProgress(float fraction) {
    // The offset continues from the 0.2 set on entering OpenStorage: a fraction of 0.5 gives 0.7,
    // and the gauge is full from 0.8 on.
    openingProgress.SetFractionOfRange(fraction), openingProgress.preparationProgress = std::min(fraction + 0.2f, 1.f);
}

// Opens the table views and controls, then loads the media. The tables must already be open, because both depend on
// them.
host::Routine OpenContentsAndMedia(bool canStopForCalibration) {
    using enum AssetControl::STATE;
    if (!co_await opening::OpenContents(SetProgress)) co_return void(AssetControl::State = UpdatedClientVersion);
    // Stops before the media, and without recording the installed version. Open2nd() later runs
    // the contents step again and passes false, so it can't stop here twice.
    if (canStopForCalibration && AssetControl::IsCalibrationDue && AssetControl::IsCalibrationDue())
        co_return void(AssetControl::State = Done);
    openingProgress.SetRange(1);
    if (!co_await opening::LoadMedia(SetProgress)) co_return;

    // A total of 0.5 gives 22 frames. The fraction restarts at 0, so the gauge stands still until
    // frame 11, where 0.03 + 0.97 * 0.5 exceeds 0.5. A full gauge skips the loop.
    const float frameCount = std::floor(30 - 15 * openingProgress.total);  // slow enough to see the gauge fill up
    for (float frame = 0; openingProgress.total < 1; ++frame, co_await host::NextFrame())
        openingProgress.SetFractionOfRange(frame / frameCount);
    // Recorded only once the media are loaded, so IsUpdating() stays true after an interrupted
    // download.
    AssetControl::SetInstalledAssetVersion(Client::assetVersion());
    AssetControl::State = Done;
}

host::Routine OpenMasterData() {
    using enum AssetControl::STATE;
    EnterState(Network, 0.01f, 0.1f);
    if (!co_await opening::LoadBundle()) co_return void(AssetControl::State = Except);
    EnterState(OpenStorage, 0.02f, 0.2f);
    if (!co_await opening::OpenStorage(SetTableProgress)) co_return void(AssetControl::State = Except);
    EnterState(OpenContents, 0.03f, openingProgress.preparationProgress);
    co_await OpenContentsAndMedia(/*canStopForCalibration=*/true);
}

}

std::string AssetContext::ToString() const {
    AssetContext copy = *this;
    return network::ToIndentedJson(ValueOf(copy));
}

void AssetControl::ReadAhead() {
    Open(!host::Device::hasLocalServer);  // downloads from a server on this device are free
    // Set after Open(), which clears the flag both directly and through Close().
    isReadingAhead = true;
}
bool AssetControl::IsReadingAhead() { return isReadingAhead; }

void AssetControl::Open(bool requireTryDownload) {
    // Continues a read-ahead by replacing only the download setting; passing false releases one
    // that is waiting for permission. After a failure, it falls through to a full restart.
    if (std::exchange(isReadingAhead, false) && State != STATE::Except) {
        IsRequireTryDownload = requireTryDownload;
        return;
    }
    Close();
    IsOpened = true, IsRequireTryDownload = requireTryDownload, IsDownloading = false;
    openTask = CoroutineTaskManager::AddTask(OpenMasterData());
}

void AssetControl::Open2nd() {
    State = STATE::OpenContents;
    // Nothing is closed first, because the tables are still needed. Storing the new task lets
    // Close() remove it.
    openTask = CoroutineTaskManager::AddTask(OpenContentsAndMedia(/*canStopForCalibration=*/false));
}

void AssetControl::Close() {
    isReadingAhead = false;
    if (std::exchange(IsOpened, false)) {
        // The task goes first, so that it can't keep opening things while the lines below close
        // them.
        CoroutineTaskManager::RemoveTask(openTask);
        opening::ClearDownloadPaths();
        ContentsRegistry::Close();
        CloseAssetStorages();
        CloseDelegate();
        MovieLoader::ClearCache();
        WWWFile::DownloadPath::ClearShared();
        // Keeps the preparation gauge where it was, while the total and its range return to 0.
        openingProgress = {.preparationProgress = openingProgress.preparationProgress};
        Bundle.clear();
    }
    State = STATE::None;
}

void AssetControl::CloseAssetStorages() { network::DisposeMap::DisposeAllByTag("Asset"); }

void AssetControl::CloseDelegate() {
    for (auto* listener :
         {&onViewFileSizeConfirmListener, &downloadCancelListener, &readyToDownloadListener, &downloadListener})
        *listener = nullptr;
}

float AssetControl::Progress() { return openingProgress.total; }
float AssetControl::PrepareProgress() { return openingProgress.preparationProgress; }

int AssetControl::InstalledAssetVersion() { return Preferences::GetInt(installedVersionKey); }
void AssetControl::SetInstalledAssetVersion(int version) { Preferences::SetInt(installedVersionKey, version); }
// Compares for inequality, so a server that goes back from version 12 to 11 also counts as an
// update.
bool AssetControl::IsUpdating() { return Client::assetVersion() != InstalledAssetVersion(); }

void AssetControl::Uninstall(bool deletePreferences) {
    if (deletePreferences) Preferences::DeleteAll();
    else Client::SetAssetVersion(0), SetInstalledAssetVersion(0);
    for (const std::string folder : {AssetPathControl::PATH_FOLDER_TEMP, AssetPathControl::PATH_FOLDER_DOCUMENT}) {
        std::error_code error;
        // With an error code, remove_all() doesn't throw for file system errors: a folder that
        // can't be deleted is logged, and the loop goes on to the next.
        std::filesystem::remove_all(folder, error);
        if (error) Log("can't delete {}: {}", folder, error.message());
    }
}

ItemCategory AssetControl::GetItemCategory(ItemCode item) {
    const auto* row = network::Storage<int64_t, ProvidableItemData>::TryFind(item);
    return row ? row->category : ItemCategory::None;
}

int AssetControl::GetCardQuantity(const std::vector<PackageItem>& items) {
    using enum ItemCategory;
    int cardCount = 0;
    for (auto& item : items)
        if ((item.ItemType >= CardPackNormal && item.ItemType <= CardPackR) || item.ItemType == CardPackDesign)
            cardCount += item.Quantity();
    return cardCount;
}

std::string AssetControl::ContentAddress() {
    return NetworkControl::ManifestAddress + NetworkControl::ContentServerCode() + "/";
}

}
