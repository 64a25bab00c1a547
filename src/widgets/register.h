#pragma once
namespace velmorine {

void RegisterWidgets();  // for layouts to name them

}
