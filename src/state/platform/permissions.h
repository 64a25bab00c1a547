#pragma once
#include <functional>
#include <list>
#include <string>
#include <vector>

namespace velmorine {

// Who asks for rights on the device. Here the player has all of them.
class PermissionCallback {
public:
    using Action = std::function<void(const std::string& permission)>;

    // Told in the order in which they came. Who has come can go again, also while he is told.
    class Subscribers {
    public:
        using Entry = std::list<Action>::const_iterator;
        Entry Add(Action action) { return all_.insert(all_.end(), std::move(action)); }
        void Remove(Entry entry) { all_.erase(entry); }
        void Tell(const std::string& permission) const {
            for (const Action& action : std::list(all_)) action(permission);
        }

    private:
        std::list<Action> all_;
    } OnPermissionGrantedAction, OnPermissionDeniedAction;

    explicit PermissionCallback(Action granted = {}, Action denied = {}) {
        if (granted) OnPermissionGrantedAction.Add(std::move(granted));
        if (denied) OnPermissionDeniedAction.Add(std::move(denied));
    }
    virtual ~PermissionCallback() = default;
    virtual void OnPermissionGranted(const std::string& permission) { OnPermissionGrantedAction.Tell(permission); }
    virtual void OnPermissionDenied(const std::string& permission) { OnPermissionDeniedAction.Tell(permission); }
};

class PermissionsManager {
public:
    enum class AndroidPermission { GET_ACCOUNTS, READ_PHONE_STATE, WRITE_EXTERNAL_STORAGE };
    static std::string ToPermissionString(AndroidPermission permission) {
        constexpr const char* names[] = {"GET_ACCOUNTS", "READ_PHONE_STATE", "WRITE_EXTERNAL_STORAGE"};
        return std::string("android.permission.") + names[int(permission)];
    }
    static bool IsPermissionGranted(AndroidPermission) { return true; }
    static void RequestPermission(PermissionCallback* callback, const std::vector<AndroidPermission>& permissions) {
        if (!callback) return;
        for (const AndroidPermission each : permissions) callback->OnPermissionGranted(ToPermissionString(each));
    }
};

}
