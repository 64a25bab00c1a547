#pragma once
#include "widgets/panel.h"

namespace velmorine {

// The root of a tree of panels, which it draws sorted by z (greatest first), `sorting` and tree order. A root fills the
// screen and has its own units.
class UIRoot : public host::Component {
public:
    bool automatic = true;  // if true, one unit is one window pixel, unless a limit below applies
    // Height of the screen in units if not `automatic`, unless a limit below applies.
    int manualHeight = 800;
    // If the window's height in pixels is outside this range, the nearest limit is the screen's height in units.
    int minimumHeight = 320, maximumHeight = 1080;
    int activeHeight() const;           // current height of the screen in units
    float pixelSizeAdjustment() const;  // units per window pixel

    static const std::vector<UIRoot*>& list();     // all active roots
    static const std::vector<UIPanel*>& Panels();  // all active panels, with or without a root

    // Calls the named operation on every component that has it, on and below all active roots.
    static void Broadcast(std::string_view message, const Argument& argument = {});

    UIRoot() { order = -10; }  // updated early, because other components may depend on its units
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
