#pragma once
#include "host/clips/clips.h"
#include "widgets/image/sprite.h"
#include "widgets/image/texture.h"

namespace velmorine {

// An object with what drawing code asks it for in each frame, looked up once. A layout binds it like a Ref:
//     <UISprite bind="Guides[3]"/>
struct UICache {
    UICache() = default;
    explicit UICache(host::SceneObject* object) { Assign(object); }
    explicit operator bool() const { return gameObject; }

    Ref<host::SceneObject> gameObject;
    Ref<host::Clips> animation;
    host::Clips::State* defaultAnimState = nullptr;  // of the chosen clip
    Ref<UISprite> sprite;
    Ref<UITexture> texture;
    Ref<UIWidget> widget;  // the sprite, or else the texture

    void Assign(host::SceneObject* object);
    void Rebuild(host::SceneObject* object, bool visible);

    bool IsActive() const { return gameObject && gameObject->activeSelf(); }
    void SetActive(bool active) const;  // without an object, nothing happens

    void ChangeAnim(const std::string& name);  // chosen, not played
    void ChangeAnimByClipAndState(host::Clips::State* state);
    void AnimationPlayAndShow(bool play, bool isRewind) const;  // or stop and hide
    void AnimationPlayAndShow(bool play, float time) const;     // from there
    bool AnimationAutoHide() const;                             // hides it once its clip is over, and tells

    static void Destroy(UICache& cache, float delay = 0);
    static bool IsValid(const UICache* cache) { return cache && cache->gameObject; }
};

template <> const Type& TypeOf<UICache>();  // a link, as a Ref is

}
