/*
 * Reads scores written as text and checks the resulting notes, timing and error messages. One test
 * reads a two-section score and compares pitches, starts and lengths in sixteenths with values
 * worked out by hand. The other appends a faulty line to a valid header and expects the exact
 * message.
 */
#include "../../content/builder/songs/score.h"

#include <gtest/gtest.h>

namespace velmorine::content {

// Reads a score that stands on its own: the callback for loading another score throws, so a test
// would fail if the text referred to one.
static Score ReadNotes(const std::string& text) {
    return ReadScore(text, [](const std::string&) -> std::string { throw std::runtime_error("no other score"); });
}

// Writes each note as start:pitch-length, with times in steps instead of ticks. The part must
// exist, because the result of FindPart is used unchecked.
static std::string FormatPitches(const Score& score, const std::string& part) {
    std::string text;
    for (auto& note : score.FindPart(part)->notes)
        text += std::to_string(note.tick / ticksPerStep) + ":" + std::to_string(note.pitch) + "-" +
                std::to_string(note.length / ticksPerStep) + " ";
    return text;
}

TEST(Score, ProducesTheWrittenNotes) {
    const Score score = ReadNotes(R"(
tempo 120
transpose 2
part chords keys 0 around 60 notes 3
part melody lead 0
part melody low 0
part chords pad 0 around 69 notes 3
part bass bass 33

section one 2
    chords  C G7,Am
    lead    c5:4 d:2 ~e _:4 f#4 | -:8 bb:8
    low     below lead
    keys    x------- x---------------
    pad     x---------------
    bass    1-----5- 1-----<-x-------
section two like one
    tempo   60
    bass    .
)");
    // Transposed up by two semitones, the chords are D, A7 and Bm.
    EXPECT_EQ(FormatPitches(score, "lead").substr(0, 47), "0:74-4 4:76-2 6:78-2 12:68-12 24:72-8 32:74-4 3");
    // In the lead above, c5 is 72 and becomes 74. The note e keeps the length 2 of the d before
    // it, and _ is a rest from 8 to 12. The tie lengthens f# from 4 to 12 across the bar line. The
    // low part gets 69, the A of the D chord, below the lead's 74.
    EXPECT_EQ(FormatPitches(score, "low").substr(0, 14), "0:69-4 4:69-2 ");
    // Eight characters fill the first bar, so each lasts two sixteenths; in the second bar, each
    // of the 16 lasts one. 1 and 5 give D and A (38 and 45). At 22, < gives 34, a semitone below
    // the B at 24. The dot silences section two.
    EXPECT_EQ(FormatPitches(score, "bass"), "0:38-12 12:45-4 16:33-6 22:34-2 24:35-8 ");
    EXPECT_TRUE(score.FindPart("lead")->notes[2].isSlurred);
    const auto& keys = score.FindPart("keys")->notes;  // when the chord changes, its notes move only a little
    ASSERT_GE(keys.size(), 12u);
    // Each chord has three notes, so i - 3 is the same voice in the chord before.
    for (size_t i = 3; i < 12; i++) EXPECT_LE(std::abs(keys[i].pitch - keys[i - 3].pitch), 4) << i;
    const auto& pad = score.FindPart("pad")->notes;  // the pad avoids notes that would clash with the melody
    ASSERT_GE(pad.size(), 4u);
    // Two notes sound together only if the earlier end comes after the later start. Notes that
    // merely touch are therefore allowed.
    for (auto& padNote : pad)
        for (auto& leadNote : score.FindPart("lead")->notes)
            if (std::abs(padNote.pitch - leadNote.pitch) == 1)
                EXPECT_LE(std::min(padNote.tick + padNote.length, leadNote.tick + leadNote.length),
                          std::max(padNote.tick, leadNote.tick))
                    << padNote.tick;
    // Two bars are 8 beats: 4 s at tempo 120, then 8 s at tempo 60.
    EXPECT_DOUBLE_EQ(score.ToSeconds(score.length), 4 + 8);
}

TEST(Score, ReportsErrorsWithTheirLocation) {
    const std::string header = "part melody lead 0\npart drum kick kick\nsection one 1\n";
    for (auto [line, fault] : std::map<std::string, std::string>{
             {" lead c5:4 | d:12", "section one: lead: bar 1 ends after 4 of 16 sixteenths"},
             {" lead c5:8", "section one: lead: 8 sixteenths instead of 1 × 16"},
             {" lead h5:16", "section one: lead: invalid note h5:16"},
             {" lead copy", "section one: lead: a value is missing"},
             {" kick x..", "section one: kick: 'x..' must have 1, 2, 4, 8 or 16 characters"},
             {" chords Cmajor", "section one: unknown chord Cmajor"},
             {" groove rock", "section one: there is no groove rock"},
             {"groove rock\n kikc x", "groove rock: there is no part kikc"},
             {"section two like three", "line 4: there is no section three"},
             {"part bass bass 33 pan 1 volume 2", "part bass: option volume is unknown or has no value"},
             {"part bass bass 33 pan 1 level", "part bass: option level is unknown or has no value"},
         })
        try {
            ReadNotes(header + line);
            ADD_FAILURE() << line;
        } catch (const std::runtime_error& error) { EXPECT_EQ(error.what(), fault); }
}

}
