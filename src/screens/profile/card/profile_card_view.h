#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/tables/profiles.h"
#include "shell/view.h"

namespace velmorine {

// A small version of the player's own name card, as shown in their room.
class ProfileCardView : public View {
public:
    void Refresh(const Profile* profile);  // updates the whole card; `profile` is null if no picture is selected
    void RefreshNickname(const std::string& name);
    void RefreshComment(const std::string& comment);
    static void Fields(auto& f) {
        using T = ProfileCardView;
        View::Fields(f), f("photoRawImage", &T::photoRawImage), f("rank", &T::rank);
        f("nicknameItemText", &T::nicknameItemText), f("nicknameText", &T::nicknameText);
        f("commentItemText", &T::commentItemText), f("commentText", &T::commentText);
        f("artistColor", &T::artistColor), f("artistNameReading", &T::artistNameReading);
        f("artistName", &T::artistName);
    }

private:
    Ref<host::RawImage> photoRawImage, artistNameReading;  // the profile picture, and the member's name as an image
    Ref<host::Text> rank, nicknameItemText, nicknameText, commentItemText, commentText, artistName;
    Ref<host::Image> artistColor;
};

}
