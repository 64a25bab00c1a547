/*
 * Arranges the children of a scene object in a row, column or grid, and computes the size that
 * this takes. LayOut() must call MeasureChildren() before PlaceChildren(), because measuring
 * updates the children's sizes and refills the list of those that take part. GetPreferredSize()
 * measures them too, but doesn't place them. Positions count from the container's top left corner
 * with y pointing up, so lower children have a smaller y.
 */
#include "host/canvas/arrangement.h"

namespace velmorine::host {

bool Edges::Parse(std::string_view text) {
    Anchor corners;  // Anchor::Parse() reads two or four numbers
    Vec2 widthAndZero;
    if (corners.Parse(text))
        return left = corners.min.x, bottom = corners.min.y, right = corners.max.x, top = corners.max.y, true;
    // A single number such as "8" becomes "8,0", which Vec2 can parse, and then applies to all
    // four sides.
    if (!widthAndZero.Parse(std::string(text) + ",0")) return false;
    return left = bottom = right = top = widthAndZero.x, true;
}

const std::vector<SceneObject*>& Arrangement::MeasureChildren() {
    children_.clear();
    for (auto& child : object().children()) {
        if (!child->isSelfActive() || !child->visible) continue;
        bool isIgnored = false;
        for (auto& component : child->components())
            if (auto* sizedComponent = dynamic_cast<SizedComponent*>(component.get())) {
                auto* layoutElement = dynamic_cast<LayoutElement*>(sizedComponent);
                // A negative preferred size leaves the child's size on that axis unchanged. An
                // ignored child is still resized here, but isn't added to the list.
                if (layoutElement && layoutElement->preferred.x >= 0) child->box.size.x = layoutElement->preferred.x;
                if (layoutElement && layoutElement->preferred.y >= 0) child->box.size.y = layoutElement->preferred.y;
                isIgnored |= layoutElement && layoutElement->ignored;
                sizedComponent->ApplyPreferredSize();
            }
        if (!isIgnored) children_.push_back(child.get());
    }
    return children_;
}

void Arrangement::PlaceChild(SceneObject& child, Vec2 topLeft) {
    Box& box = child.box;
    box.anchor = {{0, 1}, {0, 1}};
    // Moves from the child's top left corner to its pivot. A child of 100 x 40 with its pivot in
    // the middle and its corner at (10, -5) gets the position (60, -25).
    box.pos = topLeft + box.size * Vec2{box.pivot.x, box.pivot.y - 1};
}

void Arrangement::LayOut() {
    MeasureChildren();
    PlaceChildren(SizeOf(object()) - padding.size());
}

void Arrangement::Draw(DrawContext& context) {
    SizedComponent::Draw(context);
    LayOut();
}

Vec2 Row::GetPreferredSize() {
    // Starting at -spacing makes up for the one spacing too many: three children of width 10 with
    // spacing 5 give -5 + 3 * 15 = 40. Without children the sum stays at -spacing, hence the
    // std::max() below.
    Vec2 size{-spacing, 0};
    for (auto* child : MeasureChildren())
        size = {size.x + child->box.size.x + spacing, std::max(size.y, child->box.size.y)};
    return Vec2{std::max(size.x, 0.f), size.y} + padding.size();
}

void Row::PlaceChildren(Vec2 innerSize) {
    float width = -spacing;
    for (auto* child : children()) width += child->box.size.x + spacing;
    float x = padding.left + (innerSize.x - width) * align.x;
    for (auto* child : children()) {
        // Must come before PlaceChild(), which uses the final height for the alignment and the
        // pivot.
        if (stretch) child->box.size.y = innerSize.y;
        PlaceChild(*child, {x, -padding.top - (innerSize.y - child->box.size.y) * (1 - align.y)});
        x += child->box.size.x + spacing;
    }
}

Vec2 Column::GetPreferredSize() {
    Vec2 size{0, -spacing};
    for (auto* child : MeasureChildren())
        size = {std::max(size.x, child->box.size.x), size.y + child->box.size.y + spacing};
    return Vec2{size.x, std::max(size.y, 0.f)} + padding.size();
}

void Column::PlaceChildren(Vec2 innerSize) {
    float height = -spacing;
    for (auto* child : children()) height += child->box.size.y + spacing;
    // An align.y of 1 puts the children at the top, and 0 at the bottom.
    float y = -padding.top - (innerSize.y - height) * (1 - align.y);
    for (auto* child : children()) {
        if (stretch) child->box.size.x = innerSize.x;
        PlaceChild(*child, {padding.left + (innerSize.x - child->box.size.x) * align.x, y});
        y -= child->box.size.y + spacing;
    }
}

int Grid::ColumnCount(float width) const {
    // n columns need only n - 1 gaps, so one spacing is added to the width: 320 with cells of 100
    // and spacing 10 gives 330 / 110 = 3. The 0.01 absorbs rounding errors, and the minimum of 1
    // prevents a division by zero in the row count.
    return columns > 0 ? columns : std::max(1, int((width + spacing + 0.01f) / (cellSize.x + spacing)));
}

Vec2 Grid::GetPreferredSize() {
    const int childCount = MeasureChildren().size(), columnCount = ColumnCount(SizeOf(object()).x - padding.size().x);
    const Vec2 cellCounts{float(std::min(childCount, columnCount)),
                          float((childCount + columnCount - 1) / columnCount)};
    // Without children, the formula below would count -1 gaps.
    if (childCount == 0) return padding.size();
    return cellCounts * cellSize + (cellCounts - Vec2{1, 1}) * Gap() + padding.size();
}

void Grid::PlaceChildren(Vec2 innerSize) {
    const int childCount = children().size(), columnCount = ColumnCount(innerSize.x),
              rowCount = (childCount + columnCount - 1) / columnCount;
    const Vec2 cellCounts{float(std::min(childCount, columnCount)), float(rowCount)};
    const Vec2 freeSpace = innerSize - cellCounts * cellSize - (cellCounts - Vec2{1, 1}) * Gap(),
               cellStep = cellSize + Gap();
    for (int i = 0; i < childCount; ++i) {
        children()[i]->box.size = cellSize;
        // The integer operations give the column and row: with 3 columns, child 4 is in column 1
        // of row 1, counting from 0.
        PlaceChild(*children()[i], {padding.left + freeSpace.x * align.x + i % columnCount * cellStep.x,
                                    -padding.top - freeSpace.y * (1 - align.y) - i / columnCount * cellStep.y});
    }
}

}
