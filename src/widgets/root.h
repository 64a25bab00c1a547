#pragma once
#include "widgets/panel.h"

namespace velmorine {

// The top of a tree of panels: it draws them in their order, whatever that of the tree.
class UIRoot : public host::Component {
public:
    static const std::vector<UIRoot*>& list();     // those that are active
    static const std::vector<UIPanel*>& Panels();  // all active ones, with a root or without

    // Calls the operation of that name on all components below all roots that have it.
    static void Broadcast(std::string_view operation, const Argument& argument = {});

    void Enabled() override;
    void Disabled() override;
    void Draw(host::Place& place) override;
    static void Fields(auto& f) { Component::Fields(f); }

private:
    friend class UIPanel;
    static inline std::vector<UIRoot*> roots_;
    static inline std::vector<UIPanel*> panels_;
};

}
