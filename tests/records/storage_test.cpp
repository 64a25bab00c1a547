/*
 * Runs keyed tables of songs, cards and records through opening, lookup, change, iteration and
 * disposal. The tables are used through static calls, so their content belongs to the type and
 * would outlive a test. DisposeMap is the link between them: an opened table can be closed from
 * there, alone with its tag's group or with everything else. The fixture relies on this to give
 * each test closed tables.
 */
#include "records/storage/storage.h"

#include "records/asset/music.h"
#include "records/entity/cards.h"
#include "records/entity/records.h"

#include <gtest/gtest.h>

namespace velmorine::network {

using Songs = Storage<int16_t, MusicData>;
using Cards = Storage<int64_t, CardEntity>;
using Records = Storage<int16_t, Record>;

// The index tells rows with equal codes apart: Rows({7, 3, 7, 5}) gives the two rows with code 7
// the albums 0 and 2, so a test can see which one was kept.
static std::vector<MusicData> Rows(std::vector<int16_t> codes) {  // `album` is the index of the row
    std::vector<MusicData> rows(codes.size());
    for (size_t i = 0; i < codes.size(); ++i) rows[i].code = codes[i], rows[i].album = i;
    return rows;
}

static std::vector<int16_t> Codes() {
    std::vector<int16_t> codes;
    for (int16_t code : Songs::Keys()) codes.push_back(code);
    return codes;
}

struct StorageTest : testing::Test {
    // A table left open here would break tests that start by expecting NOT OPENED.
    void TearDown() override { DisposeMap::DisposeAll(); }
};

TEST_F(StorageTest, KeepsOrderAndFirstRowOfEachKey) {
    Songs::Open(Rows({7, 3, 7, 5}));
    EXPECT_EQ(Codes(), (std::vector<int16_t>{7, 3, 5}));
    EXPECT_EQ(Songs::Find(7)->album, 0);
    EXPECT_EQ(Songs::Find(4), nullptr);
    MusicData* last = Songs::Find(5);

    EXPECT_TRUE(Songs::Remove(3));
    EXPECT_FALSE(Songs::Remove(3));
    // A key that is removed and added again goes to the end, not back to its old place between 7
    // and 5.
    Songs::Add(3, {});
    EXPECT_EQ(Codes(), (std::vector<int16_t>{7, 5, 3}));
    EXPECT_EQ(Songs::Find(5), last);  // the row hasn't moved in memory
    EXPECT_EQ(Songs::Last()->Previous()->Key(), 5);
    EXPECT_EQ(Songs::First()->Next()->Next()->Next(), nullptr);
    // Each removal takes the current first row; the last one has to reset both ends of the list.
    for (int16_t code : {7, 5, 3}) EXPECT_TRUE(Songs::Remove(code));
    EXPECT_EQ(Songs::First(), nullptr);
    EXPECT_EQ(Songs::Last(), nullptr);

    Songs::Open({});
    EXPECT_TRUE(Songs::IsOpened());
    EXPECT_EQ(Songs::Count(), 0u);
}

static std::string CatchError(auto call) {
    try {
        call();
    } catch (const std::exception& error) { return error.what(); }
    return "";
}

TEST_F(StorageTest, ErrorsDescribeFailedCall) {
    EXPECT_EQ(CatchError([] { Songs::Find(5); }), "Storage<short, MusicData>.Find(5) FAILED: NOT OPENED");
    // The text shows the underlying type of int64_t, which is long on 64-bit Linux but not on
    // every platform.
    EXPECT_EQ(CatchError([] { Cards::Remove(5); }), "Storage<long, CardEntity>.Remove(5) FAILED: NOT OPENED");
    // Unlike Find, these calls accept a closed table, and Clear doesn't open it.
    EXPECT_EQ(Songs::TryFind(5), nullptr);
    EXPECT_EQ(Codes().size(), 0u);
    Songs::Clear();
    EXPECT_FALSE(Songs::IsOpened());

    Songs::Open(Rows({5}));
    // The rejected row has album 1 and the stored one album 0, so the lookup below shows that the
    // failed call replaced nothing.
    const std::string error = CatchError([] { Songs::Add(5, Rows({5, 5})[1]); });
    EXPECT_TRUE(error.starts_with("Storage<short, MusicData>.Add(5, {\n  \"code\": 5,")) << error;
    EXPECT_NE(error.find("}) FAILED: DUPLICATE:{\n"), std::string::npos) << error;
    EXPECT_EQ(Songs::Find(5)->album, 0);
    EXPECT_EQ(Songs::Count(), 1u);
}

TEST_F(StorageTest, DisposesGroupsTogether) {
    Songs::Open({}, "Account");
    Songs::Open({}, "Asset");  // moves the table to another group
    Cards::Open({}, "Account");
    Records::Open({});
    EXPECT_TRUE(DisposeMap::DisposeAllByTag("Account"));
    EXPECT_FALSE(DisposeMap::DisposeAllByTag("Account"));
    EXPECT_FALSE(Cards::IsOpened());
    EXPECT_TRUE(Songs::IsOpened());
    EXPECT_TRUE(Records::IsOpened());
    // Clearing leaves the table in its group, so disposing "Asset" still finds something to close.
    Songs::Clear();
    EXPECT_TRUE(DisposeMap::DisposeAllByTag("Asset"));
    EXPECT_FALSE(Songs::IsOpened());
}

TEST_F(StorageTest, ClosesGroupEvenIfOneObjectFails) {
    struct : IDisposable {
        void Dispose() override { throw std::runtime_error("no"); }
    } failingObject;
    // The object is local and gone when TearDown runs, so the map mustn't refer to it by then,
    // although its Dispose threw.
    DisposeMap::AddObject("Asset", failingObject);
    Songs::Open({}, "Asset");
    EXPECT_EQ(CatchError([] { DisposeMap::DisposeAllByTag("Asset"); }), "no");
    EXPECT_FALSE(Songs::IsOpened());
}

TEST_F(StorageTest, IterationKeepsItsOriginalRows) {
    const auto values = Songs::Values();  // must work, although it is created before the table is opened
    Songs::Open(Rows({1, 2, 3}));
    std::vector<int> positions;
    // The loop removes the row it stands on and then replaces the whole table, yet still reads
    // albums 0, 1 and 2. The rows must therefore stay alive until the iteration ends.
    for (MusicData& song : values) {
        if (song.code == 1) Songs::Remove(1);
        if (song.code == 2) Songs::Open(Rows({9}));
        positions.push_back(song.album);
    }
    EXPECT_EQ(positions, (std::vector<int>{0, 1, 2}));
    EXPECT_EQ(Codes(), std::vector<int16_t>{9});
}

}
