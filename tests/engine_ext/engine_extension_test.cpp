/*
 * Unit tests for an engine extension layer, each building a small scene, prefab, pool, picture or
 * server of its own and comparing results with numbers worked out by hand. Within a test the steps
 * build on each other: positions, pool keys, clip times and resolutions carry over from one
 * expectation to the next, so inserting or moving a call shifts the values after it. Several tests
 * also change state shared by the whole process, such as the frame size, the clock and the list of
 * resolutions. The last group runs on a fixture that supplies a scene and a local web server, and
 * starts routines that need frames to finish.
 */
#include "engine_ext/engine_extension.h"

#include "engine_ext/content_server.h"
#include "engine_ext/file_tasks.h"
#include "engine_ext/hierarchy.h"
#include "engine_ext/image_merger.h"
#include "engine_ext/json_request.h"
#include "engine_ext/pool.h"
#include "engine_ext/screen.h"
#include "engine_ext/setup_prefab.h"
#include "engine_ext/widgets/ui_extension.h"
#include "foundation/text/xml_extension.h"
#include "host/canvas/image.h"
#include "support/own_layouts.h"
#include "support/player.h"

#include <pugixml.hpp>

#include <numeric>

namespace velmorine {

using host::SceneObject, host::Vec2;
using namespace EngineExtension;

TEST(Transforms, AxesAreSetAndMultipliedSeparately) {
    host::Scene scene;
    auto& parent = CreateObject<PoolCache>("above", nullptr, {100, 50}).object();
    // The parent's z offset and z scale differ from 0 and 1, so that world and local z cannot be
    // confused: world z is 10 + 2 * local z.
    parent.box.size = {200, 100}, parent.box.z = 10, parent.box.scaleZ = 2;
    auto& trans = CreateObject<PoolCache>("trans", &parent).object();
    trans.box.anchor = {{0, 1}, {0, 1}};  // the parent's upper left corner, at -100,50 from its pivot
    trans.box.pos = {101, -48}, trans.box.z = 3;
    // Takes the pivot's local position and the anchored position separately. They stay (100, -50)
    // apart because the anchor lies at (-100, 50), and the world position is local plus the
    // parent's (100, 50).
    const auto expectPosition = [&](Vec2 local, Vec2 anchored, float z) {
        EXPECT_EQ(UIExtension::GetPositionOfPivot(trans), local);
        EXPECT_EQ(trans.box.pos, anchored);
        EXPECT_EQ(trans.worldPosition(), (local + Vec2{100, 50}));
        EXPECT_EQ(trans.box.z, z);
    };
    expectPosition({1, 2}, {101, -48}, 3);
    SetLocalPositionX(trans, 5);
    expectPosition({5, 2}, {105, -48}, 3);
    SetAnchoredPositionY(trans, 5);
    expectPosition({5, 55}, {105, 5}, 3);
    // World y 57 minus the parent's 50 gives local 7, and 7 - 50 gives anchored -43. World z 8
    // becomes (8 - 10) / 2 = -1.
    SetWorldPositionYZ(trans, 57, 8);
    expectPosition({5, 7}, {105, -43}, -1);
    // The product is 210, 57, 24 in world space. Converted back, x is 210 - 100 = 110 and z is (24
    // - 10) / 2 = 7, which differs from multiplying the local values.
    MultiplyWorldPosition(trans, {2, 1, 3});  // the old world position is 105,57,8
    expectPosition({110, 7}, {210, -43}, 7);
    MultiplyLocalPosition(trans, 2);
    expectPosition({220, 14}, {320, -36}, 14);

    const auto scale = [&] { return host::Vec3{trans.box.scale.x, trans.box.scale.y, trans.box.scaleZ}; };
    trans.box.scale = {1, 2}, trans.box.scaleZ = 3;
    MultiplyLocalScale(trans, 2);
    EXPECT_EQ(scale(), (host::Vec3{2, 4, 6}));
    // The 9 is expected in the y scale, with x kept and the z scale at 0; the box size is not
    // checked here.
    SetHeight(&trans, 9);
    EXPECT_EQ(scale(), (host::Vec3{2, 9, 0}));
    // A null object must be accepted without a crash, so this call has no expectation.
    SetSize(nullptr, {1, 1});
}

TEST(Hierarchy, SearchesLevelByLevel) {
    host::Scene scene;
    auto& view = CreateObject<PoolCache>("view").object();
    auto& a = CreateObject<PoolCache>("a", &view).object();
    // The deeper x is created before the shallower one, so a depth-first search would meet it
    // first and fail the checks below.
    auto& innerObject = CreateObject<PoolCache>("x", &a, {1, 2}).object();
    auto& outerObject = CreateObject<PoolCache>("x", &view).object();
    EXPECT_EQ(Search(view, "x"), &outerObject);
    EXPECT_EQ(Search(view, "x1", true), nullptr);
    EXPECT_EQ(SearchAll(view, "x"), (std::vector<SceneObject*>{&outerObject, &innerObject}));
    EXPECT_EQ(FindAll(view, "x"), std::vector{&outerObject});
    // Starts with an entry already in the list, to show that CollectAll appends to it and does not
    // clear it.
    std::vector found{&a};
    CollectAll(view, "x", found);
    EXPECT_EQ(found, (std::vector{&a, &outerObject, &innerObject}));
    EXPECT_EQ(GetHirarchyPath(innerObject, 1), "view/a/x");
    EXPECT_EQ(&GetComponentInParentRoot<PoolCache>(&innerObject)->object(), &view);
    // Both children are active here, yet one result is expected. With `a` inactive below, the
    // first flag set gives only x, and the second flag set as well brings `a` back.
    EXPECT_EQ(GetComponentsInFirstChildren<PoolCache>(view, false, false).size(), 1);
    a.SetActive(false);
    EXPECT_EQ(GetComponentsInFirstChildren<PoolCache>(view, true, false).size(), 1);
    EXPECT_EQ(GetComponentsInFirstChildren<PoolCache>(view, true, true).size(), 2);
    // Writes a space after each name, so an object with two matching components shows up twice and
    // the order is visible.
    const auto joinNames = [](const auto& found) {
        std::string text;
        for (const PoolCache* cache : found) text += cache->object().name + " ";
        return text;
    };
    auto& b = CreateObject<PoolCache>("B", &view).object();
    // A second component on the same object, so B must appear twice. The expected lists are in
    // name order, where the capital B sorts before lower-case letters, and the starting object
    // takes part in the search.
    b.Add<PoolCache>();
    // Inactive objects such as `a` are only searched if the path names them.
    EXPECT_EQ(joinNames(FindComponentsInChildren<PoolCache>(&view)), "B B view x ");
    EXPECT_EQ(joinNames(FindComponentsInChildren<PoolCache>(&view, "a")), "a x ");
    EXPECT_EQ(joinNames(FindComponents<PoolCache>(&view, "B")), "B B ");
    EXPECT_EQ(joinNames(FindComponents<PoolCache>(&view)), "view ");
    EXPECT_EQ(joinNames(FindComponents<PoolCache>(&view, "c")) + joinNames(FindComponents<PoolCache>(nullptr)), "");
    const auto getObject = [](PoolCache* found) { return found ? &found->object() : nullptr; };
    EXPECT_EQ(getObject(FindComponent<PoolCache>(&view)), &view);
    EXPECT_EQ(getObject(FindComponent<PoolCache>(&view, "a/x")), &innerObject);
    EXPECT_EQ(getObject(FindComponent<PoolCache>(&view, "x/a")), nullptr);
    auto& plainObject = a.AddChild(std::make_unique<SceneObject>());
    // The inactive "off" is added before "on", so the search below "a/plain" has to skip it to
    // return "on".
    plainObject.name = "plain", CreateObject<PoolCache>("off", &plainObject).object().SetActive(false);
    auto& activeObject = CreateObject<PoolCache>("on", &plainObject).object();
    EXPECT_EQ(getObject(FindComponentInChildren<PoolCache>(&view, "a/plain")), &activeObject);
    // Forty equal names check that sorting keeps their order in the hierarchy. Common std::sort
    // implementations happen to keep it for short ranges, so a handful of objects could hide an
    // unstable sort.
    for (int i = 0; i < 40; ++i) CreateObject<PoolCache>("same", &plainObject).object().tag = i;
    for (int i = 0; auto* cache : FindComponentsInChildren<PoolCache>(&view, "a/plain"))
        if (cache->object().name == "same") EXPECT_EQ(cache->object().tag, i++);
    // Only the x under `a` may go; the one directly under the view has to remain. The next line
    // checks this without running a frame.
    DestroyChild(view, "a/x");
    EXPECT_EQ(SearchAll(view, "x").size(), 1);
}

TEST(EngineExtension, RoundsNumbersAndFormatsMaps) {
    EXPECT_FLOAT_EQ(Floor(3.14159f, 2), 3.14f);
    // Rounds towards minus infinity and not towards zero: -0.25 * 10 = -2.5 becomes -3, hence
    // -0.3.
    EXPECT_FLOAT_EQ(Floor(-0.25f, 1), -0.3f);
    EXPECT_EQ(ToPrettyString(std::map<std::string, int>{{"a", 1}, {"b", 2}}), R"({"a":"1", "b":"2"})");
    EXPECT_EQ(ToPrettyString(std::map<int, int>()), "{}");
}

TEST(XmlExtension, IgnoresPrefixes) {
    using namespace XmlExtension;
    pugi::xml_document document;
    // Prefixes appear on the root, on one of the two `a` elements and on one of the two ids, so
    // prefixed and plain names must both match.
    document.load_string(R"(<p:all><x:a y:id="1"/><b/><a id="2"/></p:all>)");
    const pugi::xml_node all = GetNode(document.children(), "all");
    const auto found = GetNodes(all.children(), "a");
    ASSERT_EQ(found.size(), 2u);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(GetAttribute(found[i].attributes(), "id").as_int(), i + 1);
    EXPECT_EQ(GetNode(all.children(), "a"), found[0]);
    // Names are case-sensitive, an empty name matches nothing, and a missing attribute gives a
    // null handle. One truthy operand is enough to fail the line.
    EXPECT_FALSE(GetNode(all.children(), "A") || GetNode(all.children(), "") || GetAttribute(all.attributes(), "id"));
}

TEST(SetupPrefab, AddsOneCopyToEachParent) {
    const host::OwnLayouts layouts;
    layouts.Write("row", R"(<Box scale="2,2"><Box name="part"/></Box>)");
    layouts.Write("page", R"(<SetupPrefab infos="row"><Box name="a" bind="infos[0].parents[0]"/>
        <Box name="b" bind="infos[0].parents[1]"/></SetupPrefab>)");
    host::Scene scene;
    // Registered before the page is loaded, because the page uses this name as an element.
    host::Register<SetupPrefab>("SetupPrefab");
    auto& page = scene.root.AddChild(host::LoadLayout("page"));
    const auto* info = page.Get<SetupPrefab>()->Item();
    // The second call finds the copy named "own" and moves it, so each parent keeps one such
    // child, at x = 2 and not 1.
    for (float x : {1, 2}) info->Setup({x, 5}, "own");
    // Without a name the copy takes the layout's name, "row", and so becomes a second child beside
    // "own".
    info->Setup({3, 5});
    for (auto name : {"a", "b"}) {
        const SceneObject& parent = *page.Find(name);
        ASSERT_EQ(parent.children().size(), 2u);
        EXPECT_EQ(parent.children()[0]->name + parent.children()[1]->name, "ownrow");
        EXPECT_EQ(parent.children()[0]->box.pos, (Vec2{2, 5}));
        // The layout asks for a scale of 2, so this shows that Setup resets the scale of the copy.
        EXPECT_EQ(parent.children()[0]->box.scale, (Vec2{1, 1}));
        EXPECT_TRUE(parent.children()[1]->Find("part"));
    }
}

TEST(Pool, UsesEntriesInTurn) {
    host::Scene scene;
    auto object = std::make_unique<SceneObject>();
    for (int i = 0; i < 3; ++i) object->AddChild(std::make_unique<SceneObject>()).Add<PoolCache>();
    auto& pool = object->Add<Pool>();
    scene.root.AddChild(std::move(object));
    EXPECT_EQ(pool.RemainCount(), 3);
    EXPECT_FALSE(pool[0]->IsActivate());

    PoolCache* firstEntry = pool.ShowCache(pool.NextIndex());
    const int64_t key = firstEntry->UniqueKey();
    EXPECT_EQ(pool.ShowCache(0)->UniqueKey(), key);  // already in use: keeps its key
    EXPECT_TRUE(firstEntry->IsActivate());
    pool.ShowCache(pool.NextIndex());
    EXPECT_EQ(pool.NextIndex(), 2);
    pool.ShowCache(2);
    EXPECT_EQ(pool.NextIndex(), -1);
    EXPECT_TRUE(pool.HideCache(0));
    // Hiding an entry that is already hidden and hiding an index past the end both report false.
    EXPECT_FALSE(pool.HideCache(0) || pool.HideCache(3));
    EXPECT_EQ(pool.ShowCache(3), nullptr);
    EXPECT_EQ(pool.VisibleEntries()[0], pool[1]);
    EXPECT_EQ(pool.ShowCache(pool.NextIndex()), firstEntry);
    // Each change from unused to used takes a new key: entries 0, 1 and 2 took key, key + 1 and
    // key + 2, so entry 0 now gets key + 3. Showing it while in use and asking for index 3
    // consumed none.
    EXPECT_EQ(firstEntry->UniqueKey(), key + 3);
    pool.object().name = "notes";
    EXPECT_EQ(pool.ToString(), "{Type:Pool, Name:notes, Count:3, Remain:0}");
    EXPECT_EQ(firstEntry->ToString(), fmt::format("{{Type:PoolCache, Index:0, UniqueKey:{}, Used:True}}", key + 3));
    pool.HideAll();
    EXPECT_EQ(pool.RemainCount(), 3);

    for (int i : {2, 0}) pool.ShowCache(i);
    // A destroyed entry leaves a null slot, so the other indexes do not shift. Code that walks the
    // pool has to check for null, as the loop below does.
    pool[0]->object().DestroyNow();
    std::string flags;
    for (const PoolCache* entry : pool) flags += !entry ? '-' : entry->Use() ? '1' : '0';
    EXPECT_EQ(flags, "-01");
    EXPECT_EQ(pool.VisibledCount(), 1);
    // The empty slot 0 is passed over and entry 2 is in use, which leaves 1.
    EXPECT_EQ(pool.NextIndex(), 1);
}

TEST(Animation, ForcesClipsToPlayAndStop) {
    const host::OwnLayouts layouts;
    layouts.Write("moves.clips", R"(<clips><move><track field="pos.x" keys="0:0 1:100"/></move>
        <sink><track field="pos.y" keys="0:0 1:-100"/></sink></clips>)");
    Player player;
    auto& object = player.scene.root.AddChild(std::make_unique<SceneObject>());
    auto& clips = object.Add<host::Clips>(
        [](host::Clips& newClips) { newClips.file = "moves", newClips.startClipName = "move"; });
    // The comma operator runs the frame first and then reads x. The move clip covers 100 units in
    // one second, so x also tells the clip's time: 50 means 0.5 seconds.
    const auto run = [&](double seconds) { return player.scene.RunFrame(seconds), object.box.pos.x; };
    EXPECT_EQ(run(0.5), 50);
    ForcePlay(&clips, false);  // already playing, so nothing changes
    EXPECT_EQ(run(0.25), 75);
    // Stopping with true also rewinds, so x is 0 and not 75. Switching the object off and on must
    // not start the clip again.
    ForceStop(&clips, true);
    object.SetActive(false), object.SetActive(true);
    EXPECT_EQ(run(0.25), 0);
    // The float argument picks a start time, and the pose is applied at once: x is 25 before a
    // frame has run.
    ForcePlay(&clips, 0.25f);
    EXPECT_EQ(object.box.pos.x, 25);
    EXPECT_EQ(run(0.25), 50);
    AnimationPlayAndShow(&clips, false, false);
    EXPECT_FALSE(object.isSelfActive());
    AnimationPlayAndShow(&clips, true, true);
    EXPECT_EQ(run(0.25), 25);
    ForcePlay(nullptr, true);

    clips.Play("sink");
    // Had the earlier run of "move" continued from 25, x would be 75 after half a second; 50 shows
    // that it starts from the beginning.
    ForcePlay(&clips, false);  // replaces the running clip with "move"
    EXPECT_EQ(run(0.5), 50);
    // Choose makes "sink" the clip that ForcePlay starts, although "move" is the one playing. In
    // the final position x is 0, so what "move" left behind is not kept.
    clips.Choose(*clips.Find("sink"));
    clips.Play("move");
    ForcePlay(&clips, true);
    run(0.5);
    EXPECT_EQ(object.box.pos, (Vec2{0, -50}));
}

TEST(Screen, RecognisesAspectRatios) {
    const Vec2 originalSize = host::Device::frameSize;
    // The two sizes 1000 pixels wide mark a boundary: 1000 / 660 = 1.515 still counts as 3:2,
    // while 1000 / 659 = 1.517 already counts as 16:10, although it is closer to 3:2.
    const struct {
        Vec2 screen;
        ScreenHelper::ScreenType type;
    } cases[] = {
        {{2048, 1536}, ScreenHelper::ratio_4v3},    {{1000, 660}, ScreenHelper::ratio_3v2},
        {{1000, 659}, ScreenHelper::ratio_16v10},   {{1920, 1080}, ScreenHelper::ratio_16v9},
        {{2000, 1000}, ScreenHelper::ratio_18v9},   {{2960, 1440}, ScreenHelper::ratio_18_5v9},
        {{2340, 1080}, ScreenHelper::ratio_19_5v9}, {{3200, 1400}, ScreenHelper::Unkwoun},
    };
    for (auto& [screen, type] : cases) {
        host::Device::frameSize = screen;
        EXPECT_EQ(ScreenHelper::GetScreenRatio(), type) << screen.x;
    }
    host::Device::frameSize = {800, 600};
    // The frame is 4:3, so fitting 16:9 to its width needs the height enlarged by (16 / 9) / (4 /
    // 3) = 4 / 3.
    EXPECT_NEAR(CalcExpandAspectScale({16, 9}).y, 4 / 3., 1e-5);
    EXPECT_NEAR(CalcExpandAspectSize({1, 1}).x, 4 / 3., 1e-5);
    // The last argument weighs width against height: 0 keeps the width of 100, 1 keeps the height
    // of 50.
    EXPECT_EQ(ScreenHelper::CalcResolutionWithAspectRatio({100, 50}, 1, 0), (Vec2{100, 100}));
    EXPECT_EQ(ScreenHelper::CalcResolutionWithAspectRatio({100, 50}, 1, 1), (Vec2{50, 50}));
    host::Device::frameSize = originalSize;
}

TEST(Screen, ReducesAndRestoresResolution) {
    Player player;
    // The white image is 568 wide and centred at -284, so its right edge falls on the middle of
    // the 1136-pixel window.
    auto& image = CreateObject<host::Image>("left", nullptr, {-284, 0});
    image.SetSprite(host::Texture::White()), image.object().box.size = {568, 640};
    ScreenReducer::ResetResolution(0);  // ignored: there is no such entry yet
    ScreenReducer::Resolutions.Add({568, 320}), ScreenReducer::Resolutions.Add({1136, 640});
    ScreenReducer::Resolutions.Add({481, 320});
    // Each case starts from the size the previous one left. Entry 1 does not undo entry 0, index 3
    // is past the end and changes nothing, and -1 restores the default. Entry 2 has another shape
    // than the window: keeping its width would give 481x271, keeping its height 568x320, and the
    // result lies about halfway.
    const std::pair<int, Vec2> cases[] = {{1, {1136, 640}}, {0, {568, 320}}, {1, {568, 320}},
                                          {2, {524, 295}},  {3, {524, 295}}, {-1, {1136, 640}}};
    for (auto& [index, size] : cases) {
        // The index is passed as a parameter because the coroutine's frame keeps a copy of it. A
        // capture would belong to the temporary lambda, which is gone before the routine resumes.
        player.scene.routines.Start([](int index) -> host::Routine {
            co_await host::NextFrame();  // changes the resolution in the middle of a frame, as scenes do
            ScreenReducer::ResetResolution(index);
        }(index));
        for (int frame = 0; frame < 2; ++frame) player.engine.RunFrame({}, 0);
        EXPECT_EQ(host::Device::frameSize, size) << index;
        const host::Picture screenshot = player.engine.window.CaptureFrame();  // the screenshot keeps the window's size
        EXPECT_EQ(screenshot.width, ScreenReducer::DefaultWidth());
        // Row 320, column 568. Three pixels to either side of the edge leave room for blending
        // when a smaller frame is stretched, and the masks below ignore alpha.
        const uint32_t* const middle = &screenshot.pixels[320 * 1136 + 568];
        EXPECT_EQ(middle[-3] & 0xFFFFFF, 0xFFFFFF) << index;
        EXPECT_EQ(middle[3] & 0xFFFFFF, 0) << index;
    }
    // The list is static and would otherwise carry over into other tests.
    ScreenReducer::Resolutions.Clear();
}

TEST(Screen, MaySleepAgainSomeTimeAfterSong) {
    const Player player;  // creates the window, which can keep the screen awake
    SleepTimeoutWrapper::SetNeverSleep();
    SleepTimeoutWrapper::SetSystemSetting();
    // Delay holds the moment the wait began, not its length.
    EXPECT_EQ(SleepTimeoutWrapper::Delay, host::Clock::realTime);
    host::Clock::Advance(15);
    SleepTimeoutWrapper::SetSystemSetting();  // a second call doesn't restart the 15 seconds
    SleepTimeoutWrapper::UpdateSystemSetting();
    // Exactly 15 seconds is not enough; the wait ends only once more time than that has passed, as
    // the extra 0.1 shows.
    EXPECT_TRUE(SleepTimeoutWrapper::Active);
    EXPECT_TRUE(host::Device::staysAwake());
    host::Clock::Advance(0.1);
    SleepTimeoutWrapper::UpdateSystemSetting();
    EXPECT_FALSE(host::Device::staysAwake());
}

TEST(ImageMerger, BlendsAndCopiesBlocks) {
    using namespace ImageMerger;
    // Merges a single pixel, whose top byte is alpha, so each rule can be checked with plain
    // numbers.
    const auto mergePixel = [](uint32_t to, uint32_t from, auto merge) {
        Picture picture{1, 1, {to}};
        merge(picture, Block{0, 0, 1, 1}, Picture{1, 1, {from}});
        return picture.pixels[0];
    };
    EXPECT_EQ(mergePixel(0x11223344, 0x00FFFFFF, aSetPixels32_AlphaBlending_src32_NoDestAlpha), 0xFF223344);
    EXPECT_EQ(mergePixel(0x11223344, 0xFF010203, aSetPixels32_AlphaBlending_src32_NoDestAlpha), 0xFF010203);
    // 0x64 is 100, and 100 * (255 - 128) / 255 = 49.8 is cut to 49, or 0x31. With a destination
    // alpha of 0, the white source adds nothing to this.
    EXPECT_EQ(mergePixel(0x00646464, 0x80FFFFFF, SetPixels32_AlphaBlending_src32), 0x00313131);
    EXPECT_EQ(mergePixel(0x40112233, 0xFF000000, SetPixels32_AlphaClip), 0x40112233);

    Picture atlas{3, 3, std::vector<uint32_t>(9, 0xFFFFFFFF)};
    // A border of one pixel on each side of a 3x3 block leaves only the centre, index 4,
    // untouched.
    SetPixels32_Padding(atlas, {0, 0, 3, 3}, 1, 1, 1, 1);
    EXPECT_EQ(std::ranges::count(atlas.pixels, 0xFFFFFFFF), 1);
    EXPECT_EQ(atlas.pixels[4], 0xFFFFFFFF);
    // The image is clipped to the atlas.
    SetPixels32_src32(atlas, {.x = 2, .y = 2, .w = 5, .h = 5}, {2, 2, {1, 2, 3, 4}});
    EXPECT_EQ(atlas.pixels[8], 1);
    SetPixels32_src24(atlas, {.x = 1, .w = 2, .h = 2}, {2, 2, {5, 6, 7, 8}});
    // Index 5 is column 2 of row 1. The block starts at column 1, so this is the image's last
    // pixel, 8.
    EXPECT_EQ(atlas.pixels[5], 8);
    // Columns 2 and 3 do not fit into a width of 3. Unlike SetPixels32_src32 above, this function
    // throws and does not clip.
    EXPECT_THROW(SetPixels32_src24(atlas, {.x = 2, .w = 2, .h = 2}, {2, 2, {1, 2, 3, 4}}), std::out_of_range);

    const auto texture = std::make_shared<host::Texture>(host::Picture{4, 2, {0, 1, 2, 3, 4, 5, 6, 7}});
    const host::Sprite halfSprite(texture, {{0.25f, 0}, {0.75f, 0.5f}}, {2, 1});
    // The sprite covers columns 1 and 2 of row 0. The second argument widens that range by one
    // column and one row, giving columns 1 to 3 of both rows.
    EXPECT_EQ(ToTexture2D(halfSprite, {{0, 0}, {1, 1}})->Read().pixels, (std::vector<uint32_t>{1, 2, 3, 5, 6, 7}));
    // One more column on each side spans the full width of 4, and the same shared texture comes
    // back, not a copy.
    EXPECT_EQ(ToTexture2D(halfSprite, {{-1, 0}, {1, 0}}), texture);
    EXPECT_EQ(ToTexture2D({}, {}), nullptr);

    const int size = 100;  // 1/100 has no exact binary representation
    Picture numberedPixels{size, 1, std::vector<uint32_t>(size)};
    std::iota(numberedPixels.pixels.begin(), numberedPixels.pixels.end(), 0);
    const auto row = std::make_shared<host::Texture>(std::move(numberedPixels));
    // Tries each start and end column short of the full width. Cutting off a product that lands
    // just below a whole number would lose or shift a column, which the pixel count and the first
    // value reveal.
    for (int from = 0; from < size; ++from)
        for (int to = from + 1; to <= size && to - from < size; ++to) {
            const host::Sprite sprite(row, {{from / float(size), 0}, {to / float(size), 1}}, {1, 1});
            const auto pixels = ToTexture2D(sprite, {})->Read().pixels;
            ASSERT_TRUE(pixels.size() == size_t(to - from) && int(pixels[0]) == from) << from << " to " << to;
        }
}

// Adds nothing to the fixture; the tests below use its scene, server, paths and Run.
class ServicesTest : public ContentTest {};

TEST_F(ServicesTest, FileTasksSaveAndLoadUnlessCancelled) {
    const std::string file = FilePath("marks.json");
    std::optional<std::vector<int>> loadedValues;
    const auto load = [&](const CancellableSignal& signal) {
        scene.routines.Start(OnLoadTask<std::vector<int>>(signal, file, [&](auto value) { loadedValues = value; }));
    };
    bool isSaved = false;
    const CancellableSignal signal, cancelledSignal;
    scene.routines.Start(OnSaveTask(signal, file, std::vector{1, 2}, [&] { isSaved = true; }));
    scene.routines.Start(OnSaveTask(cancelledSignal, file + "2", std::vector{1, 2}));
    // Cancelled after the routine was started but before Run, and still no file may appear.
    cancelledSignal.Cancel();
    Run();
    EXPECT_TRUE(isSaved);
    EXPECT_FALSE(io::Storage::Exists(file + "2"));
    // The file exists by now, so an empty result can only come from the cancelled signal.
    load(cancelledSignal);
    Run();
    EXPECT_FALSE(loadedValues);
    load(signal);
    Run();
    EXPECT_EQ(loadedValues, (std::vector{1, 2}));
    io::Storage::Delete(file);
    // loadedValues still holds {1, 2}, so the callback has to run with an empty value for the next
    // check to pass, and no Run comes in between.
    load(signal);
    EXPECT_FALSE(loadedValues);  // a missing file is reported immediately
}

TEST_F(ServicesTest, PostsJson) {
    // Echoes the body followed by the Accept header, so one string shows both what was sent and
    // which header the login type selected.
    server.Post("/login", [](const httplib::Request& request, httplib::Response& response) {
        response.status = 500;
        response.set_content(request.body + request.get_header_value("Accept"), "application/json");
    });
    ResponseData responseData;
    const auto post = [&](const std::string& url) {
        scene.routines.Start(EngineWebRequestFromJson(
            {.url = url, .jsonToBytes = "{}", .callBack = [&](auto& data) { responseData = data; }},
            HeaderType::SequentialLogin));
    };
    post(Url("/login"));
    Run(1);
    EXPECT_EQ(responseData.responseCode, 500);
    EXPECT_EQ(responseData.responseText, "{}application/velmorine.klq.v1");
    // A reply with status 500 still counts as success here, because an answer arrived in time.
    EXPECT_TRUE(responseData.isSuccess && !responseData.isTimeOut);
    host::Web::maxWait = 0;
    // Holds the request open until the fixture sets isStopping, which lets the server's thread
    // leave the loop.
    server.Post("/never", [this](auto&, auto&) {
        while (!isStopping) std::this_thread::yield();
    });
    post(Url("/never"));
    Run(120);
    // responseData still says success from the first request, so this passes only if the callback
    // ran again for the timeout.
    EXPECT_TRUE(!responseData.isSuccess && responseData.isTimeOut);
}

}
