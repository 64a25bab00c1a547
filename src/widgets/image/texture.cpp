#include "widgets/image/texture.h"

namespace velmorine {

host::Vec2 UITexture::NativeSize() { return mainTexture ? mainTexture->size() * uvRect.size() : size(); }

void UITexture::OnFill(const host::Place& place, const host::Paint& paint) {
    if (mainTexture) place.Quad(place.rect, mainTexture, uvRect, color, paint);
}

}
