#include "engine_ext/remote/www_managed.h"

#include <unordered_map>

namespace velmorine::WWWManaged {

static std::unordered_map<const Object*, WWWFile::Result> wwwResultHandling;  // by target

WWWFile::Result Load(Object& target, const WWWFile::DownloadPath& path, WWWFile::OnResultCallback callback) {
    if (const auto running = wwwResultHandling.extract(&target)) running.mapped().Cancel();
    // Cancelled loads don't call back, so they are removed here.
    std::erase_if(wwwResultHandling, [](auto& other) { return !other.second.IsNotCanceled(); });
    const WWWFile::Result result = WWWFile::LoadFrom_Ram_or_File_or_Location(
        path, WWWFile::OPTION_AUTO_DELETE, WWWFile::ORDER::Default,
        [key = &target, callback = std::move(callback)](const WWWFile::Result& loaded) {
            if (auto own = wwwResultHandling.find(key); own != wwwResultHandling.end() && own->second == loaded)
                wwwResultHandling.erase(own);
            if (callback) callback(loaded);
        });
    if (!result->IsDone) wwwResultHandling[&target] = result;
    return result;
}

static void Show(host::RawImage& target, const WWWFile::Data& loaded, const CdnTexture& how) {
    auto texture = loaded.IsSucceed ? loaded.Texture : how.emptyTexture;
    const bool isShown = texture != nullptr;
    if (isShown) {
        target.texture = how.processing ? how.processing(std::move(texture)) : std::move(texture);
        if (how.autoSize) target.SetNativeSize();
        if (how.autoEnabled) target.enabled = true;
    }
    if (how.handleResult) how.handleResult(isShown);
}

WWWFile::Result SetCdnTexture(host::RawImage* target, const WWWFile::DownloadPath& path, CdnTexture how) {
    if (!target) return {};
    if (how.autoEnabled) target->enabled = false;
    return Load(*target, path, [shown = Ref(target), how = std::move(how)](const WWWFile::Result& loaded) {
        if (shown) Show(*shown, *loaded.operator->(), how);
    });
}

}
