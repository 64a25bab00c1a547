#pragma once
#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "masterdata/tables/artists.h"
#include "masterdata/tables/themes.h"
#include "records/asset/artists.h"

namespace velmorine {

// A picture of an artist that players can use as their profile picture.
struct Profile {
    explicit Profile(const ProfileData& data);
    const ProfileData& data;

    int64_t Code() const { return data.code64; }
    const std::string& Desc() const { return LocaleControl::GetString(data.desc); }
    const std::string& Desc2() const { return LocaleControl::GetString(data.desc2); }
    const std::string& Desc3() const { return LocaleControl::GetString(data.desc3); }
    ItemCategory PaymentType() const;
    Artist* ArtistData() const { return ArtistDataWrapper::GetData(data.artist); }
    Theme* ThemeData() const { return ThemeDataWrapper::GetData(data.theme); }
    int16_t ChartCode() const;  // code of the artist's page in the card book; -1 if the artist is unknown
    // Whether the picture is marked as new in the table, and SetSeen() hasn't been called for it.
    bool IsNew() const;
    static int SeenMark(int64_t code);  // 1 if SetSeen() has been called for this picture, otherwise 0
    static void SetSeen(int64_t code);

    WWWFile::DownloadPath IconImagePath() const;
    WWWFile::DownloadPath FavoriteImagePath() const;
    WWWFile::DownloadPath SmallFaceImagePath() const;
};

class ProfileDataWrapper : public TableView<ProfileData, Profile> {
public:
    // Returns the displayed pictures of one artist, or of all artists if `chartCode` is negative.
    static std::vector<Profile*> DisplayListOf(int16_t chartCode);

    // These functions return a selection of basic profile pictures, with at most one per artist. New players choose
    // their favourite artist from TutorialMap().
    static std::vector<Profile*> TutorialDisplayList() { return BasicProfilesUpTo(6); }
    static std::vector<Profile*> TutorialMap() { return BasicProfilesUpTo(11); }

private:
    static std::vector<Profile*> BasicProfilesUpTo(int64_t maxCode);
};

}
