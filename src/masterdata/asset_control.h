#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/draw/texture.h"
#include "host/task/routine.h"
#include "masterdata/tables/product.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace velmorine {

// The address and version of a master data table.
struct AssetContext {
    std::string file;  // full URL
    int version = 0;
    static void VisitFields(auto& visit) {
        visit("file", &AssetContext::file), visit("version", &AssetContext::version);
    }
    std::string ToString() const;  // indented JSON
};

// Downloads and opens the master data, and downloads the media that the game needs from the start. The title screen
// calls Open(), then checks `State` and the progress every frame.
class AssetControl {
public:
    enum class STATE {
        None,
        Network,
        OpenStorage,
        OpenContents,
        NotEnoughDiskSize,      // final: not enough disk space for the media
        CancelConfirmDownload,  // the player declined; call onViewFileSizeConfirmListener to ask again
        ReadyToDownload,
        Download,
        Done,                 // final; after a new player's calibration, Open2nd() continues
        Except,               // final: master data or media couldn't be loaded. Call Open() to retry.
        UpdatedClientVersion  // final: the game is too old
    };
    static inline STATE State = STATE::None;

    // If `requireTryDownload` is true, tables and media are only downloaded after a call to TryDownload(), because this
    // may incur data charges.
    static void Open(bool requireTryDownload);
    // Starts loading before Open() is called, while the player has to wait anyway. Pauses if media are missing, or if
    // downloading missing tables may incur data charges. Open() then continues from there.
    static void ReadAhead();
    static bool IsReadingAhead();
    static void Open2nd();  // continues after a new player has calibrated the timing
    static void Close();
    static void CloseAssetStorages();  // closes the master data tables, but not the ContentsRegistry
    static inline bool IsOpened = false;
    static inline std::function<bool()> IsCalibrationDue;  // set by the account screens

    static inline std::map<std::string, AssetContext> Bundle;  // all tables on the content server by name

    // Progress from 0 to 1. Progress() covers all steps, and PrepareProgress() only those up to opening the tables.
    static float Progress();
    static float PrepareProgress();

    static inline bool IsRequireTryDownload = false;  // whether downloads wait for TryDownload()
    static inline bool IsDownloading = false;         // true once a table or media file has to be downloaded
    static void TryDownload() { IsRequireTryDownload = false; }
    static inline float DownloadFileSize = 0;  // size of the missing media in megabytes; an estimate if unknown
    static inline std::string ErrorMessage;    // describes the last failed download of a media file

    using Listener = std::function<void()>;
    static inline Listener onViewFileSizeConfirmListener;
    static inline Listener downloadCancelListener, readyToDownloadListener, downloadListener;
    static void CloseDelegate();

    // The last master data version that was installed completely, including its media.
    static int InstalledAssetVersion();
    static void SetInstalledAssetVersion(int version);
    static bool IsUpdating();                       // whether Client::assetVersion() isn't installed yet
    static void Uninstall(bool deletePreferences);  // deletes all downloads; the game must be restarted

    // Registers a file to download before the player enters the game. Contents call this when they are opened (see
    // ContentsRegistry). References that can't be resolved are ignored.
    static void AddDownloadPath(WWWFile::DownloadPath path);

    static ItemCategory GetItemCategory(ItemCode item);  // None if the item doesn't exist
    static int GetCardQuantity(const std::vector<PackageItem>& items);

    // Opens the configuration and texts that the game needs before the master data is loaded. They come from the file
    // shipped with the game, unless the manifest contains the URL of another version. Also loads the title movie if
    // possible. Returns false if the texts are unavailable.
    static host::Async<bool> SetBasicStorage();
    static inline bool isUseManifestMovie = false;                            // the manifest replaces the title movie
    static inline std::string LoadedVideoPath;                                // the title movie; empty if unavailable
    static inline std::shared_ptr<const host::Texture> TitleBackGroundImage;  // shown on the title screen unless null

    static std::string ContentAddress();  // URL of the folder with the master data, such as ".../live/"
};

}
