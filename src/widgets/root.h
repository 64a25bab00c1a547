#pragma once
#include "widgets/panel.h"

namespace velmorine {

// The root of a tree of panels, which it draws sorted by z (greatest first), `sorting` and tree order. A root fills the
// screen and has its own units.
class UIRoot : public host::Component {
public:
    bool automatic = true;                          // if true, one unit is one window pixel
    int manualHeight = 800;                         // height of the screen in units unless `automatic`
    int minimumHeight = 320, maximumHeight = 1080;  // height in units if the window is smaller or larger than this
    int activeHeight() const;                       // current height of the screen in units
    float pixelSizeAdjustment() const;              // units per window pixel

    static const std::vector<UIRoot*>& list();     // all active roots
    static const std::vector<UIPanel*>& Panels();  // all active panels, with or without a root

    // Calls the named operation on every component that has it, on and below all roots.
    static void Broadcast(std::string_view operation, const Argument& argument = {});

    UIRoot() { order = -10; }  // runs before components that use positions below it
    void OnEnabled() override;
    void OnDisabled() override;
    void LateUpdate() override;
    void Draw(host::DrawContext& context) override;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("automatic", &UIRoot::automatic),
            visit("manualHeight", &UIRoot::manualHeight);
        visit("minimumHeight", &UIRoot::minimumHeight), visit("maximumHeight", &UIRoot::maximumHeight);
    }

private:
    friend class UIPanel;
    static inline std::vector<UIRoot*> roots_;
    static inline std::vector<UIPanel*> panels_;
};

}
