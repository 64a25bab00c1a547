#include "engine_ext/widgets/effect/dissolve_component.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

host::Material& DissolveComponent::Material() {
    auto& material = object().Get<host::RawImage>()->material;
    if (!material) material = std::make_shared<host::Material>("Dissolve");
    return *material;
}

void DissolveComponent::SetTextures(std::shared_ptr<host::Texture> previous, std::shared_ptr<host::Texture> next) {
    power = 0;
    if (previous) UIExtension::SetSize(&object(), previous->size());
    object().Get<host::RawImage>()->texture = previous ? previous : next;  // without one, nothing is drawn
    Material()["_1stTex"].texture = std::move(previous), Material()["_2ndTex"].texture = std::move(next);
    LateUpdate();
}

void DissolveComponent::LateUpdate() { Material()["_DissolvePow"].value = {power}; }

}
