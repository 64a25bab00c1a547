#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/task/routine.h"
#include "masterdata/sheets/sheet.h"
#include "network/model/asset/row.h"
#include "network/model/enums.h"

#include <functional>
#include <string>
#include <vector>

namespace velmorine {

// A sheet's file on the content server.
struct AssetContext {
    std::string sheet, file;
    int version = 0;
};

// Brings the master data onto the device and into memory.
class AssetControl {
public:
    // Opens the configuration and the texts that the game needs before it downloads anything: the file that the
    // manifest names, else the one that ships with the game. Then lets the title movie load. False if there are no
    // texts.
    static host::Async<bool> SetBasicStorage();

    // A file that must be on the device before the player comes in. Rows of the master data name theirs when they are
    // opened. A reference that leads nowhere is passed over.
    static void AddDownloadPath(WWWFile::DownloadPath path);

    static ItemCategory GetItemCategory(ItemCode item);  // None if there is no such item

    // The title movie, by the labels that the manifest names, else by our own.
    static inline std::vector<std::string> TitleBackgoundUrl, video{"title_movie"};
    static inline bool isUseManifestMovie = false, enableTitleMovie = true;
    static inline std::function<host::Routine(std::string label)> loadMovie;

    // Loads the sheets that the game knows, one after another, in the order of the list. `load` brings one into its
    // table and tells how far it is, from 0 to 1. False, at the end, if one could not be had.
    using Progress = std::function<void(float)>;
    using LoadSheet = std::function<host::Async<bool>(const Sheet* sheet, AssetContext context, Progress progress)>;
    static host::Async<bool> OnOpenStorage(std::vector<AssetContext> bundle, LoadSheet load, Progress progress);
};

}
