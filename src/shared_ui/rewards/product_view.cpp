/*
 * Turns a product into the contents of a reward tile and draws them. Param::From collects the
 * texts and image paths, and Refresh shows either the icon half or the profile half, depending on
 * the item type.
 */
#include "shared_ui/rewards/product_view.h"

#include "engine_ext/remote/www_managed.h"
#include "foundation/text/number_text.h"
#include "masterdata/tables/profiles.h"

namespace velmorine {

ProductView::Param ProductView::Param::From(const Product& product, const WWWFile::DownloadPath& iconPath,
                                            bool isName) {
    Param param{.itemType = product.ItemType(), .iconPath = iconPath, .quantity = product.Quantity()};
    if (isName) param.productName = product.ItemName();
    // Products without a profile keep the profile fields empty; the artist and theme are optional
    // too.
    if (const Profile* profile = product.ProfileData()) {
        param.profilePath = profile->IconImagePath();
        if (const Artist* artist = profile->ArtistData()) param.artistName = artist->Name();
        if (const Theme* theme = profile->ThemeData()) param.themeName = theme->Name();
    }
    return param;
}

void ProductView::Refresh(const Param& param) {
    const bool isProfile = param.itemType == ItemCategory::Profile;
    SetNormalVisible(!isProfile), SetProfileVisible(isProfile);
    // The base stands for its half of the layout. If it was left out, the widgets belonging to it
    // aren't touched.
    if (isProfile && profileBase) {
        WWWManaged::SetCdnTexture(profile, param.profilePath);
        artistName->text = param.artistName, themeName->text = param.themeName;
    } else if (!isProfile && normalBase) {
        WWWManaged::SetCdnTexture(normal, param.iconPath);
        label->text = StringExtension::ToCommaSeparatedStringI(param.quantity);
        // Puts the name on a line above the quantity, so "Ticket" and 3 become "Ticket" over "3".
        if (!param.productName.empty()) label->text = param.productName + "\n" + label->text;
    }
}

}
