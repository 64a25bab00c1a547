#pragma once
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/tables/profiles.h"
#include "shell/view.h"

namespace velmorine {

// The player's own card in small, as the personal room shows it.
class ProfileCardView : public View {
public:
    void Refresh(const Profile* profile);  // with all else that it tells; null: no picture is chosen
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
    Ref<host::RawImage> photoRawImage, artistNameReading;  // the picture, and the member's name in her own letters
    Ref<host::Text> rank, nicknameItemText, nicknameText, commentItemText, commentText, artistName;
    Ref<host::Image> artistColor;
};

}
