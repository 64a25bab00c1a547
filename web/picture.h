#pragma once
#include <gtk/gtk.h>

namespace velmorine::web {

// The picture that the game sees. The next one comes only when it has taken the last, so that none tears.
class Picture {
public:
    void Resize(int width, int height);
    void Draw(GtkWidget* window);  // when the game is ready for it
    void Next();                   // it is
    void Forget() { window_ = nullptr, isTaken_ = true; }

private:
    void Send();
    GtkWidget* window_ = nullptr;
    cairo_surface_t* surface_ = nullptr;
    void* memory_ = nullptr;
    size_t size_ = 0;
    int width_ = 0, height_ = 0;
    bool isTaken_ = true;
};

}
