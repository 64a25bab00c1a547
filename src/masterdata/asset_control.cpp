#include "masterdata/asset_control.h"

#include "foundation/file/storage.h"
#include "foundation/json.h"
#include "foundation/log.h"
#include "foundation/text/uri.h"
#include "host/task/waits.h"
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

host::Async<bool> AssetControl::SetBasicStorage(Load load) {
    MediaFile file{.url = VersionControl::BuiltInAddress, .filePath = AssetPathControl::PATH_FILE_ASSET_BUILT_IN};
    if (file.url.empty()) file.url = fmt::format("http://{}/unknwon/data.json?b=1", AssetPathControl::missingHost);
    if (auto query = UriQuery::ExtractQueryText(file.url)) file.version = *query;

    auto text = co_await load(file);
    bool isOpen = text && OpenBasicData(*text);
    if (text && !isOpen) {  // a damaged copy on the device would be found again at each start
        for (auto& kept : {file.filePath, file.filePath + ".ver"}) io::Storage::Delete(kept);
        text = co_await load(file);
        isOpen = text && OpenBasicData(*text);
    }

    isUseManifestMovie = !TitleBackgoundUrl.empty() && !TitleBackgoundUrl[0].empty();
    if (!isUseManifestMovie) TitleBackgoundUrl = video;
    if (loadMovie && enableTitleMovie && !TitleBackgoundUrl.empty()) co_await loadMovie(TitleBackgoundUrl[0]);
    co_return isOpen;
}

host::Async<std::optional<std::string>> AssetControl::LoadPackaged(MediaFile file) {
    co_return io::Storage::ReadAllText(Folders::assets + file.filePath.substr(Folders::persistent.size()));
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
