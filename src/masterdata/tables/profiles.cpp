/*
 * Provides the images, price type and "new" badge of profile pictures, and selects the profiles to
 * show. Whether the player has seen a profile is kept in the preferences, not in the table, so it
 * survives reloading the master data.
 */
#include "masterdata/tables/profiles.h"

#include "foundation/preferences.h"
#include "masterdata/asset_control.h"

namespace velmorine {
namespace {

using Paths = AssetPathControl;

WWWFile::DownloadPath ProfileImagePath(const Profile& profile, const MediaRef& image, const std::string& folder) {
    return Paths::ToImagePath(image, folder, std::to_string(profile.Code()), "");
}

// Gives "profile_12" for code 12. With a different format, marks that are already stored would no
// longer be found.
std::string SeenPreferenceKey(int64_t code) { return "profile_" + std::to_string(code); }

}

Profile::Profile(const ProfileData& data) : data(data) {
    for (auto& path : {IconImagePath(), FavoriteImagePath(), SmallFaceImagePath()}) AssetControl::AddDownloadPath(path);
}

ItemCategory Profile::PaymentType() const {
    return data.paymentType ? AssetControl::GetItemCategory(*data.paymentType) : ItemCategory::None;
}

int16_t Profile::ChartCode() const {
    // Profiles without an artist get -1, which no filter in DisplayListOf() matches.
    const Artist* artist = ArtistData();
    return artist ? artist->ChartCode() : -1;
}

bool Profile::IsNew() const { return data.newBadge && SeenMark(Code()) != 1; }
int Profile::SeenMark(int64_t code) { return Preferences::GetInt(SeenPreferenceKey(code)); }
void Profile::SetSeen(int64_t code) { Preferences::SetInt(SeenPreferenceKey(code), 1); }

WWWFile::DownloadPath Profile::IconImagePath() const {
    return ProfileImagePath(*this, data.profileImage, Paths::PATH_FOLDER_IMAGE_PROFILE);
}
WWWFile::DownloadPath Profile::FavoriteImagePath() const {
    return ProfileImagePath(*this, data.favoriteImage, Paths::PATH_FOLDER_IMAGE_FAVORITE);
}
WWWFile::DownloadPath Profile::SmallFaceImagePath() const {
    return ProfileImagePath(*this, data.smallFaceImage, Paths::PAHT_FOLDER_IMAGE_SMALLFACE);
}

std::vector<Profile*> ProfileDataWrapper::DisplayListOf(int16_t chartCode) {
    std::vector<Profile*> profiles = DisplayList();
    // A negative code means no filter, so the whole display list is returned.
    if (chartCode >= 0) std::erase_if(profiles, [&](Profile* profile) { return profile->ChartCode() != chartCode; });
    return profiles;
}

// Keeps the first profile of each artist in map order, skipping codes above maxCode. If codes 1
// and 2 belong to one artist and 3 to another, a maxCode of 2 gives only profile 1. The pointers
// refer to entries of Map(), so callers don't own them.
std::vector<Profile*> ProfileDataWrapper::BasicProfilesUpTo(int64_t maxCode) {
    constexpr auto getArtist = [](const Profile* profile) { return profile->data.artist; };
    std::vector<Profile*> basicProfiles;
    for (Profile& profile : Map())
        if (profile.Code() <= maxCode && !std::ranges::count(basicProfiles, profile.data.artist, getArtist))
            basicProfiles.push_back(&profile);
    return basicProfiles;
}

}
