#include "host/canvas/arrangement.h"

namespace velmorine::host {

bool Edges::Parse(std::string_view text) {
    Anchor four;  // parses the same format
    Vec2 one;
    if (four.Parse(text)) return left = four.min.x, bottom = four.min.y, right = four.max.x, top = four.max.y, true;
    if (!one.Parse(std::string(text) + ",0")) return false;
    return left = bottom = right = top = one.x, true;
}

const std::vector<SceneObject*>& Arrangement::Children() {
    children_.clear();
    for (auto& child : object().children()) {
        if (!child->activeSelf() || !child->visible) continue;
        bool ignored = false;
        for (auto& component : child->components())
            if (auto* sized = dynamic_cast<Sized*>(component.get())) {
                auto* element = dynamic_cast<LayoutElement*>(sized);
                if (element && element->preferred.x >= 0) child->box.size.x = element->preferred.x;
                if (element && element->preferred.y >= 0) child->box.size.y = element->preferred.y;
                ignored |= element && element->ignored;
                sized->Fit();
            }
        if (!ignored) children_.push_back(child.get());
    }
    return children_;
}

void Arrangement::Put(SceneObject& child, Vec2 topLeft) {
    Box& box = child.box;
    box.anchor = {{0, 1}, {0, 1}};
    box.pos = topLeft + box.size * Vec2{box.pivot.x, box.pivot.y - 1};
}

void Arrangement::LayOut() {
    Children();
    Arrange(SizeOf(object()) - padding.size());
}

void Arrangement::Draw(Place& place) {
    Sized::Draw(place);
    LayOut();
}

Vec2 Row::Preferred() {
    Vec2 size{-spacing, 0};
    for (auto* child : Children()) size = {size.x + child->box.size.x + spacing, std::max(size.y, child->box.size.y)};
    return Vec2{std::max(size.x, 0.f), size.y} + padding.size();
}

void Row::Arrange(Vec2 room) {
    float width = -spacing;
    for (auto* child : children()) width += child->box.size.x + spacing;
    float x = padding.left + (room.x - width) * align.x;
    for (auto* child : children()) {
        if (stretch) child->box.size.y = room.y;
        Put(*child, {x, -padding.top - (room.y - child->box.size.y) * (1 - align.y)});
        x += child->box.size.x + spacing;
    }
}

Vec2 Column::Preferred() {
    Vec2 size{0, -spacing};
    for (auto* child : Children()) size = {std::max(size.x, child->box.size.x), size.y + child->box.size.y + spacing};
    return Vec2{size.x, std::max(size.y, 0.f)} + padding.size();
}

void Column::Arrange(Vec2 room) {
    float height = -spacing;
    for (auto* child : children()) height += child->box.size.y + spacing;
    float y = -padding.top - (room.y - height) * (1 - align.y);
    for (auto* child : children()) {
        if (stretch) child->box.size.x = room.x;
        Put(*child, {padding.left + (room.x - child->box.size.x) * align.x, y});
        y -= child->box.size.y + spacing;
    }
}

int Grid::Columns(float width) const {
    return columns > 0 ? columns : std::max(1, int((width + spacing + 0.01f) / (cell.x + spacing)));
}

Vec2 Grid::Preferred() {
    const int count = Children().size(), inRow = Columns(SizeOf(object()).x - padding.size().x);
    const Vec2 cells{float(std::min(count, inRow)), float((count + inRow - 1) / inRow)};
    if (count == 0) return padding.size();
    return cells * cell + (cells - Vec2{1, 1}) * Gap() + padding.size();
}

void Grid::Arrange(Vec2 room) {
    const int count = children().size(), inRow = Columns(room.x), rows = (count + inRow - 1) / inRow;
    const Vec2 cells{float(std::min(count, inRow)), float(rows)};
    const Vec2 left = room - cells * cell - (cells - Vec2{1, 1}) * Gap(), step = cell + Gap();
    for (int i = 0; i < count; ++i) {
        children()[i]->box.size = cell;
        Put(*children()[i], {padding.left + left.x * align.x + i % inRow * step.x,
                             -padding.top - left.y * (1 - align.y) - i / inRow * step.y});
    }
}

}
