#pragma once
#include "host/object/scene_object.h"

namespace velmorine {

// Adds copies of layouts to other objects. `<SetupPrefab infos="row button"/>` lists the layouts. An object with
// `bind="infos[0].parents[1]"` becomes the second parent for copies of the first layout.
class SetupPrefab : public host::Component {
public:
    struct Info {
        std::string prefab;
        std::vector<Ref<host::SceneObject>> parents;

        // Adds a copy to each parent. If a child already has this name, it is destroyed first. `name` defaults to the
        // layout's name.
        void Setup(host::Vec2 pos, std::string name = "") const;
        bool Parse(std::string_view layout) { return prefab = layout, true; }
        static void VisitFields(auto& visit) { visit("prefab", &Info::prefab), visit("parents", &Info::parents); }
    };
    std::vector<Info> infos;

    const Info* Item() const { return infos.empty() ? nullptr : &infos[0]; }
    const std::vector<Info>& InfoItems() const { return infos; }
    static void VisitFields(auto& visit) { Component::VisitFields(visit), visit("infos", &SetupPrefab::infos); }
};

}
