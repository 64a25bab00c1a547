/*
 * Measures how long it takes to open an inventory of 2000 cards and then to filter and sort it.
 * OpenTables() fills the game's tables once with generated rows. LoadPlayerCards() supplies the
 * player's cards and units anew before each measurement, and their values are chosen so that they
 * refer to rows that exist in those tables.
 */
#include "records/storage/storage.h"
#include "state/cards/inventory_control.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <tuple>

namespace velmorine {

using benchmark::State;
using network::Storage;

// 9 * 30 * 4 = 1080 card designs.
constexpr int memberCount = 9, albumCount = 30, cardDesignCount = memberCount * albumCount * 4, ownedCardCount = 2000;

template <class T> static std::vector<T> MakeRows(int count, auto setFields) {
    std::vector<T> rows(count);
    // The code is set first and equals the row's position, so other rows can refer to it by a
    // plain number.
    for (int i = 0; i < count; ++i) rows[i].code = i, setFields(rows[i], i);
    return rows;
}
template <class T> static void FillTable(int count, auto setFields) {
    Storage<int16_t, T>::Open(MakeRows<T>(count, setFields), "Asset");
}

static void OpenTables() {
    FillTable<ArtistData>(memberCount, [](auto& row, int i) { row.index = i; });
    FillTable<AlbumData>(albumCount, [](auto& row, int) { row.equipableSlot = memberCount; });
    FillTable<ThemeData>(12, [](auto&, int) {});
    FillTable<CardGradeData>(
        6, [](auto& row, int i) { row.minGradeValue = i, row.maxGradeValue = i + 1, row.gradeValue = i + 1; });
    // One row for each combination of 2 growth types, 6 grades and 30 levels. Row 17, for example,
    // has growth type 1, grade 8 % 6 = 2 and level 17 / 12 + 1 = 2.
    FillTable<CardBalanceData>(2 * 6 * 30, [](auto& row, int i) {
        row.growthType = i % 2, row.grade = CardGrade(i / 2 % 6), row.level = i / 12 + 1;
    });
    // Artist and album together repeat after 9 * 30 = 270 rows, so each pair has four designs.
    FillTable<CardData>(cardDesignCount, [](auto& row, int i) {
        row.artist = i % memberCount, row.album = i / memberCount % albumCount, row.theme = i % 12,
        row.growthType = i % 2;
        row.attribute = i % 3;
    });
    ArtistDataWrapper::Open(), AlbumDataWrapper::Open(), ThemeDataWrapper::Open(), CardGradeDataWrapper::Open();
    CardBalanceDataWrapper::Open(), CardDataWrapper::Open();
}

static void LoadPlayerCards() {
    std::vector<CardEntity> cards;
    // Steps of 7 reach all 1080 designs before one repeats. As 7 is odd and 1080 even,
    // `growthType` agrees with the design's: card 155 gets design 1085 % 1080 = 5, and both
    // numbers are odd.
    for (int i = 0; i < ownedCardCount; ++i)
        cards.push_back({.objectId = i + 1,
                         .card = int16_t(i * 7 % cardDesignCount),
                         .grade = CardGrade(i % 6),
                         .level = i % 30 + 1,
                         .energy = i % 97,
                         .score = i % 89,
                         .isEquip = i % 8 == 0,
                         .growthType = int16_t(i % 2)});
    std::vector<UnitEntity> units;
    // The units use the cards 1 to 5 and 90 to 94, which all exist because object IDs run from 1
    // to 2000.
    for (int i = 0; i < 5; ++i) units.push_back({.objectId = i + 1, .unitNo = i, .cardID0 = i + 1, .cardID4 = i + 90});
    Storage<int64_t, CardEntity>::Open(std::move(cards));
    Storage<int64_t, UnitEntity>::Open(std::move(units));
}

// Selects the cards of one attribute and sorts them by grade, level and other values.
static CardList FilterAndSort() {
    CardList cards;
    for (const CardRef& card : InventoryControl::CardMap)
        if (!card->IsBenefit() && card->Attribute() == 1) cards.push_back(card);
    // Sorts in descending order. The object ID comes last and differs for each card, so the result
    // doesn't depend on the original order.
    std::ranges::sort(cards, std::greater(), [](const CardRef& card) {
        return std::tuple(card->Grade(), card->Level(), card->StatSummary(), card->AlbumReleaseTime(),
                          card->ObjectId());
    });
    return cards;
}

static void OpenSortAndFilter2000Cards(State& state) {  // should take at most 5 ms
    OpenTables();
    for (auto _ : state) {
        state.PauseTiming();
        // Closing and loading again isn't timed. It makes every Open() start from the beginning.
        InventoryControl::Close();
        LoadPlayerCards();
        state.ResumeTiming();
        InventoryControl::Open();
        benchmark::DoNotOptimize(FilterAndSort());
    }
    // Guards against a fast result that comes from an empty or incomplete inventory.
    if (InventoryControl::CardCount() != ownedCardCount || FilterAndSort().empty())
        state.SkipWithError("cards are missing");
    InventoryControl::Close();
    network::DisposeMap::DisposeAll();
}
BENCHMARK(OpenSortAndFilter2000Cards)->Unit(benchmark::kMillisecond);

}

BENCHMARK_MAIN();
