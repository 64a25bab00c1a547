#pragma once
namespace velmorine {

void RegisterWidgets();  // registers this folder's widget types for layouts

}
