#include "engine_ext/remote/www_managed.h"

#include <unordered_map>

namespace velmorine::WWWManaged {

// The latest request for each target. Removed when its callback is called.
static std::unordered_map<const Object*, WWWFile::Result> wwwResultHandling;

WWWFile::Result Load(Object& target, const WWWFile::DownloadPath& path, WWWFile::OnResultCallback callback) {
    if (const auto previousLoadNode = wwwResultHandling.extract(&target)) previousLoadNode.mapped().Cancel();
    // Removes cancelled requests, because their callbacks, which would otherwise do this, are never called.
    std::erase_if(wwwResultHandling, [](auto& entry) { return !entry.second.IsNotCanceled(); });
    const WWWFile::Result result = WWWFile::LoadFrom_Ram_or_File_or_Location(
        path, WWWFile::OPTION_AUTO_DELETE, WWWFile::ORDER::Default,
        [targetAddress = &target, callback = std::move(callback)](const WWWFile::Result& loaded) {
            if (auto it = wwwResultHandling.find(targetAddress); it != wwwResultHandling.end() && it->second == loaded)
                wwwResultHandling.erase(it);
            if (callback) callback(loaded);
        });
    if (!result->IsDone) wwwResultHandling[&target] = result;
    return result;
}

static void ShowTexture(host::RawImage& target, const WWWFile::Data& file, const CdnTexture& options) {
    auto texture = file.IsSucceed ? file.Texture : options.emptyTexture;
    const bool isShown = texture != nullptr;
    if (isShown) {
        target.texture = options.processing ? options.processing(std::move(texture)) : std::move(texture);
        if (options.autoSize) target.SetNativeSize();
        if (options.autoEnabled) target.enabled = true;
    }
    if (options.handleResult) options.handleResult(isShown);
}

WWWFile::Result SetCdnTexture(host::RawImage* target, const WWWFile::DownloadPath& path, CdnTexture options) {
    if (!target) return {};
    if (options.autoEnabled) target->enabled = false;
    return Load(*target, path, [image = Ref(target), options = std::move(options)](const WWWFile::Result& loaded) {
        if (image) ShowTexture(*image, *loaded.operator->(), options);
    });
}

}
