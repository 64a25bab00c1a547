#pragma once
#include "foundation/event/broadcast_tunnel.h"

namespace velmorine {

// A "new" badge or speech bubble for one menu of the game. `Set` also notifies listeners.
//     static inline NewMark IsNewMark{"Schedule"};
//     if (!ScheduleControl::IsNewMark()) ScheduleControl::IsNewMark.Set(true);
class NewMark {
public:
    static constexpr const char* Update = "com.corvanthel.update.mark";
    constexpr explicit NewMark(const char* menuName, const char* key = Update) : menuName_(menuName), key_(key) {}
    bool operator()() const { return isNew_; }
    void Set(bool isNew) {
        isNew_ = isNew;
        UpdateTunnel::Notify(key_, {menuName_});
    }

private:
    const char *menuName_, *key_;
    bool isNew_ = false;
};

}
