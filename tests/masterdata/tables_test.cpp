/*
 * Fills data tables with a few hand-made rows and checks what the wrappers built on them return.
 * The rows go in through Open(rows) first and the wrapper is opened after that, because its
 * entries come from those rows. A test that opens a wrapper closes it again, since the wrappers
 * are reached through static calls and their content isn't tied to a fixture.
 */
#include "basic/fresh_device.h"
#include "basic/locale_control.h"
#include "masterdata/asset_control.h"
#include "masterdata/tables/artists.h"
#include "masterdata/tables/extra_resources.h"
#include "masterdata/tables/user_levels.h"

namespace velmorine {

struct TablesTest : FreshDevice {};

struct TestArtist {
    // Throws for code 9, so the table has one row that can't become an artist. It must leave that
    // row out and keep the others.
    explicit TestArtist(const ArtistData& data) : data(data) {
        if (data.code == 9) throw std::runtime_error("broken");
    }
    // Refers to the row instead of copying it, so the row must outlive this object.
    const ArtistData& data;
    bool IsDisplayed(DateTime) const { return data.height > 0; }
};
class TestArtistTable : public TableView<ArtistData, TestArtist> {};

TEST_F(TablesTest, ShowsValidRowsInOrder) {
    std::vector<ArtistData> rows(5);
    const int codes[] = {4, 9, 2, 3, 1}, indexes[] = {2, 0, 1, 1, 0};
    // Only the last row, code 1, gets height 0. It's valid but not displayed.
    for (int i = 0; i < 5; ++i) rows[i].code = codes[i], rows[i].index = indexes[i], rows[i].height = i < 4;
    Open(rows);
    TestArtistTable::Open();
    std::string allCodes, displayedCodes;
    for (auto& artist : TestArtistTable::Map()) allCodes += std::to_string(artist.data.code);
    for (auto* artist : TestArtistTable::DisplayList()) displayedCodes += std::to_string(artist->data.code);
    EXPECT_EQ(allCodes, "4231");
    // Sorted by index: codes 2 and 3 share index 1 and keep their row order, then comes code 4
    // with index 2.
    EXPECT_EQ(displayedCodes, "234");
    EXPECT_TRUE(TestArtistTable::GetData(1) && !TestArtistTable::GetData(9));
    TestArtistTable::Close();
    EXPECT_TRUE(!TestArtistTable::GetData(1) && TestArtistTable::DisplayList().empty());
}

TEST_F(TablesTest, FindsArtistMediaInPlayersLanguage) {
    ArtistData row;
    row.code = 4;
    row.normalResultVoiceURLKR = "http://x/k?v=1", row.normalResultVoiceURLJP = "http://x/j?v=1";
    Open(std::vector{row});
    ArtistDataWrapper::Open();
    const Artist& artist = *ArtistDataWrapper::GetData(4);
    LocaleControl::SetLanguageBuiltInType(Language::Japanese);
    EXPECT_TRUE(artist.NormalResultVoiceURL().FilePath().ends_with("qv/sound/result_voice/4_jp_n.a.bytes"));
    LocaleControl::SetLanguageBuiltInType(Language::Korean);
    EXPECT_EQ(artist.NormalResultVoiceURL().Url(), "http://x/k?v=1");
    ArtistDataWrapper::Close();
}

TEST_F(TablesTest, ParsesColoursOfArtists) {
    // Digits of the short forms count twice, so #f0f means #FF00FF, and a fourth digit is the
    // alpha. Names ignore case. Text that isn't a colour gives transparent black.
    const std::pair<const char*, host::Color> cases[] = {
        {"#FF0000", {1, 0, 0, 1}}, {"#f0f", {1, 0, 1, 1}},    {"#0F00", {0, 1, 0, 0}},
        {"red", {1, 0, 0, 1}},     {"White", {1, 1, 1, 1}},   {"pink", host::Color32{255, 192, 203}},
        {"", {0, 0, 0, 0}},        {"#GG0000", {0, 0, 0, 0}}, {"#F", {0, 0, 0, 0}},
        {"#", {0, 0, 0, 0}},       {"haze", {0, 0, 0, 0}},    {"grey", host::Color32{128, 128, 128}},
    };
    for (auto& [text, color] : cases) {
        ArtistData row;
        row.colorCode = text;
        EXPECT_EQ(Artist(row).ColorCode(), color) << text;
    }
}

TEST_F(TablesTest, StoresExtraResourcesInRightFolders) {
    // The code decides the folder and the file ending. Codes 1000 and 1101 have a URL but no
    // folder, and 1302 has no URL, so their paths must be empty.
    const struct {
        int16_t code;
        const char *url, *file;
    } cases[] = {
        {999, "http://x/a?v=1", "image/icon/999.i.bytes"},       {1000, "http://x/b?v=1", ""},
        {1004, "http://x/c?v=1", "image/autoSync/1004.i.bytes"}, {1101, "http://x/d?v=1", ""},
        {1201, "http://x/e?v=1", "image/banner/1201.i.bytes"},   {1302, "", ""},
        {1310, "http://x/f?v=1", "sound/1310_g.a.bytes"},        {1400, "http://x/g?v=1", "image/ingame/1400.i.bytes"},
        {1500, "http://x/h?v=1", "image/icon/1500.i.bytes"}};
    std::vector<ExtraResourceData> rows;
    for (auto& [code, url, file] : cases) {
        ExtraResourceData row;
        row.code = code, row.url = url;
        rows.push_back(row);
    }
    Open(rows);
    ExtraResourceDataWrapper::Open();
    for (auto& [code, url, file] : cases) {
        const std::string path = ExtraResourceDataWrapper::GetPath(code).FilePath();
        EXPECT_TRUE(*file ? path.ends_with(file) : path.empty()) << code << " " << path;
    }
    ExtraResourceDataWrapper::Close();
}

TEST_F(TablesTest, CountsCardsInPackage) {
    std::vector<ProvidableItemData> items(3);
    const ItemCategory kinds[] = {ItemCategory::CardPackS, ItemCategory::CardPackMaterial, ItemCategory::FreeRuby};
    for (int i = 0; i < 3; ++i) items[i].code64 = i + 1, items[i].category = kinds[i];
    Open(items);
    const auto package =
        PackageItem::Read(R"([{"p": 1, "q": 10, "b": 1}, {"p": 2, "q": 5, "b": 0}, {"p": 3, "q": 100, "b": 20}])");
    EXPECT_EQ(package.at(2).Quantity(), 120);
    // Only the first item counts, with 10 + 1 cards. The 5 of the material pack and the 120 rubies
    // are left out.
    EXPECT_EQ(AssetControl::GetCardQuantity(package), 11);
    EXPECT_EQ(AssetControl::GetItemCategory(7), ItemCategory::None);
}

}
