#include "widgets/image/texture.h"

#include "engine_ext/remote/www_managed.h"

namespace velmorine {

host::Vec2 UITexture::NativeSize() { return mainTexture ? mainTexture->size() * uvRect.size() : size(); }

void UITexture::OnFill(const host::Place& place, const host::Paint& paint) {
    if (mainTexture) place.Quad(place.rect, mainTexture, uvRect, color, paint);
}

void UITexture::ClearTexture() {
    if (const auto loading = std::exchange(loading_, {}); loading && !loading->IsDone) loading.Cancel();
    mainTexture = nullptr;
    if (std::exchange(isWaiting_, false)) enabled = true;
}

WWWFile::Result UITexture::SetTexture(const TexturePath& path, Loading how) {
    if (path.downloadPath || path.rawTexture) ClearTexture();
    if (!path.downloadPath) return Take(nullptr, path.rawTexture, how), WWWFile::Result();
    if (how.isAutoVisible) isWaiting_ = true, enabled = false;
    const Ref self(this);
    const auto take = [self, otherwise = path.rawTexture, how = std::move(how)](const WWWFile::Result& loaded) {
        if (self) self->Take(loaded->IsSucceed ? loaded->Texture : nullptr, otherwise, how);
    };
    const auto load = WWWManaged::Load(*this, path.downloadPath, take);
    if (self && !load->IsDone) loading_ = load;  // otherwise, the callback may already have started another load
    return load;
}

void UITexture::Take(TexturePath::Texture loaded, TexturePath::Texture otherwise, const Loading& how) {
    const bool isLoaded = loaded != nullptr;
    if (loaded || otherwise) {
        mainTexture = std::move(isLoaded ? loaded : otherwise);
        if (how.isMakePixelPerfect) MakePixelPerfect();
        if (std::exchange(isWaiting_, false) || how.isAutoVisible) enabled = true;
    }
    if (how.done) how.done(isLoaded);
}

}
