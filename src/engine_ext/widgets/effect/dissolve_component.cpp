#include "engine_ext/widgets/effect/dissolve_component.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void DissolveComponent::SetTextures(std::shared_ptr<host::Texture> previous, std::shared_ptr<host::Texture> next) {
    auto* image = object().Get<host::RawImage>();
    if (!image) return;
    power = 0;
    if (previous) UIExtension::SetSize(&object(), previous->size());
    image->texture = previous ? previous : next;  // any texture will do, but an image without one isn't drawn at all
    if (!image->material) image->material = std::make_shared<host::Material>("Dissolve");
    (*image->material)["_1stTex"].texture = std::move(previous);
    (*image->material)["_2ndTex"].texture = std::move(next);
    LateUpdate();
}

void DissolveComponent::LateUpdate() {
    const auto* image = object().Get<host::RawImage>();
    if (image && image->material) (*image->material)["_DissolvePow"].value = {power};
}

}
