/*
 * Fills a scrolling list with cells for the visible range and reuses those that leave it. Draw()
 * calls UpdateCells() when an update is pending or the size has changed; this retires cells
 * outside the range, adds the missing ones and places them all. AddCell() gets each object from
 * the source or from TakeCell(), which prefers a hidden cell of the same name to loading a layout.
 * It extends cells_ at the front or back, which keeps them sorted by index.
 */
#include "host/canvas/list.h"
#include "host/layout/layout.h"

namespace velmorine::host {

SceneObject& List::TakeCell(const std::string& layoutName, const std::string& name) {
    const std::string& cellName = name.empty() ? layoutName : name;
    const auto foundName = cellNames_.find(cellName);
    // Each name is stored once, so cells can be matched by comparing pointers instead of strings.
    lastCellName_ = &*(foundName == cellNames_.end() ? cellNames_.insert(cellName).first : foundName);
    auto foundCell =
        std::find_if(unusedCells_.begin(), unusedCells_.end(), [&](Cell& cell) { return cell.name == lastCellName_; });
    if (foundCell != unusedCells_.end()) {
        // Copied before the entry is erased. An entry whose object no longer exists is dropped as
        // well, and a new cell is loaded.
        const Ref<SceneObject> object = foundCell->object;
        unusedCells_.erase(foundCell);
        if (object) {
            SetIndices(*object);
            object->SetActive(true);
            return *object;
        }
    }
    if (!cellParent_) {
        auto parent = std::make_unique<SceneObject>();
        parent->name = "cells", parent->box.anchor = {{0, 0}, {1, 1}};
        cellParent_ = object().AddChild(std::move(parent));
    }
    auto newCell = LoadLayout(layoutName);
    SetIndices(*newCell);
    SceneObject& cell = cellParent_->AddChild(std::move(newCell));
    Scene::Get().StartNewComponents();  // the components must be started before the caller fills the cell
    return cell;
}

void List::SetIndices(SceneObject& object) const {
    object.tag = DataIndex(newCellIndex_);
    if (auto* cell = object.Get<ListCell>()) cell->dataIndex = object.tag, cell->cellIndex = newCellIndex_;
}

void List::KeepCellForReuse(Cell cell) {
    if (!cell.object) return;
    Vec2& size = cell.object->box.size;
    if (cell.fillsCrossAxis)
        (horizontal ? size.y : size.x) = 0;  // so that the cell is stretched again when it is reused
    cell.object->SetActive(false);
    unusedCells_.push_back(std::move(cell));
}

void List::AddCell(int index) {
    if (IsSourceDestroyed()) return;
    // Must be set before a cell is taken, because SetIndices() reads it.
    newCellIndex_ = index;
    SceneObject* object = source_ ? source_->GetCellView(*this, DataIndex(index), index) : &TakeCell(cellLayoutName);
    if (!object) return;
    if (!source_) fillCell_(*object);
    if (needsCellUpdate_) {  // filling the cell has changed the list, so this cell may be in the wrong place
        KeepCellForReuse({*object, lastCellName_, index, false});
        return;
    }
    const bool isAtStart = cells_.empty() || index < cells_.front().index;
    object->SetIndex(isAtStart ? 0 : cellParent_->children().size());  // cells are drawn in the order of the list
    // A size of 0 across the list marks the cell to be stretched by PlaceCell().
    cells_.insert(isAtStart ? cells_.begin() : cells_.end(),
                  {*object, lastCellName_, index, AlongCrossAxis(object->box.size) == 0});
}

void List::UpdateCells() {
    // Cleared first, so that a change made while cells are being filled sets it again. The loops
    // below then stop, and the next Draw() starts another update.
    needsCellUpdate_ = false;
    const int firstIndex = FirstVisibleCellIndex(), lastIndex = LastVisibleCellIndex();
    // Runs backwards, so that erasing a cell doesn't shift those still to be checked.
    for (size_t i = cells_.size(); i-- > 0;)
        if (cells_[i].index < firstIndex || cells_[i].index > lastIndex || !cells_[i].object) {
            KeepCellForReuse(cells_[i]);
            cells_.erase(cells_.begin() + i);
        }
    if (firstIndex >= 0) {
        // Goes backwards from the first remaining cell, because AddCell() inserts at the front. If
        // cells 5 and 6 remain of a visible range of 3 to 8, this adds 4 and 3, and the next loop
        // adds 7 and 8. If none remain, the next loop adds them all.
        for (int index = cells_.empty() ? firstIndex : cells_.front().index - 1;
             index >= firstIndex && !cells_.empty() && !needsCellUpdate_; --index)
            AddCell(index);
        for (int index = cells_.empty() ? firstIndex : cells_.back().index + 1; index <= lastIndex && !needsCellUpdate_;
             ++index)
            AddCell(index);
    }
    for (const Cell& cell : cells_) PlaceCell(cell);
}

void List::PlaceCell(const Cell& cell) const {
    if (!cell.object) return;
    Box& box = cell.object->box;
    const int cellsPerLine = std::max(1, columns), line = cell.index / cellsPerLine, column = cell.index % cellsPerLine;
    const float columnWidth =
        (AlongCrossAxis(ViewSize() - padding.size()) - (cellsPerLine - 1) * crossSpacing) / cellsPerLine;
    // The centre of the column: three columns in a width of 320 with gaps of 10 are 100 wide, so
    // column 1 is centred at 110 + 50 = 160, plus the padding.
    const float crossPosition =
        (columnWidth + crossSpacing) * column + columnWidth / 2 + (horizontal ? padding.top : padding.left);
    const float position = LineStart(line) - Position() + LineLength(line) / 2;
    if (cell.fillsCrossAxis) (horizontal ? box.size.y : box.size.x) = columnWidth;
    // Distances are measured down from the top left anchor, but y points up, hence the minus
    // signs.
    const Vec2 center = horizontal ? Vec2{position, -crossPosition} : Vec2{crossPosition, -position};
    box.anchor = {{0, 1}, {0, 1}};
    // Moves from the cell's centre to its pivot: a pivot at the top of a cell 40 high lies 20
    // higher.
    box.pos = center + box.size * (box.pivot - Vec2{0.5f, 0.5f});
}

void List::Refresh() {
    // Counts by index, which stays usable if a callback changes cells_, unlike an iterator.
    for (size_t i = 0; i < cells_.size(); ++i) {
        SceneObject* object = cells_[i].object;
        if (!object) continue;
        if (auto* cell = object->Get<ListCell>()) cell->RefreshCellView();
        else if (fillCell_ && !source_) fillCell_(*object);
    }
}

SceneObject* List::FindCell(int dataIndex) const {
    // Searches the cells now in use, so an entry scrolled out of view gives null even if it exists
    // in the data.
    for (auto& cell : cells_)
        if (cell.object && cell.object->tag == dataIndex) return cell.object;
    return nullptr;
}

void List::Draw(DrawContext& context) {
    // The size determines the width of the columns, so a resized list is updated even if its
    // content is the same.
    if (needsCellUpdate_ || context.rect.size() != drawnSize_) drawnSize_ = context.rect.size(), UpdateCells();
    Scroller::Draw(context);
}

}
