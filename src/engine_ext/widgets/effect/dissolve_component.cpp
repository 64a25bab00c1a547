/*
 * Feeds two textures and the current `power` to a dissolve material on the object's RawImage.
 * SetTextures() starts a new transition, and LateUpdate() then passes on whatever value `power`
 * has been given since.
 */
#include "engine_ext/widgets/effect/dissolve_component.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void DissolveComponent::SetTextures(std::shared_ptr<host::Texture> previousTexture,
                                    std::shared_ptr<host::Texture> nextTexture) {
    auto* image = object().Get<host::RawImage>();
    if (!image) return;
    power = 0;
    if (previousTexture) UIExtension::SetSize(&object(), previousTexture->size());
    // Without a texture, the image isn't drawn at all.
    image->texture = previousTexture ? previousTexture : nextTexture;
    // Creates the material only if the image has none; an existing one is reused, and just its
    // textures are replaced.
    if (!image->material) image->material = std::make_shared<host::Material>("Dissolve");
    (*image->material)["_1stTex"].texture = std::move(previousTexture);
    (*image->material)["_2ndTex"].texture = std::move(nextTexture);
    // Resets the material's power at once, so that it doesn't keep the value of the previous
    // transition.
    LateUpdate();
}

void DissolveComponent::LateUpdate() {
    const auto* image = object().Get<host::RawImage>();
    if (image && image->material) (*image->material)["_DissolvePow"].value = {power};
}

}
