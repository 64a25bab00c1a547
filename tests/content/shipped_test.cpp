/*
 * Tests the finished charts and sound files against rules of playability, musical sense and
 * loudness. FindShipped lists the files, ChartFile turns a chart's events into touches, and
 * Excerpt decodes a stretch of sound. Several tests also read the score from the source folder and
 * compare it with the chart. Score times count from the first bar, chart times include an empty
 * bar before it, and sound times are shifted by the chart's musicStart.
 */
#include "../../content/builder/songs/score.h"
#include "../../content/builder/sound/mix.h"
#include "../../content/builder/words.h"
#include "foundation/folders.h"
#include "native/chart/seq.h"
#include "native/chart/seq_context.h"
#include "native/read_uri.h"
#include "native/sound/sample_reader.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <set>

// Checks the charts and sounds that the builder has created.
namespace velmorine {

namespace fs = std::filesystem;

// Lists files directly in these folders, without subfolders, in no particular order. The ending is
// compared literally, so "_4.seq" finds boat_4.seq but not boat_14.seq.
static std::vector<fs::path> FindShipped(const std::string& ending) {
    std::vector<fs::path> paths;
    for (auto folder : {"songs", "sync", "new_bgm", "new_soundfx", "server/voices"})
        for (auto& entry : fs::directory_iterator(Folders::assets + folder))
            if (entry.path().string().ends_with(ending)) paths.push_back(entry.path());
    return paths;
}

// Part of a sound file. `length` is the length of the whole file. All times are in seconds.
struct Excerpt {
    std::vector<Frame> frames;
    double begin = 0, length = 0;

    // Moves the start back if the file would end too early: 20 s from 40 s on in a 50 s file begin
    // at 30 s. A file shorter than the excerpt is read from 0. If the file can't be opened, the
    // test fails but goes on with no frames and a length of 0.
    Excerpt(const fs::path& path, double start, double seconds) {
        std::string fault;
        const auto reader = OpenVorbis(ReadUri(path, 1 << 24).value_or(""), fault);
        EXPECT_TRUE(reader) << path << fault;
        if (!reader) return;
        length = double(reader->length) / 44100;
        begin = std::min(start, std::max(0.0, length - seconds));
        reader->Seek(int64_t(begin * 44100));
        frames.resize(size_t(seconds * 44100));
        // Cuts the buffer to the number of frames that were really read, so users must check the
        // size of frames rather than count on the requested duration.
        frames.resize(reader->Read(frames));
    }
};

struct Touch {  // one touch of a finger; all times are in seconds
    float start, end;
    // Both are equal for a tap. A long note that ends in another lane is a slide.
    int lane, lastLane;
};

// Turns the event list of a chart into touches. A plain note becomes one touch with equal start
// and end; a long note is one touch that its later events extend. Events above channel 12 are not
// notes but mark where the music starts.
struct ChartFile {
    SeqContext context;
    float musicStart = -1;  // start of the music in seconds; -1 if it never starts
    std::vector<Touch> touches;
    int plainNotes = 0;

    explicit ChartFile(const fs::path& path) {
        EXPECT_TRUE(context.OpenFromUri("file://" + path.string())) << path;
        // Lanes are numbered 0 to 12 in every chart, and easier charts use only some of them: a
        // step of 4 leaves 0, 4, 8 and 12, a step of 2 leaves seven lanes.
        const int laneStep = context.Info()->type == 113 ? 1 : context.Info()->type == 107 ? 2 : 4;
        // The long note that each hand began last. These point into touches, so that vector must
        // not reallocate while events are read.
        Touch* longNotes[2] = {};
        // There is at most one touch per event, so this reservation keeps the pointers in
        // longNotes valid.
        touches.reserve(size_t(context.Info()->eventCount));
        for (int i = 0; i < context.Info()->eventCount; i++) {
            const SEQEvent& event = *context.GetEvent(i);
            if (event.channelId > 12) {
                EXPECT_EQ(event.objectId, 1);
                musicStart = event.sec;
                continue;
            }
            EXPECT_EQ(event.channelId % laneStep, 0) << path << " at " << event.sec;
            // The tens digit of property is the hand, 1 or 2, and the units digit tells whether a
            // long note begins or goes on. For example, 22 continues the note of the second hand,
            // which has index 1. A plain note has property 0 and gives -1, which must not be used
            // as an index.
            const int hand = event.property / 10 - 1;
            if (event.property % 10 > 1) {  // continues or ends a long note
                // Every further event overwrites the end and last lane, so the values of the final
                // one remain.
                if (longNotes[hand]) longNotes[hand]->end = event.sec, longNotes[hand]->lastLane = event.channelId;
                else ADD_FAILURE() << path << ": no long note to continue at " << event.sec;
                continue;
            }
            touches.push_back({event.sec, event.sec, event.channelId, event.channelId});
            if (event.property == 0) plainNotes++;
            else longNotes[hand] = &touches.back();
        }
    }
};

// Keeps the seq library open while a test runs. Tests that create a ChartFile use this fixture,
// and their charts are destroyed before it closes the library.
struct ShippedCharts : testing::Test {
    ShippedCharts() { seq::seq_open(2, 2, 2); }
    ~ShippedCharts() override { seq::seq_close(); }
};

TEST_F(ShippedCharts, CanBePlayedWithTwoHands) {
    for (auto& path : FindShipped(".seq")) {
        SCOPED_TRACE(path);
        const ChartFile chart(path);
        const auto& touches = chart.touches;
        const int type = chart.context.Info()->type;
        // Also applies after long notes, counted from their end.
        const float tapAgain = type == 104 ? 0.3f : 0.165f;  // seconds until a hand can tap again
        ASSERT_GE(touches.size(), 4u);
        for (size_t i = 0; i < touches.size(); i++) {
            const Touch& touch = touches[i];
            // A touch is either a tap without duration or held for more than 0.2 s; nothing in
            // between is allowed.
            EXPECT_TRUE(touch.end == touch.start || touch.end > touch.start + 0.2f) << touch.start;
            int overlapCount = 0;
            for (size_t k = 0; k < touches.size(); k++) {
                const Touch& otherTouch = touches[k];
                // Keeps only touches that began no later than this one and whose hand isn't free
                // yet. With 0.3 s, a tap at 1.0 s counts for touches before 1.3 s. Of two touches
                // with the same start, each counts the other.
                if (k == i || otherTouch.start > touch.start || otherTouch.end + tapAgain <= touch.start) continue;
                overlapCount++;
                if (type == 104)
                    EXPECT_EQ(otherTouch.start, touch.start) << "on Easy, only notes that start together may overlap";
                // A finger may not land in the lane where the other touch ends.
                EXPECT_NE(otherTouch.lastLane, touch.lane) << touch.start;
            }
            // One other busy hand is fine, as the second hand plays this touch. Two would need a
            // third hand.
            EXPECT_LE(overlapCount, 1) << touch.start;
        }
        if (path.stem() == "sync") continue;
        EXPECT_GE(chart.plainNotes, type == 104 ? 60 : type == 107 ? 120 : 200);
        // Half the time of the last touch, measured from the start of the chart, including the
        // empty bar.
        const float middle = touches.back().start / 2;
        const auto notesBeforeMiddle =
            std::ranges::count_if(touches, [&](auto& touch) { return touch.start < middle; });
        EXPECT_LT(notesBeforeMiddle, std::ssize(touches) - notesBeforeMiddle) << "the second half must have more notes";
    }
}

// Reads a score from the source folder, not from the built assets. It also serves as the callback
// with which ReadScore loads other songs.
static std::string ReadSong(const std::string& name) {
    return ReadUri(SOURCES "/content/songs/" + name + ".score", 1 << 20).value_or("");
}

// Notes a semitone apart clash, so two melodic parts may only play them together for less than an eighth note.
TEST(ShippedSongs, HaveNoClashingMelodies) {
    // These charts only supply the names of the songs and aren't opened. Cutting at the last
    // underscore keeps the others: boat_harbour_4 becomes boat_harbour.
    for (auto& path : FindShipped("_4.seq")) {
        const std::string name = path.stem().string(), song = name.substr(0, name.rfind('_'));
        const content::Score score = content::ReadScore(ReadSong(song), ReadSong);
        // Holds the notes of the melodic parts already visited. A part is added after its own
        // check, so each pair of parts is compared once and no part with itself.
        std::vector<content::ScoreNote> earlierNotes;
        for (auto& part : score.parts) {
            if (part.kind != content::Part::Melody) continue;
            for (auto& note : part.notes)
                for (auto& otherNote : earlierNotes)
                    if (std::abs(note.pitch - otherNote.pitch) == 1)
                        EXPECT_LT(std::min(note.tick + note.length, otherNote.tick + otherNote.length) -
                                      std::max(note.tick, otherNote.tick),
                                  2 * content::ticksPerStep)
                            << song << ": " << part.name << " in bar " << note.tick / content::ticksPerBar + 1;
            earlierNotes.insert(earlierNotes.end(), part.notes.begin(), part.notes.end());
        }
    }
}

TEST_F(ShippedCharts, IncludeAllMelodyAccentsOnHard) {
    for (auto& path : FindShipped("_13.seq")) {
        const std::string name = path.stem().string();
        const content::Score score = content::ReadScore(ReadSong(name.substr(0, name.rfind('_'))), ReadSong);
        const ChartFile chart(path);
        // Four beats at the first tempo: at 120 beats per minute, the song starts after 2 s.
        const double songStart = 4 * 60 / score.tempos[0].beatsPerMinute;  // in seconds; charts start with an empty bar
        for (auto& section : score.sections) {
            // The first word names the part whose accents players tap in this section. Sections
            // without taps have nothing to check.
            const std::vector<std::string> taps = content::SplitWords(section.taps);
            if (taps.empty()) continue;
            for (auto& note : score.FindPart(taps[0])->notes) {
                // Division rounds towards zero, so a note shortly before the section would also
                // get bar 0. That is why the condition below compares the ticks as well.
                const int measure = (note.tick - section.tick) / content::ticksPerBar;
                if (!note.isAccent || note.tick < section.tick || measure >= section.bars) continue;
                const double time = songStart + score.ToSeconds(note.tick);
                // Allows 20 ms for the rounding of times between score and chart.
                const auto isAtThatTime = [time](auto& touch) { return std::abs(touch.start - time) < 0.02; };
                EXPECT_TRUE(std::ranges::any_of(chart.touches, isAtThatTime))
                    << name << ": " << section.name << ", bar " << measure + 1;
            }
        }
    }
}

// Evenly spaced notes get dull, so Normal and Hard charts must not have long runs of them.
TEST_F(ShippedCharts, HaveNoLongEvenRhythmsExceptOnEasy) {
    for (auto& path : FindShipped(".seq")) {
        const ChartFile chart(path);
        const int type = chart.context.Info()->type;
        if (type == 104 || path.stem() == "sync") continue;
        float previousStart = 0, previousGap = 0;  // seconds
        // Moves to the previous note whenever the gap changes by more than 20 ms. For notes at 1,
        // 1.5, 2 s and so on, the first gap of 0.5 s puts it at 1 s, and with a limit of 5 s the
        // note at 6 s is reported.
        float evenStart = 0;                       // when the current run of evenly spaced notes started
        for (auto& touch : chart.touches) {
            const float gap = touch.start - previousStart;
            // Leaves previousStart as it is, so the next gap is still measured from the first of
            // the two taps.
            if (gap < 0.01f) continue;  // both hands tap at once, which counts as one note
            if (std::abs(gap - previousGap) > 0.02f) evenStart = previousStart;
            previousStart = touch.start, previousGap = gap;
            if (previousStart - evenStart < (type == 107 ? 7 : 5)) continue;
            ADD_FAILURE() << path << " has evenly spaced notes from " << evenStart << " s on";
            // One report per chart is enough, since the same run would fail again at each further
            // note.
            break;
        }
    }
}

// Sections before a chorus must not have noticeably more notes per second than that chorus. Notes of the first chorus
// that a later one repeats should stay in the same lanes, so that players can learn them.
TEST_F(ShippedCharts, HaveTheirClimaxInTheChorusAndRepeatIt) {
    for (auto& path : FindShipped(".seq")) {
        const std::string name = path.stem().string(), song = name.substr(0, name.rfind('_'));
        if (name == "sync") continue;
        SCOPED_TRACE(name);
        const content::Score score = content::ReadScore(ReadSong(song), ReadSong);
        const ChartFile chart(path);
        const auto isMoving = [](auto& touch) { return touch.lane != touch.lastLane; };
        EXPECT_GT(std::ranges::count_if(chart.touches, isMoving), 0) << "the chart has no slide";

        const double songStart = 4 * 60 / score.tempos[0].beatsPerMinute;  // in seconds; charts start with an empty bar
        double chorusDensity = 0;                                          // notes per second in the next chorus
        std::vector<std::set<std::pair<int, int>>> choruses;               // each note as {hundredth of a second, lane}
        // The times of the notes without their lanes, in the same order as choruses.
        std::vector<std::set<int>> rhythms;
        // Runs backwards so that the density of the following chorus is known when an earlier
        // section is checked. Sections after the last chorus find a density of 0 and are skipped.
        for (auto section = score.sections.rbegin(); section != score.sections.rend(); ++section) {
            // Both borders lie 20 ms early, so a note on the first beat isn't counted in the
            // section before because of rounding.
            const double start = songStart + score.ToSeconds(section->tick) - 0.02;
            const double end = songStart + score.ToSeconds(section->tick + section->bars * content::ticksPerBar) - 0.02;
            std::set<std::pair<int, int>> lanes;
            std::set<int> rhythm;
            int count = 0;
            for (auto& touch : chart.touches)
                if (touch.start >= start && touch.start < end) {
                    // Counted from the start of the section, which makes the notes of different
                    // choruses comparable.
                    const int hundredths = int((touch.start - start) * 100);
                    lanes.emplace(hundredths, touch.lane), rhythm.insert(hundredths), count++;
                }
            const bool isChorus = section->name.starts_with("chorus");
            // Up to 5 % more notes per second than in the chorus are tolerated.
            if (chorusDensity > 0 && !isChorus) EXPECT_LE(count / (end - start), 1.05 * chorusDensity) << section->name;
            if (isChorus) chorusDensity = count / (end - start), choruses.push_back(lanes), rhythms.push_back(rhythm);
        }
        // Because of the backward order, the last element is the first chorus. With three
        // choruses, i = 0 is chorus 3 and i = 1 is chorus 2.
        for (size_t i = 0; i + 1 < choruses.size(); i++) {
            int repeatedNotes = 0, sameLane = 0;
            // Only moments that occur in both choruses count, so a varied rhythm does no harm. Of
            // 20 such notes, at least 17 must be in the same lane.
            for (auto& [hundredths, lane] : choruses.back())
                if (rhythms[i].contains(hundredths))
                    repeatedNotes++, sameLane += choruses[i].contains({hundredths, lane});
            EXPECT_GE(sameLane, 0.85 * repeatedNotes) << "notes in the same lanes as in chorus " << choruses.size() - i;
        }
    }
}

// A note is due 0.1 s after its time in the chart. Averaged over many notes, the music must have its strongest attack
// within 10 ms of that moment.
TEST_F(ShippedCharts, MatchTheBeatOfTheMusic) {
    for (auto& path : FindShipped(".seq")) {
        SCOPED_TRACE(path);
        const ChartFile chart(path);
        const std::string name = path.stem().string();
        // The chart "sync" has no underscore, so its whole name is kept and leads to sync.a.bytes.
        const Excerpt song(path.parent_path() / (name.substr(0, name.rfind('_')) + ".a.bytes"), 40, 20);
        ASSERT_GE(chart.musicStart, 0);
        // The chart must end before the music does, but more than a second after the last touch.
        EXPECT_LT(chart.context.Info()->secLength, chart.musicStart + song.length);
        EXPECT_GT(chart.context.Info()->secLength, chart.touches.back().end + 1);

        const auto attackAt = [&](double delay) {  // treble energy just after the notes, relative to just before them
            // Starting from 1 avoids a division by zero in silence. If no touch falls into the
            // excerpt, the ratio is 1 and the check for 1.5 fails.
            double energyBefore = 1, energyAfter = 1;
            for (auto& touch : chart.touches) {
                // Converts chart time to a position in the excerpt. A touch at 52 s with music
                // from 2 s and an excerpt from 40 s is due 10.1 s into it.
                const auto sample = int64_t((touch.start + 0.1 - chart.musicStart - song.begin + delay) * 44100);
                // The loop reads 10 ms on either side, and one more sample before that for the
                // first difference, hence 442.
                if (sample < 442 || sample + 441 >= std::ssize(song.frames)) continue;
                for (int64_t i = -441; i < 441; i++) {
                    // Differences between neighbouring samples favour high frequencies, so a
                    // sustained bass hardly affects the result.
                    const Frame* frame = &song.frames[size_t(sample + i)];
                    (i < 0 ? energyBefore : energyAfter) += std::pow(frame->left - frame[-1].left, 2);
                }
            }
            return energyAfter / energyBefore;
        };
        double strongestAttack = 0, strongestDelay = 1;
        // Tries shifts of up to 60 ms in steps of 4 ms. Of these, only -8, -4, 0, 4 and 8 pass the
        // check below.
        for (int delay = -60; delay <= 60; delay += 4)
            if (const double attack = attackAt(delay / 1000.0); attack > strongestAttack)
                strongestAttack = attack, strongestDelay = delay / 1000.0;
        EXPECT_NEAR(strongestDelay, 0, 0.01);
        EXPECT_GT(strongestAttack, 1.5);
    }
}

// Around 2 kHz, the tap sounds must stand out from the song.
TEST_F(ShippedCharts, HaveAudibleTapSounds) {
    constexpr float effectVolume = 0.2f;  // SoundFx::INGAME_SE_VOLUME
    // At 44100 samples per second, these are 50 ms and 100 ms.
    constexpr int64_t samplesFromTap = 2205, samplesBeforeTap = 4410;
    // Takes a copy, because the filter changes the sound. The 100 ms before the tap give the
    // filter time to settle and aren't measured. The tiny initial sum keeps the ratio and its
    // logarithm finite in silence.
    const auto powerNear2kHz = [](content::Sound sound) {
        content::ApplyFilters(sound, content::Filter::BandPass(2000, 1.4));
        double sum = 1e-9;
        for (int64_t i = samplesBeforeTap; i < samplesBeforeTap + samplesFromTap; i++)
            sum += std::pow(sound.left[i], 2);
        return sum;
    };
    for (auto& path : FindShipped(".seq")) {
        if (path.stem() == "sync") continue;  // the calibration needs a clearly audible beat instead
        const ChartFile chart(path);
        const std::string name = path.stem().string();
        const Excerpt song(path.parent_path() / (name.substr(0, name.rfind('_')) + ".a.bytes"), 60, 30);
        for (auto judgement : {"good", "perfect", "s_perfect"}) {
            SCOPED_TRACE(name + ": " + judgement);
            const Excerpt tapSound(Folders::assets + "new_soundfx/live_" + judgement + "_judgment.a.bytes", 0, 1);
            std::vector<double> levelRises;
            for (auto& touch : chart.touches) {
                const auto start =
                    int64_t((touch.start + 0.1 - chart.musicStart - song.begin) * 44100) - samplesBeforeTap;
                // Skips touches whose 150 ms window isn't entirely inside the excerpt.
                if (start < 0 || start + samplesBeforeTap + samplesFromTap > std::ssize(song.frames)) continue;
                content::Sound songSound, soundWithTap;
                // Uses the left channel for both sides. The samples keep their raw scale, which
                // cancels out in the ratio.
                for (int64_t i = 0; i < samplesBeforeTap + samplesFromTap; i++)
                    songSound.left.push_back(float(song.frames[start + i].left));
                soundWithTap.left = songSound.left, soundWithTap.right = songSound.right = songSound.left;
                // A tap sound shorter than 50 ms just ends early.
                for (int64_t i = 0; i < std::min(samplesFromTap, std::ssize(tapSound.frames)); i++)
                    soundWithTap.left[samplesBeforeTap + i] += effectVolume * float(tapSound.frames[i].left);
                // The rise in decibels caused by the tap: 3 dB is about twice the power.
                levelRises.push_back(10 * std::log10(powerNear2kHz(soundWithTap) / powerNear2kHz(songSound)));
            }
            ASSERT_GE(levelRises.size(), 4u);
            // Puts the median in the middle without sorting everything. A few loud moments in the
            // song therefore don't fail the test.
            std::ranges::nth_element(levelRises, levelRises.begin() + std::ssize(levelRises) / 2);
            EXPECT_GT(levelRises[levelRises.size() / 2], 3) << "dB: at the notes, the song is too loud around 2 kHz";
        }
    }
}

TEST(ShippedSounds, HaveTheRightLoudness) {
    for (auto& path : FindShipped(".a.bytes")) {
        SCOPED_TRACE(path);
        // Takes 12 s to 17 s of a long file, the last 5 s of a medium one and the whole of a
        // shorter one.
        const Excerpt excerpt(path, 12, 5);
        ASSERT_GT(excerpt.length, 0.05);
        content::Sound sound;
        // Scales 16-bit samples to the range from -1 to 1, in which the peak below must stay just
        // under full scale.
        for (auto& frame : excerpt.frames)
            sound.left.push_back(float(frame.left) / 32768), sound.right.push_back(float(frame.right) / 32768);
        EXPECT_LT(content::PeakLevel(sound), 0.999);
        // Anything longer than 10 s counts as music. Tap sounds are told apart by the start of
        // their file name and may be louder than other effects.
        const bool isMusic = excerpt.length > 10, isTapSound = path.filename().string().starts_with("live_");
        const double loudness = isMusic ? content::Loudness(sound) : content::MaxLoudness(sound);
        EXPECT_GT(loudness, isMusic ? -23 : isTapSound ? -21 : -33);
        EXPECT_LT(loudness, isMusic ? -12 : isTapSound ? -10 : -15);
    }
}

}
