#pragma once
#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "host/draw/geometry.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/artists.h"

namespace velmorine {

// A member of the music group, as described in the master data.
struct Artist {
    explicit Artist(const ArtistData& data);
    const ArtistData& data;

    int16_t Code() const { return data.code; }
    int16_t ChartCode() const { return data.chartCode; }  // code of the artist's page in the card book
    const std::string& Name() const { return LocaleControl::GetString(data.localeName); }
    // Returns the artist's name in the player's language. Returns an empty string if the name only has ASCII
    // characters, because images already show it in Latin letters.
    std::string NonLatinName() const;
    const std::string& RealName() const { return LocaleControl::GetString(data.realName); }
    DateTime Birthday() const;
    host::Color ColorCode() const;  // transparent if invalid

    WWWFile::DownloadPath NameImagePath() const;
    WWWFile::DownloadPath NameCardSignImagePath() const;
    WWWFile::DownloadPath NameCardNameImagePath() const;
    WWWFile::DownloadPath TutorialArtistImagePath() const;
    WWWFile::DownloadPath TitleJackEventArtistImagePath() const;
    // Voice lines in Korean, Japanese or, for all other languages, English.
    WWWFile::DownloadPath NormalResultVoiceURL() const;
    WWWFile::DownloadPath SpecialResultVoiceURL() const;
    // Images of the signature on signed cards. These paths are always empty, because our card images already include
    // the signature.
    WWWFile::DownloadPath SignImageSmallPath, SignImageLargePath;
};

class ArtistDataWrapper : public TableView<ArtistData, Artist> {};

}
