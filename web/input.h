#pragma once
#include <gtk/gtk.h>

#include <string>

namespace velmorine::web {

// These functions simulate the player's input in a window. Positions are pixels from its upper left corner. Keys have
// the same names as in GDK, such as "Return".
void MoveMouse(GtkWidget* window, double x, double y, bool isButtonDown);
void SendMouseButton(GtkWidget* window, double x, double y, bool isDown);
void Scroll(GtkWidget* window, double x, double y, double deltaX, double deltaY);
void PressKey(GtkWidget* window, const std::string& keyName, bool isShiftDown, bool isControlDown);

}
