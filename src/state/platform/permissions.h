/*
 * Answers permission requests with an immediate grant. RequestPermission turns each enum value
 * into its Android permission string and passes it to OnPermissionGranted, which forwards it to
 * the listeners unless a subclass overrides it. All of this happens before RequestPermission
 * returns.
 */
#pragma once
#include "host/canvas/listeners.h"

#include <string>
#include <vector>

namespace velmorine {

// Callbacks for the results of permission requests. Desktop systems have no such permissions, so all requests are
// granted.
class PermissionCallback {
public:
    using Action = std::function<void(const std::string& permission)>;
    host::Listeners<const std::string&> OnPermissionGrantedAction, OnPermissionDeniedAction;

    explicit PermissionCallback(Action onGranted = {}, Action onDenied = {}) {
        // Empty functions are left out, because calling an empty std::function throws an
        // exception.
        if (onGranted) OnPermissionGrantedAction.Add(std::move(onGranted));
        if (onDenied) OnPermissionDeniedAction.Add(std::move(onDenied));
    }
    virtual ~PermissionCallback() = default;
    virtual void OnPermissionGranted(const std::string& permission) { OnPermissionGrantedAction(permission); }
    virtual void OnPermissionDenied(const std::string& permission) { OnPermissionDeniedAction(permission); }
};

class PermissionsManager {
public:
    enum class AndroidPermission { GET_ACCOUNTS, READ_PHONE_STATE, WRITE_EXTERNAL_STORAGE };
    static std::string ToPermissionString(AndroidPermission permission) {
        // The enum value is the index, so both lists must keep the same order: READ_PHONE_STATE is
        // 1 and gives "android.permission.READ_PHONE_STATE".
        constexpr const char* names[] = {"GET_ACCOUNTS", "READ_PHONE_STATE", "WRITE_EXTERNAL_STORAGE"};
        return std::string("android.permission.") + names[int(permission)];
    }
    static bool IsPermissionGranted(AndroidPermission) { return true; }
    static void RequestPermission(PermissionCallback* callback, const std::vector<AndroidPermission>& permissions) {
        if (!callback) return;
        for (const AndroidPermission permission : permissions)
            callback->OnPermissionGranted(ToPermissionString(permission));
    }
};

}
