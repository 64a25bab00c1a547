#include "engine_ext/setup_prefab.h"

#include "engine_ext/hierarchy.h"
#include "host/layout/layout.h"

namespace velmorine {

void SetupPrefab::Info::Setup(host::Vec2 pos, std::string name) const {
    if (name.empty()) name = prefab.substr(prefab.rfind('/') + 1);
    for (auto& parent : parents) {
        if (!parent) continue;
        EngineExtension::DestroyChild(*parent, name);
        auto copy = host::LoadLayout(prefab);
        copy->name = name;
        copy->box.pos = pos, copy->box.z = 0, copy->box.scale = {1, 1}, copy->box.angle = 0;
        parent->AddChild(std::move(copy));
    }
}

}
