#pragma once
#include "widgets/input/scroll_bar.h"
#include "widgets/motion/ignore_time_scale.h"
#include "widgets/panel.h"

#include <optional>

namespace velmorine {

// A horizontal list of any length that the player can drag, optionally in an endless loop. It only needs a few
// controls, because one that leaves the view on one side is reused on the other. OnEventUpdateData then reports which
// entry the control must show.
//
// Positions are in units from the start of the list. Each entry is ItemSize long.
class UIDraggableCircularPanel : public IgnoreTimeScale {
public:
    enum LIST_ALGORITHM { Limit, LimitSpring, Circular };  // stops at the ends, springs back, or loops endlessly
    enum DRAG_ALGORITHM { Momentum, Page };                // Page: snaps to an entry
    enum ShowCondition { Always, OnlyIfNeeded, WhenDragging };

    int testItemCount = -1;                        // number of entries for testing a layout; -1 for none
    Ref<host::SceneObject> BasePositionTransfrom;  // parent of the controls, whose names are numbers
    LIST_ALGORITHM ListAlgorithm = Limit;
    int ViewSize = 1, ItemSize = 1;
    int ItemOffsetCount = 0;  // number of places before the first entry; they are empty unless the list is Circular
    float SpringSpeed = 15;
    Ref<UIPanel> ExternalPanel;  // defaults to the panel on the same object
    DRAG_ALGORITHM DragAlgorithm = Momentum;
    float DragHoldDistance = 1;                    // units that a touch must move before the list follows
    float DragFixedScale = 1;                      // units that the list moves per unit of the touch
    float DragMomentumAmount = 35;                 // momentum gained per unit dragged
    float DragMomentumTimeScale = 0.67f;           // damps the momentum, more strongly with each drag event
    float DragMomentumUpdateStrength = 9;          // rate at which momentum is used up, per second
    float DragMomentumAccumulateScale = 0;         // fraction of the drag distance added to the momentum on release
    float DragMomentumAccumulateAcceleration = 1;  // exponent applied to that distance if it is at least 1
    float DragMomentumUpdateSpeedMinimum = 0.55f;
    float DragMomentumStopDistance = 0.5f;
    bool UseDragBounds = false;  // ignores drags outside the panel's clip area
    float PageMoveLimit = 1;     // roughly the maximum number of entries moved per release, at least 1 (Page only)
    Ref<UIScrollBar> ScrollBar;
    ShowCondition ShowScrollBars = OnlyIfNeeded;

    struct Item {
        Ref<host::SceneObject> go;
        int index, offsetIndex;         // place in the list, and the entry shown there
        int originalControlArrayIndex;  // initial index among the controls
        int oldIndex;                   // `index` at the end of the last update
        bool isShown;
        float position;  // relative to the start of the view
    };
    // A control and its place in the list. `offsetIndex` is the entry to show there; it is out of range if the place is
    // empty. `dpo` may be null while the list is being destroyed.
    struct OnEventUpdateDataParam {
        host::SceneObject* dpo;
        int index, offsetIndex, controlIndex, controlOriginalArrayIndex;
    };
    // OnEventUpdateData: the control must show this entry. OnEventReleaseData: the control needn't show any entry.
    host::Listeners<const OnEventUpdateDataParam&> OnEventUpdateData, OnEventReleaseData;
    host::Listeners<int> OnEventUpdateCurrentIndex, OnEventUpdateNextIndex, OnEventUpdatePage;
    host::Listeners<float> OnEventUpdateScroll;  // receives the previous position
    host::Listeners<> OnEventDragStart, OnEventDragging, OnEventDragEnd, OnEventDragSucceed;
    // Called with false when the player starts to move the scroll bar, and with true on release.
    host::Listeners<bool> OnScrollStartAndStop;

    bool IsLock = false;  // disables dragging

    void SetItemCount(int count, float scrollPosition, bool forceUpdate);
    void SetScroll(float pos, bool force = false);  // `force` updates all controls and stops the momentum
    void SetScrollWithoutUpdate(float pos);         // doesn't move controls or send events
    void Refresh() { SetScroll(CurrentScrollPosition_, true); }
    void SetFirstIndex(int index, bool isAnimated) { ScrollTo(float(index) * ItemSize, isAnimated); }
    void SetCenterIndex(int index, bool isAnimated) { ScrollTo(CalcCenterScrollPos(index), isAnimated); }
    void SetAnimateScroll(float pos);
    void PlayDragAnimation() { StartMomentum(DragMomentum_); }
    void StopDragAnimation() { DragMomentum_ = DragMomentumUpdateStart_ = DragMomentumUpdateSpeed_ = 0; }
    void UpdateDragAccumulate() { DragMomentum_ = CalcDragMomentumAll(DragMomentum_); }
    // Calls OnEventUpdateData or, if `isValid` is false, OnEventReleaseData for the control at `index`. Returns false
    // if none of the first CurrentViewItemCount() controls is at this index.
    bool SendEventUpdateData(int index, bool isValid);

    float NormalizedPos() const { return MaximumScrollBounds_ > 0 ? CurrentScrollPosition_ / MaximumScrollBounds_ : 0; }
    void SetNormalizedPos(float value);  // values outside the range from 0 to 1 wrap around
    float CurrentScrollPosition() const { return CurrentScrollPosition_; }
    float MaximumScrollBounds() const { return MaximumScrollBounds_; }
    int ItemCount() const { return ItemCount_; }
    int CurrentFirstIndex() const { return CurrentFirstIndex_; }
    int CurrentEndIndex() const { return CalcIndex(CurrentFirstIndex_ + CurrentViewItemCount()); }
    int CurrentViewItemCount() const { return ItemSize > 0 ? (ViewSize + ItemSize - 1) / ItemSize : 0; }
    int NextFirstIndex() const { return NextFirstIndex_; }  // expected first index once the list comes to rest
    int PageIndex() const { return PageIndex_; }
    const std::vector<Item>& Items() const { return Items_; }  // in display order
    bool IsScrollEnabled() const { return MaximumScrollBounds_ >= ViewSize; }
    bool IsMoving() const { return DragMomentum_ != 0; }
    bool IsPressed() const { return DragId_.has_value(); }
    bool IsScrollBarPress() const { return IsScrollBarPress_; }

    static int FloatToInt(float value) { return int(value * 10 + 0.5f) / 10; }  // truncates value + 0.05
    int CalcIndex(int index) const;
    float CalcScrollBounds(float pos) const;
    float CalcCenterScrollPos(int index) const { return ItemSize * 0.5f + float(index) * ItemSize - ViewSize * 0.5f; }
    int CalcCenterIdxToFirstIdx(int index) const { return index - CurrentViewItemCount() / 2; }
    bool Contains(int index) const { return index >= 0 && index < ItemCount_; }
    int ToControlIndex(int index) const;  // -1 if no control is at this index
    bool ContainsCurrentView(int index) const {
        return ToControlIndex(index) >= 0 && ToControlIndex(index) < CurrentViewItemCount();
    }
    int Value2Offset(int index) const { return index - ItemOffsetCount; }
    int Offset2Value(int index) const { return index + ItemOffsetCount; }

    // Calculations that subclasses may override. Momentum is the distance still to be scrolled.
    virtual float CalcMaximumScrollBounds(int count) const;    // negative if `count` entries don't fill the view
    virtual float CalcScrollBoundsDefault(float pos) const;    // clamps `pos` to the list
    virtual float CalcNextPagePos(float moveCount) const;      // where a Page list stops, given its momentum in entries
    virtual float CalcDragPageMomentum(float momentum) const;  // distance to where a Page list stops
    virtual float CalcDragMomentumAccum(float accum, float accel) const;  // momentum for a total drag distance
    virtual float CalcDragAccumulate(float momentum) const;               // adds momentum for the total drag distance
    virtual float CalcDragMomentumAll(float momentum) const;              // total momentum on release

    void Press(bool isPressed);
    void Drag();
    void OnDrag() {
        if (!UseDragBounds || (Panel() && Panel()->isHit)) Drag();
    }

    UIDraggableCircularPanel() { order = 10; }
    void OnStarted() override;
    void LateUpdate() override;
    void OnDestroyed() override;
    static void VisitFields(auto& visit) {
        using Self = UIDraggableCircularPanel;
        Component::VisitFields(visit), visit("testItemCount", &Self::testItemCount);
        visit("BasePositionTransfrom", &Self::BasePositionTransfrom), visit("ListAlgorithm", &Self::ListAlgorithm);
        visit("ViewSize", &Self::ViewSize), visit("ItemSize", &Self::ItemSize);
        visit("ItemOffsetCount", &Self::ItemOffsetCount), visit("SpringSpeed", &Self::SpringSpeed);
        visit("ExternalPanel", &Self::ExternalPanel, true), visit("DragAlgorithm", &Self::DragAlgorithm);
        visit("DragHoldDistance", &Self::DragHoldDistance), visit("DragFixedScale", &Self::DragFixedScale);
        visit("DragMomentumAmount", &Self::DragMomentumAmount);
        visit("DragMomentumTimeScale", &Self::DragMomentumTimeScale);
        visit("DragMomentumUpdateStrength", &Self::DragMomentumUpdateStrength);
        visit("DragMomentumAccumulateScale", &Self::DragMomentumAccumulateScale);
        visit("DragMomentumAccumulateAcceleration", &Self::DragMomentumAccumulateAcceleration);
        visit("DragMomentumUpdateSpeedMinimum", &Self::DragMomentumUpdateSpeedMinimum);
        visit("DragMomentumStopDistance", &Self::DragMomentumStopDistance);
        visit("UseDragBounds", &Self::UseDragBounds), visit("PageMoveLimit", &Self::PageMoveLimit);
        visit("ScrollBar", &Self::ScrollBar, true), visit("ShowScrollBars", &Self::ShowScrollBars);
        visit("OnPress", &Self::Press), visit("OnDrag", &Self::OnDrag);
    }

protected:
    // The steps of scrolling, in this order. Subclasses may override them. If `force` is true, they update all
    // controls, even unchanged ones.
    virtual void UpdateItemIndexes(bool force);  // assigns entries to controls
    virtual void UpdateItemPositions();          // calculates Item::position
    virtual void UpdateItemTransforms();         // moves the controls to Item::position
    virtual void UpdateItemFinally(bool force);  // notifies the listeners
    std::vector<Item> Items_;
    // -1 until UpdateItemIndexes() and UpdateItemFinally() set them. PageIndex_ is only set in Page lists.
    int CurrentFirstIndex_ = -1, NextFirstIndex_ = -1, PageIndex_ = -1;

private:
    UIPanel* Panel() const { return ExternalPanel ? &*ExternalPanel : object().Get<UIPanel>(); }
    void UpdateScrollBar();
    void NotifyItemListeners(size_t controlIndex, bool isShown);
    void UpdateScrollPosition(float pos);
    float LoopLength() const { return MaximumScrollBounds_ + float(CurrentViewItemCount()) * ItemSize; }
    float LimitPageMove(float moveCount) const;
    int IndexAt(float pos) const;
    void ScrollTo(float pos, bool isAnimated);
    void StartMomentum(float momentum) {
        DragMomentum_ = DragMomentumUpdateStart_ = momentum, DragMomentumUpdateSpeed_ = 1;
    }
    void OnScrollBar(float value);
    void OnScrollBarPressEnd();

    std::vector<Item> reorderedItems_;
    int ItemCount_ = 0, OldFirstIndex_ = -1, OldNextFirstIndex_ = -1, OldPageIndex_ = -1;
    float CurrentScrollPosition_ = 0, OldScrollPosition_ = 0, MaximumScrollBounds_ = 0;
    std::optional<float> SpringTargetPosition_;

    std::optional<int64_t> DragId_;  // the touch that can drag the list
    host::Vec2 DragHitPos_;          // where that touch began or last moved the list, in reference units
    bool IsDragHold_ = false;
    float DragMomentum_ = 0, DragMomentumTimeScaleCurrent_ = 1, DragMomentumAccum_ = 0;
    float DragMomentumUpdateStart_ = 0, DragMomentumUpdateSpeed_ = 0;
    bool IgnoreScrollBarCallbacks_ = false, IsScrollBarPress_ = false;
};

// Forwards a control's touches to its list. Once the player starts to drag, the control is no longer pressed.
class UIDraggableCircularPanelContents : public host::Component {
public:
    // By default, the list on `panel` or the nearest one on or above this object.
    Ref<UIDraggableCircularPanel> draggableCircularPanel;
    // Only used if `draggableCircularPanel` isn't set. If the panel has no list, one is added.
    Ref<UIPanel> panel;
    void OnPress(bool isPressed);
    void OnDrag();
    void OnCreated() override;
    void OnStarted() override {
        if (!draggableCircularPanel) draggableCircularPanel = object().GetInParents<UIDraggableCircularPanel>();
    }
    static void VisitFields(auto& visit) {
        using Self = UIDraggableCircularPanelContents;
        Component::VisitFields(visit), visit("draggableCircularPanel", &Self::draggableCircularPanel, true);
        visit("panel", &Self::panel, true);
        visit("OnPress", &Self::OnPress), visit("OnDrag", &Self::OnDrag);
    }

private:
    bool block_ = false;
};

}
