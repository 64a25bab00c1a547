/*
 * Scales each root so that activeHeight() units span the height of the screen, and resizes its box
 * to fill the screen in those units. Roots join a shared list when enabled and leave it when
 * disabled, and Broadcast() walks this list to reach the objects below them.
 */
#include "widgets/root.h"

#include "host/canvas/sized.h"
#include "host/device/device.h"
#include "host/layout/operation.h"
#include "widgets/drawing.h"

namespace velmorine {

const std::vector<UIRoot*>& UIRoot::list() { return roots_; }
const std::vector<UIPanel*>& UIRoot::Panels() { return panels_; }

static void SendToAll(host::SceneObject& object, std::string_view message, const Argument& argument) {
    host::Send(object, message, argument);
    // The size is read again at each step, because a receiver may add children, which would
    // invalidate iterators.
    for (size_t i = 0; i < object.children().size(); ++i) SendToAll(*object.children()[i], message, argument);
}

void UIRoot::Broadcast(std::string_view message, const Argument& argument) {
    for (size_t i = 0; i < roots_.size(); ++i) SendToAll(roots_[i]->object(), message, argument);
}

// The lower limit keeps pixelSizeAdjustment() from dividing by 0 when the window has no height.
static int WindowHeight() { return std::max(2, int(host::Device::frameSize.y)); }

int UIRoot::activeHeight() const {
    const int height = WindowHeight();
    // With the default limits, a window height of 240 gives 320 and 1440 gives 1080, while 700
    // gives 700 if `automatic` is set and manualHeight otherwise.
    if (height < minimumHeight) return minimumHeight;
    if (height > maximumHeight) return maximumHeight;
    return automatic ? height : manualHeight;
}

float UIRoot::pixelSizeAdjustment() const { return float(activeHeight()) / WindowHeight(); }

void UIRoot::LateUpdate() {
    const host::Vec2 screenSize = host::Scene::Get().root.box.size;
    const float unitSize = screenSize.y / activeHeight();
    // An active height of 0 or a screen without height would give an unusable scale, so the box
    // keeps its last values.
    if (!std::isfinite(unitSize) || unitSize <= 0) return;
    host::Box& box = object().box;
    box.scale = {unitSize, unitSize};
    // The measured size can differ from box.size, so only the difference is added. If the screen
    // is 720 units wide and the object measures 700, box.size.x grows by 20.
    box.size = box.size + screenSize * (1 / unitSize) - host::SizeOf(object());
}

void UIRoot::OnEnabled() { roots_.push_back(this); }
void UIRoot::OnDisabled() { std::erase(roots_, this); }
void UIRoot::Draw(host::DrawContext& context) { DrawWidgets(*this, context); }

}
