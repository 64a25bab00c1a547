#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/tables/product.h"
#include "shell/view.h"

namespace velmorine {

// A reward tile: either an icon with a quantity, or a profile picture with the names of its member and theme. In a
// layout:
//     <shared_ui.product bind="reward" size="132,132"/>
// On a dark background, add: color="raised" label.color="white" artistName.color="white" themeName.color="white"
class ProductView : public View {
public:
    struct Param {
        ItemCategory itemType{};
        WWWFile::DownloadPath iconPath;
        std::string productName;  // shown above the quantity; hidden if empty
        int quantity = 0;
        WWWFile::DownloadPath profilePath;
        std::string artistName, themeName;

        static Param From(const Product& product, const WWWFile::DownloadPath& iconPath, bool isName);
    };
    void Refresh(const Param& param);

    // The tile shows either an icon ("normal") or a profile picture. Layouts may omit one of the two.
    bool NormalVisible() const { return normalBase && normalBase->isSelfActive(); }
    bool ProfileVisible() const { return profileBase && profileBase->isSelfActive(); }
    void SetNormalVisible(bool value) {
        if (normalBase) normalBase->SetActive(value);
    }
    void SetProfileVisible(bool value) {
        if (profileBase) profileBase->SetActive(value);
    }

    static void VisitFields(auto& visit) {
        using Self = ProductView;
        View::VisitFields(visit), visit("normalBase", &Self::normalBase, true), visit("normal", &Self::normal, true);
        visit("label", &Self::label, true), visit("profileBase", &Self::profileBase, true);
        visit("profile", &Self::profile, true), visit("artistName", &Self::artistName, true);
        visit("themeName", &Self::themeName, true);
    }

private:
    Ref<host::SceneObject> normalBase, profileBase;  // only one of the two is active
    Ref<host::RawImage> normal, profile;
    Ref<host::Text> label, artistName, themeName;
};

}
