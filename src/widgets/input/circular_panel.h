#pragma once
#include "widgets/input/scroll_bar.h"
#include "widgets/motion/ignore_time_scale.h"
#include "widgets/panel.h"

#include <optional>

namespace velmorine {

// A row of any length that is dragged sideways, and can begin again after its end. A few controls show it: whichever
// leaves the view on one side comes back on the other, and its owner is told what to show on it.
//
// Places are in units of the row: 0 is its start, an entry is ItemSize long.
class UIDraggableCircularPanel : public IgnoreTimeScale {
public:
    enum LIST_ALGORITHM { Limit, LimitSpring, Circular };  // stops at its ends, springs back there, or has none
    enum DRAG_ALGORITHM { Momentum, Page };                // Page: comes to rest on an entry
    enum ShowCondition { Always, OnlyIfNeeded, WhenDragging };

    int testItemCount = -1;                        // so many entries from the start, for trying out a layout
    Ref<host::SceneObject> BasePositionTransfrom;  // holds the controls, which are named by numbers
    LIST_ALGORITHM ListAlgorithm = Limit;
    int ViewSize = 1, ItemSize = 1;
    int ItemOffsetCount = 0;  // empty places before the first entry
    float SpringSpeed = 15;
    Ref<UIPanel> ExternalPanel;  // without one, that of its own object
    DRAG_ALGORITHM DragAlgorithm = Momentum;
    float DragHoldDistance = 1;                    // so far it holds still first
    float DragFixedScale = 1;                      // how far it follows the finger
    float DragMomentumAmount = 35;                 // how much it gains from each unit of the way
    float DragMomentumTimeScale = 0.67f;           // what is left of that after each further step
    float DragMomentumUpdateStrength = 9;          // how soon it has used that up
    float DragMomentumAccumulateScale = 0;         // how much of the whole way counts at the release, too
    float DragMomentumAccumulateAcceleration = 1;  // and to which power
    float DragMomentumUpdateSpeedMinimum = 0.55f;
    float DragMomentumStopDistance = 0.5f;
    bool UseDragBounds = false;  // fingers outside the panel's clip area don't drag
    float PageMoveLimit = 1;     // entries that one release may move a Page
    Ref<UIScrollBar> ScrollBar;
    ShowCondition ShowScrollBars = OnlyIfNeeded;

    struct Item {
        Ref<host::SceneObject> go;
        int index, offsetIndex;         // its place in the row, and the entry that it shows
        int originalControlArrayIndex;  // its place among the controls at the start
        int oldIndex;                   // before this change
        bool isShown;
        float position;  // where it stands, along the row
    };
    // A control and what it shows. It has no object any more if the list itself goes away.
    struct OnEventUpdateDataParam {
        host::SceneObject* dpo;
        int index, offsetIndex, controlIndex, controlOriginalArrayIndex;
    };
    host::Listeners<const OnEventUpdateDataParam&> OnEventUpdateData, OnEventReleaseData;  // shows it now; no more
    host::Listeners<int> OnEventUpdateCurrentIndex, OnEventUpdateNextIndex, OnEventUpdatePage;
    host::Listeners<float> OnEventUpdateScroll;  // with the place before
    host::Listeners<> OnEventDragStart, OnEventDragging, OnEventDragEnd, OnEventDragSucceed;
    host::Listeners<bool> OnScrollStartAndStop;  // by the scroll bar; true is its end

    bool IsLock = false;  // no finger moves it

    void SetItemCount(int count, float scrollPosition, bool forceUpdate);
    void SetScroll(float pos, bool force);   // `force` tells of all controls again, and stops it
    void SetScrollWithoutUpdate(float pos);  // nothing shows of it, nobody hears of it
    void Refresh() { SetScroll(CurrentScrollPosition_, true); }
    void SetFirstIndex(int index, bool animation) { GoTo(float(index) * ItemSize, animation); }
    void SetCenterIndex(int index, bool animation) { GoTo(CalcCenterScrollPos(index), animation); }
    void SetAnimateScroll(float pos);
    void PlayDragAnimation() { Coast(DragMomentum_); }
    void StopDragAnimation() { DragMomentum_ = DragMomentumUpdateStart_ = DragMomentumUpdateSpeed_ = 0; }
    void UpdateDragAccumulate() { DragMomentum_ = CalcDragMomentumAll(DragMomentum_); }
    bool SendEventUpdateData(int index, bool isValid);  // for that entry alone; false if it is not in view

    float NormalizedPos() const { return MaximumScrollBounds_ > 0 ? CurrentScrollPosition_ / MaximumScrollBounds_ : 0; }
    void SetNormalizedPos(float value);  // beyond 0 and 1 it begins again
    float CurrentScrollPosition() const { return CurrentScrollPosition_; }
    float MaximumScrollBounds() const { return MaximumScrollBounds_; }
    int ItemCount() const { return ItemCount_; }
    int CurrentFirstIndex() const { return CurrentFirstIndex_; }
    int CurrentEndIndex() const { return CalcIndex(CurrentFirstIndex_ + CurrentViewItemCount()); }
    int CurrentViewItemCount() const { return ItemSize > 0 ? (ViewSize + ItemSize - 1) / ItemSize : 0; }
    int NextFirstIndex() const { return NextFirstIndex_; }  // where it will come to rest
    int PageIndex() const { return PageIndex_; }
    const std::vector<Item>& Items() const { return Items_; }  // in the order of the view
    bool IsScrollEnabled() const { return MaximumScrollBounds_ >= ViewSize; }
    bool IsMoving() const { return DragMomentum_ != 0; }
    bool IsPressed() const { return DragId_.has_value(); }
    bool IsScrollBarPress() const { return IsScrollBarPress_; }

    static int FloatToInt(float value) { return int(value * 10 + 0.5f) / 10; }  // a twentieth may be missing
    int CalcIndex(int index) const;
    float CalcScrollBounds(float pos) const;
    float CalcCenterScrollPos(int index) const { return ItemSize * 0.5f + float(index) * ItemSize - ViewSize * 0.5f; }
    int CalcCenterIdxToFirstIdx(int index) const { return index - CurrentViewItemCount() / 2; }
    bool Contains(int index) const { return index >= 0 && index < ItemCount_; }
    int ToControlIndex(int index) const;  // -1 if no control stands there
    bool ContainsCurrentView(int index) const {
        return ToControlIndex(index) >= 0 && ToControlIndex(index) < CurrentViewItemCount();
    }
    int Value2Offset(int index) const { return index - ItemOffsetCount; }
    int Offset2Value(int index) const { return index + ItemOffsetCount; }

    // What a list reckons with; one of its own kind can do it otherwise. A momentum is the way that it has yet to go.
    virtual float CalcMaximumScrollBounds(int count) const;  // of so many entries; below 0 if they don't fill the view
    virtual float CalcScrollBoundsDefault(float pos) const;  // the nearest place from its start to its end
    virtual float CalcNextPagePos(float moveCount) const;    // where a Page rests that is moved by so many entries
    virtual float CalcDragPageMomentum(float momentum) const;             // the way there
    virtual float CalcDragMomentumAccum(float accum, float accel) const;  // what the whole way of a finger counts
    virtual float CalcDragAccumulate(float momentum) const;               // with that
    virtual float CalcDragMomentumAll(float momentum) const;              // at the release

    void Press(bool isPressed);
    void Drag();
    void OnDrag() {
        if (!UseDragBounds || (Panel() && Panel()->isHit)) Drag();
    }

    UIDraggableCircularPanel() { order = 10; }
    void Started() override;
    void LateUpdate() override;
    void Destroyed() override;
    static void Fields(auto& f) {
        using T = UIDraggableCircularPanel;
        Component::Fields(f), f("testItemCount", &T::testItemCount);
        f("BasePositionTransfrom", &T::BasePositionTransfrom), f("ListAlgorithm", &T::ListAlgorithm);
        f("ViewSize", &T::ViewSize), f("ItemSize", &T::ItemSize), f("ItemOffsetCount", &T::ItemOffsetCount);
        f("SpringSpeed", &T::SpringSpeed), f("ExternalPanel", &T::ExternalPanel, true);
        f("DragAlgorithm", &T::DragAlgorithm), f("DragHoldDistance", &T::DragHoldDistance);
        f("DragFixedScale", &T::DragFixedScale), f("DragMomentumAmount", &T::DragMomentumAmount);
        f("DragMomentumTimeScale", &T::DragMomentumTimeScale);
        f("DragMomentumUpdateStrength", &T::DragMomentumUpdateStrength);
        f("DragMomentumAccumulateScale", &T::DragMomentumAccumulateScale);
        f("DragMomentumAccumulateAcceleration", &T::DragMomentumAccumulateAcceleration);
        f("DragMomentumUpdateSpeedMinimum", &T::DragMomentumUpdateSpeedMinimum);
        f("DragMomentumStopDistance", &T::DragMomentumStopDistance), f("UseDragBounds", &T::UseDragBounds);
        f("PageMoveLimit", &T::PageMoveLimit), f("ScrollBar", &T::ScrollBar, true);
        f("ShowScrollBars", &T::ShowScrollBars), f("OnPress", &T::Press), f("OnDrag", &T::OnDrag);
    }

protected:
    // What a scroll does, in this order; a list of its own kind can do it otherwise. `force`: for all controls anew.
    virtual void UpdateItemIndexes(bool force);  // which control shows which entry
    virtual void UpdateItemPositions();          // where that one stands
    virtual void UpdateItemTransforms();         // puts it there
    virtual void UpdateItemFinally(bool force);  // tells who listens
    std::vector<Item> Items_;
    int CurrentFirstIndex_ = -1, NextFirstIndex_ = -1, PageIndex_ = -1;  // the first and the last step set them

private:
    UIPanel* Panel() const { return ExternalPanel ? &*ExternalPanel : object().Get<UIPanel>(); }
    void UpdateScrollBar();
    void Tell(size_t control, bool isShown);
    void Place(float pos);
    float Lap() const { return MaximumScrollBounds_ + float(CurrentViewItemCount()) * ItemSize; }
    float PageMove(float moveCount) const;
    int IndexAt(float pos) const;
    void GoTo(float pos, bool animation);
    void Coast(float momentum) { DragMomentum_ = DragMomentumUpdateStart_ = momentum, DragMomentumUpdateSpeed_ = 1; }
    void OnScrollBar(float value);
    void OnScrollBarPressEnd();

    std::vector<Item> sorted_;
    int ItemCount_ = 0, OldFirstIndex_ = -1, OldNextFirstIndex_ = -1, OldPageIndex_ = -1;
    float CurrentScrollPosition_ = 0, OldScrollPosition_ = 0, MaximumScrollBounds_ = 0;
    std::optional<float> SpringTargetPosition_;

    std::optional<int64_t> DragId_;  // the finger that has it
    host::Vec2 DragHitPos_;          // where that was
    bool IsDragHold_ = false;
    float DragMomentum_ = 0, DragMomentumTimeScaleCurrent_ = 1, DragMomentumAccum_ = 0;
    float DragMomentumUpdateStart_ = 0, DragMomentumUpdateSpeed_ = 0;
    bool IgnoreScrollBarCallbacks_ = false, IsScrollBarPress_ = false;
};

// Passes the touches of a control on to the list that it stands in. Once it is dragged, the control is let go.
class UIDraggableCircularPanelContents : public host::Component {
public:
    Ref<UIDraggableCircularPanel> draggableCircularPanel;  // without one, that of `panel`, or the nearest above
    Ref<UIPanel> panel;                                    // is made a list if it is none
    void OnPress(bool isPressed);
    void OnDrag();
    void Created() override;
    void Started() override {
        if (!draggableCircularPanel) draggableCircularPanel = object().GetInParents<UIDraggableCircularPanel>();
    }
    static void Fields(auto& f) {
        using T = UIDraggableCircularPanelContents;
        Component::Fields(f), f("draggableCircularPanel", &T::draggableCircularPanel, true);
        f("panel", &T::panel, true);
        f("OnPress", &T::OnPress), f("OnDrag", &T::OnDrag);
    }

private:
    bool block_ = false;
};

}
