#pragma once
#include "basic/locale_control.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

// A named set of cards that belong together. A card refers to its theme by code.
struct Theme {
    explicit Theme(const ThemeData& data) : data(data) {}
    const ThemeData& data;
    const std::string& Name() const { return LocaleControl::GetString(data.localeName); }
};

class ThemeDataWrapper : public TableView<ThemeData, Theme> {};

}
