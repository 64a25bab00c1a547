/*
 * Covers services that need little or no scene: placeholder formatting, the filter for typed
 * characters, the sound switches and the particle shown at a touch. The first two run as plain
 * tests, while the others use the shell fixture because they need its sound and layers.
 */
#include "native/sound/bgm_player.h"
#include "records/asset/reference.h"
#include "shell/services/input_control.h"
#include "shell/services/sound_control.h"
#include "shell/shell_test.h"
#include "shell/text_format.h"

namespace velmorine {

TEST(TextFormat, FillsPlaceholdersAndKeepsInvalidOnes) {
    const std::vector<FormatValue> values{int64_t(7), 1234.56, std::string("star")};
    // An index beyond the three values, a malformed placeholder or a format that doesn't suit the
    // value leaves the placeholder in the text as written.
    static constexpr std::pair<const char*, const char*> cases[] = {
        {"{0} of {2}", "7 of star"},      {"{1:f1} MB", "1234.6 MB"},
        {"{1:0.#} MB", "1234.6 MB"},      {"{0:0.#}", "7"},
        {"{0:D2}:{0:D2}", "07:07"},       {"{1:N0}", "1,234"},
        {"{3} {x} {} {", "{3} {x} {} {"}, {"{2:D2} {0:%n}", "{2:D2} {0:%n}"},
    };
    for (auto [text, expectedText] : cases) EXPECT_EQ(FormatText(text, values), expectedText);
}

TEST(InputControl, KeepsOnlyAllowedCharacters) {
    const std::string text = "ab 한!😀";
    EXPECT_EQ(InputControl::Filtering(text), text);  // InputControl isn't open, so nothing is filtered
    // The limits are hexadecimal code points. The emoji is U+1F600, outside both ranges, so it
    // alone is removed.
    InputCharRangeData latinRange, hangulRange;
    latinRange.code = 1, latinRange.min = "0020", latinRange.max = "007E";
    hangulRange.code = 2, hangulRange.min = "AC00", hangulRange.max = "D7A3";
    network::Storage<int16_t, InputCharRangeData>::Open({latinRange, hangulRange});
    InputControl::Open();
    EXPECT_EQ(InputControl::Filtering(text), "ab 한!");
    network::Storage<int16_t, InputCharRangeData>::Close();
    // Opened without any ranges, the filter allows no character, whereas a filter that isn't open
    // lets everything through.
    InputControl::Open();
    EXPECT_EQ(InputControl::Filtering(text), "");
    InputControl::Close();
}

using ServicesTest = ShellTest;

TEST_F(ServicesTest, MusicIsSwitchedSeparately) {
    EXPECT_TRUE(SoundControl::isBGM() && SoundControl::isEffectSound());
    SoundControl::SetBGM(false);
    SoundControl::Open();
    EXPECT_FALSE(BgmPlayer::isBGM);
    EXPECT_TRUE(BgmPlayer::isEffectSound);
    // Restores the state that the first check of this test expects.
    SoundControl::SetBGM(true);
}

TEST_F(ServicesTest, TouchesShowSparks) {
    player.Drag({300, 200}, {300, 200});
    const auto* particle = player.scene.root.Find("particle");
    ASSERT_TRUE(particle->isActive());
    // World coordinates start at touch position (568, 320), so a touch at (300, 200) puts the
    // particle at (-268, -120).
    EXPECT_NEAR(particle->worldPosition().x, 300 - 568, 1);
    EXPECT_NEAR(particle->worldPosition().y, 200 - 320, 1);
    player.Flick({800, 400}, {800, 400});
    player.SaveScreenshot("tap_effect");
    // The same particle object moves to the second touch: 800 - 568 = 232.
    EXPECT_NEAR(particle->worldPosition().x, 800 - 568, 1);
}

}
