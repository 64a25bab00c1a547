#pragma once
#include "foundation/ref.h"
#include "host/draw/texture.h"

#include <array>

namespace velmorine::host {

// How something is drawn that is more than a tinted picture: a shader by its name, and what it works with, by name too.
//   material["_2ndTex"].texture = next;  material["_DissolvePow"].value = {0.5f};
// A name that the shader doesn't know is kept and does no harm.
//   "Plain"        the picture itself, drawn together with what has no material
//   "Dissolve"     from _1stTex to _2ndTex as _DissolvePow goes from 0 to 1
//   "PanningMask"  _DispTex in the colour _Color, where _MainTex, moved by its offset, is not clear
//   "Tiled"        the picture, repeated or cut as scale and offset of _DissolveTex1 say
//   "Sheen"        the picture, with _AlphaMaskA over it, from _MinA at its lower left to _MaxA at its upper right
//   "Grey"         the picture without its colours
//   "AlphaMask"    the picture where _MaskTex is not clear
//   "Rotation"     the picture, turned round its middle by _RotationA, in degrees counter-clockwise
class Material final : public Object {
public:
    struct Property {
        std::shared_ptr<Texture> texture;
        Vec2 offset, scale{1, 1};  // which part of the texture shows, from its lower left corner
        std::array<float, 4> value{};
    };
    explicit Material(std::string shader = "Plain", std::shared_ptr<Texture> texture = {}) : shader(std::move(shader)) {
        if (texture) (*this)["_MainTex"].texture = std::move(texture);
    }
    std::shared_ptr<Material> Copy() const;

    Property& operator[](std::string_view property);
    const Property* Find(std::string_view property) const;  // null if it was never set

    std::string name, shader;

private:
    std::vector<std::pair<std::string, Property>> properties_;  // a handful
};

}
