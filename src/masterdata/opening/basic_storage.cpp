/*
 * Provides the few config and text rows that are needed before the master data, and then loads the
 * title movie. SetBasicStorage() gets the built-in data file, and OpenBasicData() checks it and
 * opens its three tables. If the content is unusable, the file is deleted and requested once more.
 * The returned value only tells whether the tables were opened; the outcome of the movie doesn't
 * affect it.
 */
#include "basic/asset_path_control.h"
#include "basic/basic_data.h"
#include "basic/config_control.h"
#include "basic/locale_control.h"
#include "basic/version_control.h"
#include "engine_ext/remote/cache_file.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/text/uri.h"
#include "host/task/waits.h"
#include "masterdata/asset_control.h"
#include "masterdata/download/free_space.h"
#include "masterdata/download/movie_loader.h"
#include "network/network_control.h"
#include "records/storage/storage.h"
#include "shell/popup/common_popup.h"

namespace velmorine {
namespace {

// Opens a table with the few rows that the game needs before the master data is loaded. Once the master data tables are
// being opened, keeps a table that is already open, because it may be the complete one.
template <class T> void OpenBasicTable(std::vector<T> basicRows) {
    using Table = network::Storage<int64_t, T>;
    if (AssetControl::State <= AssetControl::STATE::Network || !Table::IsOpened())
        Table::Open(std::move(basicRows), "Asset");
}

// Both text tables must have rows, while an empty config is accepted. All checks come before the
// first table is opened, so rejected data leaves the open tables as they were. Errors that the
// parser reports despite succeeding are only logged.
bool OpenBasicData(const std::string& text) {
    BasicData basicData;
    std::string errors;
    const bool isComplete =
        ParseJson(ValueOf(basicData), text, errors) && !basicData.locale.empty() && !basicData.popupLocale.empty();
    if (!errors.empty() || !isComplete) Log("basic texts: {}", errors.empty() ? "missing" : errors);
    if (!isComplete) return false;
    OpenBasicTable(std::move(basicData.config));
    OpenBasicTable(std::move(basicData.locale));
    OpenBasicTable(std::move(basicData.popupLocale));
    LocaleControl::Open(ConfigControl::GetSafe("", GameConfig::ALLOW_LANGUAGE));
    return true;
}

// The title movie is optional: if loading fails, the game continues without it.
host::Routine LoadTitleMovie(std::string label) {
    // Cleared first, so that the path of an earlier movie doesn't remain if there is too little
    // space for this one.
    AssetControl::LoadedVideoPath.clear();
    // The shift rounds down to whole megabytes: 8000000 bytes become 7. An unknown size counts as
    // 0, so loading is still attempted.
    const int64_t megabytes = (co_await MovieLoader::DownloadSize(label)).value_or(0) >> 20;
    if (megabytes > FreeMegabytes())
        co_await CommonPopup{"Popup_Exception_1Btn", noSpaceTextId, CommonPopup::Urgent}.OpenWithValues(
            {FormatText("{0:f1}", {megabytes})});
    else AssetControl::LoadedVideoPath = co_await MovieLoader::Load(label);
}

}

host::Async<bool> AssetControl::SetBasicStorage() {
    TitleBackGroundImage.reset();
    std::string url = VersionControl::BuiltInAddress;
    if (url.empty()) url = fmt::format("http://{}/unknwon/data.json?b=1", AssetPathControl::placeholderHost);
    WWWFile::Version version;
    // The query text of the address serves as the version of the file. Without a query, the
    // version keeps its default value.
    if (auto query = UriQuery::ExtractQueryText(url)) version = *query;
    const WWWFile::DownloadPath downloadPath(WWWFile::TYPE::Bytes, url, AssetPathControl::PATH_FILE_ASSET_BUILT_IN,
                                             version, true);
    bool isOpen = false;
    // The second attempt is only for a file whose content was rejected. A failed download ends the
    // loop at once.
    for (int attempt = 0; attempt < 2 && !isOpen; ++attempt) {
        const auto download =
            WWWFile::LoadFrom_File_or_Location(downloadPath, WWWFile::OPTION_AUTO_DELETE, WWWFile::ORDER::Foremost);
        co_await host::Until([&] { return download->IsDone; });
        if (!download->IsSucceed) break;
        isOpen = OpenBasicData(download->Utf8());
        // Delete the invalid file, so that the next attempt downloads it again.
        if (!isOpen) WWWFile::RemoveFile(downloadPath.FilePath());
    }

    const auto& movieLabels = NetworkControl::manifest.TitleBackgoundUrl;
    // The first label in the manifest is preferred. If the list or that label is empty,
    // "title_movie" is used instead.
    isUseManifestMovie = !movieLabels.empty() && !movieLabels[0].empty();
    if (NetworkControl::manifest.enableTitleMovie)
        co_await LoadTitleMovie(isUseManifestMovie ? movieLabels[0] : "title_movie");
    co_return isOpen;
}

}
