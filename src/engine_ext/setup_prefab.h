#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Puts copies of layouts under parents that stand elsewhere: `<SetupPrefab infos="row button"/>` names the layouts, and
// an object with `bind="infos[0].parents[1]"` is the second parent of the first.
class SetupPrefab : public host::Component {
public:
    struct Info {
        std::string prefab;
        std::vector<Ref<host::SceneObject>> parents;

        // Each parent gets one of that name, or of the layout's own, in place of an earlier one.
        void Setup(host::Vec2 pos, std::string name = "") const;
        bool Parse(std::string_view layout) { return prefab = layout, true; }
        static void Fields(auto& f) { f("prefab", &Info::prefab), f("parents", &Info::parents); }
    };
    std::vector<Info> infos;

    const Info* Item() const { return infos.empty() ? nullptr : &infos[0]; }
    const std::vector<Info>& InfoItems() const { return infos; }
    static void Fields(auto& f) { Component::Fields(f), f("infos", &SetupPrefab::infos); }
};

}
