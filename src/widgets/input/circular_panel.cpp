/*
 * Scrolls a list by moving a few controls and assigning them to the entries in view. Calls that
 * scroll go through SetScroll(), which limits or wraps the position, assigns places to controls,
 * positions them and finally notifies the listeners. Items_ is kept in display order, so a
 * control's slot in it determines its position on screen. SetItemCount() must set the number of
 * entries first, because an empty list ignores scrolling.
 */
#include "widgets/input/circular_panel.h"

#include "foundation/text/parse_integer.h"

namespace velmorine {

using host::SceneObject;

void UIDraggableCircularPanel::OnStarted() {
    DragMomentumStopDistance = std::max(DragMomentumStopDistance, 0.0001f);
    std::vector<std::pair<int, SceneObject*>> numberedControls;
    if (BasePositionTransfrom)
        for (auto& child : BasePositionTransfrom->children())
            if (const auto number = ParseInteger(child->name)) numberedControls.emplace_back(*number, child.get());
    // Sorts by number, so that "10" comes after "2". Children whose names aren't numbers were left
    // out, and the controls are then renamed from 0 without gaps.
    std::ranges::sort(numberedControls, {}, &std::pair<int, SceneObject*>::first);
    for (auto& [number, control] : numberedControls) {
        const int index = Items_.size();
        control->name = std::to_string(index);
        Items_.push_back({.go = control, .index = index, .originalControlArrayIndex = index, .oldIndex = index});
    }
    UpdateItemPositions();
    UpdateItemTransforms();
    if (testItemCount != -1) SetItemCount(testItemCount, 0, /*forceUpdate=*/true);
    if (!ScrollBar) return;
    ScrollBar->onChange.Add([this](UIScrollBar& bar) { OnScrollBar(bar.scrollValue()); }, this);
    ScrollBar->onEnd.Add([this](UIScrollBar&) { OnScrollBarPressEnd(); }, this);
    // Must come after SetItemCount(), because IsScrollEnabled() depends on MaximumScrollBounds_.
    ScrollBar->SetAlpha(ShowScrollBars == Always || IsScrollEnabled());
}

void UIDraggableCircularPanel::OnDestroyed() {
    for (size_t i = 0; i < Items_.size(); ++i)
        if (Items_[i].isShown) NotifyItemListeners(i, /*isShown=*/false);
}

void UIDraggableCircularPanel::SetItemCount(int count, float scrollPosition, bool forceUpdate) {
    ItemCount_ = std::max(count, 0);
    const float scrollRange = CalcMaximumScrollBounds(ItemCount_);
    // Width of the hidden part of the last visible entry.
    const float hiddenWidth = float(CurrentViewItemCount()) * ItemSize - ViewSize;
    // With ItemSize 100, ViewSize 250 and 10 entries, 3 entries are at least partly visible. The
    // range is 700 plus the hidden 50, so the list ends exactly at the view's edge: 750 = 1000 -
    // 250. A Circular list keeps 700, to which LoopLength() adds 300 for a full loop of 1000.
    MaximumScrollBounds_ =
        scrollRange < 0 ? 0 : scrollRange + (ListAlgorithm == Circular ? 0 : std::max(hiddenWidth, 0.f));
    // Makes the next update report these indexes again, even if they turn out the same as before.
    NextFirstIndex_ = OldNextFirstIndex_ = PageIndex_ = OldPageIndex_ = -1;
    // Without forceUpdate, this does nothing if the position stays the same, and the controls keep
    // what they show.
    if (ItemCount_ > 0) return SetScroll(scrollPosition, forceUpdate);
    for (Item& item : Items_)
        if (item.isShown = false; item.go) item.go->SetActive(false);
}

int UIDraggableCircularPanel::CalcIndex(int index) const {
    if (ItemCount_ == 0) return 0;
    // The upper limit is one past the last place. With 10 entries and no offset, index 12 becomes
    // 10, which Contains() rejects, so the control is hidden.
    if (ListAlgorithm == Limit) return std::clamp(index, 0, ItemCount_ + std::max(ItemOffsetCount, 0));
    // The remainder of a negative index is negative, hence the addition: with 10 entries, -1
    // becomes 9.
    return ListAlgorithm == Circular ? (index % ItemCount_ + ItemCount_) % ItemCount_ : index;
}

int UIDraggableCircularPanel::IndexAt(float pos) const {
    // Divides before rounding, so the tolerance is 0.05 entries: with ItemSize 100, position 299
    // already counts as index 3. UpdateItemIndexes() rounds first and gets 2.
    return CalcIndex(ItemSize > 0 ? FloatToInt(pos / ItemSize) : 0);
}

int UIDraggableCircularPanel::ToControlIndex(int index) const {
    const auto found = std::ranges::find(Items_, index, &Item::index);
    return found != Items_.end() ? found - Items_.begin() : -1;
}

float UIDraggableCircularPanel::CalcMaximumScrollBounds(int count) const {
    return float(ItemSize) * (count - CurrentViewItemCount());
}

float UIDraggableCircularPanel::CalcScrollBoundsDefault(float pos) const {
    return std::clamp(pos, 0.f, MaximumScrollBounds_);
}

float UIDraggableCircularPanel::CalcScrollBounds(float pos) const {
    if (ListAlgorithm == Limit) return CalcScrollBoundsDefault(pos);
    const float loopLength = LoopLength();
    if (ListAlgorithm == LimitSpring || loopLength <= 0) return pos;
    // With a loop of 1000, -30 becomes 970 and 1030 becomes 30. Exactly 1000 is kept, and
    // CalcIndex() later wraps its index to 0.
    return pos < 0 ? loopLength + std::fmod(pos, loopLength) : pos > loopLength ? std::fmod(pos, loopLength) : pos;
}

void UIDraggableCircularPanel::UpdateScrollPosition(float pos) {
    CurrentScrollPosition_ = CalcScrollBounds(pos);
    const float clampedPos = CalcScrollBoundsDefault(pos);
    SpringTargetPosition_.reset();
    // A LimitSpring list keeps the position beyond its end and remembers where to return: at -20,
    // the target is 0.
    if (ListAlgorithm == LimitSpring && clampedPos != pos) SpringTargetPosition_ = clampedPos;
}

void UIDraggableCircularPanel::SetScrollWithoutUpdate(float pos) {
    if (ItemCount_ > 0) UpdateScrollPosition(pos);
}

void UIDraggableCircularPanel::SetScroll(float pos, bool force) {
    if (ItemCount_ == 0 || (pos == CurrentScrollPosition_ && !force)) return;
    UpdateScrollPosition(pos);
    // The order matters: positions follow from the slots assigned here, and listeners must find
    // the controls already in place.
    UpdateItemIndexes(force);
    UpdateItemPositions();
    UpdateItemTransforms();
    UpdateItemFinally(force);
    UpdateScrollBar();
    if (force) StopDragAnimation();
}

// Keeps the controls of entries that are still needed, and reuses the others for new entries.
void UIDraggableCircularPanel::UpdateItemIndexes(bool force) {
    const int firstIndex = CalcIndex(ItemSize > 0 ? FloatToInt(CurrentScrollPosition_) / ItemSize : 0);
    if (std::exchange(CurrentFirstIndex_, firstIndex) == firstIndex && !force) return;
    // An originalControlArrayIndex of -1 marks a slot that has no control yet.
    reorderedItems_.assign(Items_.size(), {.index = -1, .originalControlArrayIndex = -1});
    const auto moveToSlot = [&](int slot, std::vector<Item>::iterator it) {
        reorderedItems_[slot] = *it;
        Items_.erase(it);
    };
    // First pass: controls whose place is still in view keep it. If the first index goes from 2 to
    // 3 with four controls, those for 3, 4 and 5 move to slots 0 to 2, and slot 3 stays free.
    for (int slot = reorderedItems_.size(); slot-- > 0;)
        for (auto it = Items_.end(); it != Items_.begin();)
            if ((--it)->index == CalcIndex(firstIndex + slot)) {
                moveToSlot(slot, it);
                // moveToSlot() has erased the element, so `it` can't be used any more.
                break;
            }
    // Second pass: the free slots take the remaining controls, here the one that showed 2. There
    // are as many of them as free slots, so Items_ ends up empty.
    for (int slot = reorderedItems_.size(); slot-- > 0;)
        if (reorderedItems_[slot].originalControlArrayIndex < 0) moveToSlot(slot, Items_.end() - 1);
    Items_.swap(reorderedItems_);

    for (size_t slot = 0; slot < Items_.size(); ++slot) {
        Item& item = Items_[slot];
        item.index = CalcIndex(firstIndex + int(slot));
        item.offsetIndex = Value2Offset(item.index);
        // With an ItemOffsetCount of 2, place 0 gives -2. That is an empty place in other lists,
        // but entry 8 in a Circular list of 10.
        if (ListAlgorithm == Circular) item.offsetIndex = CalcIndex(item.offsetIndex);
        item.isShown = Contains(item.offsetIndex);
        if (!item.go) continue;
        // `oldIndex` is still the index from the previous update, because UpdateItemFinally() only
        // replaces it later.
        if (item.index != item.oldIndex) item.go->name = std::to_string(item.index);
        if (item.go->isSelfActive() != item.isShown) item.go->SetActive(item.isShown);
    }
}

void UIDraggableCircularPanel::UpdateItemPositions() {
    // At position 230 with ItemSize 100, slot 0 is at -30 and slot 1 at 70. Below 0, as
    // LimitSpring allows, the remainder is negative and the controls move to the right.
    const int hiddenWidth = ItemSize > 0 ? FloatToInt(CurrentScrollPosition_) % ItemSize : 0;
    for (size_t slot = 0; slot < Items_.size(); ++slot) Items_[slot].position = float(slot) * ItemSize - hiddenWidth;
}

void UIDraggableCircularPanel::UpdateItemTransforms() {
    for (Item& item : Items_)
        if (item.go) item.go->box.pos.x = std::floor(item.position + 0.05f);  // the same tolerance as FloatToInt()
}

void UIDraggableCircularPanel::UpdateItemFinally(bool force) {
    // During a touch, this predicts the momentum that a release would give.
    NextFirstIndex_ = IndexAt(CurrentScrollPosition_ + (DragId_ ? CalcDragMomentumAll(DragMomentum_) : DragMomentum_));
    if (!DragId_ && DragAlgorithm == Page) PageIndex_ = IndexAt(CurrentScrollPosition_ + DragMomentum_);

    const auto notifyIfChanged = [](int& previousIndex, int newIndex, auto& listeners) {
        // Stores the new index before calling the listeners, so that a listener that scrolls the
        // list again doesn't get the same index twice.
        if (std::exchange(previousIndex, newIndex) != newIndex) listeners(newIndex);
    };
    notifyIfChanged(OldFirstIndex_, CurrentFirstIndex_, OnEventUpdateCurrentIndex);
    notifyIfChanged(OldNextFirstIndex_, NextFirstIndex_, OnEventUpdateNextIndex);
    notifyIfChanged(OldPageIndex_, PageIndex_, OnEventUpdatePage);
    for (size_t slot = 0; slot < Items_.size(); ++slot) {
        Item& item = Items_[slot];
        // A control that moved to another slot but kept its index isn't reported unless `force` is
        // set.
        if ((std::exchange(item.oldIndex, item.index) != item.index || force) && item.go)
            NotifyItemListeners(slot, item.isShown);
    }
    const float oldPosition = std::exchange(OldScrollPosition_, CurrentScrollPosition_);
    if (oldPosition != CurrentScrollPosition_) OnEventUpdateScroll(oldPosition);
}

void UIDraggableCircularPanel::NotifyItemListeners(size_t controlIndex, bool isShown) {
    const Item& item = Items_[controlIndex];
    (isShown ? OnEventUpdateData : OnEventReleaseData)(
        {item.go, item.index, item.offsetIndex, int(controlIndex), item.originalControlArrayIndex});
}

bool UIDraggableCircularPanel::SendEventUpdateData(int index, bool isValid) {
    const int controlIndex = ToControlIndex(index);
    // ContainsCurrentView() must be checked first: it rules out a controlIndex of -1.
    if (!ContainsCurrentView(index) || !Items_[controlIndex].go) return false;
    NotifyItemListeners(controlIndex, isValid);
    return true;
}

void UIDraggableCircularPanel::SetNormalizedPos(float value) {
    // 1.25 becomes 0.25, and -0.25 becomes 0.75. Exactly 1 isn't wrapped, so it still means the
    // end of the list.
    if (value < 0 || value > 1) value = std::fmod(value, 1.f) + (value < 0);
    SetScroll(value * MaximumScrollBounds_);
}

}
