/*
 * Gathers the objects below this one at creation, then relies on ActiveObject(), which shows the
 * object at `currentIndex_`, hides the others and advances the index.
 */
#include "engine_ext/widgets/motion/enable_component.h"

namespace velmorine {

void EnableComponent::OnCreated() { CollectObjects(object()); }

void EnableComponent::CollectObjects(const host::SceneObject& parent) {
    for (auto& child : parent.children()) {
        objects_.push_back(*child);
        if (!isOnlyChild) CollectObjects(*child);
    }
}

void EnableComponent::EnableStart(float intervalTime, int index) {
    if (objects_.size() == 1 && objects_[0]) objects_[0]->SetActive(true);
    if (objects_.size() < 2) return;
    if (cycleJob_) cycleJob_->Stop();
    currentIndex_ = CheckValue(index);
    cycleJob_ = Start(host::CallEvery(intervalTime, [this] { ActiveObject(); }));
}

void EnableComponent::EnableStop(int index) {
    if (cycleJob_) cycleJob_->Stop();
    currentIndex_ = CheckValue(index);
    ActiveObject();
}

void EnableComponent::ActiveObject() {
    const int shownIndex = CheckValue(currentIndex_);
    for (int i = 0; i < int(objects_.size()); ++i)
        if (objects_[i]) objects_[i]->SetActive(i == shownIndex);
    // Can be one past the end, which CheckValue() turns into 0 on the next call: three objects are
    // shown as 0, 1, 2, 0.
    currentIndex_ = shownIndex + 1;
}

}
