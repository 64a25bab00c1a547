#include "basic/urls_control.h"

#include "engine_ext/content_server.h"
#include "records/storage/storage.h"

namespace velmorine {

using UrlsControlTest = ContentTest;

TEST_F(UrlsControlTest, LoadsFilesByCode) {
    using Table = network::Storage<int64_t, URLs>;
    using WWWFile::TYPE;
    URLs known, gone;
    known.code64 = 34, known.url = Url("/text/new"), known.version = "2", known.isExist = true;
    gone.code64 = 35, gone.url = Url("/text/gone");
    Table::Open({known, gone});
    URLsControl::Open();

    const auto kept = URLsControl::LoadFrom_File_or_Location({TYPE::Bytes, "34", File("kept"), "1", false});
    const auto fresh = URLsControl::LoadFrom_Location(TYPE::Bytes, WWWFile::Location::CreateNet("34", true));
    const auto whole = URLsControl::LoadFrom_Ram_or_File_or_Location({TYPE::Bytes, Url("/text/whole")});
    const auto unknown = URLsControl::LoadFrom_File_or_Location({TYPE::Bytes, "35"});
    Run(10);
    EXPECT_EQ(kept->Utf8(), "new");
    EXPECT_EQ(io::Storage::ReadAllText(File("kept.ver")), "2");
    EXPECT_EQ(fresh->Utf8(), "new");
    EXPECT_EQ(whole->Utf8(), "whole");
    EXPECT_FALSE(unknown->IsSucceed);

    using WWWFile::Location;
    const auto shared = URLsControl::LoadFrom_Ram_or_File_or_Location({TYPE::Bytes, "34", File("kept"), "1", false});
    const auto own = URLsControl::LoadFrom_Ram_or_File_or_Location(TYPE::Bytes, "my key", File("own"), "1",
                                                                   Location::CreateNet("34"));
    Run(10);
    EXPECT_EQ(WWWFile::LoadFrom_Ram("34")->Utf8() + WWWFile::LoadFrom_Ram("my key")->Utf8(), "newnew");
    EXPECT_EQ(io::Storage::ReadAllText(File("own.ver")), "2");
    URLsControl::Close(), Table::Close();
}

}
