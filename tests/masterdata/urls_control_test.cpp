/*
 * Loads files by a numeric code that a table row turns into a URL and a version, next to downloads
 * by plain URL. The requests of a group are started together, and their results are read after
 * Run().
 */
#include "basic/urls_control.h"

#include "engine_ext/content_server.h"
#include "records/storage/storage.h"

namespace velmorine {

using UrlsControlTest = ContentTest;

TEST_F(UrlsControlTest, LoadsFilesByCode) {
    using Table = network::Storage<int64_t, URLs>;
    using WWWFile::TYPE;
    URLs availableFile, missingFile;
    availableFile.code64 = 34, availableFile.url = Url("/text/new"), availableFile.version = "2",
    availableFile.isExist = true;
    // This row doesn't set isExist, and loading its code must fail.
    missingFile.code64 = 35, missingFile.url = Url("/text/gone");
    Table::Open({availableFile, missingFile});
    URLsControl::Open();

    const auto savedDownload =
        URLsControl::LoadFrom_File_or_Location({TYPE::Bytes, "34", FilePath("kept"), "1", false});
    const auto freshDownload = URLsControl::LoadFrom_Location(TYPE::Bytes, WWWFile::Location::CreateNet("34", true));
    const auto urlDownload = URLsControl::LoadFrom_Ram_or_File_or_Location({TYPE::Bytes, Url("/text/whole")});
    const auto missingDownload = URLsControl::LoadFrom_File_or_Location({TYPE::Bytes, "35"});
    Run(10);
    EXPECT_EQ(savedDownload->Utf8(), "new");
    // The caller asked for version 1, but the saved version is the one from the table row.
    EXPECT_EQ(io::Storage::ReadAllText(FilePath("kept.ver")), "2");
    EXPECT_EQ(freshDownload->Utf8(), "new");
    EXPECT_EQ(urlDownload->Utf8(), "whole");
    EXPECT_FALSE(missingDownload->IsSucceed);

    using WWWFile::Location;
    const auto sharedDownload =
        URLsControl::LoadFrom_Ram_or_File_or_Location({TYPE::Bytes, "34", FilePath("kept"), "1", false});
    // Here the text is kept in memory under the caller's own key instead of the code, while the
    // file still gets the version of row 34.
    const auto customDownload = URLsControl::LoadFrom_Ram_or_File_or_Location(TYPE::Bytes, "my key", FilePath("own"),
                                                                              "1", Location::CreateNet("34"));
    Run(10);
    EXPECT_EQ(WWWFile::LoadFrom_Ram("34")->Utf8() + WWWFile::LoadFrom_Ram("my key")->Utf8(), "newnew");
    EXPECT_EQ(io::Storage::ReadAllText(FilePath("own.ver")), "2");
    URLsControl::Close(), Table::Close();
}

}
