/*
 * Checks how references to media turn into URLs, local file paths, versions and download sizes. A
 * reference is either a URL or the code of a row in the URLs table, and the fixture opens that
 * table with the single row 34. Replacing the rows takes two steps, first Open for the table and
 * then URLsControl::Open, as in the fixture and in the size test.
 */
#include "basic/asset_path_control.h"

#include "basic/fresh_device.h"
#include "basic/locale_control.h"
#include "basic/urls_control.h"
#include "foundation/file/storage.h"

namespace velmorine {

struct AssetPathControlTest : FreshDevice {
    AssetPathControlTest() {
        URLs file;
        file.code64 = 34, file.url = "https://cdn/album/a.png?v=7", file.size = 500, file.isExist = true;
        Open<URLs>({file});
        URLsControl::Open();
    }
    // Runs before the destructor of FreshDevice, so URLsControl closes while its table is still
    // there.
    ~AssetPathControlTest() override {
        URLsControl::Close();
        WWWFile::DownloadPath::ClearShared();
    }
};

TEST_F(AssetPathControlTest, FindsFileByReference) {
    const auto folder = AssetPathControl::PATH_FOLDER_IMAGE_ALBUM;
    // The row for 34 supplies the URL and the version, which is the query after the question mark.
    // The local name comes only from the folder, "12" and "_l"; the remote name a.png plays no
    // part in it.
    const auto byCode = AssetPathControl::ToImagePath("34", folder, "12", "_l");
    EXPECT_EQ(byCode.Url(), "https://cdn/album/a.png?v=7");
    EXPECT_EQ(byCode.FilePath(), Folders::persistent + "qv/image/album/12_l.i.bytes");
    EXPECT_EQ(byCode.Version(), "v=7");
    EXPECT_TRUE(byCode.Shared());
    EXPECT_FALSE(AssetPathControl::IsMissing(byCode));

    const auto byUrl = AssetPathControl::ToSeqPath("https://cdn/5.seq", AssetPathControl::PATH_FOLDER_SEQ, "5", "_7");
    EXPECT_EQ(byUrl.Url(), "https://cdn/5.seq");
    EXPECT_EQ(byUrl.FilePath(), Folders::persistent + "qv/seq/5_7.seq");
    EXPECT_EQ(byUrl.Version(), std::nullopt);
    EXPECT_EQ(AssetPathControl::ToSoundPath("34", folder, "", "").FilePath(), "");

    for (auto* reference : {"35", ""}) {
        const auto missing = AssetPathControl::ToImagePath(reference, folder, "12", "");
        EXPECT_TRUE(AssetPathControl::IsMissing(missing));
        // The top-level domain .invalid is reserved and never resolves, so such a URL can't reach
        // a real server, and its query still tells which reference was missing.
        EXPECT_EQ(missing.Url(), "http://missing.velmorine.invalid/unknwon/data.i.bytes?url=" + std::string(reference));
    }
}

TEST_F(AssetPathControlTest, CountsSizeOfEachFileOnce) {
    URLs missingFile;
    missingFile.code64 = 36, missingFile.url = "https://cdn/gone", missingFile.size = 1000;
    // The row 34 is copied into the argument before Open replaces the table that it comes from.
    Open<URLs>({*URLsControl::Find(34), missingFile});
    URLsControl::Open();
    const auto path = [](const char* url) { return WWWFile::DownloadPath(WWWFile::TYPE::Bytes, url); };
    // 34 and its URL are the same file and count once, 35 and the last URL have no row, and 36 has
    // a row but isn't marked as existing. That leaves 500 rather than 1500 or more.
    EXPECT_EQ(URLsControl::GetFileSize({path("34"), path("https://cdn/album/a.png?v=7"), path("34"), path("35"),
                                        path("36"), path("https://cdn/unknown")}),
              500);
}

TEST_F(AssetPathControlTest, PicksMediaInCurrentLanguage) {
    using enum Language;
    for (auto [language, reference, suffix] :
         {std::tuple{Korean, "1", "_kr"}, {Japanese, "2", "_jp"}, {English, "3", "_us"}, {None, "3", "_us"}}) {
        LocaleControl::SetLanguageBuiltInType(language);
        EXPECT_EQ(AssetPathControl::SelectByLanguage("1", "2", "3"), reference);
        EXPECT_STREQ(AssetPathControl::LanguageSuffix(), suffix);
    }
}

TEST_F(AssetPathControlTest, NamesVariantsOfPngImages) {
    for (auto [url, variant] : {std::pair{"http://x/y.png", "http://x/y_kr.png"},
                                {"https://x/y.png?v=1.2", "https://x/y_kr.png?v=1.2"},
                                {"34", "https://cdn/album/a_kr.png?v=7"},
                                {"http://x.png/y", ""},
                                {"http://x/y.jpg", ""},
                                {"35", ""}})
        EXPECT_EQ(AssetPathControl::ConvertImageURL(url, "kr"), variant) << url;
}

TEST_F(AssetPathControlTest, EmptiesOnlySongFolder) {
    AssetPathControl::EmptySoundDirectory();  // must not fail if the folder doesn't exist yet
    const std::string song = AssetPathControl::PATH_FOLDER_SOUND + "1.a.bytes";
    // Both files have the same name, so only the folder can decide which one is deleted.
    const std::string preview = AssetPathControl::PATH_FOLDER_SOUND_PREVIEW + "1.a.bytes";
    for (auto& file : {song, preview}) io::Storage::WriteAllText(file, "sound");
    AssetPathControl::EmptySoundDirectory();
    EXPECT_FALSE(io::Storage::Exists(song));
    EXPECT_TRUE(io::Storage::Exists(preview));
}

}
