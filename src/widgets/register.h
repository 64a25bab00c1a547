#pragma once
namespace velmorine {

void RegisterWidgets();  // registers all widget types, so that layouts can use them by name

}
