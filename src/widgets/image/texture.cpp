/*
 * Draws a texture that is set directly or loaded on demand. SetTexture() clears the old state for
 * a path that isn't empty, and both ways end in ApplyTexture(), which shows the image and calls
 * `done`. `currentLoad_` holds the unfinished load so that ClearTexture() can cancel it.
 */
#include "widgets/image/texture.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

host::Vec2 UITexture::NativeSize() { return mainTexture ? mainTexture->size() * uvRect.size() : size(); }

void UITexture::OnFill(const host::DrawContext& context, const host::Paint& paint) {
    if (mainTexture) context.DrawQuad(context.rect, mainTexture, uvRect, color, paint);
}

void UITexture::ClearTexture() {
    // Empties `currentLoad_` before cancelling, so the member no longer refers to the old load
    // during Cancel().
    if (const auto previousLoad = std::exchange(currentLoad_, {}); previousLoad && !previousLoad->IsDone)
        previousLoad.Cancel();
    mainTexture = nullptr;
    if (std::exchange(isHiddenWhileLoading_, false)) enabled = true;
}

WWWFile::Result UITexture::SetTexture(const TexturePath& path, Loading options) {
    if (path.downloadPath || path.rawTexture) ClearTexture();
    if (!path.downloadPath) return ApplyTexture(nullptr, path.rawTexture, options), WWWFile::Result();
    if (options.isAutoVisible) isHiddenWhileLoading_ = true, enabled = false;
    // The widget may be destroyed before the load finishes or by `done` within Load(), so both the
    // callback and the code after it check this reference.
    const Ref self(this);
    const auto onLoaded = [self, fallback = path.rawTexture,
                           options = std::move(options)](const WWWFile::Result& result) {
        if (self) self->ApplyTexture(result->IsSucceed ? result->Texture : nullptr, fallback, options);
    };
    const auto load = WWWManaged::Load(*this, path.downloadPath, onLoaded);
    if (self && !load->IsDone) currentLoad_ = load;  // if done, the callback may have started another load
    return load;
}

void UITexture::ApplyTexture(TexturePath::Texture loaded, TexturePath::Texture fallback, const Loading& options) {
    // Stored now because `loaded` is moved from below. A fallback image is shown but reported to
    // `done` as not loaded.
    const bool isLoaded = loaded != nullptr;
    if (loaded || fallback) {
        mainTexture = std::move(isLoaded ? loaded : fallback);
        if (options.isMakePixelPerfect) MakePixelPerfect();
        if (std::exchange(isHiddenWhileLoading_, false) || options.isAutoVisible) enabled = true;
    }
    if (options.done) options.done(isLoaded);
}

}
