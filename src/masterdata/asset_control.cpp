#include "masterdata/asset_control.h"

#include "engine_ext/remote/cache_file.h"
#include "engine_ext/remote/www_file.h"
#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/text/uri.h"
#include "host/task/waits.h"
#include "masterdata/basic/asset_path_control.h"
#include "masterdata/basic/basic_data.h"
#include "masterdata/basic/config_control.h"
#include "masterdata/basic/locale_control.h"
#include "masterdata/basic/version_control.h"
#include "network/storage/storage.h"

#include <set>

namespace velmorine {
namespace {

using network::Storage;

bool OpenBasicData(const std::string& text) {
    BasicData data;
    std::string faults;
    const bool isWhole = ParseJson(ValueOf(data), text, faults) && !data.locale.empty() && !data.popupLocale.empty();
    if (!faults.empty() || !isWhole) Log("basic texts: {}", faults.empty() ? "there are none" : faults);
    if (!isWhole) return false;
    Storage<int64_t, GameConfigData>::Open(std::move(data.config), "Asset");
    Storage<int64_t, LocaleData>::Open(std::move(data.locale), "Asset");
    Storage<int64_t, PopupLocaleData>::Open(std::move(data.popupLocale), "Asset");
    LocaleControl::Open(ConfigControl::GetSafe("", GameConfig::ALLOW_LANGUAGE));
    return true;
}

}

host::Async<bool> AssetControl::SetBasicStorage() {
    std::string address = VersionControl::BuiltInAddress;
    if (address.empty()) address = fmt::format("http://{}/unknwon/data.json?b=1", AssetPathControl::missingHost);
    WWWFile::Version version;
    if (auto query = UriQuery::ExtractQueryText(address)) version = *query;
    const WWWFile::DownloadPath path(WWWFile::TYPE::Bytes, address, AssetPathControl::PATH_FILE_ASSET_BUILT_IN, version,
                                     true);
    bool isOpen = false;
    for (int tries = 0; tries < 2 && !isOpen; ++tries) {
        const auto file =
            WWWFile::LoadFrom_File_or_Location(path, WWWFile::OPTION_AUTO_DELETE, WWWFile::ORDER::Foremost);
        co_await host::Until([&] { return file->IsDone; });
        if (!file->IsSucceed) break;
        isOpen = OpenBasicData(file->Utf8());
        if (!isOpen) WWWFile::RemoveFile(path.FilePath());  // else a damaged copy would be found again at each start
    }

    isUseManifestMovie = !TitleBackgoundUrl.empty() && !TitleBackgoundUrl[0].empty();
    if (!isUseManifestMovie) TitleBackgoundUrl = video;
    if (loadMovie && enableTitleMovie && !TitleBackgoundUrl.empty()) co_await loadMovie(TitleBackgoundUrl[0]);
    co_return isOpen;
}

host::Async<bool> AssetControl::OnOpenStorage(std::vector<AssetContext> bundle, LoadSheet load, Progress progress) {
    const float share = 1.f / bundle.size();
    float done = 0;
    bool isWhole = true;
    std::set<const Sheet*> opened;
    for (auto& context : bundle) {
        const Sheet* sheet = FindSheet(context.sheet);
        if (!sheet || !opened.insert(sheet).second) continue;
        isWhole &= co_await load(sheet, context, [&](float part) { progress(done + share * part); });
        co_await host::NextFrame();
        done += share;
    }
    progress(1);
    co_await host::NextFrame();
    co_return isWhole;
}

}
