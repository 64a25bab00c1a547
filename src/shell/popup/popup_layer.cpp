/*
 * Loads popups, lists the open ones, and shows or hides them together as one layer. Open() gets a
 * popup from LoadInternal(), which prefers one that KeepForReuse() has set aside to building a new
 * layout. PopupLayer::opened holds the open popups, while `layer` holds those awaiting reuse, the
 * active flag and the last screen lock state sent. Nothing can load without a PopupRoot, and
 * creating one resets all this state.
 */
#include "shell/popup/popup_layer.h"

#include "engine_ext/coroutine_task_manager.h"
#include "foundation/log.h"
#include "host/layout/layout.h"
#include "shell/find_layout.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/screen_lock.h"
#include "shell/overlay/wait.h"
#include "shell/popup/popup_root.h"
#include "shell/showcase.h"

namespace velmorine {
namespace {

struct RecycleInstance {
    std::string name;
    Ref<Popup> popup;
    Wait::Handle waitHandle;
};

struct Layer {
    std::vector<RecycleInstance> recycles;
    bool active = true, screenLocked = false;
} layer;

// Sends only changes, and only if Popup::IsShown() agrees: the lock is set while a popup is shown
// and released when none is.
void UpdateScreenLock(bool isLocked) {
    if (isLocked == layer.screenLocked || Popup::IsShown() != isLocked) return;
    layer.screenLocked = isLocked;
    ScreenLock::Notify(Popup::SCREEN_LOCK, isLocked);
}

}

void Popup::ResetLayer() { layer = {}, PopupLayer::opened.clear(); }
bool Popup::IsLayerActive() { return layer.active; }

std::vector<Popup*> Popup::Opened() {
    std::vector<Popup*> opened;
    for (Popup* popup : PopupLayer::opened)
        if (popup) opened.push_back(popup);
    return opened;
}

Popup* Popup::Focused() {
    const auto opened = Opened();
    return opened.empty() ? nullptr : opened.back();
}

void Popup::SetLayerActive(bool active) {
    if (active == layer.active) return;
    // Set before the calls below, so that code they reach gets the new value from IsLayerActive().
    layer.active = active;
    if (PopupRoot* root = PopupRoot::Instance()) active ? root->Show() : root->Hide();
    UpdateScreenLock(active);
    for (Popup* popup : Opened()) popup->UpdateSceneVisibility();
}

void Popup::CloseAll(bool isAbort) {
    // Opened() returns a separate vector, so a popup that leaves PopupLayer::opened while closing
    // doesn't disturb the loop.
    for (const Ref<Popup> popup : Opened())
        if (popup) isAbort ? popup->Abort() : popup->Close();
    PopupLayer::opened.clear();
}

void Popup::Purge() {
    CloseAll(/*isAbort=*/true);
    for (auto& reusable : std::exchange(layer.recycles, {})) {
        // Otherwise the callback from KeepForReuse() could later call DoDestroy() on the same
        // popup again.
        Wait::Stop(reusable.waitHandle);
        if (reusable.popup) reusable.popup->DoDestroy();
    }
    SetLayerActive(true);
    UpdateScreenLock(false);
}

Popup* Popup::TakeReusable(const std::string& name) {
    for (size_t i = 0; i < layer.recycles.size();) {
        if (layer.recycles[i].name != name) {
            ++i;
            continue;
        }
        // A copy, because erase() invalidates references into the vector. An entry whose popup is
        // gone is dropped too, and the search goes on at the same index.
        const RecycleInstance reusable = layer.recycles[i];
        layer.recycles.erase(layer.recycles.begin() + i);
        Wait::Stop(reusable.waitHandle);
        if (reusable.popup) return reusable.popup;
    }
    return nullptr;
}

Popup* Popup::LoadInternal(const std::string& name, bool foremost) {
    PopupRoot* root = PopupRoot::Instance();
    if (!root) return nullptr;
    if (Popup* reusable = TakeReusable(name)) return reusable;
    auto layoutRoot = host::LoadLayout(FindLayout(name));
    Popup* popup = layoutRoot->Get<Popup>();
    if (!popup) return Log("the layout {} isn't a popup", name), Showcase::hasLoadFailed = true, nullptr;
    // KeepForReuse() files the popup under this name, and TakeReusable() compares it with the
    // requested one.
    layoutRoot->name = name;
    popup->ManagedComponent::Hide();
    (foremost ? *root->foremostCanvas : root->object()).AddChild(std::move(layoutRoot));
    return popup;
}

Popup* Popup::Open(const std::string& name, Record param, OnResultCallback resultCallback,
                   OnLoadedCallback loadedCallback, const std::string& anotherName) {
    Popup* popup = LoadInternal(name, param.ConvertTo<Param>().foremost);
    if (popup) popup->Open(std::move(param), std::move(resultCallback), std::move(loadedCallback), anotherName);
    else if (resultCallback) resultCallback(nullptr, {});
    return popup;
}

void Popup::OpenByScene(const std::string& name, Record param, OnResultCallback resultCallback,
                        OnLoadedCallback loadedCallback) {
    LoadingIndicator::Active();
    CoroutineTaskManager::AddTask([=]() mutable -> host::Routine {
        // Lets the loading indicator appear first, because building the popup blocks the game.
        co_await host::NextFrame();
        LoadingIndicator::Complete();
        param.ConvertTo<Param>().foremost = false;
        Open(name, param, resultCallback, loadedCallback);
    });
}

void Popup::KeepForReuse() {
    constexpr float reuseSeconds = 0.1f;
    Popup::Show();  // makes the popup visible for its next use, in case it was hidden
    // If TakeReusable() claims the popup within 0.1 seconds, it stops this wait. Otherwise the
    // callback removes the entry and destroys the popup.
    const auto wait = Wait::Active(reuseSeconds, /*isUsingLock=*/false, [popup = Ref(this)](const Wait::Data&) {
        std::erase_if(layer.recycles, [&](auto& reusable) { return reusable.popup == popup; });
        if (popup) popup->DoDestroy();
    });
    // Without a wait, no callback would destroy the popup later, so it is destroyed at once.
    if (wait) layer.recycles.push_back({object().name, this, wait});
    else DoDestroy();
}

}
