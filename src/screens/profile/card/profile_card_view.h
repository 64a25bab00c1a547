#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/tables/profiles.h"
#include "shell/view.h"

namespace velmorine {

// A compact version of the player's name card, shown in My Room.
class ProfileCardView : public View {
public:
    void Refresh(const Profile* profile);  // `profile` is null if the player hasn't selected a picture
    void RefreshNickname(const std::string& name);
    void RefreshComment(const std::string& comment);
    static void Fields(auto& field) {
        using T = ProfileCardView;
        View::Fields(field), field("photoRawImage", &T::photoRawImage), field("rank", &T::rank);
        field("nicknameItemText", &T::nicknameItemText), field("nicknameText", &T::nicknameText);
        field("commentItemText", &T::commentItemText), field("commentText", &T::commentText);
        field("artistColor", &T::artistColor), field("artistNameReading", &T::artistNameReading);
        field("artistName", &T::artistName);
    }

private:
    Ref<host::RawImage> photoRawImage, artistNameReading;  // the profile picture, and an image of the member's name
    Ref<host::Text> rank, nicknameItemText, nicknameText, commentItemText, commentText, artistName;
    Ref<host::Image> artistColor;
};

}
