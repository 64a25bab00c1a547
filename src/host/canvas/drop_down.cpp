/*
 * Shows a button's options in a popup list and keeps the index of the selected one. Draw() records
 * where the control's edges are on the screen, and Open() uses these points to place the list, so
 * the control must have been drawn before it opens. A click on an option closes the popup and then
 * calls Set(), while a click on the background closes it and calls dismissAction.
 */
#include "host/canvas/drop_down.h"

#include "host/canvas/group.h"
#include "host/canvas/list.h"
#include "host/layout/layout.h"

namespace velmorine::host {

static constexpr int kPopupOrder = 30000;  // draws the list above everything else
static constexpr float kListGap = 8;       // in reference units, between the control and its list

void DropDown::Set(int index) {
    // SetWithoutNotifying() skips this range check, which is why Draw() checks the index again.
    if (index == selectedIndex_ || index < 0 || index >= int(options.size())) return;
    selectedIndex_ = index;
    // Calls a copy, so that the action can replace changeAction while it is running.
    if (auto action = changeAction) action();
    onChanged(selectedIndex_);
}

void DropDown::OnClick(const Pointer& pointer) {
    Button::OnClick(pointer);
    if (IsUsable()) Open();
}

void DropDown::Open() {
    if (overlay_ || options.empty()) return;
    auto overlay = std::make_unique<SceneObject>();
    overlay->box.anchor = {{0, 0}, {1, 1}};
    overlay->Add<Sorting>().order = kPopupOrder;
    auto background = std::make_unique<SceneObject>();  // covers the screen, so that a click outside the list closes it
    background->box.anchor = {{0, 0}, {1, 1}};
    background->Add<TouchEvents>().clickAction = [self = Ref(this)] {
        if (!self) return;
        self->Close();
        if (auto action = self->dismissAction) action();
    };
    overlay->AddChild(std::move(background));
    SceneObject& popup = overlay->AddChild(LoadLayout(listLayoutName));
    auto* optionList = popup.GetInChildren<List>(true);
    // Stored before the check for a List, because Close() finds the popup through overlay_.
    overlay_ = Scene::Get().root.AddChild(std::move(overlay));
    if (!optionList) return Close();  // the layout contains no List

    optionList->cellLayoutName = optionLayoutName;
    optionList->Show<Button>(options.size(), [self = Ref(this)](Button& row, int index) {
        if (!self) return;
        if (auto* label = row.object().GetInChildren<Text>()) label->text = self->options[index];
        // Closes before selecting, so that a listener of the change can already open the list
        // again.
        row.clickAction = [self, index] {
            if (!self) return;
            self->Close();
            self->Set(index);
        };
    });
    Box& box = popup.box;
    // Removes the part of the view that the options leave empty: a view of 400 with content of 250
    // makes the popup 150 shorter. Longer content leaves the size alone.
    box.size.y -= std::max(0.f, optionList->ViewLength() - optionList->ContentLength());
    const Canvas& canvas = Canvas::Get();
    // The lower edge of the root is at minus half its height. With a height of 1000, a control
    // ending at -150 and a list of 300 reach -150 - 300 - 8 = -458, which is above -500, so the
    // list opens below. From -200 it would reach -508 and opens above instead.
    const bool fitsBelow = canvas.ToUnits(bottomCenter_).y - box.size.y - kListGap > -SizeOf(Scene::Get().root).y / 2;
    box.anchor = {{0.5f, 0.5f}, {0.5f, 0.5f}}, box.pivot = {0.5f, fitsBelow ? 1.f : 0.f};
    popup.SetWorldPosition(canvas.ToUnits(fitsBelow ? bottomCenter_ : topCenter_) +
                           Vec2{0, fitsBelow ? -kListGap : kListGap});
    optionList->JumpTo(selectedIndex_);
}

void DropDown::Close() {
    if (SceneObject* overlay = overlay_) overlay->Destroy(), overlay->SetActive(false);
    overlay_ = {};
}

void DropDown::OnDisabled() {
    Button::OnDisabled();
    Close();
}

void DropDown::Draw(DrawContext& context) {
    bottomCenter_ = context.toScreen({context.rect.center().x, context.rect.min.y});
    topCenter_ = context.toScreen({context.rect.center().x, context.rect.max.y});
    const bool hasSelection = selectedIndex_ >= 0 && selectedIndex_ < int(options.size());
    if (caption && caption->text != (hasSelection ? options[selectedIndex_] : ""))
        caption->text = hasSelection ? options[selectedIndex_] : "";
    Button::Draw(context);
}

}
