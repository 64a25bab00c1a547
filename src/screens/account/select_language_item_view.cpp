/*
 * Fills in one item of a language list.
 */
#include "screens/account/select_language_item_view.h"

namespace velmorine {

void SelectLanguageItemView::SetItem(host::ToggleGroup& group, const StaticParam* param, bool isSelected) {
    if (!param) return;
    language->text = param->languageInfo.languageText;
    // Joins first, so that the group already knows this toggle when it's switched on.
    toggle->Join(group);
    if (isSelected) toggle->Set(true);
}

}
