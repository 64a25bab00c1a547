/*
 * Downloads the media files that other code has registered with AddDownloadPath(). LoadMedia()
 * takes over the collected paths, keeps those that are missing on the device, gets the player's
 * confirmation, checks the free space and then runs the downloads as one group.
 * AssetControl::State and the listeners tell the rest of the game which stage has been reached, so
 * their order matters. A result of false means that the media isn't complete and the opening can't
 * go on normally.
 */
#include "basic/asset_path_control.h"
#include "basic/config_control.h"
#include "basic/urls_control.h"
#include "engine_ext/background.h"
#include "engine_ext/remote/cache_file.h"
#include "foundation/file/storage.h"
#include "foundation/log.h"
#include "foundation/text/lower.h"
#include "host/device/device.h"
#include "host/task/waits.h"
#include "masterdata/download/free_space.h"
#include "masterdata/opening/steps.h"
#include "shell/popup/common_popup.h"
#include "shell/scene/scene_control.h"
#include "shell/system_control.h"

#include <algorithm>

namespace velmorine {
namespace {

using DownloadPaths = std::vector<WWWFile::DownloadPath>;
using STATE = AssetControl::STATE;

constexpr int confirmMediaDownloadTextId = 6098, invalidAddressTextId = 6121;

// Filled by AddDownloadPath() and emptied by LoadMedia(), which moves the paths out so that each
// call handles only those added since the previous one.
DownloadPaths downloadPathList;
// Set by the confirm listener after the player declined, which ends the wait in
// GetConfirmedDownloads().
bool isDownloadRequested = false;

void CallListener(const AssetControl::Listener& listener) {
    // Calls a copy, so that the listener may replace or clear the original while it is running.
    if (const auto listenerCopy = listener) listenerCopy();
}

DownloadPaths FindMissingFiles(const DownloadPaths& paths) {
    DownloadPaths missingFiles;
    for (auto& path : paths) {
        // A file that the server was found not to have is skipped, or it would be requested again
        // at each start.
        const bool isMissingOnServer = WWWFile::IsMarkedAsMissing(path.FilePath(), path.Version());
        if (!path.IsBuiltIn() && !isMissingOnServer && !WWWFile::DownloadPathExists(path)) missingFiles.push_back(path);
    }
    return missingFiles;
}

// Without a version, the game couldn't tell whether a file on the device is outdated.
bool HasVersion(const WWWFile::DownloadPath& path) {
    return path.Url().find("?v=") != std::string::npos || path.Url().find("resources/1.0.0") != std::string::npos;
}

float GetDownloadMegabytes(const DownloadPaths& paths) {
    const int64_t bytes = URLsControl::GetFileSize(paths);
    // If no size is known, a configured estimate is used. Otherwise bytes are converted, such as
    // 1572864 to 1.5.
    return bytes > 0 ? bytes / 1024.f / 1024 : ConfigControl::GetSafe(75, GameConfig::BASE_RESOURCE_FILE_SIZE);
}

bool IsWebUrl(const std::string& url) {
    // Takes at most five characters, enough for "https". Without a colon, this would be the start
    // of the text, so "https.txt" also gives "https" and is only rejected by the check for a colon
    // below.
    const std::string scheme = ToLower(url.substr(0, std::min(url.find(':'), size_t{5})));
    return url.find(':') != std::string::npos && (scheme.starts_with("http") || scheme.starts_with("ftp"));
}

// The back button works while the question is shown. After a refusal it stays enabled, and it is
// disabled again once the player agrees.
host::Async<bool> AskForConfirmation(float megabytes) {
    SceneControl::IsEnableBackButton = true;
    const bool isConfirmed =
        co_await CommonPopup{"Popup_Exception_2Btn", confirmMediaDownloadTextId, CommonPopup::Urgent}.OpenWithValues(
            {FormatText("{0:f1}", {megabytes})});
    if (isConfirmed) SceneControl::IsEnableBackButton = false;
    co_return isConfirmed;
}

// Finds the missing files and, if necessary, asks the player to confirm the download. Returns these files, or
// std::nullopt if the game must quit.
host::Async<std::optional<DownloadPaths>> GetConfirmedDownloads(DownloadPaths paths) {
    // Each round searches all paths again, so files that reached the device while the game was
    // waiting are no longer counted or downloaded.
    for (;;) {
        const DownloadPaths missingFiles = co_await Background([&] { return FindMissingFiles(paths); });
        if (!missingFiles.empty()) co_await host::Until([] { return !AssetControl::IsReadingAhead(); });
        if (!std::ranges::all_of(missingFiles, HasVersion)) {
            for (auto& path : missingFiles)
                if (!HasVersion(path)) Log("{} has no version", path.Url());
            co_await CommonPopup{"Popup_Exception_1Btn", invalidAddressTextId, CommonPopup::Urgent}();
            SystemControl::Quit();
            co_return std::nullopt;
        }
        // Has to be 0 if nothing is missing, because LoadMedia() skips its disk check for that
        // value. The estimate in GetDownloadMegabytes() would otherwise apply.
        AssetControl::DownloadFileSize = missingFiles.empty() ? 0 : GetDownloadMegabytes(missingFiles);
        const bool needsNoConfirmation = missingFiles.empty() || host::Device::hasLocalServer;
        if (needsNoConfirmation || co_await AskForConfirmation(AssetControl::DownloadFileSize)) co_return missingFiles;
        AssetControl::State = STATE::CancelConfirmDownload;
        // The flag is reset and the confirm listener installed before the cancel listener is
        // called. If that one requests the download immediately, the request is kept and the wait
        // below ends at once.
        isDownloadRequested = false;
        AssetControl::onViewFileSizeConfirmListener = [] { isDownloadRequested = true; };
        CallListener(AssetControl::downloadCancelListener);
        co_await host::Until([] { return isDownloadRequested; });
    }
}

// Returns whether the download failed. A file that the server doesn't have is only marked as missing, so that it can't
// keep players out of the game.
bool CheckForFailure(const WWWFile::Data& file, const WWWFile::Version& version) {
    if (file.IsSucceed) return false;
    AssetControl::ErrorMessage =
        fmt::format("DOWNLOAD_FAILED:{}, URL:{}, FILE:{}", file.Error, file.Url(), file.FilePath);
    // A 404 counts as a failure only if the mark can't be stored. ErrorMessage is set in either
    // case.
    return file.Error != "HTTP error 404" || WWWFile::MarkAsMissing(file.FilePath, version) != io::Storage::OK;
}

// Returns at the first real failure, which destroys the group and so cancels the downloads that
// are still running.
host::Async<bool> DownloadMedia(DownloadPaths paths, opening::ProgressCallback reportProgress) {
    AssetControl::State = STATE::Download;
    CallListener(AssetControl::downloadListener);
    const DownloadGroup downloads(new WWWFileWaiting);
    std::set<std::string> knownFiles;
    bool hasSucceeded = true;
    for (opening::FrameBudget frameBudget; auto& path : paths) {
        if (path.CheckStatus(IsWebUrl, &knownFiles) != WWWFile::DownloadPath::Status::NotInstalled) continue;
        // Waits before each file and not just once, so that a consent required in the meantime
        // holds back the files that follow.
        co_await opening::WaitForConsent();
        downloads->Add(WWWFile::LoadFrom_File_or_Location(
            path, WWWFile::OPTION_SAVE_ONLY | WWWFile::OPTION_AUTO_DELETE | WWWFile::OPTION_PROGRESS,
            WWWFile::ORDER::Default, [&, version = path.Version()](const auto& file) {
                // `&=` evaluates its right side even after a failure, so CheckForFailure() still
                // runs for each file that finishes.
                hasSucceeded &= !CheckForFailure(file.Value(), version);
            }));
        // Adding many files can take long, so the work is spread over several frames.
        if (frameBudget.IsUsedUp()) co_await host::NextFrame();
    }
    for (downloads->Start(); downloads->IsUpdating() && hasSucceeded; co_await host::NextFrame())
        reportProgress(downloads->Progress());
    if (!hasSucceeded) AssetControl::State = STATE::Except;
    co_return hasSucceeded;
}

}

void AssetControl::AddDownloadPath(WWWFile::DownloadPath path) {
    // Paths that are empty or known to be missing never enter the list.
    if (!path || AssetPathControl::IsMissing(path)) return;
    URLsControl::ResolveCode(path);
    downloadPathList.push_back(std::move(path));
}
void opening::ClearDownloadPaths() { downloadPathList.clear(); }

// Announces the download first and then waits until IsRequireTryDownload is false. If it is false
// already, there is nothing to wait for.
host::Routine opening::WaitForConsent() {
    AssetControl::IsDownloading = true;
    co_await host::Until([] { return !AssetControl::IsRequireTryDownload; });
}

host::Async<bool> opening::LoadMedia(ProgressCallback reportProgress) {
    // Without registered paths, neither the state nor a listener is touched.
    if (downloadPathList.empty()) co_return true;
    const auto missingFiles = co_await GetConfirmedDownloads(std::exchange(downloadPathList, {}));
    if (!missingFiles) co_return false;
    // Nothing to download passes even on a full disk. A download exactly as large as the free
    // space is refused.
    if (AssetControl::DownloadFileSize > 0 && AssetControl::DownloadFileSize >= FreeMegabytes()) {
        AssetControl::State = STATE::NotEnoughDiskSize;
        co_return false;
    }
    CallListener(AssetControl::readyToDownloadListener);
    AssetControl::State = STATE::ReadyToDownload;
    // Leaves ReadyToDownload in place for a frame, so that code checking the state each frame can
    // notice it before DownloadMedia() changes it.
    co_await host::NextFrame();
    if (missingFiles->empty()) co_return true;
    co_return co_await DownloadMedia(*missingFiles, reportProgress);
}

}
