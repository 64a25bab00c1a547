/*
 * Registers the shell's component classes with the host, each under a string name. RegisterShell()
 * is the single entry point: it first registers the engine widgets, then the scene, popup and
 * overlay classes and the effects. It keeps no state of its own.
 */
#include "shell/register.h"

#include "engine_ext/widgets/register.h"
#include "host/layout/layout.h"
#include "shell/overlay/fade.h"
#include "shell/overlay/headline_view.h"
#include "shell/overlay/loading_indicator.h"
#include "shell/overlay/toast.h"
#include "shell/overlay/wait.h"
#include "shell/popup/debug_popup.h"
#include "shell/popup/exit_popup.h"
#include "shell/popup/full_image_popup.h"
#include "shell/popup/gauge_popup.h"
#include "shell/popup/ingame_currency_popup.h"
#include "shell/popup/input_popup.h"
#include "shell/popup/money_popup.h"
#include "shell/popup/popup_root.h"
#include "shell/scene/scene_root.h"
#include "shell/services/animation_event.h"
#include "shell/services/tapp_effect_view.h"

namespace velmorine {

// A new component needs its header included above and a Register() call here. The string is
// independent of the C++ identifier, so renaming a class leaves its registered name unchanged
// until the string is edited too.
void RegisterShell() {
    using host::Register;
    RegisterEngineWidgets();
    Register<SceneRoot>("SceneRoot"), Register<SceneView>("SceneView");
    Register<PopupRoot>("PopupRoot"), Register<Popup>("Popup");
    Register<MessagePopup>("MessagePopup"), Register<InputPopup>("InputPopup");
    Register<Wait>("Wait"), Register<LoadingIndicator>("LoadingIndicator"), Register<Fade>("Fade");
    Register<Toast>("Toast"), Register<TipView>("TipView"), Register<HeadlineView>("HeadlineView");
    Register<GaugePopup>("GaugePopup"), Register<FullImagePopup>("FullImagePopup");
    Register<IngameCurrencyPopup>("IngameCurrencyPopup"), Register<MoneyPopup>("MoneyPopup");
    Register<DebugPopup>("DebugPopup"), Register<ExitPopup>("ExitPopup");
    Register<TapEffect>("TapEffect"), Register<TappEffectView>("TappEffectView");
    Register<AnimationEvent>("AnimationEvent");
}

}
