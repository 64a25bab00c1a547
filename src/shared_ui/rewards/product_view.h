#pragma once
#include "engine_ext/remote/download_path.h"
#include "host/canvas/image.h"
#include "host/canvas/text.h"
#include "masterdata/tables/product.h"
#include "shell/view.h"

namespace velmorine {

// The tile of one reward: its icon with name and quantity, or a profile picture with whom it shows. In a layout it is
//     <shared_ui.product bind="reward" size="132,132"/>
// On a dark ground: color="raised" label.color="white"
class ProductView : public View {
public:
    struct Param {
        ItemCategory itemType{};
        WWWFile::DownloadPath iconPath;
        std::string productName;  // above the quantity; empty: the quantity alone
        int quantity = 0;
        WWWFile::DownloadPath profilePath;
        std::string artistName, themeName;

        static Param Of(const Product& product, const WWWFile::DownloadPath& iconPath, bool isName);
    };
    void Refresh(const Param& param);

    // Which of the two it shows. A layout may do without one.
    bool NormalVisible() const { return normalBase && normalBase->activeSelf(); }
    bool ProfileVisible() const { return profileBase && profileBase->activeSelf(); }
    void SetNormalVisible(bool value) {
        if (normalBase) normalBase->SetActive(value);
    }
    void SetProfileVisible(bool value) {
        if (profileBase) profileBase->SetActive(value);
    }

    static void Fields(auto& f) {
        using T = ProductView;
        View::Fields(f), f("normalBase", &T::normalBase, true), f("normal", &T::normal, true);
        f("label", &T::label, true), f("profileBase", &T::profileBase, true), f("profile", &T::profile, true);
        f("artistName", &T::artistName, true), f("themeName", &T::themeName, true);
    }

private:
    Ref<host::SceneObject> normalBase, profileBase;  // one of them is shown
    Ref<host::RawImage> normal, profile;
    Ref<host::Text> label, artistName, themeName;
};

}
