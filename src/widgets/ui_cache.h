#pragma once
#include "host/clips/clips.h"
#include "widgets/image/sprite.h"
#include "widgets/image/texture.h"

namespace velmorine {

// Caches an object and some of its components. Layouts bind it like a Ref:
//     <FanSprite bind="Guide"/>
struct UICache {
    UICache() = default;
    explicit UICache(host::SceneObject* object) { Assign(object); }
    explicit operator bool() const { return gameObject; }

    Ref<host::SceneObject> gameObject;
    Ref<host::Clips> animation;
    host::Clips::State* defaultAnimState = nullptr;  // the clip last selected here; initially the chosen or first one
    Ref<UISprite> sprite;
    Ref<UITexture> texture;
    Ref<UIWidget> widget;  // the sprite if there is one, otherwise the texture

    void Assign(host::SceneObject* object);
    void Rebuild(host::SceneObject* object, bool visible);

    bool IsActive() const { return gameObject && gameObject->isSelfActive(); }
    void SetActive(bool active) const;  // does nothing without an object

    void ChangeAnim(const std::string& name);  // selects a clip without playing it
    void ChangeAnimByClipAndState(host::Clips::State* state);
    void AnimationPlayAndShow(bool play, bool isRewind) const;  // if `play` is false, only hides the object
    void AnimationPlayAndShow(bool play, float time) const;     // plays from `time` seconds
    // Hides the object once its selected clip has ended or no clip is playing. Does nothing if the object has no clips.
    // Returns whether this call has hidden the object.
    bool AnimationAutoHide() const;

    static void Destroy(UICache& cache, float delay = 0);
    static bool IsValid(const UICache* cache) { return cache && cache->gameObject; }
};

template <> const Type& TypeOf<UICache>();  // describes UICache as a link, like Ref

}
