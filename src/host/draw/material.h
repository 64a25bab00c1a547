#pragma once
#include "foundation/ref.h"
#include "host/draw/texture.h"

#include <array>

namespace velmorine::host {

// A shader and its parameters, for effects that a tinted image can't provide. Parameters are set by name:
//   material["_2ndTex"].texture = next;  material["_DissolvePow"].value = {0.5f};
// Parameters that the shader doesn't use are ignored. The shaders are:
//   "Plain"        the image itself
//   "Dissolve"     fades from _1stTex to _2ndTex as _DissolvePow goes from 0 to 1
//   "PanningMask"  _DispTex, tinted with _Color and masked by the image's alpha; _MainTex's offset moves the mask
//   "Tiled"        the image, repeated or cropped by the scale and offset of _DissolveTex1
//   "Sheen"        the image, brightened by the part of _AlphaMaskA from _MinA to _MaxA
//   "Grey"         the image in shades of grey
//   "AlphaMask"    the image, masked by the alpha of _MaskTex
//   "Rotation"     the image, rotated around its centre by _RotationA degrees counter-clockwise
class Material final : public Object {
public:
    struct Property {
        std::shared_ptr<Texture> texture;
        // The part of the image to show: its lower left corner and its size, as fractions of the whole image.
        Vec2 offset, scale{1, 1};
        std::array<float, 4> value{};
    };
    explicit Material(std::string shader = "Plain", std::shared_ptr<Texture> texture = {}) : shader(std::move(shader)) {
        if (texture) (*this)["_MainTex"].texture = std::move(texture);
    }
    std::shared_ptr<Material> Copy() const;

    Property& operator[](std::string_view propertyName);
    // Returns null if the material doesn't have this property.
    const Property* Find(std::string_view propertyName) const;

    std::string name, shader;

private:
    std::vector<std::pair<std::string, Property>> properties_;
};

}
