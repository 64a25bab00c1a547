#pragma once
#include "widgets/panel.h"

namespace velmorine {

// The top of a tree of panels: it draws them in their order, whatever that of the tree. It is as large as the screen,
// and measures that in units of its own.
class UIRoot : public host::Component {
public:
    bool automatic = true;                          // one for each pixel of the window
    int manualHeight = 800;                         // else so many from top to bottom
    int minimumHeight = 320, maximumHeight = 1080;  // and so many where the window has fewer or more pixels than these
    int activeHeight() const;                       // units from top to bottom now
    float pixelSizeAdjustment() const;              // units in a pixel of the window

    static const std::vector<UIRoot*>& list();     // those that are active
    static const std::vector<UIPanel*>& Panels();  // all active ones, with a root or without

    // Calls the operation of that name on all components below all roots that have it.
    static void Broadcast(std::string_view operation, const Argument& argument = {});

    UIRoot() { order = -10; }  // before what asks for places in it
    void Enabled() override;
    void Disabled() override;
    void LateUpdate() override;
    void Draw(host::Place& place) override;
    static void Fields(auto& f) {
        Component::Fields(f), f("automatic", &UIRoot::automatic), f("manualHeight", &UIRoot::manualHeight);
        f("minimumHeight", &UIRoot::minimumHeight), f("maximumHeight", &UIRoot::maximumHeight);
    }

private:
    friend class UIPanel;
    static inline std::vector<UIRoot*> roots_;
    static inline std::vector<UIPanel*> panels_;
};

}
