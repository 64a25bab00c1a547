/*
 * Plays generated sounds through a simulated device and checks what can be heard, which positions
 * and states are reported, and what gets logged. Run() lets time pass, after which the tests look
 * at the level of the latest output or ask for the state of a playback by its id. Many tests
 * compare decoded sounds with streams: the former are buffers that can play several times at once,
 * while a stream is tied to a single playback. Background music and its volume rules are covered
 * through BgmPlayer.
 */
#include "native/sound_test.h"

namespace velmorine {

// Plays three minutes of audio on a device that consumes it in blocks of 23 ms.
TEST_F(SoundTest, ReportsAudiblePosition) {
    // Ten seconds longer than the test needs, so the song doesn't end on the way.
    const auto silence = WriteVorbis(190, [](double) { return 0.f; }, 1, 22050);
    const auto song = MinaAudio::OpenOneshot(WriteFile("long.a.bytes", silence), false);
    constexpr double bufferSec = 1024 / 44100.0;
    const int id = song->Play(1, 0.5, 0, false);
    double previousPosition = 0, largestError = 0;
    for (double bufferStart = now; playedFrames.size() < 180 * 44100;) {
        now = bufferStart += bufferSec;
        MinaAudio::Update();
        // The position is read three times within a block. It must keep moving between updates: if
        // it stood still, it would be 21 ms behind at 0.9 of a block, far more than the 5 ms
        // allowed below.
        for (const double elapsedSec : {0.0, bufferSec * 0.4, bufferSec * 0.9}) {
            now = bufferStart + elapsedSec;
            const double position = MinaAudio::GetSecTime(id);
            EXPECT_GE(position, previousPosition);
            previousPosition = position;
            // The expected position is the time of all frames played so far plus the time since
            // the block began.
            largestError = std::max(largestError,
                                    std::abs(position - static_cast<double>(playedFrames.size()) / 44100 - elapsedSec));
        }
    }
    EXPECT_LT(largestError, 0.005);
}

TEST_F(SoundTest, SeeksPausesAndLoops) {
    for (const bool isStreaming : {false, true}) {
        const auto sound =
            MinaAudio::OpenOneshot(WriteTone(2, 1), isStreaming);  // the sound is silent in its first half
        ASSERT_TRUE(sound);
        EXPECT_FLOAT_EQ(sound->Info().secTimeLength, 2);
        const int id = sound->Play(1, 0.5, 0, true);
        Run(0.9);
        EXPECT_LT(PeakLevel(0.5), 0.02);
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 0.9, 0.005);
        EXPECT_TRUE(MinaAudio::SetSecTime(id, 1.5));
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 1.5, 0.001);
        // The position goes from 1.5 to 1.8 s, in the audible half. The tone has a peak of 0.5 at
        // full volume.
        Run(0.3);
        EXPECT_NEAR(PeakLevel(0.2), 0.5, 0.05);

        EXPECT_TRUE(MinaAudio::Pause(id));
        EXPECT_EQ(MinaAudio::GetState(id), MinaAudio::MINA_STATE_PAUSED);
        Run(1);
        EXPECT_LT(PeakLevel(0.5), 0.001);
        const float pausedPosition = MinaAudio::GetSecTime(id);
        // A negative time moves to the start. The second target brings the position back to 1.8 s,
        // which the checks after Resume() depend on.
        for (const float targetSec : {-1.f, pausedPosition}) {
            MinaAudio::SetSecTime(id, targetSec);
            EXPECT_FLOAT_EQ(MinaAudio::GetSecTime(id), std::max(targetSec, 0.f));
        }
        EXPECT_TRUE(MinaAudio::Resume(id));
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 1.8, 0.005);
        Run(0.7);  // past the end, to 0.5 s of the next loop
        EXPECT_NEAR(MinaAudio::GetSecTime(id), 0.5, 0.005);
        EXPECT_LT(PeakLevel(0.3), 0.02);
        // From 0.5 to 1.3 s, so the last 0.2 s are in the audible half again.
        Run(0.8);
        EXPECT_NEAR(PeakLevel(0.2), 0.5, 0.05);
        EXPECT_TRUE(MinaAudio::Stop(id));
        Run(0.1);
        EXPECT_NE(MinaAudio::GetState(id), MinaAudio::MINA_STATE_PLAYING);
        EXPECT_LT(PeakLevel(0.05), 0.001);
    }
}

TEST_F(SoundTest, ContinuesOnAnotherDevice) {
    const auto sound = MinaAudio::OpenOneshot(WriteTone(3, 0, 1), false);
    // One playback is on the left at half volume. The other starts at second 1 and is paused at
    // once, so its position must still be 1 at the end.
    const int playingId = sound->Play(0.5, 0, 0, false), pausedId = sound->Play(1, 0.5, 1, false);
    MinaAudio::Pause(pausedId);
    MinaAudio::SetMasterVolume(0.4f);
    Run(0.5);
    // Moves both playbacks to another device. Position, pan, volumes and the paused state must
    // survive this.
    MinaAudio::mina_restore();
    Run(0.5);
    EXPECT_NEAR(MinaAudio::GetSecTime(playingId), 1, 0.005);
    // Tone, playback and master volume multiply: 0.5 * 0.5 * 0.4 = 0.1.
    EXPECT_NEAR(PeakLevel(0.2), 0.1, 0.02);
    EXPECT_LT(PeakLevel(0.2, &Frame::right), 0.02);
    EXPECT_EQ(MinaAudio::GetState(pausedId), MinaAudio::MINA_STATE_PAUSED);
    EXPECT_NEAR(MinaAudio::GetSecTime(pausedId), 1, 0.001);
}

TEST_F(SoundTest, AppliesVolumeAndPan) {
    const auto sound = MinaAudio::OpenOneshot(WriteTone(3, 0, 1), false);
    const int id = sound->Play(0.5, 0, 0, false);
    Run(0.2);
    // The tone's 0.5 times the volume of 0.5, all of it on the left because the pan is 0. With pan
    // 1 and full volume, 0.5 is expected on the right.
    EXPECT_NEAR(PeakLevel(0.1), 0.25, 0.03);
    EXPECT_LT(PeakLevel(0.1, &Frame::right), 0.02);
    MinaAudio::SetPanning(id, 1);
    MinaAudio::SetVolume(id, 1);
    Run(0.2);
    EXPECT_LT(PeakLevel(0.1), 0.02);
    EXPECT_NEAR(PeakLevel(0.1, &Frame::right), 0.5, 0.05);
}

TEST_F(SoundTest, FreesEndedPlaybacksWithoutErrors) {
    const auto sound = MinaAudio::OpenOneshot(WriteTone(0.5), false);
    const int firstId = sound->Play(0.01f, 0.5, 0, false);
    // Together with the first playback, this takes all 32 places. The next one gets -1, and
    // nothing is logged.
    for (int i = 1; i < 32; ++i) EXPECT_GT(sound->Play(0.01f, 0.5, 0, false), firstId);
    EXPECT_EQ(sound->Play(1, 0.5, 0, false), -1);
    EXPECT_EQ(MinaAudio::QueryIdleCount(), 0);
    Run(1);
    EXPECT_EQ(MinaAudio::QueryIdleCount(), 32);

    const std::string file = WriteTone(0.5);
    // This playback has no object that could close it, so it must free its place by itself when it
    // ends.
    const int voiceId = MinaAudio::OpenAndPlayOneshotStreaming(file, 1, 0.5, 0);
    EXPECT_GT(voiceId, firstId);
    EXPECT_EQ(MinaAudio::GetState(voiceId), MinaAudio::MINA_STATE_PLAYING);
    EXPECT_TRUE(MinaAudio::IsValidPlay(voiceId, MinaAudio::GetUniqueKey(voiceId)));
    Run(1);
    EXPECT_EQ(MinaAudio::GetPlayCount(), 0);
    // An id that has ended is answered with an error code, false or 0. As the log check below
    // shows, using it isn't treated as an error.
    EXPECT_EQ(MinaAudio::GetState(voiceId), MinaAudio::MINA_ERR_PLAY_NOT_PLAYING);
    EXPECT_FALSE(MinaAudio::IsValidPlay(voiceId, voiceId));
    EXPECT_FALSE(MinaAudio::Pause(voiceId));
    EXPECT_EQ(MinaAudio::GetSecTime(voiceId), 0);
    EXPECT_EQ(log.lines, "");
}

TEST_F(SoundTest, LowersMusicDuringVoices) {
    const std::string music = WriteTone(60);
    BgmPlayer::Create(testing::TempDir());
    // Only the part after the last slash, because the player was created with the folder.
    const std::string name = music.substr(music.rfind('/') + 1);
    ASSERT_TRUE(BgmPlayer::Preload(name, true, true));
    Run(0.1);
    EXPECT_EQ(BgmPlayer::Count(), 1);  // preloaded music isn't removed
    const int id = BgmPlayer::PlaySingle(name, true, 0.7f, true)->Handle();
    // The same music is already playing, so the running playback is returned and the volume of 0.2
    // is ignored.
    EXPECT_EQ(BgmPlayer::PlaySingle(name, true, 0.2f, true)->Handle(), id);
    EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.7f);

    // StackVolume() saves the current volume before it's lowered, and PopVolume() further down
    // brings it back.
    const auto startVoice = [] { BgmPlayer::StackVolume(false), BgmPlayer::SetVolume(0.4f, false); };
    const auto setMusicEnabled = [](bool isOn) { BgmPlayer::isBGM = isOn, BgmPlayer::SetVolume(0.7f, true); };
    auto firstReduction = std::make_unique<BgmPlayer::VolumeReduction>(0.4f);
    {
        const BgmPlayer::VolumeReduction secondReduction(0.4f);
        // The first reduction ends while the second is still active, so the music must stay low.
        // Only the end of the last one restores 0.7.
        firstReduction.reset();
        EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.4f);
    }
    EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.7f);

    for (const bool isVoiceFirst : {false, true}) {  // whether the voice starts before the player mutes the music
        if (isVoiceFirst) startVoice();
        setMusicEnabled(false);
        if (!isVoiceFirst) startVoice();
        EXPECT_EQ(MinaAudio::GetVolume(id), 0);
        setMusicEnabled(true);
        // The player asks for 0.7 when the music is switched on again, but the voice is still
        // speaking, so 0.4 applies.
        EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.4f);
        setMusicEnabled(false);
        // The voice ends while the music is muted. That mustn't make it audible, but the next time
        // it's switched on, it's back at 0.7.
        BgmPlayer::PopVolume(false);
        EXPECT_EQ(MinaAudio::GetVolume(id), 0);
        setMusicEnabled(true);
        EXPECT_FLOAT_EQ(MinaAudio::GetVolume(id), 0.7f);
    }

    BgmPlayer::TerminateMina();  // simulates going to the background and back
    BgmPlayer::InitMina();
    // The player remembers its music over the shutdown and starts it as a new playback.
    EXPECT_NE(BgmPlayer::PlaySaveBgm(0.7f)->Handle(), id);
    const int unloopedId = BgmPlayer::Play(WriteTone(0.5), false, 1, false, false)->Handle();
    EXPECT_EQ(BgmPlayer::Count(), 2);
    Run(1);
    // Music that isn't looped is removed once it has ended, and the looped one stays.
    EXPECT_EQ(BgmPlayer::Count(), 1);
    EXPECT_GT(unloopedId, id);
}

TEST_F(SoundTest, ClosesDecodedSoundsWithoutStoppingStreams) {
    const auto sound = MinaAudio::OpenOneshot(WriteTone(3), false), music = MinaAudio::OpenOneshot(WriteTone(3), true);
    const int id = sound->Play(0.1f, 0.5, 0, false), musicId = music->Play(0.1f, 0.5, 0, false);
    EXPECT_EQ(MinaAudio::GetPlayType(id), MinaAudio::MINA_TYPE_PLAY);
    EXPECT_EQ(MinaAudio::GetPlayIdToBufferId(id), sound->Handle());
    EXPECT_EQ(MinaAudio::GetPlayType(musicId), MinaAudio::MINA_TYPE_STREAMING);
    // A stream has no decoded buffer, so there's no valid buffer id for it.
    EXPECT_LT(MinaAudio::GetPlayIdToBufferId(musicId), 0);
    EXPECT_EQ(MinaAudio::StopPCMAll(), 1);
    EXPECT_NE(MinaAudio::GetState(id), MinaAudio::MINA_STATE_PLAYING);
    // StopPCMAll() ends the playbacks but keeps the buffer, so the sound can be played again.
    // CloseAll() below removes the buffer too.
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
    const auto music = MinaAudio::OpenOneshot(WriteTone(2, 1), true);
    // Nothing has been played yet, so the stream is still at its start.
    EXPECT_EQ(music->RewindStreaming(true), Succeed_Initial);
    const int id = music->Play(1, 0.5, 1.5, false);
    Run(0.1);
    EXPECT_EQ(music->RewindStreaming(true), Succeed_Seek);
    Run(0.1);
    // After rewinding, the stream waits at 0 although time passes. Play() then continues with the
    // same id.
    EXPECT_EQ(MinaAudio::GetSecTime(id), 0);
    EXPECT_EQ(music->Play(1, 0.5, 0, false), id);
    Run(0.9);
    // The file is silent in its first second, which shows that playback really began at the start
    // and not at 1.5 s.
    EXPECT_LT(PeakLevel(0.5), 0.02);
    Run(1.2);  // past the end of the music
    // The old playback has ended after 2.1 s and can't be moved back, so the file is opened again
    // and gets a new id.
    EXPECT_EQ(music->RewindStreaming(true), Succeed_Open);
    EXPECT_GT(music->Handle(), id);
    EXPECT_EQ(music->RewindStreaming(false), Succeed_Open);
    // Opening the stream again closes the one before, so only one is left.
    EXPECT_EQ(MinaAudio::GetPlayCount(), 1);
    // Only streams can be rewound, not decoded sounds.
    EXPECT_EQ(MinaAudio::OpenOneshot(WriteTone(2, 1), false)->RewindStreaming(true), Failed);
}

TEST_F(SoundTest, ReopensStreamThatFailedBefore) {
    const std::string file = WriteFile("late.a.bytes", "not whole yet");
    MinaAudio music;
    EXPECT_FALSE(music.Open(file, true));
    WriteFile("late.a.bytes", WriteVorbis(1, [](double) { return 0.f; }));
    // The object keeps the path of the failed attempt, so rewinding can open the file now that
    // it's complete.
    EXPECT_EQ(music.RewindStreaming(true), MinaAudio::REWIND_STREAMING_RESULT::Succeed_Open);
    EXPECT_GE(music.Play(1, 0.5, 0, false), 0);
}

TEST_F(SoundTest, OneObjectOpensSeveralSoundsInTurn) {
    MinaAudio sound;
    EXPECT_FALSE(sound.Close());
    ASSERT_TRUE(sound.Open(WriteTone(0.5), true));
    const int streamId = sound.Play(1, 0.5, 0, false);
    ASSERT_TRUE(sound.Open(WriteTone(2), false));
    // Opening another sound closes the previous one, including its running stream.
    EXPECT_FALSE(MinaAudio::IsValidPlay(streamId, streamId));
    EXPECT_GT(sound.Play(1, 0.5, 0, false), streamId);
    EXPECT_TRUE(sound.Close());
    EXPECT_EQ(sound.Play(1, 0.5, 0, false), -1);
    EXPECT_EQ(MinaAudio::GetPlayCount(), 0);

    ASSERT_TRUE(sound.Open(WriteTone(0.5), true));
    sound.Play(1, 0.5, 0, false);
    Run(1);
    EXPECT_FALSE(sound.Close()) << "it had already ended";
    ASSERT_TRUE(sound.Open(WriteTone(0.5), false));
    MinaAudio::CloseAll();
    EXPECT_FALSE(sound.Close()) << "CloseAll has already closed it";
}

TEST_F(SoundTest, PlaysMusicOwnedByCaller) {
    BgmPlayer::Create("\\music\\new");
    // Backslashes become slashes, and the folder is put in front only if the second argument is
    // true.
    EXPECT_EQ(BgmPlayer::GetPath("a.ogg", true), "/music/new/a.ogg");
    EXPECT_EQ(BgmPlayer::GetPath("a.ogg", false), "a.ogg");
    // There can be one player at a time. It has to be destroyed before another folder can be set.
    EXPECT_THROW(BgmPlayer::Create("other"), std::logic_error);
    BgmPlayer::Destroy();
    BgmPlayer::Create(testing::TempDir());

    const auto music = BgmPlayer::LoadAndPlayStreamingAudio(WriteTone(1), true, 0.7f);
    Run(1.5);
    // The player doesn't count this music, as it belongs to the caller. It's looped, so it still
    // has a volume after 1.5 s.
    EXPECT_EQ(BgmPlayer::Count(), 0);
    EXPECT_FLOAT_EQ(MinaAudio::GetVolume(music->Handle()), 0.7f);
}

// The game shows a popup when a sound error is logged, so these harmless cases mustn't log any.
TEST_F(SoundTest, LogsNoErrorsAfterInterruption) {
    const auto sound = MinaAudio::OpenOneshot(WriteTone(1), false);
    ASSERT_TRUE(BgmPlayer::Preload(WriteTone(2), true, false));
    MinaAudio::Reset();
    EXPECT_TRUE(BgmPlayer::Play(WriteTone(2), false, 1, true, false));
    // A sound that was opened before Reset() can still be played. After a full shutdown it can't,
    // and Play() returns -1 without logging anything.
    EXPECT_GE(sound->Play(1, 0.5, 0, false), 0);
    BgmPlayer::TerminateMina();  // simulates going to the background and back
    BgmPlayer::InitMina();
    EXPECT_EQ(sound->Play(1, 0.5, 0, false), -1);
    EXPECT_EQ(log.lines, "");
}

TEST_F(SoundTest, RejectsAndLogsDamagedFiles) {
    const std::string validFile = WriteVorbis(1, [](double) { return 0.1f; });
    std::string damagedFile = validFile;
    // The first 200 bytes stay intact, so the file looks valid at its beginning.
    for (size_t i = 200; i < damagedFile.size(); i += 50) damagedFile[i] ^= 0x55;
    // Empty, just the signature, cut off, damaged, and an intact file with three channels, which
    // isn't supported.
    const std::string files[] = {"", "OggS", validFile.substr(0, 2000), damagedFile,
                                 WriteVorbis(0.1, [](double) { return 0.f; }, 3)};
    for (const bool isStreaming : {false, true}) {
        std::vector<std::string> names{"/no.a.bytes",
                                       // This file once crashed the decoder.
                                       SOURCES "/tests/native/half_tables.a.bytes"};
        // The number of names so far makes each file name unique, from broken2 to broken6.
        for (auto& file : files) names.push_back(WriteFile(fmt::format("broken{}.a.bytes", names.size()), file));
        for (auto& name : names) {
            log.lines.clear();
            EXPECT_FALSE(MinaAudio::OpenOneshot(name, isStreaming)) << name;
            // The compared text stops before the end of the function's name, so it fits both ways
            // of loading.
            EXPECT_TRUE(log.lines.starts_with("MINA_ERROR(mina_buffer_load_from_ov_")) << log.lines;
        }
    }
}

}
