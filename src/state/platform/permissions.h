#pragma once
#include <functional>
#include <string>
#include <vector>

namespace velmorine {

// Who asks for rights on the device. Here the player has all of them.
class PermissionCallback {
public:
    using Action = std::function<void(const std::string& permission)>;
    PermissionCallback(Action granted, Action denied) : granted_(std::move(granted)), denied_(std::move(denied)) {}
    virtual ~PermissionCallback() = default;
    virtual void OnPermissionGranted(const std::string& permission) {
        if (granted_) granted_(permission);
    }
    virtual void OnPermissionDenied(const std::string& permission) {
        if (denied_) denied_(permission);
    }

private:
    Action granted_, denied_;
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
