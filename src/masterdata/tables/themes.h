#pragma once
#include "basic/locale_control.h"
#include "masterdata/tables/table_view.h"
#include "records/asset/cards.h"

namespace velmorine {

// A named theme that several cards can share.
struct Theme {
    explicit Theme(const ThemeData& data) : data(data) {}
    const ThemeData& data;
    const std::string& Name() const { return LocaleControl::GetString(data.localeName); }
};

class ThemeDataWrapper : public TableView<ThemeData, Theme> {};

}
