/*
 * Presents new profile pictures in one of two layouts: one for a single picture, one for a set.
 * MakeParam turns profile codes into pictures and picks the layout and text, and OnPopupDidStart
 * applies that choice to the widgets.
 */
#include "shared_ui/profile/profile_get_popup.h"

#include "basic/locale_control.h"
#include "masterdata/tables/profiles.h"
#include "shell/text_format.h"

namespace velmorine {

ProfileGetPopup::Param ProfileGetPopup::MakeParam(const std::vector<int32_t>& profileCodes) {
    constexpr int onePictureTextId = 20403183, morePicturesTextId = 20403182;
    Param param;
    std::string memberName;
    for (const int32_t code : profileCodes)
        if (const Profile* profile = ProfileDataWrapper::GetData(code)) {
            param.profileParam.push_back({.imagePath = profile->IconImagePath()});
            if (const Artist* artist = profile->ArtistData()) memberName = artist->Name();
        }
    // Counts the pictures found, not the codes: two codes with one unknown give a solo popup. An
    // empty list also counts as solo, hence the check before profileParam[0] is used.
    param.isSolo = param.profileParam.size() < 2;
    param.description = param.isSolo ? FormatText(LocaleControl::GetString(onePictureTextId), {memberName})
                                     : LocaleControl::GetString(morePicturesTextId);
    return param;
}

void ProfileGetPopup::OnPopupDidStart() {
    Popup::OnPopupDidStart();
    const auto& param = GetParam<Param>();
    soloLayout->SetActive(param.isSolo), setLayout->SetActive(!param.isSolo);
    if (param.isSolo && !param.profileParam.empty()) soloProfile->UpdateProfile(param.profileParam[0]);
    // Goes through the views rather than the pictures, so unused ones are hidden: with 3 pictures
    // and 5 views, the last two disappear.
    for (size_t i = 0; i < setProfiles.size(); ++i) {
        const bool hasPicture = i < param.profileParam.size();
        setProfiles[i]->object().SetActive(hasPicture);
        if (hasPicture) setProfiles[i]->UpdateProfile(param.profileParam[i]);
    }
    soloProfileDesc->text = param.isSolo ? param.description : "";
    setProfileDesc->text = param.isSolo ? "" : param.description;
}

}
