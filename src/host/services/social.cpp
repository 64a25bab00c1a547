/*
 * Provides sign-in and sharing without an online service. Signing in is always reported as
 * cancelled, with an empty account. Sharing copies the picture into the player's pictures folder
 * under a name made from the current time, puts the text on the clipboard and then opens the copy.
 */
#include "host/services/social.h"

#include "foundation/log.h"
#include "foundation/text/uri.h"
#include "host/device/device.h"
#include "host/services/log_stub_call.h"
#include "host/time/clock.h"

#include <filesystem>
#include <fstream>

namespace velmorine::host {

Async<SocialSignIn::Result> SocialSignIn::SignIn(int provider, bool) {
    LogStubCall("social sign-in: provider {} is unavailable", provider);
    co_return {.account = {}, .cancelled = true};
}
void SocialSignIn::SignOut(int provider) { LogStubCall("social sign-in: signed out of provider {}", provider); }
SocialSignIn::Account SocialSignIn::CurrentAccount(int) { return {}; }

// The folder's name depends on the desktop's language, so it is read from a setting such as
// XDG_PICTURES_DIR="$HOME/Bilder".
static std::string PicturesFolder() {
    const char* homeVariable = std::getenv("HOME");
    const std::string homeFolder = homeVariable ? homeVariable : "/tmp", settingPrefix = "XDG_PICTURES_DIR=\"$HOME/";
    std::ifstream settings(homeFolder + "/.config/user-dirs.dirs");
    // With HOME=/home/a, the setting above gives /home/a/Bilder. A setting that doesn't start with
    // $HOME/ is not matched, so the result is then the Pictures folder below.
    for (std::string line; std::getline(settings, line);)
        if (line.starts_with(settingPrefix) && line.ends_with('"'))
            return homeFolder + "/" + line.substr(settingPrefix.size(), line.size() - settingPrefix.size() - 1);
    return homeFolder + "/Pictures";
}

Opening ShareSheet::Share(const std::string& picturePath, const std::string& text) {
    const std::filesystem::path sharedPath =
        PicturesFolder() + "/Velmorine/" + std::to_string(Clock::wallTime()) + ".png";
    std::error_code error;
    std::filesystem::create_directories(sharedPath.parent_path(), error);
    // Without further options, copy_file refuses to overwrite. An existing picture of the same
    // name therefore gives file_exists, and the cleanup below must leave that picture alone.
    if (!error) std::filesystem::copy_file(picturePath, sharedPath, error);
    if (error) {
        Log("can't share {}: {}", sharedPath.string(), error.message());
        // Deletes the incomplete copy, for example if the disk is full.
        if (error != std::errc::file_exists) std::filesystem::remove(sharedPath, error);
        return Opening(false);
    }
    Device::SetClipboard(text);
    Log("shared: {}", sharedPath.string());
    // Without a screen nothing can be opened, so saving the file already counts as success.
    return Device::HasScreen() ? Opening("file://" + UriQuery::Encode(sharedPath.string(), "/-_.~")) : Opening(true);
}

}
