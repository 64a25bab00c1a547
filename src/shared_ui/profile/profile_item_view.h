#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

// Shows an image, or `placeholder` until the image has loaded.
void ShowImageOrPlaceholder(host::RawImage* image, const WWWFile::DownloadPath& path,
                            Ref<host::SceneObject> placeholder, bool isAutosize = false);

// A tile with a profile picture, greyed out while the picture is locked.
class ProfileItemView : public View {
public:
    struct Param {
        WWWFile::DownloadPath imagePath;
        bool isStencilGray = false;  // whether the picture is locked
        bool isNew = false;
        std::string localName, realName;
        bool isSetBorder = true;  // if false, the border stays unchanged
        host::Vec2 size;          // size of the picture; only used if `setSize` is true
    };
    void UpdateProfile(const Param& param, bool setSize = false);
    void ShowSelectImage(bool isShown);  // selecting a picture also removes its "new" badge
    void OnChoose(host::Toggle&);        // sends EVENT::Touch with the tile's list index
    enum class EVENT { Touch };

    static void VisitFields(auto& visit) {
        using Self = ProfileItemView;
        View::VisitFields(visit), visit("toggle", &Self::toggle, true), visit("lockImage", &Self::lockImage, true);
        visit("profileImage", &Self::profileImage), visit("border", &Self::border, true);
        visit("newMark", &Self::newMark, true), visit("localName", &Self::localName, true);
        visit("realName", &Self::realName, true), visit("OnChoose", &Self::OnChoose);
        visit("emptyTexture", &Self::emptyTexture, true);
    }

private:
    Ref<host::Toggle> toggle;
    Ref<host::RawImage> profileImage;
    Ref<host::SceneObject> lockImage, newMark, emptyTexture;
    Ref<host::Image> border;
    Ref<host::Text> localName, realName;
};

}
