#include "masterdata/tables/artists.h"

#include "foundation/time/time_extension.h"
#include "masterdata/asset_control.h"

namespace velmorine {
namespace {

using Path = WWWFile::DownloadPath;
using Paths = AssetPathControl;

Path Image(const Artist& artist, const MediaRef& image, const std::string& folder) {
    return Paths::ToImagePath(image, folder, std::to_string(artist.Code()), "");
}

Path Voice(const Artist& artist, const MediaRef& korean, const MediaRef& japanese, const MediaRef& english,
           const char* ending) {
    return Paths::ToSoundPath(Paths::OfLanguage(korean, japanese, english), Paths::PATH_FOLDER_SOUND_RESULT_VOICE,
                              std::to_string(artist.Code()), Paths::LanguageSuffix() + std::string(ending));
}

}

Artist::Artist(const ArtistData& data) : data(data) {
    for (auto& path : {NameImagePath(), NameCardNameImagePath(), TutorialArtistImagePath(),
                       TitleJackEventArtistImagePath(), NormalResultVoiceURL(), SpecialResultVoiceURL()})
        AssetControl::AddDownloadPath(path);
}

DateTime Artist::Birthday() const { return TimeExtension::MsToDateTime(data.birthday); }

host::Color Artist::ColorCode() const {
    host::Color color;
    return color.Parse(data.colorCode) ? color : host::Color{0, 0, 0, 0};
}

Path Artist::NameImagePath() const { return Image(*this, data.nameImage, Paths::PATH_FOLDER_IMAGE_ARTIST_NAME); }
Path Artist::NameCardSignImagePath() const {
    return Image(*this, data.nameCardSignImage, Paths::PATH_FOLDER_IMAGE_ARTIST_SIGN_CARDNAME);
}
Path Artist::NameCardNameImagePath() const {
    return Image(*this, data.nameCardNameImage, Paths::PATH_FOLDER_IMAGE_ARTIST_NAME_CARDNAME);
}
Path Artist::TutorialArtistImagePath() const {
    return Image(*this, data.tutorialArtistImage, Paths::PATH_FOLDER_IMAGE_ARTIST_TUTORIAL);
}
Path Artist::TitleJackEventArtistImagePath() const {
    return Image(*this, data.titleJackEventArtistImage, Paths::PATH_FOLDER_IMAGE_TITLE_JACK_EVENT);
}
Path Artist::NormalResultVoiceURL() const {
    return Voice(*this, data.normalResultVoiceURLKR, data.normalResultVoiceURLJP, data.normalResultVoiceURLUS, "_n");
}
Path Artist::SpecialResultVoiceURL() const {
    return Voice(*this, data.specialResultVoiceURLKR, data.specialResultVoiceURLJP, data.specialResultVoiceURLUS, "_f");
}

}
