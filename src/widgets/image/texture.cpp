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

void UITexture::SetTexture(const WWWFile::DownloadPath& path, Loading how) {
    ClearTexture();
    if (!path) return Take(nullptr, how);
    if (how.isAutoVisible) isWaiting_ = true, enabled = false;
    loading_ = WWWManaged::Load(*this, path, [self = Ref(this), how = std::move(how)](const WWWFile::Result& loaded) {
        if (self) self->Take(loaded->IsSucceed ? loaded->Texture : nullptr, how);
    });
}

void UITexture::Take(std::shared_ptr<const host::Texture> texture, const Loading& how) {
    const bool isLoaded = texture != nullptr;
    mainTexture = isLoaded ? std::move(texture) : how.fallback;
    if (mainTexture && how.isMakePixelPerfect) MakePixelPerfect();
    if (mainTexture && std::exchange(isWaiting_, false)) enabled = true;
    if (how.done) how.done(isLoaded);
}

}
