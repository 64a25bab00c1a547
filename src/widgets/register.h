#pragma once
namespace velmorine {

void RegisterWidgets();  // makes the widgets available in layouts

}
