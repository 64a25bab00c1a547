#pragma once
#include "basic/locale_control.h"
#include "engine_ext/remote/download_path.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/lists.h"
#include "records/asset/reference.h"

#include <map>

namespace velmorine {

struct HelpParam {           // parameters for PresenterFactory::Type::Help
    int16_t selectCode = 0;  // code of the entry that is selected first
};

// An entry of the help screen, with its pages for the player's language.
struct HelpEntry {
    explicit HelpEntry(const HelpData& data);
    const HelpData& data;

    int16_t Code() const { return data.code; }
    int16_t Group() const { return data.group; }
    const std::string& GroupName() const { return LocaleControl::GetString(data.groupName); }
    const std::string& TabTitle() const { return LocaleControl::GetString(data.tabTitle); }
    const std::string& ContentTitle() const { return LocaleControl::GetString(data.contentTitle); }

    struct Page {
        WWWFile::DownloadPath image;
        int64_t description = 0;
    };
    const std::vector<Page>& Pages() const;

private:
    mutable std::map<std::string, std::vector<Page>> pages_;  // filled by Pages(); keyed by language suffix
};

class HelpDataWrapper : public TableView<HelpData, HelpEntry> {
public:
    static std::vector<HelpEntry*> GetGroupEntries(int16_t group);  // in display order
    static std::vector<int16_t> Groups();                           // groups that have entries, in ascending order
    static int GetMaxChildCount();                                  // the number of entries in the largest group
};

}
