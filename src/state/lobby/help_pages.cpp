/*
 * Turns the localized contents of help entries into pages of image path and description, and
 * groups the entries for display. Constructing an entry already builds its pages for the current
 * language, which registers their images for download.
 */
#include "state/lobby/help_pages.h"

#include "basic/asset_path_control.h"
#include "masterdata/asset_control.h"

#include <set>

namespace velmorine {

HelpEntry::HelpEntry(const HelpData& data) : data(data) {
    for (const Page& page : Pages()) AssetControl::AddDownloadPath(page.image);
}

// Builds the pages once per language. `try_emplace` adds an empty list only for a new suffix, so
// later calls return the stored one. References stay valid when another language is added, because
// `std::map` doesn't move its elements.
const std::vector<HelpEntry::Page>& HelpEntry::Pages() const {
    const std::string languageSuffix = AssetPathControl::LanguageSuffix();
    const auto [languageEntry, isNewLanguage] = pages_.try_emplace(languageSuffix);
    if (!isNewLanguage) return languageEntry->second;
    const auto pageContents =
        ReadHelp(AssetPathControl::SelectByLanguage(data.contentsKR, data.contentsJP, data.contentsUS));
    for (size_t pageIndex = 0; pageIndex < pageContents.size(); ++pageIndex)
        languageEntry->second.push_back(
            {AssetPathControl::ToImagePath(pageContents[pageIndex].image, AssetPathControl::PATH_FOLDER_IMAGE_HELP,
                                           std::to_string(Code()), "_" + std::to_string(pageIndex) + languageSuffix),
             pageContents[pageIndex].description});
    return languageEntry->second;
}

std::vector<HelpEntry*> HelpDataWrapper::GetGroupEntries(int16_t group) {
    std::vector<HelpEntry*> entries;
    for (HelpEntry* entry : DisplayList())
        if (entry->Group() == group) entries.push_back(entry);
    return entries;
}

// Collects groups from the whole table, whereas GetGroupEntries() reads the display list. The set
// removes duplicates and sorts: 3, 1, 3 becomes 1, 3.
std::vector<int16_t> HelpDataWrapper::Groups() {
    std::set<int16_t> groups;
    for (const HelpEntry& entry : Map()) groups.insert(entry.Group());
    return {groups.begin(), groups.end()};
}

int HelpDataWrapper::GetMaxChildCount() {
    int maxCount = 0;
    for (const int16_t group : Groups()) maxCount = std::max(maxCount, int(GetGroupEntries(group).size()));
    return maxCount;
}

}
