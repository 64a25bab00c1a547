/*
 * Finds a public profile's flag and picture in the master tables and hands both to PreloadControl
 * under one key; an unknown code gives an empty path, which is passed on too.
 */
#include "masterdata/player/user.h"

#include "masterdata/preload_control.h"

namespace velmorine {

WWWFile::DownloadPath User::NationImagePath() const {
    const Nation* nation = NationData();
    return nation ? nation->IconImagePath() : WWWFile::DownloadPath();
}

WWWFile::DownloadPath User::ProfileImagePath() const {
    const Profile* profile = ProfileData();
    return profile ? profile->IconImagePath() : WWWFile::DownloadPath();
}

void User::Preload(const std::string& key) const {
    PreloadControl::AddDownloadPath(key, NationImagePath());
    PreloadControl::AddDownloadPath(key, ProfileImagePath());
}

}
