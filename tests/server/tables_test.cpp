/*
 * Builds game tables from small source files and checks the rows and the error messages. The
 * fixture writes a checkout into a temporary directory, and WriteTables turns it into one JSON
 * text per sheet while it collects problems in `faults`. Other errors arrive as exceptions, which
 * FindErrors puts into the same string. The last test needs no files and passes finished tables
 * straight to CheckTables.
 */
#include "content/builder/tables/cells.h"
#include "content/builder/tables/checks.h"
#include "content/builder/tables/rows.h"

#include <fmt/core.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <fstream>

namespace velmorine::content {

const std::vector<Step> steps;

// A minimal source checkout, to which tests add files.
struct TablesTest : testing::Test {
    // Tests rely on these contents: the text with the code 5 takes the first row of localedata,
    // and the word "picture" gives a file size of 7 bytes.
    TablesTest() {
        Write("content/songs/group.json", R"({"members": [], "songs": [], "albums": []})");
        Write("assets/qv/data/b.json", R"({"config": [], "locale": [{"code": 5}], "popupLocale": []})");
        Write("assets/server/pictures/card/snow_maren.png", "picture");
    }
    ~TablesTest() override { std::filesystem::remove_all(root); }
    void Write(const std::string& file, const std::string& text) {
        std::filesystem::create_directories((root / file).parent_path());
        std::ofstream(root / file) << text;
    }
    // Builds all tables again on each call, so it sees files written since the last one. `faults`
    // then describes this build alone.
    nlohmann::json BuildTable(const std::string& sheet) {
        faults.clear();
        return nlohmann::json::parse(WriteTables(BuildContext(root, root / "assets"), faults)[sheet]);
    }
    std::string FindErrors(const std::string& file,
                           const std::string& text) {  // returns the errors while `file` contains `text`
        const BuildContext context(root, root / "assets");
        // The old text is written back afterwards, so that cases don't affect each other. A file
        // that didn't exist counts as empty and stays behind as an empty file.
        const std::string originalText = std::filesystem::exists(root / file) ? context.Read(file) : "";
        Write(file, text), faults.clear();
        // Some errors are collected and others thrown. An exception replaces what was collected,
        // and because it is caught here, the file is still restored.
        try {
            WriteTables(context, faults);
        } catch (const std::exception& error) { faults = error.what(); }
        Write(file, originalText);
        return faults;
    }
    const std::filesystem::path root = testing::TempDir() + "/checkout";
    std::string faults;
};

TEST_F(TablesTest, ConvertsRowsToTheGamesFormat) {
    // The word after a column's name selects the conversion: a language, a date or a file. The
    // three localeName columns become a single field that refers to a row of localedata.
    Write(
        "content/tables/albumdata.csv",
        "# Albums\ncode,localeName ko,localeName ja,localeName en,releaseAt date,imageSmall file,equipableSlot,x note\n"
        "1,별,星,A\\nstar,2026-03-01 18:00,card/snow maren,,said\n");
    Write("content/tables/musicdata.csv", "code,albumCode >albumdata,videoList,price\n3,1,007,2\n");
    // Row 0 of localedata is the text from the constructor, so the album's name is row 1.
    const auto album = BuildTable("albumdata").at(0), text = BuildTable("localedata").at(1),
               file = BuildTable("urls").at(0);
    EXPECT_EQ(faults, "");
    // The time in the table is in UTC+9: 18:00 on March 1 becomes 09:00 UTC in milliseconds.
    EXPECT_EQ(album.at("releaseAt"), 1'772'355'600'000);
    EXPECT_EQ(album.at("localeName"), text.at("code"));
    EXPECT_EQ(text.at("enUS"), "A\nstar");
    // The album refers to the picture by the code of its row in urls, stored as a string, hence
    // the dump.
    EXPECT_EQ(album.at("imageSmall"), file.at("code").dump());
    EXPECT_EQ(file.at("size"), 7);
    EXPECT_EQ(file.at("url").get<std::string>().find("{server}pictures/card/snow_maren.png?v="), 0);
    // Empty cells and columns whose name starts with x are left out of the row.
    EXPECT_FALSE(album.contains("equipableSlot") || album.contains("x"));
    // "007" must stay a string, as a number would lose its zeros. The keys are in alphabetical
    // order because nlohmann::json sorts them.
    EXPECT_EQ(BuildTable("musicdata").dump(), R"([{"albumCode":1,"code":3,"price":2,"videoList":"007"}])");

    const auto version = file.at("url");
    Write("assets/server/pictures/card/snow_maren.png", "another picture");
    EXPECT_NE(BuildTable("urls").at(0).at("url"), version) << "players must download the new picture";
}

TEST_F(TablesTest, ReportsInvalidCells) {
    // `fault` may be any part of the message, so a short one such as "price" only requires that
    // the column is named.
    const struct {
        const char *table, *fault;
    } cases[] = {
        {"code,albumCode >albumdata\n1,7\n", "albumCode: albumdata has no row 7"},
        {"code,localeName ko,localeName en\n1,별,Star\n", "localeName: this text is missing in \"ja\""},
        {"code,localeName >localedata\n1,6\n", "localeName: localedata has no row 6"},
        {"code,releaseAt date\n1,soon\n", "releaseAt: \"soon\" is not a date"},
        {"code,price\n1,much\n", "price"},
        {"code,prize\n1,3\n", "unknown column \"prize\""},
        {"code,price\n70000,3\n", "code"},
    };
    for (auto& [table, fault] : cases)
        EXPECT_NE(FindErrors("content/tables/musicdata.csv", table).find(fault), std::string::npos) << table << faults;
}

// The build must reject items that the server can't give. Otherwise, players would get an error instead of their
// reward.
TEST_F(TablesTest, RejectsItemsThatTheServerCannotGive) {
    Write("content/tables/extraresourcedata.csv", "code\n201\n208\n");
    Write("content/tables/providableitem.csv",
          "code,category,selectedCode\n2,2,\n12,12,\n14,14,\n27,27,\n1001,28,7\n1002,28,8\n2101,14,101\n3001,32,1\n");
    Write("content/tables/cardpackdata.csv", "code,category\n14,14\n101,14\n");
    // Item 1001 selects profile 7, which exists, and 1002 selects profile 8, which doesn't. A
    // schedule can therefore contain the first but not the second.
    Write("content/tables/profiledata.csv", "code\n7\n");
    const std::string missingGift = "no gift belongs to the icon 208",
                      unsupportedItem = "the server can't give the item ";
    // An empty fault means that the build accepts the row. What can be given depends on the table:
    // item 27 is valid in a schedule but not as an achievement, and item 3001 is valid in a store
    // package but not in a schedule.
    const struct {
        const char *sheet, *columns, *cells;
        std::string fault;
    } cases[] = {
        {"attendancedata", "days,icon1 gift", "12,201", ""},
        {"attendancedata", "days,icon1 gift", "12,208",
         "attendancedata 1: icon1: " + missingGift},  // reported once, not for every month
        {"comebackattendancedata", "icon gift", "208", "comebackattendancedata 1: icon: " + missingGift},
        {"scheduledata", "item >providableitem", "27", ""},
        {"scheduledata", "item >providableitem", "12", "scheduledata 1: item: " + unsupportedItem + "12"},
        {"scheduledata", "item >providableitem", "1001", ""},
        {"scheduledata", "item >providableitem", "1002", "scheduledata 1: item: " + unsupportedItem + "1002"},
        {"scheduledata", "item >providableitem", "3001", "scheduledata 1: item: " + unsupportedItem + "3001"},
        {"recommendstoredata", "packageItem >providableitem", R"("[{""p"":3001,""q"":7}]")", ""},
        {"achievementdata", "item >providableitem", "14", ""},  // sent as messages, which support fewer items
        {"achievementdata", "item >providableitem", "27", "achievementdata 1: item: " + unsupportedItem + "27"},
        {"achievementdata", "item >providableitem", "1001", "achievementdata 1: item: " + unsupportedItem + "1001"},
        {"achievementdata", "item >providableitem", "2101", "achievementdata 1: item: " + unsupportedItem + "2101"},
    };
    // Compares the whole text, so a case also fails if a fault is reported twice or another one
    // appears.
    for (auto& [sheet, columns, cells, fault] : cases)
        EXPECT_EQ(
            FindErrors(fmt::format("content/tables/{}.csv", sheet), fmt::format("code,{}\n1,{}\n", columns, cells)),
            fault.empty() ? "" : "\n  " + fault);
}

TEST_F(TablesTest, ReportsErrorsWithFileAndLine) {
    const std::string table = "content/tables/musicdata.csv", help = "content/help/guide.csv",
                      group = "content/songs/group.json";
    const std::tuple<std::string, const char*, std::string> cases[] = {
        {table, "code,price\n1,3\n\n1,4\n", table + ":4: the code 1 is used twice"},
        {table, "code,price\n1,3,4\n", table + ":2: this row has more cells than there are columns"},
        {table, "code,x note,y note\n1,Hello, friend\n", table + ":2: \" friend\" starts with a space"},
        {help, "page,what,place\n5,screen,lobby\n", "localedata 5: this number is already used in content/texts"},
        {help, "page,what,place\n7,screen,lobby\n7,screen,store\n", help + ":3: this page already has a screen"},
        {group, R"({"members": [] "songs": []})", group + ": "},
        {group, R"({"members": [], "songs": [{}], "albums": []})", group + ": "},
        {group, R"({"members": [], "albums": [], "songs": [{"code": 1, "file": "a", "title": {}},
                                                           {"code": 1, "file": "b", "title": {}}]})",
         group + ": musicdata 1 is listed twice"},
        {group, R"({"members": [], "songs": [], "albums": [{"code": 7, "name": {}, "songs": []},
                                                           {"code": 7, "name": {}, "songs": []}]})",
         group + ": albumdata 7 is listed twice"},
    };
    // Position 0 means that the message must begin with the file or sheet. The collected faults in
    // the other tests begin with a line break and two spaces instead.
    for (auto& [file, text, fault] : cases) EXPECT_EQ(FindErrors(file, text).find(fault), 0) << text << faults;
}

TEST_F(TablesTest, ReportsMissingPartsOfSongs) {
    const std::string entry = R"({"code": 9, "file": "boat", "title": {}})",
                      album = R"({"code": 1, "name": {}, "songs": ["boat"]})";
    // Each case leaves out one part that belongs to a song, or adds a row without a song. The
    // score file exists in all of them.
    const struct {
        std::string songs, albums;
        const char *rows, *fault;
    } cases[] = {
        {entry, album, "9,0\n", ""},
        {"", album, "", "\n  content/songs/boat.score: the song has no entry in content/songs/group.json"},
        {entry, album, "", "\n  musicdata 9: the song has no row in content/tables/music/musicdata.csv"},
        {entry, "", "9,0\n", "\n  musicdata 9: no album in content/songs/group.json contains the song"},
        {entry, album, "9,0\n8,1\n", "\n  musicdata 8: content/songs/group.json has no song with this code"},
    };
    Write("content/songs/boat.score", "");
    for (auto& [songs, albums, rows, fault] : cases) {
        Write("content/songs/group.json",
              R"({"members": [], "songs": [)" + songs + R"(], "albums": [)" + albums + "]}");
        Write("content/tables/musicdata.csv", std::string("code,orderIndex\n") + rows);
        const BuildContext context(root, root / "assets");
        // Hides the member of the same name. CheckSongs is called directly, so faults from other
        // checks can't get into the comparison.
        std::string faults;
        CheckSongs(context, ReadSheets(context), faults);
        EXPECT_EQ(faults, fault);
    }
}

TEST(TableChecks, ReportInconsistentTables) {
    const std::map<std::string, std::string> validTables = {
        {"artistdata", R"([{"code":0,"chartCode":0,"orderIndex":0},{"code":1,"chartCode":1,"orderIndex":1}])"},
        {"cardalbumchartdata", R"([{"code":0,"artistID":0},{"code":1,"artistID":1}])"},
        {"albumdata", R"([{"code":1,"equipableSlot":2}])"},
        {"carddata", R"([{"code":5,"artistID":1,"albumID":1,"growthType":1}])"},
        {"cardgradedata", R"([{"code":0,"gradeValue":1,"minGradeValue":0.5,"maxGradeValue":1.5,"maxLevel":2}])"},
        {"cardbalancedata", R"([{"code":7,"growthType":1,"level":1,"cardExp":10},
                                {"code":8,"growthType":1,"level":2,"cardAccrueExp":10}])"},
        {"helpdata", R"([{"code":0},{"code":2},{"code":7},{"code":12,"group":1}])"},
        {"rankingeventrewarddata", R"([{"code":1,"rewardCount1":30,"rewardCount4":5,"item":
            "[{\"p\":2,\"q\":30,\"b\":true},{\"p\":4,\"q\":9},{\"p\":10,\"q\":5,\"b\":true}]"}])"},
    };
    std::string faults;
    // The tables must pass unchanged. Otherwise, a fault found below might not come from the table
    // that the case replaces.
    CheckTables(validTables, faults);
    EXPECT_EQ(faults, "");
    // Each case replaces or adds one sheet. The fault may name a different sheet, because the
    // rules connect them: changing equipableSlot in albumdata takes away the place of card 5, so
    // carddata is reported. In cardbalancedata, the cardAccrueExp of level 2 has to match the
    // cardExp of 10 at level 1.
    const struct {
        const char *sheet, *rows, *fault;
    } cases[] = {
        {"artistdata", R"([{"code":1,"chartCode":1}])", "artistdata 1: codes must be 0"},
        {"cardalbumchartdata", R"([{"code":0},{"code":1}])", "cardalbumchartdata 1: "},
        {"albumdata", R"([{"code":1,"equipableSlot":1}])", "carddata 5: the album has no place"},
        {"carddata", R"([{"code":5,"artistID":1,"albumID":2,"growthType":1}])", "carddata 5: the artist or album"},
        {"carddata", R"([{"code":5,"artistID":1,"albumID":1,"growthType":2}])", "carddata 5: a grade is missing"},
        {"profiledata", R"([{"code":1,"artistID":1}])", "artistdata 1: she needs at least two cards"},
        {"cardgradedata", R"([{"code":0,"gradeValue":0.5,"minGradeValue":0.5,"maxGradeValue":1.5,"maxLevel":2}])",
         "cardgradedata 0: gradeValue"},
        {"cardbalancedata", R"([{"code":7,"growthType":1,"level":1,"cardExp":10}])", "cardbalancedata 7: cardExp"},
        {"cardbalancedata", R"([{"code":7,"growthType":1,"level":1,"cardExp":10},{"code":8,"growthType":1,"level":2}])",
         "cardbalancedata 8: cardAccrueExp"},
        {"benefitdata", R"([{"code":1,"cardID":4}])", "carddata 5: the card needs a row in benefitdata"},
        {"achievementdata", R"([{"code":1,"achievementLink":2,"value":10},{"code":2,"value":10}])",
         "achievementdata 1: the next step"},
        {"attendancedata", R"([{"code":0,"years":2026,"months":2,"days":1}])",
         "attendancedata: there is no row for day 2 of month 2"},
        {"attendanceeventdata", R"([{"code":3,"days":1}])",
         "attendanceeventdata 3: attendanceeventdaysdata has no row for day 1"},
        {"comebackattendancedata", R"([{"code":1}])", "comebackattendancedata 1: codes must be 0"},
        {"helpdata", R"([{"code":0},{"code":2},{"code":12}])", "helpdata 7: this entry is missing"},
        {"helpdata", R"([{"code":0},{"code":2},{"code":7},{"code":12,"group":2}])", "helpdata 0: groups must be"},
        {"leagueweeklyrewarddata", R"([{"code":1,"item":"[{\"p\":2,\"q\":30,\"b\":true}]","rewardCount1":20}])",
         "leagueweeklyrewarddata 1: the rewardCounts"},
        {"rankingeventrewarddata", R"([{"code":1,"rewardCount1":20}])", "rankingeventrewarddata 1: the rewardCounts"},
    };
    for (auto& [sheet, rows, fault] : cases) {
        // A new copy for each case keeps the changes from adding up.
        auto tables = validTables;
        tables[sheet] = rows, faults.clear();
        CheckTables(tables, faults);
        // Searches for the fault instead of comparing the whole text, since one change can break
        // several rules at once.
        EXPECT_NE(faults.find(fault), std::string::npos) << rows << faults;
    }
}

}
