#include "widgets/root.h"

#include "host/layout/operation.h"
#include "widgets/drawing.h"

namespace velmorine {

const std::vector<UIRoot*>& UIRoot::list() { return roots_; }
const std::vector<UIPanel*>& UIRoot::Panels() { return panels_; }

static void SendToAll(host::SceneObject& object, std::string_view operation, const Argument& argument) {
    host::Send(object, operation, argument);
    for (size_t i = 0; i < object.children().size(); ++i) SendToAll(*object.children()[i], operation, argument);
}

void UIRoot::Broadcast(std::string_view operation, const Argument& argument) {
    for (size_t i = 0; i < roots_.size(); ++i) SendToAll(roots_[i]->object(), operation, argument);
}

void UIRoot::Enabled() { roots_.push_back(this); }
void UIRoot::Disabled() { std::erase(roots_, this); }
void UIRoot::Draw(host::Place& place) { DrawWidgets(*this, place); }

}
