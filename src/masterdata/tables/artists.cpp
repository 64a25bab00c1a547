/*
 * Builds the view of an artist from a row of the artist table: localized names, colour, image
 * paths and voice lines. The paths are worked out from the row at each call, with the artist's
 * code as the base of the file name. The constructor already calls most of these path methods to
 * register the files for download, so they may only depend on `data`, which is set by then.
 */
#include "masterdata/tables/artists.h"

#include "foundation/text/lower.h"
#include "foundation/time/time_extension.h"
#include "masterdata/asset_control.h"

extern "C" {
#include <libavutil/parseutils.h>
}

#include <algorithm>

namespace velmorine {
namespace {

using DownloadPath = WWWFile::DownloadPath;
using Paths = AssetPathControl;

DownloadPath ArtistImagePath(const Artist& artist, const MediaRef& image, const std::string& folder) {
    return Paths::ToImagePath(image, folder, std::to_string(artist.Code()), "");
}

// Converts the name to lower case and American spelling, so that "Grey" matches "gray".
std::string NormalizeColorName(std::string_view text) {
    std::string name = ToLower(text);
    // Replaces the "e" of the first "grey". In "darkslategrey" it starts at index 9, so index 11
    // changes and the result is "darkslategray".
    if (const size_t greyStart = name.find("grey"); greyStart != name.npos) name[greyStart + 2] = 'a';
    return name;
}

// Parses the name or hex code of a CSS colour, such as "orange", "#FF8800" or "#F80". Hex codes can also include the
// opacity.
host::Color ParseCssColor(const std::string& cssColor) {
    constexpr host::Color transparent{0, 0, 0, 0};
    if (cssColor.starts_with('#')) {
        std::string hexCode = cssColor;
        // Codes of up to five characters are the short forms #RGB and #RGBA. The loop below
        // doubles each digit, so "#F80" becomes "#FF8800". Longer codes are passed on unchanged.
        if (cssColor.size() <= 5) hexCode = "#";
        for (size_t index = 1; index < cssColor.size() && cssColor.size() <= 5; ++index)
            hexCode.append(2, cssColor[index]);
        host::Color color;
        return color.Parse(hexCode) ? color : transparent;
    }
    const uint8_t* rgb = nullptr;
    // FFmpeg returns null after its last colour, which ends the loop, and otherwise points `rgb`
    // to the three colour bytes. Both names are normalized because either could use the British
    // spelling.
    for (int index = 0; const char* name = av_get_known_color_name(index, &rgb); ++index)
        if (NormalizeColorName(name) == NormalizeColorName(cssColor)) return host::Color32{rgb[0], rgb[1], rgb[2]};
    return transparent;
}

DownloadPath ArtistVoicePath(const Artist& artist, const MediaRef& korean, const MediaRef& japanese,
                             const MediaRef& english, const char* suffix) {
    // All voice lines share one folder, so the file name needs the artist's code, the language and
    // `suffix` to tell them apart.
    return Paths::ToSoundPath(Paths::SelectByLanguage(korean, japanese, english), Paths::PATH_FOLDER_SOUND_RESULT_VOICE,
                              std::to_string(artist.Code()), Paths::LanguageSuffix() + std::string(suffix));
}

}

// Registers the voice lines only for the language selected at this moment. The name card signature
// isn't registered here. `data` is kept as a reference, so the row must outlive the artist.
Artist::Artist(const ArtistData& data) : data(data) {
    for (auto& path : {NameImagePath(), NameCardNameImagePath(), TutorialArtistImagePath(),
                       TitleJackEventArtistImagePath(), NormalResultVoiceURL(), SpecialResultVoiceURL()})
        AssetControl::AddDownloadPath(path);
}

std::string Artist::NonLatinName() const {
    // In UTF-8, each byte of a non-ASCII character is at least 0x80. The bytes are taken as
    // unsigned, because a signed char could never reach that value. One accented letter is enough
    // for the name to be returned.
    return std::ranges::any_of(Name(), [](unsigned char byte) { return byte >= 0x80; }) ? Name() : "";
}

DateTime Artist::Birthday() const { return TimeExtension::MsToDateTime(data.birthday); }

host::Color Artist::ColorCode() const { return ParseCssColor(data.colorCode); }

DownloadPath Artist::NameImagePath() const {
    return ArtistImagePath(*this, data.nameImage, Paths::PATH_FOLDER_IMAGE_ARTIST_NAME);
}
DownloadPath Artist::NameCardSignImagePath() const {
    return ArtistImagePath(*this, data.nameCardSignImage, Paths::PATH_FOLDER_IMAGE_ARTIST_SIGN_CARDNAME);
}
DownloadPath Artist::NameCardNameImagePath() const {
    return ArtistImagePath(*this, data.nameCardNameImage, Paths::PATH_FOLDER_IMAGE_ARTIST_NAME_CARDNAME);
}
DownloadPath Artist::TutorialArtistImagePath() const {
    return ArtistImagePath(*this, data.tutorialArtistImage, Paths::PATH_FOLDER_IMAGE_ARTIST_TUTORIAL);
}
DownloadPath Artist::TitleJackEventArtistImagePath() const {
    return ArtistImagePath(*this, data.titleJackEventArtistImage, Paths::PATH_FOLDER_IMAGE_TITLE_JACK_EVENT);
}
DownloadPath Artist::NormalResultVoiceURL() const {
    return ArtistVoicePath(*this, data.normalResultVoiceURLKR, data.normalResultVoiceURLJP, data.normalResultVoiceURLUS,
                           "_n");
}
DownloadPath Artist::SpecialResultVoiceURL() const {
    return ArtistVoicePath(*this, data.specialResultVoiceURLKR, data.specialResultVoiceURLJP,
                           data.specialResultVoiceURLUS, "_f");
}

}
