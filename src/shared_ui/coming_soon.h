#pragma once
#include "basic/locale_control.h"
#include "shell/overlay/toast.h"
#include "shell/presenter/presenter_factory.h"
#include "shell/scene/scene_control.h"

namespace velmorine {

// Ways that lead to what is not built yet say so kindly. It goes away with the last of them.
//     if (ComingSoon(SCENE_TYPE::Store)) return;
inline bool ComingSoon(bool isBuilt) {
    constexpr int soon = 30000092;
    if (!isBuilt) Toast::Active(LocaleControl::GetString(soon));
    return !isBuilt;
}
inline bool ComingSoon(SCENE_TYPE scene) { return ComingSoon(SceneControl::IsRegistered(scene)); }
inline bool ComingSoon(PresenterFactory::Type presenter) {
    return ComingSoon(PresenterFactory::IsRegistered(presenter));
}

}
