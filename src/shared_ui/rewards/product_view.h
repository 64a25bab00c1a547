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

    static void Fields(auto& f) {
        using T = ProductView;
        View::Fields(f), f("normalBase", &T::normalBase), f("normal", &T::normal), f("label", &T::label);
        f("profileBase", &T::profileBase), f("profile", &T::profile);
        f("artistName", &T::artistName), f("themeName", &T::themeName);
    }

private:
    Ref<host::SceneObject> normalBase, profileBase;  // one of them is shown
    Ref<host::RawImage> normal, profile;
    Ref<host::Text> label, artistName, themeName;
};

}
