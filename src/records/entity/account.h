#pragma once
#include "records/entity/users.h"

namespace velmorine {

struct Authentication {
    int64_t userObjectID = 0;
    AuthProvider provider{};
    std::string userID, localPassword;
    static void Fields(auto& f) {
        using T = Authentication;
        f("userObjectID", &T::userObjectID), f("provider", &T::provider), f("userID", &T::userID);
        f("localPassword", &T::localPassword);
    }
};

// The response to signing in. Where `user` has a member of the same name, the one here takes precedence.
struct LoginEntity {
    network::Player user;
    std::string nickname;
    UnixMs createdAt = 0;
    PlatformChannel sns{};
    int32_t nickChangeCount = 0;
    int64_t authObjectID = 0;
    static void Fields(auto& f) {
        using T = LoginEntity;
        f("user", &T::user), f("nickname", &T::nickname), f("createdAt", &T::createdAt), f("sns", &T::sns);
        f("nickChangeCount", &T::nickChangeCount), f("authObjectID", &T::authObjectID);
    }
};

// The server's record of a device.
struct UserDevice {
    std::string UUID;
    std::optional<int64_t> objectID;
    std::optional<int16_t> device;
    std::string creationDate, updateDate;
    std::optional<int16_t> isMigrated, deleted;
    static void Fields(auto& f) {
        using T = UserDevice;
        f("UUID", &T::UUID), f("objectID", &T::objectID), f("device", &T::device);
        f("creationDate", &T::creationDate), f("updateDate", &T::updateDate), f("isMigrated", &T::isMigrated);
        f("deleted", &T::deleted);
    }
};

// A ticket for moving an account to another device. The new device also receives the player's data.
struct Transfer {
    std::string transferCode;
    UnixMs createdAt = 0;
    int64_t userID = 0;
    std::string uuid;
    network::Player player;
    static void Fields(auto& f) {
        using T = Transfer;
        f("transferCode", &T::transferCode), f("createdAt", &T::createdAt), f("userID", &T::userID);
        f("uuid", &T::uuid), f("user", &T::player);
    }
};

// A place in the sign-in queue.
struct SequentialLoginEntity {
    uint64_t id = 0;
    int64_t wait_milliseconds = 0, count = 0;
    static void Fields(auto& f) {
        using T = SequentialLoginEntity;
        f("id", &T::id), f("wait_milliseconds", &T::wait_milliseconds), f("count", &T::count);
    }
};

struct Mileage {
    int64_t weeklyMileage = 0, totalMileage = 0;
    static void Fields(auto& f) {
        using T = Mileage;
        f("weeklyMileage", &T::weeklyMileage), f("totalMileage", &T::totalMileage);
    }
};

struct MembershipEntity {
    int16_t code = 0, productGroup = 0;
    int32_t totalCount = 0;
    UnixMs lastUpdate = 0;
    static void Fields(auto& f) {
        using T = MembershipEntity;
        f("code", &T::code), f("productGroup", &T::productGroup), f("totalCount", &T::totalCount);
        f("lastUpdate", &T::lastUpdate);
    }
};

// A type of advertisement that gives a reward.
struct ADInfo {
    int16_t code = 0;
    bool isEnable = false;
    UnixMs dateTime = 0;       // time of the last reward
    int32_t coolTimeHour = 0;  // hours until the next reward
    static void Fields(auto& f) {
        using T = ADInfo;
        f("code", &T::code), f("isEnable", &T::isEnable), f("dateTime", &T::dateTime);
        f("coolTimeHour", &T::coolTimeHour);
    }
};

}
