/*
 * Copies the offset, colour and second texture to the graphic's material on each LateUpdate(), so
 * changed fields need no further call. OnCreated() finds the graphic and gives it a material if it
 * has none.
 */
#include "engine_ext/widgets/effect/panning_mask_component.h"

namespace velmorine {

void PanningMaskComponent::SetMaterial(const std::shared_ptr<host::Material>& material) {
    // Without a graphic, the material is dropped and not kept for later.
    if (!material || !graphic) return;
    graphic->material = material->Copy();
    graphic->material->name = object().name;
}

void PanningMaskComponent::OnCreated() {
    if (!graphic) graphic = object().Get<host::Graphic>();
    if (graphic && !graphic->material) SetMaterial(std::make_shared<host::Material>("PanningMask"));
}

void PanningMaskComponent::LateUpdate() {
    if (!graphic || !graphic->material) return;
    host::Material& material = *graphic->material;
    material["_MainTex"].offset = offset;
    material["_Color"].value = {color.r, color.g, color.b, color.a};
    material["_DispTex"].texture = subTexture;
}

}
