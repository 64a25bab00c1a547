/*
 * Both presets check the index first and leave the object unchanged if it is out of range.
 */
#include "engine_ext/widgets/motion/multi_applicable.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

bool MultiResolutionCanvasScaler::Apply(int index) {
    if (size_t(index) >= resolutions.size()) return false;
    const host::Vec2 parentSize = UIExtension::GetSize(object().parent()), resolution = resolutions[index];
    // For a 2000x1000 parent and an 800x500 resolution, the scale is min(2.5, 2) = 2 and the size
    // 1000x500.
    const float scale = std::min(parentSize.x / resolution.x, parentSize.y / resolution.y);
    UIExtension::SetSize(&object(), parentSize * (1 / scale));
    object().box.scale = {scale, scale};
    return true;
}

bool MultiTransform::Apply(int index) {
    if (size_t(index) >= transforms.size() || !transforms[index]) return false;
    object().box = transforms[index]->box;
    return true;
}

}
