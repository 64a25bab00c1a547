#include "widgets/image/texture.h"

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

WWWFile::Result UITexture::SetTexture(const WWWFile::DownloadPath& path, Loading how) {
    if (path || how.fallback) ClearTexture();
    if (!path) return Take(nullptr, how), WWWFile::Result();
    if (how.isAutoVisible) isWaiting_ = true, enabled = false;
    const Ref self(this);
    const auto load = WWWManaged::Load(*this, path, [self, how = std::move(how)](const WWWFile::Result& loaded) {
        if (self) self->Take(loaded->IsSucceed ? loaded->Texture : nullptr, how);
    });
    if (self && !load->IsDone) loading_ = load;  // else who heard of it may have begun another
    return load;
}

void UITexture::Take(std::shared_ptr<const host::Texture> texture, const Loading& how) {
    const bool isLoaded = texture != nullptr;
    if (!isLoaded) texture = how.fallback;
    if (texture) {
        mainTexture = std::move(texture);
        if (how.isMakePixelPerfect) MakePixelPerfect();
        if (std::exchange(isWaiting_, false)) enabled = true;
    }
    if (how.done) how.done(isLoaded);
}

}
