/*
 * Redirects a window's "draw" signal into shared memory and tells the game when a frame is there.
 * After a frame is sent, later ones go to a dummy surface until OnFrameTaken, which queues a
 * redraw if one was missed. AttachTo must come before Resize, which queues a draw on the window.
 */
#include "shared_frame.h"

#include "game.h"

#include <fmt/core.h>
#include <sys/mman.h>

#include <utility>

namespace velmorine::web {

static constexpr int sharedMemoryDescriptor = 4;

void SharedFrame::AttachTo(GtkWidget* window) {
    window_ = window;
    const auto draw = [](GtkWidget* window, cairo_t*, SharedFrame* sharedFrame) -> gboolean {
        sharedFrame->Draw(window);
        // Returning true stops the signal, so GTK's own drawing doesn't run as well.
        return true;
    };
    g_signal_connect(window, "draw", GCallback(+draw), this);
}

void SharedFrame::Resize(int width, int height) {
    // The surface points into the mapping, so it is destroyed before the memory is unmapped.
    if (surface_) cairo_surface_destroy(surface_), munmap(sharedMemory_, memorySize_);
    // A pixel takes 4 bytes: 800 × 600 needs 1,920,000 bytes, in rows of 3200.
    surface_ = nullptr, width_ = width, height_ = height, memorySize_ = size_t(width) * height * 4;
    sharedMemory_ = mmap(nullptr, memorySize_, PROT_READ | PROT_WRITE, MAP_SHARED, sharedMemoryDescriptor, 0);
    if (sharedMemory_ == MAP_FAILED) return;
    surface_ = cairo_image_surface_create_for_data(static_cast<unsigned char*>(sharedMemory_), CAIRO_FORMAT_RGB24,
                                                   width, height, width * 4);
    gtk_widget_queue_draw(window_);
}

void SharedFrame::OnFrameTaken() {
    isFrameTaken_ = true;
    if (std::exchange(hasUnsharedFrame_, false)) gtk_widget_queue_draw(window_);
}

// WebKit waits for each frame to be drawn, in some versions indefinitely. So frames that can't be shared are drawn onto
// a 1 × 1 surface.
void SharedFrame::Draw(GtkWidget* window) {
    static cairo_surface_t* const dummySurface = cairo_image_surface_create(CAIRO_FORMAT_RGB24, 1, 1);
    const bool canShareFrame = surface_ && isEnabled && isFrameTaken_;
    cairo_t* const cairo = cairo_create(canShareFrame ? surface_ : dummySurface);
    gtk_widget_draw(gtk_bin_get_child(GTK_BIN(window)), cairo);
    cairo_destroy(cairo);
    // Frames skipped while disabled aren't remembered, so OnFrameTaken won't redraw for them.
    if (!canShareFrame) return void(hasUnsharedFrame_ |= isEnabled);
    cairo_surface_flush(surface_);
    isFrameTaken_ = false;
    SendToGame(fmt::format("picture {} {}", width_, height_));
}

}
