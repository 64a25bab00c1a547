/*
 * Keeps lists of download paths by key and loads or releases the images of a whole list at once.
 * The lists stay after loading, because RemoveTexture() needs them to find the URLs to drop from
 * the RAM cache.
 */
#include "masterdata/preload_control.h"

#include "basic/asset_path_control.h"
#include "engine_ext/remote/www_file.h"
#include "host/task/waits.h"

#include <map>

namespace velmorine {

static std::map<std::string, std::vector<WWWFile::DownloadPath>> cacheMap;

void PreloadControl::AddDownloadPath(const std::string& key, WWWFile::DownloadPath path) {
    if (path && !AssetPathControl::IsMissing(path)) cacheMap[key].push_back(std::move(path));
}

host::Routine PreloadControl::PreloadTexture(std::string key) {
    std::vector<WWWFile::Result> textures;
    // Starts all loads before waiting for the first, so that they can run side by side.
    for (auto& path : cacheMap[key]) textures.push_back(WWWFile::LoadFrom_Ram_or_File_or_Location(path));
    for (auto& texture : textures) co_await host::Until([&] { return texture->IsDone; });
}

host::Routine PreloadControl::PreloadTexture(WWWFile::DownloadPath path) {
    // Earlier images under "all" are loaded again too.
    AddDownloadPath("all", std::move(path));
    return PreloadTexture("all");
}

void PreloadControl::RemoveTexture(const std::string& key) {
    for (auto& path : cacheMap[key]) WWWFile::RemoveRamCache(path.Url());
}

void PreloadControl::Forget(const std::string& key) {
    // Must come before erase(), since it reads the list.
    RemoveTexture(key);
    cacheMap.erase(key);
}

void PreloadControl::Clear() { cacheMap.clear(); }

}
