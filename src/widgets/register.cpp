/*
 * Makes the widget components known to the layout system by name, and routes the other mouse
 * buttons to UICamera. It is a single function without state of its own; what it sets up lives in
 * the host library.
 */
#include "widgets/register.h"

#include "host/layout/layout.h"
#include "widgets/hud/follower.h"
#include "widgets/hud/frame_animation_gauge.h"
#include "widgets/hud/number.h"
#include "widgets/hud/sprite_color.h"
#include "widgets/hud/sprite_color_group.h"
#include "widgets/hud/sprite_frame.h"
#include "widgets/hud/sprite_set.h"
#include "widgets/image/batch_sprite_sorter.h"
#include "widgets/image/mesh_renderer.h"
#include "widgets/image/poly_sprite.h"
#include "widgets/input/button.h"
#include "widgets/input/button_code.h"
#include "widgets/input/button_message.h"
#include "widgets/input/circular_panel.h"
#include "widgets/input/collider.h"
#include "widgets/input/switch.h"
#include "widgets/motion/spring_position.h"
#include "widgets/motion/tween_color.h"
#include "widgets/rect_culling.h"
#include "widgets/root.h"

namespace velmorine {

void RegisterWidgets() {
    // This is a plain assignment, so it replaces a handler that was set before, and repeating it
    // changes nothing.
    host::onOtherButtonTouch = &UICamera::HandleOtherButton;
    using host::Register;
    // The commas only join separate calls, which run from left to right. Each string is passed
    // independently of the type, so the compiler can't notice a mismatch: after renaming a class,
    // its string must be edited by hand, and changing a string changes the name that layouts have
    // to use.
    Register<UIRoot>("UIRoot"), Register<UIPanel>("UIPanel"), Register<UIRectCulling>("UIRectCulling");
    // UIWidget, the base class of the widgets, is absent because its OnFill() is pure virtual, so
    // no object of that type can be created. UICache is absent too: it isn't a component, and
    // layouts bind it through TypeOf<UICache>().
    Register<UISprite>("UISprite"), Register<UISlicedSprite>("UISlicedSprite"), Register<UITexture>("UITexture");
    Register<UIDynamicSprite>("UIDynamicSprite"), Register<UIPolySprite>("UIPolySprite");
    Register<UIDynamicSpriteUVAnimation>("UIDynamicSpriteUVAnimation");
    Register<UIBatchSprite>("UIBatchSprite"), Register<UIBatchPolySprite>("UIBatchPolySprite");
    Register<UIBatchSpriteSorter>("UIBatchSpriteSorter"), Register<UIMeshRenderer>("UIMeshRenderer");
    Register<UIMeshRotationRenderer>("UIMeshRotationRenderer");
    Register<UINumber>("UINumber"), Register<UINumberTexture>("UINumberTexture");
    Register<UIFrameAnimationGauge>("UIFrameAnimationGauge"), Register<UIFollower>("UIFollower");
    Register<UISpriteSet>("UISpriteSet"), Register<UISpriteFrame>("UISpriteFrame");
    Register<UISpriteColor>("UISpriteColor"), Register<UISpriteColorGroup>("UISpriteColorGroup");
    Register<TweenColor>("TweenColor"), Register<SpringPosition>("SpringPosition");
    Register<UICollider>("UICollider"), Register<UIButtonColor>("UIButtonColor"), Register<UIButton>("UIButton");
    Register<UIButtonCode>("UIButtonCode"), Register<UIButtonMessage>("UIButtonMessage");
    Register<UICheckbox>("UICheckbox"), Register<UICheckboxControlledObject>("UICheckboxControlledObject");
    Register<UISwitch>("UISwitch"), Register<UIScrollBar>("UIScrollBar");
    Register<UIDragAndDrop>("UIDragAndDrop"), Register<UIDragAndDropContents>("UIDragAndDropContents");
    Register<UIDraggableCircularPanel>("UIDraggableCircularPanel");
    Register<UIDraggableCircularPanelContents>("UIDraggableCircularPanelContents");
}

}
