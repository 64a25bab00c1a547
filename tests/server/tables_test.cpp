#include "content/builder/tables/cells.h"
#include "content/builder/tables/rows.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <fstream>

namespace velmorine::content {

const std::vector<Step> steps;

// A checkout with one album, and whatever else a test writes.
struct TablesTest : testing::Test {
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
    nlohmann::json Make(const std::string& sheet) {
        faults.clear();
        return nlohmann::json::parse(WriteTables(Plan(root, root / "assets"), faults)[sheet]);
    }
    const std::filesystem::path root = testing::TempDir() + "/checkout";
    std::string faults;
};

TEST_F(TablesTest, BecomeWhatTheGameReads) {
    Write(
        "content/tables/albumdata.csv",
        "# Albums\ncode,localeName ko,localeName ja,localeName en,releaseAt date,imageSmall file,equipableSlot,x note\n"
        "1,별,星,A\\nstar,2026-03-01 18:00,card/snow maren,,said\n");
    Write("content/tables/musicdata.csv", "code,albumCode >albumdata,videoList,price\n3,1,007,2\n");
    const auto album = Make("albumdata").at(0), text = Make("localedata").at(1), file = Make("urls").at(0);
    EXPECT_EQ(faults, "");
    EXPECT_EQ(album.at("releaseAt"), 1'772'355'600'000);
    EXPECT_EQ(album.at("localeName"), text.at("code"));
    EXPECT_EQ(text.at("enUS"), "A\nstar");
    EXPECT_EQ(album.at("imageSmall"), file.at("code").dump());
    EXPECT_EQ(file.at("size"), 7);
    EXPECT_EQ(file.at("url").get<std::string>().find("{server}pictures/card/snow_maren.png?v="), 0);
    EXPECT_FALSE(album.contains("equipableSlot") || album.contains("x"));
    EXPECT_EQ(Make("musicdata").dump(), R"([{"albumCode":1,"code":3,"price":2,"videoList":"007"}])");

    const auto version = file.at("url");
    Write("assets/server/pictures/card/snow_maren.png", "another picture");
    EXPECT_NE(Make("urls").at(0).at("url"), version) << "so that players download it anew";
}

TEST_F(TablesTest, SayWhatIsWrong) {
    const struct {
        const char *table, *fault;
    } cases[] = {
        {"code,albumCode >albumdata\n1,7\n", "albumCode: albumdata has no row 7"},
        {"code,localeName ko,localeName en\n1,별,Star\n", "localeName: this text is missing in \"ja\""},
        {"code,localeName >localedata\n1,6\n", "localeName: localedata has no row 6"},
        {"code,releaseAt date\n1,soon\n", "releaseAt: \"soon\" is no date"},
        {"code,price\n1,much\n", "price"},
        {"code,prize\n1,3\n", "rows have no \"prize\""},
        {"code,price\n70000,3\n", "code"},
    };
    for (auto& [table, fault] : cases) {
        Write("content/tables/musicdata.csv", table);
        Make("musicdata");
        EXPECT_NE(faults.find(fault), std::string::npos) << table << faults;
    }
}

}
