#include "host/canvas/list.h"
#include "host/layout/layout.h"

namespace velmorine::host {

SceneObject& List::Take(const std::string& layout, const std::string& name) {
    const std::string& wanted = name.empty() ? layout : name;
    const auto known = names_.find(wanted);
    taken_ = &*(known == names_.end() ? names_.insert(wanted).first : known);
    auto spare = std::find_if(spare_.begin(), spare_.end(), [&](Cell& cell) { return cell.name == taken_; });
    if (spare != spare_.end()) {
        const Ref<SceneObject> object = spare->object;
        spare_.erase(spare);
        if (object) {
            Number(*object);
            object->SetActive(true);
            return *object;
        }
    }
    if (!shelf_) {
        auto shelf = std::make_unique<SceneObject>();
        shelf->name = "cells", shelf->box.anchor = {{0, 0}, {1, 1}};
        shelf_ = object().Adopt(std::move(shelf));
    }
    auto loaded = Load(layout);
    Number(*loaded);
    SceneObject& cell = shelf_->Adopt(std::move(loaded));
    Scene::Get().RunStarts();  // calls `Started` now, before the caller fills the cell
    return cell;
}

void List::Number(SceneObject& object) const {
    object.tag = DataIndex(bringing_);
    if (auto* cell = object.Get<ListCell>()) cell->dataIndex = object.tag, cell->cellIndex = bringing_;
}

void List::Drop(Cell cell) {
    if (!cell.object) return;
    if (cell.wide) (horizontal ? cell.object->box.size.y : cell.object->box.size.x) = 0;  // the next use sets it again
    cell.object->SetActive(false);
    spare_.push_back(std::move(cell));
}

void List::Bring(int index) {
    if (SourceIsGone()) return;
    bringing_ = index;
    SceneObject* object = source_ ? source_->GetCellView(*this, DataIndex(index), index) : &Take(row);
    if (!object) return;
    if (!source_) fill_(*object);
    if (stale_) {  // filling the cell has moved or reloaded the list
        Drop({*object, taken_, index, false});
        return;
    }
    const bool first = cells_.empty() || index < cells_.front().index;
    object->SetIndex(first ? 0 : shelf_->children().size());  // cells are drawn in the order of the list
    cells_.insert(first ? cells_.begin() : cells_.end(), {*object, taken_, index, Across(object->box.size) == 0});
}

void List::Arrange() {
    stale_ = false;
    const int first = FirstVisible(), last = LastVisible();
    for (size_t i = cells_.size(); i-- > 0;)
        if (cells_[i].index < first || cells_[i].index > last || !cells_[i].object) {
            Drop(cells_[i]);
            cells_.erase(cells_.begin() + i);
        }
    if (first >= 0) {
        for (int index = cells_.empty() ? first : cells_.front().index - 1;
             index >= first && !cells_.empty() && !stale_; --index)
            Bring(index);
        for (int index = cells_.empty() ? first : cells_.back().index + 1; index <= last && !stale_; ++index)
            Bring(index);
    }
    for (const Cell& cell : cells_) Stand(cell);
}

void List::Stand(const Cell& cell) const {
    if (!cell.object) return;
    Box& box = cell.object->box;
    const int inLine = std::max(1, columns), line = cell.index / inLine, column = cell.index % inLine;
    const float width = (Across(ViewSize() - padding.size()) - (inLine - 1) * crossSpacing) / inLine;
    const float across = (width + crossSpacing) * column + width / 2 + (horizontal ? padding.top : padding.left);
    const float along = StartOf(line) - Position() + LengthOf(line) / 2;
    if (cell.wide) (horizontal ? box.size.y : box.size.x) = width;
    const Vec2 middle = horizontal ? Vec2{along, -across} : Vec2{across, -along};
    box.anchor = {{0, 1}, {0, 1}};
    box.pos = middle + box.size * (box.pivot - Vec2{0.5f, 0.5f});
}

void List::Refresh() {
    for (size_t i = 0; i < cells_.size(); ++i) {
        SceneObject* object = cells_[i].object;
        if (!object) continue;
        if (auto* cell = object->Get<ListCell>()) cell->RefreshCellView();
        else if (fill_ && !source_) fill_(*object);
    }
}

SceneObject* List::CellOf(int dataIndex) const {
    for (auto& cell : cells_)
        if (cell.object && cell.object->tag == dataIndex) return cell.object;
    return nullptr;
}

void List::Draw(Place& place) {
    if (stale_ || place.rect.size() != seen_) seen_ = place.rect.size(), Arrange();
    Scroller::Draw(place);
}

}
