#pragma once
namespace velmorine {

void RegisterWidgets();  // makes all widget types available to layouts

}
