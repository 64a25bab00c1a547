/*
 * Copies an offscreen window's surface into shared memory and tells the game the picture's size.
 * Draw brings a window and Next marks the last picture as taken. Both call Send, which copies only
 * when a window is waiting, the memory is free and Resize has made a surface.
 */
#include "picture.h"

#include "game.h"

#include <fmt/core.h>
#include <sys/mman.h>

#include <utility>

namespace velmorine::web {

static constexpr int sharedMemory = 4;

void Picture::Resize(int width, int height) {
    if (surface_) cairo_surface_destroy(surface_), munmap(memory_, size_);
    surface_ = nullptr, width_ = width, height_ = height, size_ = size_t(width) * height * 4;
    memory_ = mmap(nullptr, size_, PROT_READ | PROT_WRITE, MAP_SHARED, sharedMemory, 0);
    // surface_ stays null here, so Send does nothing and the next Resize has nothing to unmap.
    if (memory_ == MAP_FAILED) return;
    surface_ = cairo_image_surface_create_for_data(static_cast<unsigned char*>(memory_), CAIRO_FORMAT_RGB24, width,
                                                   height, width * 4);
}

void Picture::Draw(GtkWidget* window) {
    window_ = window;
    Send();
}

void Picture::Next() {
    isTaken_ = true;
    Send();
}

void Picture::Send() {
    if (!window_ || !surface_ || !isTaken_) return;
    // Clearing window_ lets each Draw yield one picture at most.
    cairo_surface_t* const drawn = gtk_offscreen_window_get_surface(GTK_OFFSCREEN_WINDOW(std::exchange(window_, {})));
    if (!drawn) return;
    cairo_t* const pen = cairo_create(surface_);
    cairo_set_source_surface(pen, drawn, 0, 0);
    cairo_paint(pen);
    cairo_destroy(pen);
    cairo_surface_flush(surface_);
    isTaken_ = false;
    Tell(fmt::format("picture {} {}", width_, height_));
}

}
