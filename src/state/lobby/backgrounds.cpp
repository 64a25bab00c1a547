/*
 * Builds the download paths for a lobby background's two images and its voice line, and registers
 * all three as soon as the object is constructed. Each path includes the background's code, and
 * the voice path also depends on the current language.
 */
#include "state/lobby/backgrounds.h"

#include "basic/asset_path_control.h"
#include "foundation/time/time_extension.h"
#include "masterdata/asset_control.h"

namespace velmorine {

using Paths = AssetPathControl;
using Path = WWWFile::DownloadPath;

LobbyBackground::LobbyBackground(const BackgroundData& data) : data(data) {
    for (auto& path : {BackImagePath(), ImagePath(), BackGroundVoice()}) AssetControl::AddDownloadPath(path);
}

bool LobbyBackground::IsDisplayed(DateTime now) const { return TimeExtension::ToTerm(data, 5, -5).Contains(now); }

Path LobbyBackground::ImagePath() const {
    return Paths::ToImagePath(data.image, Paths::PATH_FOLDER_IMAGE_LOBBY_ARTIST, std::to_string(Code()), "");
}
Path LobbyBackground::BackImagePath() const {
    return Paths::ToImagePath(data.backImage, Paths::PATH_FOLDER_IMAGE_BACK_GROUND, std::to_string(Code()), "");
}
Path LobbyBackground::BackGroundVoice() const {
    return Paths::ToSoundPath(Paths::SelectByLanguage(data.backVoiceKR, data.backVoiceJP, data.backVoiceUS),
                              Paths::PATH_FOLDER_SOUND_BACKGROUND_VOICE, std::to_string(Code()),
                              Paths::LanguageSuffix());
}

// Refreshes the display list before filtering it, because availability changes with time and an
// older list may be out of date. The result holds the list's own pointers, not copies of the
// objects, and is empty if nothing matches the artist.
std::vector<LobbyBackground*> BackgroundDataWrapper::GetDataList(int16_t artistCode) {
    UpdateDisplayList();
    std::vector<LobbyBackground*> backgrounds;
    for (LobbyBackground* background : DisplayList())
        if (background->data.artistID == artistCode) backgrounds.push_back(background);
    return backgrounds;
}

}
