#pragma once
#include <gtk/gtk.h>

namespace velmorine::web {

// Draws a window into memory that is shared with the game. A new frame is only drawn there once the game has taken the
// previous one, which prevents tearing.
class SharedFrame {
public:
    void AttachTo(GtkWidget* window);
    void Resize(int width, int height);
    void OnFrameTaken();
    void Reset() { isFrameTaken_ = true, hasUnsharedFrame_ = false; }
    bool isEnabled = false;

private:
    void Draw(GtkWidget* window);
    GtkWidget* window_ = nullptr;
    cairo_surface_t* surface_ = nullptr;
    void* sharedMemory_ = nullptr;
    size_t memorySize_ = 0;
    int width_ = 0, height_ = 0;
    bool isFrameTaken_ = true;
    bool hasUnsharedFrame_ = false;
};

}
