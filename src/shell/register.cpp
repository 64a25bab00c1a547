#include "shell/register.h"

#include "host/layout/layout.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/overlay/wait.h"
#include "shell/popup/input_popup.h"
#include "shell/popup/popup_root.h"
#include "shell/scene/scene_root.h"

namespace velmorine {

void RegisterShell() {
    using host::Register;
    Register<SceneRoot>("SceneRoot"), Register<SceneView>("SceneView");
    Register<PopupRoot>("PopupRoot"), Register<Popup>("Popup");
    Register<MessagePopup>("MessagePopup"), Register<InputPopup>("InputPopup");
    Register<Wait>("Wait"), Register<LoadingIndicator>("LoadingIndicator"), Register<Fade>("Fade");
    Register<Toast>("Toast");
}

}
