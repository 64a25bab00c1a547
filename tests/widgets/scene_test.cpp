/*
 * Builds one scene from many widget types, fills the ones that are driven by code, and saves a
 * screenshot. The layout is loaded and run first, so that the test can find its widgets by name
 * and set their values. The batch widgets are then filled between BeginUpdate() and EndUpdate(),
 * with a sorter that supplies one drawing order for both. No pixels are compared here: the
 * automatic check is that nothing was logged, and the look of the scene is left to whoever opens
 * the image.
 */
#include "host/draw/art.h"
#include "support/log_listener.h"
#include "support/own_layouts.h"
#include "widgets/hud/frame_animation_gauge.h"
#include "widgets/hud/number.h"
#include "widgets/image/batch_sprite_sorter.h"
#include "widgets/image/poly_sprite.h"
#include "widgets/register.h"

namespace velmorine {

using namespace host;

TEST(WidgetScene, ShowsManyTypesOfWidgetsTogether) {
    // The layout names widget types in its tags, so they have to be registered before it is
    // loaded.
    RegisterWidgets();
    Player player;
    OwnLayouts layouts;
    // Two pictures stand in for ten digits: odd digits show one and even digits the other, so 123
    // alternates between them.
    for (int i = 0; i < 10; ++i)
        UIAtlas::FromFolder("digits").Add(std::to_string(i), GetArt(i % 2 ? "grade/A" : "grade/S"));
    // The digit sprites are named by their place, with 0 on the right. The prefix is empty, so the
    // sprite names are the bare digits added to the atlas above.
    layouts.Write("scene", R"(
        <Box anchor="0,0,1,1">
            <Image art="night" anchor="0,0,1,1"/>
            <UIRoot anchor="0,0,1,1">
                <UIPanel anchor="0,0,1,1">
                    <UISprite spriteName="logo" pos="-250,260" size="306,68"/>
                    <UISprite atlas="icon" spriteName="heart" pos="0,260" size="48,48" color="pink"/>
                    <UISprite atlas="icon" spriteName="heart" pos="60,260" size="48,48" color="#FF5FA280" additive="true"/>
                    <UISlicedSprite spriteName="button_pink" pos="180,260" size="140,56"/>
                    <UISlicedSprite spriteName="button_blue" pos="340,260" size="140,56" fillCenter="false"/>
                    <UIPolySprite name="lane" spriteName="gauge_cyan" pos="-380,60" size="120,240"/>
                    <UINumber name="score" pos="60,180" NumberSpriteNamePrefix="" Pivot="1">
                        <UISprite name="3" atlas="digits" spriteName="0" size="48,48" pos="-150,0"/>
                        <UISprite name="2" atlas="digits" spriteName="0" size="48,48" pos="-100,0"/>
                        <UISprite name="1" atlas="digits" spriteName="0" size="48,48" pos="-50,0"/>
                        <UISprite name="0" atlas="digits" spriteName="0" size="48,48" pos="0,0"/>
                    </UINumber>
                    <UIFrameAnimationGauge name="gauge" pos="100,80" IsAutoWidth="false" WidthFull="300">
                        <UISlicedSprite spriteName="field" size="308,32" pivot="0,0.5" pos="-4,0"/>
                        <UIDynamicSprite bind="Sprite" spriteName="crowd" size="300,24" pivot="0,0.5"/>
                        <UISprite bind="Tail" spriteName="star" size="40,40"/>
                    </UIFrameAnimationGauge>
                </UIPanel>
                <UIPanel name="clipped" pos="-100,20" clipping="3" clipSize="160,160" clipSoftness="40,40">
                    <UISprite atlas="artist" spriteName="maren" size="200,304"/>
                </UIPanel>
                <UIPanel anchor="0,0,1,1">
                    <UIBatchSprite name="notes" Atlas="icon" SpriteNames="music star heart" SpriteMaxCount="64"/>
                    <UIBatchPolySprite name="lines" SpriteNames="white" SpriteMaxCount="64" QuadCapacity="1"/>
                    <UIBatchSpriteSorter name="sorter" pos="0,-160"/>
                </UIPanel>
            </UIRoot>
            <UIPanel pos="400,-20" size="200,120" angle="10" add="Group" alpha="0.6">
                <UISlicedSprite spriteName="panel" anchor="0,0,1,1"/>
                <Text text="Over it" color="#241F45"/>
            </UIPanel>
        </Box>)");
    // Listens from before the layout is loaded, so that messages from loading it count too.
    LogListener log;
    SceneObject& scene = player.scene.root.AddChild(LoadLayout("scene"));
    player.Run();
    auto& lane = *scene.Find("lane")->Get<UIPolySprite>();
    lane.SetRect(), lane.LT.x = -15, lane.RT.x = 15;
    scene.Find("score")->Get<UINumber>()->SetValue(123);
    scene.Find("gauge")->Get<UIFrameAnimationGauge>()->SetValue(0.6f);
    auto& notes = *scene.Find("notes")->Get<UIBatchSprite>();
    auto& lines = *scene.Find("lines")->Get<UIBatchPolySprite>();
    auto& sorter = *scene.Find("sorter")->Get<UIBatchSpriteSorter>();
    sorter.BeginUpdate(), notes.BeginUpdate(), lines.BeginUpdate();
    for (int i = 0; i < 20; ++i) {
        auto& note = notes.RenderSprite(100 - i);
        // The 20 notes run from -475 to 475 in steps of 50, centred on the screen, and turn by 18
        // degrees each, up to 342.
        note.UpdatePositionAndRotation({i * 50 - 475.f, 0}, {64, 64}, i * 18);
        // Cycles through the three names in the SpriteNames of `notes`. The lines have a single
        // name, so they use index 0.
        note.UpdateUV(notes, i % 3);
        auto& line = lines.RenderSprite(i);
        line.UpdatePosition({i * 50 - 475.f, 0}, {4, 200});
        line.UpdateUV(lines, 0);
        line.color = {255, 95, 162, 255};
    }
    // Needs the sprites of both batches, so it comes after the loop. Both batches then finish with
    // the same list, before the sorter itself ends.
    auto& list = sorter.UpdateRenderingOrder();
    notes.EndUpdate(list), lines.EndUpdate(list), sorter.EndUpdate();
    player.SaveScreenshot("widgets");
    EXPECT_EQ(log.lines, "");
}

}
