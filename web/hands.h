#pragma once
#include <gtk/gtk.h>

#include <string>

namespace velmorine::web {

// What the player does, as if he did it in that window. Pixels from its upper left corner.
void MoveMouse(GtkWidget* window, double x, double y, bool isDown);
void PressMouse(GtkWidget* window, double x, double y, bool isDown);
void Scroll(GtkWidget* window, double x, double y, double wayX, double wayY);
void PressKey(GtkWidget* window, const std::string& name, bool shift, bool control);  // named as GDK does

}
