/*
 * Keeps a checkbox's state and passes changes on to its sprite, dependent objects and components,
 * listeners and event receiver. Clicks, calls from code and the rest of a radio group all end in
 * Set(), which ignores an unchanged state once started. Before that, Set() only stores and
 * displays the state, and OnStarted() then replays it as a change. UICheckboxControlledObject
 * follows these changes through a listener or, if its own object has no checkbox, through
 * OnActivate().
 */
#include "widgets/input/checkbox.h"

#include "host/layout/operation.h"
#include "widgets/input/collider.h"
#include "widgets/motion/tween_color.h"

namespace velmorine {

void UICheckbox::OnCreated() {
    if (option && !radioButtonRoot) radioButtonRoot = object().parent();
    mChecked_ = startsChecked;
    if (checkSprite) checkSprite->color.a = startsChecked;
}

void UICheckbox::OnStarted() {
    if (!eventReceiver) eventReceiver = object();
    // Pretends to be in the opposite state, because Set() would otherwise return early. If
    // startsChecked is true, listeners receive Checked + Auto = 3.
    mChecked_ = !startsChecked, mStarted_ = true;
    Set(startsChecked);
}

void UICheckbox::SetChecked(bool value) {
    if (value || !radioButtonRoot || optionCanBeNone || !mStarted_) Set(value);
}

void UICheckbox::OnUserToggle() {
    if (!enabled) return;
    isUserAction_ = true;
    SetChecked(!mChecked_);
    // Set() hasn't cleared the flag if SetChecked() refused the change or the checkbox hasn't
    // started.
    isUserAction_ = false;
}

void UICheckbox::UncheckOthers(host::SceneObject& root) {
    auto* other = root.Get<UICheckbox>();
    // SetChecked(false) could refuse here. The other checkbox has its own isUserAction_, so it
    // reports Unchecked + Auto = 2 even if a click on this one caused the change.
    if (other && other != this && other->radioButtonRoot == radioButtonRoot) other->Set(false);
    for (size_t i = 0; i < root.children().size(); ++i) UncheckOthers(*root.children()[i]);
}

void UICheckbox::Set(bool state) {
    if (!mStarted_) {
        mChecked_ = startsChecked = state;
        UpdateCheckSprite(false);
        return UpdateState();
    }
    if (state == mChecked_) return;
    if (state && radioButtonRoot) UncheckOthers(*radioButtonRoot);
    mChecked_ = state;
    UpdateCheckSprite(true);
    UpdateState();
    // The flag is cleared before the listeners run, so a change that they make to this checkbox
    // counts as automatic.
    const int stateChange = (state ? Checked : Unchecked) + (std::exchange(isUserAction_, false) ? 0 : Auto);
    onStateChange(stateChange);
    if (eventReceiver) host::Send(*eventReceiver, functionName, {.sender = this, .number = double(stateChange)});
    if (!checkAnimation) return;
    const auto* currentState = checkAnimation->currentState();
    checkAnimation->Play(currentState ? currentState->clip.name : checkAnimation->startClipName, state ? 1 : -1);
}

// Changes the sprite's opacity or, if `time` is 0, shows or hides its object. Always sets both opacity and visibility,
// because `time` may have changed since the last call.
void UICheckbox::UpdateCheckSprite(bool isAnimated) {
    if (!checkSprite) return;
    host::SceneObject& spriteObject = checkSprite->object();
    host::Color color = checkSprite->color;
    color.a = mChecked_ || time <= 0;
    TweenColor::Begin(spriteObject, isAnimated ? time : 0, color);
    spriteObject.SetActive(mChecked_ || time > 0);
    // A sprite that fades stays active at opacity 0, so its collider must be switched separately.
    if (auto* collider = spriteObject.Get<UICollider>()) collider->enabled = mChecked_;
}

void UICheckbox::UpdateState() {
    for (host::SceneObject* target : checkVisibles)
        if (target) target->SetActive(mChecked_);
    for (host::SceneObject* target : uncheckVisibles)
        if (target) target->SetActive(!mChecked_);
    for (host::Component* component : checkEnables)
        if (component) component->enabled = mChecked_;
    for (host::Component* component : uncheckEnables)
        if (component) component->enabled = !mChecked_;
}

void UICheckboxControlledObject::OnCreated() {
    auto* checkbox = object().Get<UICheckbox>();
    if (!checkbox) return;
    checkbox->onStateChange.Add([this](int stateChange) { OnActivateDelegate(stateChange); }, this);
    // By default the checkbox also sends its message to this object, and OnActivate() would handle
    // the change a second time.
    mUsingDelegates_ = true;
}

void UICheckboxControlledObject::OnActivateDelegate(int stateChange) {
    if (enabled && target) target->SetActive((stateChange == UICheckbox::Checked) != inverse);
}

}
