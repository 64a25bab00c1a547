/*
 * Looks up an object's clips and its sprite or texture once, so that later calls can show, hide
 * and animate it without searching again. Assign() fills the cache, and the other methods do
 * nothing or return false while the reference they need is null. The clip to play is the one
 * chosen in the Clips component, with defaultAnimState as the fallback.
 */
#include "widgets/ui_cache.h"

#include "host/object/scene.h"

namespace velmorine {

using host::Clips, host::SceneObject;

// Everything is reset first, so nothing of the previous object remains, and a null object leaves
// the cache empty.
void UICache::Assign(SceneObject* object) {
    *this = {};
    if (!object) return;
    gameObject = object;
    animation = object->Get<Clips>();
    if (animation && !animation->states().empty()) {
        defaultAnimState = animation->chosenState();
        // This is a raw pointer to a state of the Clips component, so `animation` must be checked
        // before it is used.
        if (!defaultAnimState) defaultAnimState = &animation->states()[0];
    }
    sprite = object->Get<UISprite>();
    // An object with both components gets only its sprite cached; `texture` then stays null.
    if (!sprite) texture = object->Get<UITexture>();
    widget = sprite ? static_cast<UIWidget*>(sprite) : static_cast<UITexture*>(texture);
}

void UICache::Rebuild(SceneObject* object, bool visible) {
    Assign(object);
    SetActive(visible);
}

void UICache::SetActive(bool active) const {
    if (gameObject && gameObject->isSelfActive() != active) gameObject->SetActive(active);
}

void UICache::ChangeAnim(const std::string& name) {
    // If Find() returns null, the selection stays as it is.
    if (animation) ChangeAnimByClipAndState(animation->Find(name));
}

void UICache::ChangeAnimByClipAndState(Clips::State* state) {
    if (!animation || !state) return;
    animation->Choose(*state);
    defaultAnimState = state;
}

static Clips::State* GetChosenState(const UICache& cache) {  // the clip may have been chosen through another UICache
    if (!cache.animation) return nullptr;
    Clips::State* chosenState = cache.animation->chosenState();
    return chosenState ? chosenState : cache.defaultAnimState;
}

void UICache::AnimationPlayAndShow(bool play, bool isRewind) const {
    // This must be read before SetActive(), because a clip started by the activation would look as
    // if it had been playing all along.
    const bool keepsPlaying = !isRewind && IsActive() && animation && animation->isPlaying();
    SetActive(play);  // may start the object's default clip
    if (!play || keepsPlaying) return;
    if (const Clips::State* chosenState = GetChosenState(*this)) animation->Play(chosenState->clip.name);
}

void UICache::AnimationPlayAndShow(bool play, float time) const {
    // Rewinding makes Play() run even if a clip is already playing. The time is set after that
    // call, so that starting the clip can't override it.
    AnimationPlayAndShow(play, /*isRewind=*/true);
    Clips::State* chosenState = play ? GetChosenState(*this) : nullptr;
    if (!chosenState) return;
    chosenState->time = time;
    animation->Sample();
}

bool UICache::AnimationAutoHide() const {
    if (!IsActive() || !animation) return false;
    // A clip that is still playing but has reached a progress of 1 counts as ended. At 0.4 the
    // object stays visible while the clip plays, but is hidden if it has stopped.
    if (const Clips::State* chosenState = GetChosenState(*this);
        animation->isPlaying() && (!chosenState || chosenState->progress() < 1))
        return false;
    SetActive(false);
    return true;
}

// The Ref is passed by value, so the coroutine keeps its own copy during the wait and can tell
// whether the object was destroyed meanwhile.
static host::Routine DestroyLater(Ref<SceneObject> object, float delay) {
    co_await host::Seconds(delay);
    if (object) object->Destroy();
}

void UICache::Destroy(UICache& cache, float delay) {
    if (!cache.gameObject) return;
    // The routine belongs to the scene and doesn't refer to `cache`, which may be gone before the
    // delay ends.
    if (delay > 0) host::Scene::Get().routines.Start(DestroyLater(cache.gameObject, delay));
    else cache.gameObject->Destroy();
}

template <> const Type& TypeOf<UICache>() {
    static const Type type{.kind = Type::Link,
                           .size = sizeof(UICache),
                           .link =
                               [](void* cache, Object& target) {
                                   // A target that isn't a SceneObject is refused, and the cache
                                   // keeps its content.
                                   auto* object = dynamic_cast<SceneObject*>(&target);
                                   if (object) static_cast<UICache*>(cache)->Assign(object);
                                   return object != nullptr;
                               },
                           .hasTarget = [](const void* cache) { return bool(*static_cast<const UICache*>(cache)); }};
    return type;
}

}
