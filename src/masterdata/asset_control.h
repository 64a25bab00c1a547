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

// Where the content server has a sheet of the master data.
struct AssetContext {
    std::string file;  // its whole address
    int version = 0;
    static void Fields(auto& f) { f("file", &AssetContext::file), f("version", &AssetContext::version); }
    std::string ToString() const;  // indented JSON
};

// Brings the master data onto the device and into memory, and the media that it names. The title screen starts it, and
// looks at `State` and the gauges in each frame.
class AssetControl {
public:
    enum class STATE {
        None,
        Network,
        OpenStorage,
        OpenContents,
        NotEnoughDiskSize,      // the end: no room for the media
        CancelConfirmDownload,  // the player would not have them; onViewFileSizeConfirmListener asks again
        ReadyToDownload,
        Download,
        Done,                 // the end
        Except,               // the end: something could not be had. Open it again.
        UpdatedClientVersion  // the end: the game is too old
    };
    static inline STATE State = STATE::None;

    // With `requireTryDownload`, nothing large is downloaded before TryDownload: the player may have to pay for it.
    static void Open(bool requireTryDownload);
    // Before that, if the player has to wait anyway: opens what costs him nothing, and needs no answer. Open() goes on
    // from there.
    static void ReadAhead();
    static bool IsAhead();
    static void Open2nd();  // the rest, after the first calibration play, which came before the media
    static void Close();
    static void CloseAssetStorages();  // the tables alone
    static inline bool IsOpened = false;
    static inline std::function<bool()> IsFirstPlayDue;  // whoever knows the account fills it in

    static inline std::map<std::string, AssetContext> Bundle;  // all sheets of the server, by their names

    // Gauges, from 0 to 1: of all, and of what comes before the media.
    static float Progress();
    static float PrepareProgress();

    static inline bool IsRequireTryDownload = false;  // it waits for the player's consent
    static inline bool IsDownloading = false;         // there is something to download
    static void TryDownload() { IsRequireTryDownload = false; }
    static inline float DownloadFileSize = 0;  // megabytes, of the media
    static inline std::string ErrorMessage;    // of the last file that could not be had

    using Listener = std::function<void()>;
    static inline Listener onViewFileSizeConfirmListener;
    static inline Listener downloadCancelListener, readyToDownloadListener, downloadListener;
    static void CloseDelegate();

    // The version whose tables and media are all on the device.
    static int InstalledAssetVersion();
    static void SetInstalledAssetVersion(int version);
    static bool IsUpdating();                       // the content server has another one
    static void Uninstall(bool deletePreferences);  // all that was downloaded; the game must start anew

    // A file that must be on the device before the player comes in. Rows of the master data name theirs when they are
    // opened. A reference that leads nowhere is passed over.
    static void AddDownloadPath(WWWFile::DownloadPath path);

    static ItemCategory GetItemCategory(ItemCode item);  // None if there is no such item
    static int GetCardQuantity(const std::vector<PackageItem>& items);

    // Opens the configuration and the texts that the game needs before it downloads anything: the file that the
    // manifest names, else the one that ships with the game. Then loads the title movie. False if there are no texts.
    static host::Async<bool> SetBasicStorage();
    static inline bool isUseManifestMovie = false;                            // the movie is not our own
    static inline std::string LoadedVideoPath;                                // its file; empty if there is none
    static inline std::shared_ptr<const host::Texture> TitleBackGroundImage;  // in place of our own

    static std::string ContentAddress();  // of this game's folder on the content server
};

}
