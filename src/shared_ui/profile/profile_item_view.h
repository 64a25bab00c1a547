#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "host/canvas/toggle.h"
#include "shell/view.h"

namespace velmorine {

// Puts the picture on a tile. Until it is there, and where there is none, `empty` shows in its place.
void ShowOnTile(host::RawImage* image, const WWWFile::DownloadPath& path, Ref<host::SceneObject> empty,
                bool isAutosize = false);

// A profile picture on its tile. A locked one has no colours.
class ProfileItemView : public View {
public:
    struct Param {
        WWWFile::DownloadPath imagePath;
        bool isStencilGray = false;  // locked
        bool isNew = false;
        std::string localName, realName;
        bool isSetBorder = true;  // false: it keeps the border that it has
        host::Vec2 size;          // of the picture, with setSize
    };
    void UpdateProfile(const Param& param, bool setSize = false);
    void ShowSelectImage(bool isShown);  // who is selected is no longer new
    void OnChoose(host::Toggle&);        // raises Touch with its place in the list
    enum class EVENT { Touch };

    static void Fields(auto& f) {
        using T = ProfileItemView;
        View::Fields(f), f("toggle", &T::toggle, true), f("lockImage", &T::lockImage, true);
        f("profileImage", &T::profileImage), f("border", &T::border, true), f("newMark", &T::newMark, true);
        f("localName", &T::localName, true), f("realName", &T::realName, true), f("OnChoose", &T::OnChoose);
        f("emptyTexture", &T::emptyTexture, true);
    }

private:
    Ref<host::Toggle> toggle;
    Ref<host::RawImage> profileImage;
    Ref<host::SceneObject> lockImage, newMark, emptyTexture;
    Ref<host::Image> border;
    Ref<host::Text> localName, realName;
};

}
