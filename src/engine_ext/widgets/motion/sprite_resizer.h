#pragma once
#include "engine_ext/screen.h"
#include "engine_ext/widgets/choice.h"
#include "engine_ext/widgets/ui_extension.h"
#include "host/canvas/image.h"

namespace velmorine {

// Scales its object so that its image gets the size of `rectTransform`. The type Expand first extends this size to the
// window's aspect ratio.
class SpriteResizer : public host::Component {
public:
    enum class TYPE { Fixed, Expand };
    static constexpr std::string_view kTypes[] = {"Fixed", "Expand"};

    Choice<TYPE, kTypes> type;
    Ref<host::SceneObject> rectTransform;

    void UpdateResize() {
        auto* image = object().Get<host::Image>();
        const host::Vec2 imageSize = UIExtension::GetSize(&object());
        if (!rectTransform || !image || !image->sprite().texture || imageSize.x <= 0 || imageSize.y <= 0) return;
        host::Vec2 targetSize = UIExtension::GetSize(rectTransform);
        if (type == TYPE::Expand) targetSize = EngineExtension::CalcExpandAspectSize(targetSize);
        object().box.scale = {targetSize.x / imageSize.x, targetSize.y / imageSize.y};
    }
    void OnEnabled() override { UpdateResize(); }
    void Update() override { UpdateResize(); }  // repeated each frame, because the window may have been resized
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("type", &SpriteResizer::type),
            visit("rectTransform", &SpriteResizer::rectTransform);
    }
};

}
