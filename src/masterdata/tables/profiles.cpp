#include "masterdata/tables/profiles.h"

#include "foundation/preferences.h"
#include "masterdata/asset_control.h"

namespace velmorine {
namespace {

using Paths = AssetPathControl;

WWWFile::DownloadPath ProfileImagePath(const Profile& profile, const MediaRef& image, const std::string& folder) {
    return Paths::ToImagePath(image, folder, std::to_string(profile.Code()), "");
}

std::string SeenKey(int64_t code) { return "profile_" + std::to_string(code); }

}

Profile::Profile(const ProfileData& data) : data(data) {
    for (auto& path : {IconImagePath(), FavoriteImagePath(), SmallFaceImagePath()}) AssetControl::AddDownloadPath(path);
}

ItemCategory Profile::PaymentType() const {
    return data.paymentType ? AssetControl::GetItemCategory(*data.paymentType) : ItemCategory::None;
}

int16_t Profile::ChartCode() const {
    const Artist* artist = ArtistData();
    return artist ? artist->ChartCode() : -1;
}

bool Profile::IsNew() const { return data.newBadge && SeenMark(Code()) != 1; }
int Profile::SeenMark(int64_t code) { return Preferences::GetInt(SeenKey(code)); }
void Profile::SetSeen(int64_t code) { Preferences::SetInt(SeenKey(code), 1); }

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
    std::vector<Profile*> list = DisplayList();
    if (chartCode >= 0) std::erase_if(list, [&](Profile* profile) { return profile->ChartCode() != chartCode; });
    return list;
}

std::vector<Profile*> ProfileDataWrapper::BasicProfilesUpTo(int64_t code) {
    constexpr auto getArtist = [](const Profile* profile) { return profile->data.artist; };
    std::vector<Profile*> list;
    for (Profile& profile : Map())
        if (profile.Code() <= code && !std::ranges::count(list, profile.data.artist, getArtist))
            list.push_back(&profile);
    return list;
}

}
