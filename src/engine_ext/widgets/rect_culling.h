#pragma once
#include "engine_ext/managed_component.h"
#include "engine_ext/widgets/choice.h"

namespace velmorine {

// Deactivates objects while they are outside an area.
class RectCulling : public ManagedComponent {
public:
    enum class TYPE { Fixed, Expand };  // Expand extends the area sideways or downwards to the screen's aspect ratio
    static constexpr std::string_view kTypes[] = {"Fixed", "Expand"};

    struct CullData {
        Ref<host::SceneObject> target;
        bool isEnabled = false;  // if false, the target isn't changed
        host::Rect rect;         // relative to the centre of the root

        bool IsActivate() const { return target && target->activeSelf(); }
        void Update();
        void UpdateEnable() { isEnabled = IsActivate(); }
        void SetEnableAndActivate(bool value);
        static void Fields(auto& field) { field("target", &CullData::target); }
    };

    Choice<TYPE, kTypes> type;
    Ref<host::SceneObject> cullRectTrans;  // defines the area; if null, it is empty and at the root's centre
    std::vector<CullData> list;
    bool isScriptable = false;  // if true, updates `rect` but leaves objects as they are

    void Add(host::SceneObject& target);
    void Clear() { list.clear(); }
    int IndexOf(const host::SceneObject* target) const;  // -1 if not in the list
    bool Contains(const host::SceneObject* target) const { return IndexOf(target) >= 0; }
    CullData* GetAt(int index) { return size_t(index) < list.size() ? &list[index] : nullptr; }
    CullData* Find(const host::SceneObject* target) { return GetAt(IndexOf(target)); }

    host::Rect UpdateCullRect() const;
    void UpdateRectangles();
    void UpdateVisibles();
    void UpdateEnables();  // enables elements that are currently active, and disables the others
    void SetEnableAll(bool value);
    void SetEnableAndActivateAll(bool value);

    void Created() override { UpdateEnables(); }
    void LateUpdate() override { isScriptable ? UpdateRectangles() : UpdateVisibles(); }
    static void Fields(auto& field) {
        ManagedComponent::Fields(field), field("type", &RectCulling::type),
            field("cullRectTrans", &RectCulling::cullRectTrans, true);
        field("list", &RectCulling::list), field("isScriptable", &RectCulling::isScriptable);
    }
};

}
