/*
 * Compares heap use and open file handles early and late in a long run: over eight automatically
 * played songs, and over 24 simulated hours in the lobby. It needs a build with a sanitizer
 * runtime, which counts the allocated bytes, and a system with /proc.
 */
#include "app/events/events_test.h"
#include "host/draw/art.h"
#include "state/stage/direct_song_start.h"

#include <sanitizer/allocator_interface.h>

namespace velmorine {
namespace {

// Checks that the game doesn't leak memory or file handles when it runs for a long time.
struct LongRunTest : EventsTest {
    ~LongRunTest() override { DirectSongStart::autoPlayError.reset(), DirectSongStart::startSec = 0; }
    // The log grows during a run and art may still be loading, so both are settled before
    // measuring; otherwise they could look like leaks.
    size_t MemoryUse() {
        log.lines.clear(), log.lines.shrink_to_fit();
        EXPECT_TRUE(Until(host::IsArtReady));
        return __sanitizer_get_current_allocated_bytes();
    }
    // The count includes the handle that the iteration itself opens, which cancels out between two
    // calls.
    static auto HandleCount() {
        namespace fs = std::filesystem;
        return std::distance(fs::directory_iterator("/proc/self/fd"), fs::directory_iterator());
    }
};

}

TEST_F(LongRunTest, RepeatedSongsDoNotLeakMemory) {
    SkipTutorial();
    DirectSongStart::autoPlayError = 0.02f, DirectSongStart::startSec = 115;
    size_t lowestMemoryUse[2] = {SIZE_MAX, SIZE_MAX};  // lowest memory use after songs 1 to 4, and after songs 5 to 8
    const auto handlesBefore = HandleCount();
    constexpr int songCount = 8;
    for (int song = 0; song < songCount; ++song) {
        now += 600'000;  // enough time to regain the headphones spent on the last song
        DirectSongStart::Start(int16_t(1 + song % 2), Difficult::NORMAL);
        ASSERT_TRUE(Reaches(SCENE_TYPE::Ingame)) << song << log.lines;
        ASSERT_TRUE(Reaches(SCENE_TYPE::Result)) << song << log.lines;
        SeesPopupUntil<Popup>([this] { return IsVisible("ways"); });
        // Songs 0 to 3 use index 0 and songs 4 to 7 use index 1. Taking the minimum of each half
        // ignores temporary peaks.
        size_t& halfMinimum = lowestMemoryUse[song >= songCount / 2];
        halfMinimum = std::min(halfMinimum, MemoryUse());
    }
    EXPECT_LT(lowestMemoryUse[1], lowestMemoryUse[0] + 1'000'000);
    EXPECT_NEAR(HandleCount(), handlesBefore, 2);
}

TEST_F(LongRunTest, OpenLobbyDoesNotLeakMemory) {
    SceneControl::OpenScene(SCENE_TYPE::Lobby);
    ASSERT_TRUE(Reaches(SCENE_TYPE::Lobby));
    size_t earlyMemoryUse = 0;
    const auto handlesBefore = HandleCount();
    for (int hour = 0; hour < 24; ++hour, now += 3'600'000) {
        for (int second = 0; second < 3600; second += 20) player.engine.RunFrame({}, 20, false);
        // The baseline is taken after three hours, so that memory filled once at the start doesn't
        // count as growth.
        if (hour == 2) earlyMemoryUse = MemoryUse();
    }
    EXPECT_NEAR(MemoryUse(), earlyMemoryUse, 100'000);
    EXPECT_NEAR(HandleCount(), handlesBefore, 2);
    EXPECT_TRUE(SceneControl::IsCurrentScene(SCENE_TYPE::Lobby));
}

}
