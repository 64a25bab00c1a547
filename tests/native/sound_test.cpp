#include "native/sound_test.h"

namespace velmorine {

// Plays three minutes of audio on a device that consumes it in blocks of 23 ms.
TEST_F(SoundTest, ReportsAudiblePosition) {
    const auto silence = WriteVorbis(190, [](double) { return 0.f; }, 1, 22050);
    const auto song = MinaAudio::OpenOneshot(File("long.a.bytes", silence), false);
    constexpr double piece = 1024 / 44100.0;
    const int id = song->Play(1, 0.5, 0, false);
    double before = 0, worst = 0;
    for (double taken = now; heard.size() < 180 * 44100;) {
        now = taken += piece;
        MinaAudio::Update();
        for (const double since : {0.0, piece * 0.4, piece * 0.9}) {
            now = taken + since;
            const double position = MinaAudio::GetSecTime(id);
            EXPECT_GE(position, before);
            before = position;
            worst = std::max(worst, std::abs(position - static_cast<double>(heard.size()) / 44100 - since));
        }
    }
    EXPECT_LT(worst, 0.005);
}

TEST_F(SoundTest, SeeksPausesAndLoops) {
    for (const bool streaming : {false, true}) {
        const auto sound = MinaAudio::OpenOneshot(Tone(2, 1), streaming);  // the sound is silent in its first half
        ASSERT_TRUE(sound);
        EXPECT_FLOAT_EQ(sound->Info().secTimeLength, 2);
        const int id = sound->Play(1, 0.5, 0, true);
        Run(0.9);
        EXPECT_LT(Level(0.5), 0.02);
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 0.9, 0.005);
        EXPECT_TRUE(MinaAudio::SetSecTime(id, 1.5));
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 1.5, 0.001);
        Run(0.3);
        EXPECT_NEAR(Level(0.2), 0.5, 0.05);

        EXPECT_TRUE(MinaAudio::Pause(id));
        EXPECT_EQ(MinaAudio::GetState(id), MinaAudio::MINA_STATE_PAUSED);
        Run(1);
        EXPECT_LT(Level(0.5), 0.001);
        const float here = MinaAudio::GetSecTime(id);
        for (const float to : {-1.f, here}) {
            MinaAudio::SetSecTime(id, to);
            EXPECT_FLOAT_EQ(MinaAudio::GetSecTime(id), std::max(to, 0.f));
        }
        EXPECT_TRUE(MinaAudio::Resume(id));
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 1.8, 0.005);
        Run(0.7);  // past the end, to 0.5 s of the next loop
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 0.5, 0.005);
        EXPECT_LT(Level(0.3), 0.02);
        Run(0.8);
        EXPECT_NEAR(Level(0.2), 0.5, 0.05);
        EXPECT_TRUE(MinaAudio::Stop(id));
        Run(0.1);
        EXPECT_NE(MinaAudio::GetState(id), MinaAudio::MINA_STATE_PLAYING);
        EXPECT_LT(Level(0.05), 0.001);
    }
}

TEST_F(SoundTest, ContinuesOnAnotherDevice) {
    const auto sound = MinaAudio::OpenOneshot(Tone(3, 0, 1), false);
    const int playing = sound->Play(0.5, 0, 0, false), paused = sound->Play(1, 0.5, 1, false);
    MinaAudio::Pause(paused);
    MinaAudio::SetMasterVolume(0.4f);
    Run(0.5);
    MinaAudio::mina_restore();
    Run(0.5);
    EXPECT_NEAR(MinaAudio::GetSecTime(playing), 1, 0.005);
    EXPECT_NEAR(Level(0.2), 0.1, 0.02);
    EXPECT_LT(Level(0.2, &Frame::right), 0.02);
    EXPECT_EQ(MinaAudio::GetState(paused), MinaAudio::MINA_STATE_PAUSED);
    EXPECT_NEAR(MinaAudio::GetSecTime(paused), 1, 0.001);
}

TEST_F(SoundTest, AppliesVolumeAndPan) {
    const auto sound = MinaAudio::OpenOneshot(Tone(3, 0, 1), false);
    const int id = sound->Play(0.5, 0, 0, false);
    Run(0.2);
    EXPECT_NEAR(Level(0.1), 0.25, 0.03);
    EXPECT_LT(Level(0.1, &Frame::right), 0.02);
    MinaAudio::SetPanning(id, 1);
    MinaAudio::SetVolume(id, 1);
    Run(0.2);
    EXPECT_LT(Level(0.1), 0.02);
    EXPECT_NEAR(Level(0.1, &Frame::right), 0.5, 0.05);
}

TEST_F(SoundTest, FreesEndedPlaybacksWithoutErrors) {
    const auto sound = MinaAudio::OpenOneshot(Tone(0.5), false);
    const int first = sound->Play(0.01f, 0.5, 0, false);
    for (int i = 1; i < 32; ++i) EXPECT_GT(sound->Play(0.01f, 0.5, 0, false), first);
    EXPECT_EQ(sound->Play(1, 0.5, 0, false), -1);
    EXPECT_EQ(MinaAudio::QueryIdleCount(), 0);
    Run(1);
    EXPECT_EQ(MinaAudio::QueryIdleCount(), 32);

    const std::string file = Tone(0.5);
    const int voice = MinaAudio::OpenAndPlayOneshotStreaming(file, 1, 0.5, 0);
    EXPECT_GT(voice, first);
    EXPECT_EQ(MinaAudio::GetState(voice), MinaAudio::MINA_STATE_PLAYING);
    EXPECT_TRUE(MinaAudio::IsValidPlay(voice, MinaAudio::GetUniqueKey(voice)));
    Run(1);
    EXPECT_EQ(MinaAudio::GetPlayCount(), 0);
    EXPECT_EQ(MinaAudio::GetState(voice), MinaAudio::MINA_ERR_PLAY_NOT_PLAYING);
    EXPECT_FALSE(MinaAudio::IsValidPlay(voice, voice));
    EXPECT_FALSE(MinaAudio::Pause(voice));
    EXPECT_EQ(MinaAudio::GetSecTime(voice), 0);
    EXPECT_EQ(log.lines, "");
}

TEST_F(SoundTest, LowersMusicDuringVoices) {
    const std::string music = Tone(60);
    BgmPlayer::Create(testing::TempDir());
    const std::string name = music.substr(music.rfind('/') + 1);
    ASSERT_TRUE(BgmPlayer::Preload(name, true, true));
    Run(0.1);
    EXPECT_EQ(BgmPlayer::Count(), 1);  // preloaded music isn't removed
    const int id = BgmPlayer::PlaySingle(name, true, 0.7f, true)->Handle();
    EXPECT_EQ(BgmPlayer::PlaySingle(name, true, 0.2f, true)->Handle(), id);
    EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.7f);

    const auto speak = [] { BgmPlayer::StackVolume(false), BgmPlayer::SetVolume(0.4f, false); };
    const auto turn = [](bool isOn) { BgmPlayer::isBGM = isOn, BgmPlayer::SetVolume(0.7f, true); };
    auto first = std::make_unique<BgmPlayer::VolumeReduction>(0.4f);
    {
        const BgmPlayer::VolumeReduction second(0.4f);
        first.reset();
        EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.4f);
    }
    EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.7f);

    for (const bool isOnBefore : {false, true}) {  // whether the voice starts before the player mutes the music
        if (isOnBefore) speak();
        turn(false);
        if (!isOnBefore) speak();
        EXPECT_EQ(MinaAudio::GetVolume(id), 0);
        turn(true);
        EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.4f);
        turn(false);
        BgmPlayer::PopVolume(false);
        EXPECT_EQ(MinaAudio::GetVolume(id), 0);
        turn(true);
        EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.7f);
    }

    BgmPlayer::TerminateMina();  // simulates going to the background and back
    BgmPlayer::InitMina();
    EXPECT_NE(BgmPlayer::PlaySaveBgm(0.7f)->Handle(), id);
    const int once = BgmPlayer::Play(Tone(0.5), false, 1, false, false)->Handle();
    EXPECT_EQ(BgmPlayer::Count(), 2);
    Run(1);
    EXPECT_EQ(BgmPlayer::Count(), 1);
    EXPECT_GT(once, id);
}

TEST_F(SoundTest, ClosesDecodedSoundsWithoutStoppingStreams) {
    const auto sound = MinaAudio::OpenOneshot(Tone(3), false), music = MinaAudio::OpenOneshot(Tone(3), true);
    const int id = sound->Play(0.1f, 0.5, 0, false), musicId = music->Play(0.1f, 0.5, 0, false);
    EXPECT_EQ(MinaAudio::GetPlayType(id), MinaAudio::MINA_TYPE_PLAY);
    EXPECT_EQ(MinaAudio::GetPlayIdToBufferId(id), sound->Handle());
    EXPECT_EQ(MinaAudio::GetPlayType(musicId), MinaAudio::MINA_TYPE_STREAMING);
    EXPECT_LT(MinaAudio::GetPlayIdToBufferId(musicId), 0);
    EXPECT_EQ(MinaAudio::StopPCMAll(), 1);
    EXPECT_NE(MinaAudio::GetState(id), MinaAudio::MINA_STATE_PLAYING);
    EXPECT_GT(sound->Play(0.1f, 0.5, 0, false), id);

    EXPECT_TRUE(MinaAudio::IsValidBuffer(sound->Handle(), sound->UniqueKey()));
    EXPECT_EQ(MinaAudio::CloseAll(), 1);
    EXPECT_FALSE(MinaAudio::IsValidBuffer(sound->Handle(), sound->UniqueKey()));
    EXPECT_EQ(MinaAudio::GetPlayCount(), 1);
    EXPECT_EQ(MinaAudio::GetState(musicId), MinaAudio::MINA_STATE_PLAYING);
    EXPECT_EQ((BufferInfo{1, 2, 3, 4, 5.5f, 6}.ToString()), "{pcmSize:1, frequency:2, chCnt:3, br:4, sec:5.5, pps:6}");
}

TEST_F(SoundTest, RewindsStreams) {
    using enum MinaAudio::REWIND_STREAMING_RESULT;
    const auto music = MinaAudio::OpenOneshot(Tone(2, 1), true);
    EXPECT_EQ(music->RewindStreaming(true), Succeed_Initial);
    const int id = music->Play(1, 0.5, 1.5, false);
    Run(0.1);
    EXPECT_EQ(music->RewindStreaming(true), Succeed_Seek);
    Run(0.1);
    EXPECT_EQ(MinaAudio::GetSecTime(id), 0);
    EXPECT_EQ(music->Play(1, 0.5, 0, false), id);
    Run(0.9);
    EXPECT_LT(Level(0.5), 0.02);
    Run(1.2);  // past the end of the music
    EXPECT_EQ(music->RewindStreaming(true), Succeed_Open);
    EXPECT_GT(music->Handle(), id);
    EXPECT_EQ(music->RewindStreaming(false), Succeed_Open);
    EXPECT_EQ(MinaAudio::GetPlayCount(), 1);
    EXPECT_EQ(MinaAudio::OpenOneshot(Tone(2, 1), false)->RewindStreaming(true), Failed);
}

TEST_F(SoundTest, ReopensStreamThatFailedBefore) {
    const std::string file = File("late.a.bytes", "not whole yet");
    MinaAudio music;
    EXPECT_FALSE(music.Open(file, true));
    File("late.a.bytes", WriteVorbis(1, [](double) { return 0.f; }));
    EXPECT_EQ(music.RewindStreaming(true), MinaAudio::REWIND_STREAMING_RESULT::Succeed_Open);
    EXPECT_GE(music.Play(1, 0.5, 0, false), 0);
}

TEST_F(SoundTest, OneObjectOpensSeveralSoundsInTurn) {
    MinaAudio sound;
    EXPECT_FALSE(sound.Close());
    ASSERT_TRUE(sound.Open(Tone(0.5), true));
    const int stream = sound.Play(1, 0.5, 0, false);
    ASSERT_TRUE(sound.Open(Tone(2), false));
    EXPECT_FALSE(MinaAudio::IsValidPlay(stream, stream));
    EXPECT_GT(sound.Play(1, 0.5, 0, false), stream);
    EXPECT_TRUE(sound.Close());
    EXPECT_EQ(sound.Play(1, 0.5, 0, false), -1);
    EXPECT_EQ(MinaAudio::GetPlayCount(), 0);

    ASSERT_TRUE(sound.Open(Tone(0.5), true));
    sound.Play(1, 0.5, 0, false);
    Run(1);
    EXPECT_FALSE(sound.Close()) << "it had already ended";
    ASSERT_TRUE(sound.Open(Tone(0.5), false));
    MinaAudio::CloseAll();
    EXPECT_FALSE(sound.Close()) << "CloseAll has already closed it";
}

TEST_F(SoundTest, PlaysMusicOwnedByCaller) {
    BgmPlayer::Create("\\music\\new");
    EXPECT_EQ(BgmPlayer::GetPath("a.ogg", true), "/music/new/a.ogg");
    EXPECT_EQ(BgmPlayer::GetPath("a.ogg", false), "a.ogg");
    EXPECT_THROW(BgmPlayer::Create("other"), std::logic_error);
    BgmPlayer::Destroy();
    BgmPlayer::Create(testing::TempDir());

    const auto music = BgmPlayer::LoadAndPlayStreamingAudio(Tone(1), true, 0.7f);
    Run(1.5);
    EXPECT_EQ(BgmPlayer::Count(), 0);
    EXPECT_FLOAT_EQ(MinaAudio::GetVolume(music->Handle()), 0.7f);
}

// The game shows a popup when a sound error is logged, so these harmless cases mustn't log any.
TEST_F(SoundTest, LogsNoErrorsAfterInterruption) {
    const auto sound = MinaAudio::OpenOneshot(Tone(1), false);
    ASSERT_TRUE(BgmPlayer::Preload(Tone(2), true, false));
    MinaAudio::Reset();
    EXPECT_TRUE(BgmPlayer::Play(Tone(2), false, 1, true, false));
    EXPECT_GE(sound->Play(1, 0.5, 0, false), 0);
    BgmPlayer::TerminateMina();  // simulates going to the background and back
    BgmPlayer::InitMina();
    EXPECT_EQ(sound->Play(1, 0.5, 0, false), -1);
    EXPECT_EQ(log.lines, "");
}

TEST_F(SoundTest, RejectsAndLogsDamagedFiles) {
    const std::string good = WriteVorbis(1, [](double) { return 0.1f; });
    std::string scrambled = good;
    for (size_t i = 200; i < scrambled.size(); i += 50) scrambled[i] ^= 0x55;
    const std::string files[] = {"", "OggS", good.substr(0, 2000), scrambled,
                                 WriteVorbis(0.1, [](double) { return 0.f; }, 3)};
    for (const bool streaming : {false, true}) {
        std::vector<std::string> names{"/no.a.bytes",
                                       // This file once crashed the decoder.
                                       SOURCES "/tests/native/half_tables.a.bytes"};
        for (auto& file : files) names.push_back(File(fmt::format("broken{}.a.bytes", names.size()), file));
        for (auto& name : names) {
            log.lines.clear();
            EXPECT_FALSE(MinaAudio::OpenOneshot(name, streaming)) << name;
            EXPECT_TRUE(log.lines.starts_with("MINA_ERROR(mina_buffer_load_from_ov_")) << log.lines;
        }
    }
}

}
