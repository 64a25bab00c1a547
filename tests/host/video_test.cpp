/*
 * Plays tiny generated videos and checks the visible frame, the callbacks and the handling of
 * damaged files. Write() creates the file, Open() prepares a Video component on it, and the
 * callbacks collect their names in events. Decoding happens on another thread, so the tests move
 * the game clock with player.Run() and then wait for the picture with the clock standing still.
 */
#include "host/video/video.h"

#include "support/log_listener.h"
#include "support/patience.h"
#include "support/player.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace velmorine::host {

struct VideoTest : testing::Test {
    Player player;
    const std::string file = testing::TempDir() + "video.y4m";
    Video* video = nullptr;
    std::string events;
    ~VideoTest() { std::filesystem::remove(file); }

    // Writes a video at 10 fps, in which each frame is slightly brighter than the previous one.
    void Write(int frames) {
        // Each frame has 16*16 = 256 brightness bytes, followed by two 8*8 colour planes, 128
        // bytes in total, whose value 128 means no colour.
        std::ofstream stream(file, std::ios::binary);
        stream << "YUV4MPEG2 W16 H16 F10:1 C420jpeg\n";
        for (int i = 0; i < frames; ++i)
            stream << "FRAME\n" << std::string(256, char(50 + 10 * i)) << std::string(128, char(128));
    }
    void Open() {
        auto object = std::make_unique<SceneObject>();
        video = &object->Add<Video>();
        video->file = file;
        video->onPrepared = [this] { events += "prepared "; };
        video->onStarted = [this] { events += "started "; };
        video->onEnded = [this] { events += "ended "; };
        player.scene.root.AddChild(std::move(object));
        video->Prepare();
        WaitUntil([&] { return video->isPrepared(); });
    }
    // Brightness 16 to 235 is expanded to 0 to 255, so the file's 50, 60 and 70 become about 40,
    // 51 and 63. Subtracting 36 and dividing by 11 gives 0, 1 and 2, with some room for rounding.
    int VisibleFrame() {  // -1 if no frame is visible
        return video->texture() ? (int(video->texture()->Read().pixels[0] & 255) - 36) / 11 : -1;
    }
    // Waits for the video's thread while the game clock is stopped.
    void WaitUntil(const std::function<bool()>& condition) {
        // A frame of length 0 lets the scene take over what the thread has produced without moving
        // playback forward.
        EXPECT_TRUE(WaitForCondition(condition, [&] { player.scene.RunFrame(0), std::this_thread::yield(); }));
    }
    void ExpectFrame(int frame) {
        WaitUntil([&] { return VisibleFrame() == frame; });
        EXPECT_EQ(VisibleFrame(), frame);
    }
};

TEST_F(VideoTest, PlaysPausesAndSeeks) {
    Write(5);
    Open();
    EXPECT_EQ(events, "prepared ");
    player.Run(0.3);
    // The first frame is visible after preparing, but time doesn't advance it before Play().
    EXPECT_EQ(VisibleFrame(), 0);
    video->Play();
    player.Run(0.22);
    ExpectFrame(2);
    video->Pause();
    player.Run(1);
    EXPECT_EQ(VisibleFrame(), 2);
    // Seeking must update the picture even while the video is paused.
    video->Seek(0.1);
    ExpectFrame(1);
    video->Play();
    // Resuming after a pause doesn't count as another start.
    EXPECT_EQ(events, "prepared started ");
    player.Run(0.6);
    WaitUntil([&] { return !video->isPlaying(); });
    // The last frame stays visible after the end.
    EXPECT_EQ(VisibleFrame(), 4);
    EXPECT_EQ(events, "prepared started ended ");
}

TEST_F(VideoTest, LoopsUntilItIsStopped) {
    Write(3);
    Open();
    video->loop = true;
    video->Play();
    player.Run(0.05);
    for (int frame : {1, 2, 0, 1, 2, 0}) {
        player.Run(0.09);
        ExpectFrame(frame);
    }
    video->Stop();
    EXPECT_FALSE(video->isPlaying());
    // Neither starting over nor Stop() reports an end.
    EXPECT_EQ(events, "prepared started ");
}

TEST_F(VideoTest, EndsAtOnceIfFileIsDamaged) {
    LogListener log;
    // The last content has a valid header but no frames. In each case the callbacks still arrive
    // in their usual order, so code that waits for the end isn't stuck.
    for (const char* content : {"", "no video at all", "YUV4MPEG2 W16 H16 F10:1 C420jpeg\n"}) {
        // The temporary stream closes at the end of this statement, so the content is on disk
        // before Open() reads it.
        std::ofstream(file) << content;
        events.clear(), log.lines.clear();
        Open();
        video->Play();
        player.Run(0.1);
        EXPECT_EQ(events, "prepared started ended ") << content;
        EXPECT_TRUE(log.lines.starts_with(file)) << log.lines;
    }
}

}
