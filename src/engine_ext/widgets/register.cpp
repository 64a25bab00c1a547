/*
 * Registers the engine's component types with the host, pairing each class with a string name.
 * RegisterEngineWidgets() is one flat list of calls and keeps no state of its own. Each name is
 * written out by hand and equals the class name without its namespace, so renaming a class doesn't
 * change its string. A new component needs its header included above and a call in the list.
 */
#include "engine_ext/widgets/register.h"

#include "engine_ext/setup_prefab.h"
#include "engine_ext/widgets/accordion.h"
#include "engine_ext/widgets/button_click_effect.h"
#include "engine_ext/widgets/effect/animate_tiled_texture.h"
#include "engine_ext/widgets/effect/bezel.h"
#include "engine_ext/widgets/effect/caret_stick.h"
#include "engine_ext/widgets/effect/dissolve_component.h"
#include "engine_ext/widgets/effect/force_awake_view.h"
#include "engine_ext/widgets/effect/panning_mask_component.h"
#include "engine_ext/widgets/effect/rotate.h"
#include "engine_ext/widgets/effect/rounded_corners.h"
#include "engine_ext/widgets/effect/screen_ratio_adjustment.h"
#include "engine_ext/widgets/effect/scroll_rect_ext.h"
#include "engine_ext/widgets/effect/text_ext.h"
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/flow_title.h"
#include "engine_ext/widgets/image_pool.h"
#include "engine_ext/widgets/motion/animation_clips.h"
#include "engine_ext/widgets/motion/auto_resizer.h"
#include "engine_ext/widgets/motion/color_animation.h"
#include "engine_ext/widgets/motion/enable_component.h"
#include "engine_ext/widgets/motion/multi_applicable.h"
#include "engine_ext/widgets/motion/sprite_resizer.h"
#include "engine_ext/widgets/number_box.h"
#include "engine_ext/widgets/page_indicator_view.h"
#include "engine_ext/widgets/rect_culling.h"
#include "engine_ext/widgets/sprite_animation.h"
#include "engine_ext/widgets/toggle_flower.h"
#include "host/layout/layout.h"

namespace velmorine {

void RegisterEngineWidgets() {
    using host::Register;
    // Other widgets depend on SpritesComponent: NumberBox takes its digit images from one on its
    // own object, and ImagePool the sprites for its entries.
    Register<SpritesComponent>("SpritesComponent"), Register<SpriteAnimation>("SpriteAnimation");
    // AlignedBox, the base class of NumberBox, isn't listed. It is abstract because of Count(), so
    // no object of that type can be created.
    Register<NumberBox>("NumberBox"), Register<FlowTitle>("FlowTitle");
    Register<PageIndicatorView>("PageIndicatorView"), Register<RectCulling>("RectCulling");
    Register<ExpandButton>("ExpandButton"), Register<ButtonClickEffect>("ButtonClickEffect");
    Register<ToggleFlower>("ToggleFlower"), Register<RoundedCorners>("RoundedCorners");
    Register<Accordion>("Accordion"), Register<AccordionElement>("AccordionElement");

    Register<Pool>("Pool"), Register<PoolCache>("PoolCache");
    Register<GraphicPool>("GraphicPool"), Register<GraphicCache>("GraphicCache");
    // An ImageCache finds its sprites only if its owner is an ImagePool or derived from it. In a
    // plain GraphicPool, SharedSprites() returns null and SetSpriteIndex() does nothing.
    Register<ImagePool>("ImagePool"), Register<ImageCache>("ImageCache");
    Register<AnimatedImagePool>("AnimatedImagePool"), Register<AnimatedImageCache>("AnimatedImageCache");

    Register<SetupPrefab>("SetupPrefab");

    Register<AnimationClips>("AnimationClips"), Register<ColorAnimation>("ColorAnimation");
    // MultiApplicable, the base class of MultiTransform and MultiResolutionCanvasScaler, is
    // abstract as well and therefore not listed.
    Register<EnableComponent>("EnableComponent"), Register<MultiTransform>("MultiTransform");
    Register<MultiResolutionCanvasScaler>("MultiResolutionCanvasScaler");

    // SpriteResizer, like EnableComponent, derives directly from host::Component, so the list
    // isn't limited to types based on ManagedComponent.
    Register<AutoResizer>("AutoResizer"), Register<SpriteResizer>("SpriteResizer"), Register<Bezel>("Bezel"),
        Register<ForceAwakeView>("ForceAwakeView");
    Register<CaretStick>("CaretStick"), Register<Rotate>("Rotate"),
        Register<ScreenRatioAdjustment>("ScreenRatioAdjustment");
    Register<AnimateTiledTexture>("AnimateTiledTexture"), Register<DissolveComponent>("DissolveComponent");
    Register<PanningMaskComponent>("PanningMaskComponent"), Register<ScrollRectExt>("ScrollRectExt");
    Register<TextExt>("TextExt");
}

}
