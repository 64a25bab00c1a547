/*
 * Finds the help images of each screen and remembers on the device which ones the player has seen.
 * Open() walks through the consecutive text codes of each screen in three languages, registers the
 * images for download and fills FullImageMap, which FindFullImages() reads until Close(). The seen
 * flags and versions are kept in Preferences instead, so they work whether or not the map is
 * filled.
 */
#include "state/account/tutorial_help_control.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "foundation/preferences.h"
#include "masterdata/asset_control.h"
#include "records/asset/texts.h"
#include "records/storage/storage.h"

#include <algorithm>
#include <map>

namespace velmorine {
namespace {

using Help = TutorialHelpControl;
using enum Help::STATE;

// `version` is a pointer, so CheckVersion() reads the tunable's value at the time of the call.
struct HelpScreen {
    Help::STATE state;
    const char* name;
    int firstTextCode;
    const int* version;
};
// The first codes of two screens must stay at least ten apart, in any order of the rows.
// GetImagePaths() stops only at a missing text, so the code after a screen's last image must be
// unused.
constexpr HelpScreen helpScreens[] = {
    {Lobby, "Lobby", 300, &Help::LobbyVersion},
    {SelectMusic, "SelectMusic", 310, &Help::SelectMusicVersion},
    {DetailInfo, "DetailInfo", 320, &Help::DetailInfoVersion},
    {Shop, "Shop", 340, &Help::ShopVersion},
    {InGame, "InGame", 330, &Help::InGameVersion},
    {MyRoom, "MyRoom", 350, &Help::MyRoomVersion},
    {Inventory, "Inventory", 400, &Help::InvenVersion},
    {CardInfo, "CardInfo", 360, &Help::CardInfoVersion},
    {CardLevelUp, "CardLevelUp", 370, &Help::CardLevelUpVersion},
    {CardGradeUp, "CardGradeUp", 380, &Help::CardGradeUpVersion},
    {CardSale, "CardSale", 390, &Help::CardSaleVersion},
    {UnitSelect, "UnitSelect", 410, &Help::UnitSelectVersion},
    {Album, "Album", 420, &Help::AlbumVersion},
};

std::map<Help::STATE, Help::Data> FullImageMap;

const HelpScreen* FindScreen(Help::STATE state) {
    const auto found = std::ranges::find(helpScreens, state, &HelpScreen::state);
    return found == std::end(helpScreens) ? nullptr : found;
}

// A state that isn't in `helpScreens` uses its number, so state 99 would give "tutorial_help_99".
// The names are part of the stored keys: renaming one makes the device forget what was stored for
// that screen.
std::string MakePreferenceKey(const char* prefix, Help::STATE state) {
    const HelpScreen* screen = FindScreen(state);
    return prefix + (screen ? screen->name : std::to_string(int(state)));
}
std::string CompletedKey(Help::STATE state) { return MakePreferenceKey("tutorial_help_", state); }
std::string VersionKey(Help::STATE state) { return MakePreferenceKey("7814718716892954_", state); }

std::string GetImageUrl(int64_t textCode, Language language) {
    // A missing text just marks the end of the list. Returning early keeps GetString() from logging it as missing.
    if (!network::Storage<int64_t, LocaleData>::TryFind(textCode)) return "";
    const std::string& url = LocaleControl::GetString(textCode, language);
    // A text with one of these markers is not a URL. It counts as missing and so ends the list for
    // this language.
    const bool isMissing = url.find("ERROR:") != url.npos || url.find(LocaleControl::InfoTag) != url.npos;
    return isMissing ? "" : url;
}

Help::PathList GetImagePaths(int64_t textCode, Language language, const char* languageName) {
    Help::PathList paths;
    // If 300 to 302 have URLs, this collects three paths and stops at 303. An image behind a gap
    // is never reached. With ten codes for each screen there is room for nine images, as 309 must
    // stay empty to keep Lobby from running on into 310. Each language is searched separately, so
    // the lists can differ in length.
    for (std::string url; !(url = GetImageUrl(textCode, language)).empty(); ++textCode) {
        paths.push_back(AssetPathControl::ToImagePath(url, AssetPathControl::PATH_FOLDER_IMAGE_HELP_FULL,
                                                      std::to_string(textCode), languageName));
        AssetControl::AddDownloadPath(paths.back());
    }
    return paths;
}

}

void TutorialHelpControl::Open() {
    // Clears the map, so pointers from an earlier FindFullImages() become invalid.
    Close();
    IsOpened = true;
    for (const HelpScreen& screen : helpScreens)
        FullImageMap[screen.state] = {
            .KoreanPathList = GetImagePaths(screen.firstTextCode, Language::Korean, "Korean"),
            .JapanesePathList = GetImagePaths(screen.firstTextCode, Language::Japanese, "Japanese"),
            .EnglishPathList = GetImagePaths(screen.firstTextCode, Language::English, "English")};
}

void TutorialHelpControl::Close() { IsOpened = false, FullImageMap.clear(); }

// Any stored text other than exactly "True" counts as unseen.
bool TutorialHelpControl::GetCompleted(STATE state) { return Preferences::GetText(CompletedKey(state)) == "True"; }
void TutorialHelpControl::SetCompleted(STATE state, bool isCompleted) {
    Preferences::SetText(CompletedKey(state), isCompleted ? "True" : "False");
}
int TutorialHelpControl::GetVersion(STATE state) { return Preferences::GetInt(VersionKey(state)); }
void TutorialHelpControl::SetVersion(STATE state, int version) { Preferences::SetInt(VersionKey(state), version); }

void TutorialHelpControl::CheckVersion(STATE state) {
    const HelpScreen* screen = FindScreen(state);
    const int latestVersion = screen ? *screen->version : 0;
    // Any difference counts, not just a higher number: going from 2 back to 1 also shows the
    // images again. A state without a screen is compared with 0.
    if (GetVersion(state) == latestVersion) return;
    SetVersion(state, latestVersion);
    SetCompleted(state, false);
}

// The result points into FullImageMap, so don't keep it past the next Open() or Close(). An empty
// list means that the screen has no images in this language. Languages other than Korean and
// Japanese get the English list.
const TutorialHelpControl::PathList* TutorialHelpControl::FindFullImages(STATE state, Language language) {
    const auto found = FullImageMap.find(state);
    if (found == FullImageMap.end()) return nullptr;
    return language == Language::Korean     ? &found->second.KoreanPathList
           : language == Language::Japanese ? &found->second.JapanesePathList
                                            : &found->second.EnglishPathList;
}

}
