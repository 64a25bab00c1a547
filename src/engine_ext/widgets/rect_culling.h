#pragma once
#include "engine_ext/managed_component.h"
#include "engine_ext/widgets/choice.h"

namespace velmorine {

// Saves time by deactivating objects that are outside a rectangle.
class RectCulling : public ManagedComponent {
public:
    // Fixed uses the rectangle as it is; Expand extends it to the screen's aspect ratio.
    enum class TYPE { Fixed, Expand };
    static constexpr std::string_view kTypes[] = {"Fixed", "Expand"};

    struct CullData {
        Ref<host::SceneObject> target;
        bool isEnabled = false;  // if false, LateUpdate() ignores the target
        host::Rect rect;         // bounding box of the target, relative to the centre of the root

        bool IsActivate() const { return target && target->isSelfActive(); }
        void Update();
        void UpdateEnable() { isEnabled = IsActivate(); }
        void SetEnableAndActivate(bool value);
        static void VisitFields(auto& visit) { visit("target", &CullData::target); }
    };

    Choice<TYPE, kTypes> type;
    Ref<host::SceneObject> cullRectTrans;  // the object whose rectangle determines which targets are visible
    std::vector<CullData> list;
    // If true, LateUpdate() only updates the rectangles, and other code must activate the targets.
    bool isScriptable = false;

    void Add(host::SceneObject& target);
    void Clear() { list.clear(); }
    int IndexOf(const host::SceneObject* target) const;  // returns -1 if the target isn't in the list
    bool Contains(const host::SceneObject* target) const { return IndexOf(target) >= 0; }
    CullData* GetAt(int index) { return size_t(index) < list.size() ? &list[index] : nullptr; }
    CullData* Find(const host::SceneObject* target) { return GetAt(IndexOf(target)); }

    host::Rect UpdateCullRect() const;
    void UpdateRectangles();
    void UpdateVisibles();
    void UpdateEnables();  // sets each element's `isEnabled` to its target's isSelfActive()
    void SetEnableAll(bool value);
    void SetEnableAndActivateAll(bool value);

    void OnCreated() override { UpdateEnables(); }
    void LateUpdate() override { isScriptable ? UpdateRectangles() : UpdateVisibles(); }
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("type", &RectCulling::type),
            visit("cullRectTrans", &RectCulling::cullRectTrans, true);
        visit("list", &RectCulling::list), visit("isScriptable", &RectCulling::isScriptable);
    }
};

}
