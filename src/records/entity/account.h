#pragma once
#include "records/entity/users.h"

namespace velmorine {

struct Authentication {
    int64_t userObjectID = 0;
    AuthProvider provider{};
    std::string userID, localPassword;
    static void Fields(auto& field) {
        using T = Authentication;
        field("userObjectID", &T::userObjectID), field("provider", &T::provider), field("userID", &T::userID);
        field("localPassword", &T::localPassword);
    }
};

// The response to a sign-in request. Its members take precedence over those of the same name in `user`.
struct LoginEntity {
    network::Player user;
    std::string nickname;
    UnixMs createdAt = 0;
    PlatformChannel sns{};
    int32_t nickChangeCount = 0;
    int64_t authObjectID = 0;
    static void Fields(auto& field) {
        using T = LoginEntity;
        field("user", &T::user), field("nickname", &T::nickname), field("createdAt", &T::createdAt);
        field("sns", &T::sns), field("nickChangeCount", &T::nickChangeCount), field("authObjectID", &T::authObjectID);
    }
};

// A player's device, as registered on the server.
struct UserDevice {
    std::string UUID;
    std::optional<int64_t> objectID;
    std::optional<int16_t> device;
    std::string creationDate, updateDate;
    std::optional<int16_t> isMigrated, deleted;
    static void Fields(auto& field) {
        using T = UserDevice;
        field("UUID", &T::UUID), field("objectID", &T::objectID), field("device", &T::device);
        field("creationDate", &T::creationDate), field("updateDate", &T::updateDate);
        field("isMigrated", &T::isMigrated), field("deleted", &T::deleted);
    }
};

// A transfer code for moving an account to another device. The new device also receives the player's data.
struct Transfer {
    std::string transferCode;
    UnixMs createdAt = 0;
    int64_t userID = 0;
    std::string uuid;
    network::Player player;
    static void Fields(auto& field) {
        using T = Transfer;
        field("transferCode", &T::transferCode), field("createdAt", &T::createdAt), field("userID", &T::userID);
        field("uuid", &T::uuid), field("user", &T::player);
    }
};

// A place in the sign-in queue.
struct SequentialLoginEntity {
    uint64_t id = 0;
    int64_t wait_milliseconds = 0, count = 0;
    static void Fields(auto& field) {
        using T = SequentialLoginEntity;
        field("id", &T::id), field("wait_milliseconds", &T::wait_milliseconds), field("count", &T::count);
    }
};

struct Mileage {
    int64_t weeklyMileage = 0, totalMileage = 0;
    static void Fields(auto& field) {
        using T = Mileage;
        field("weeklyMileage", &T::weeklyMileage), field("totalMileage", &T::totalMileage);
    }
};

struct MembershipEntity {
    int16_t code = 0, productGroup = 0;
    int32_t totalCount = 0;
    UnixMs lastUpdate = 0;
    static void Fields(auto& field) {
        using T = MembershipEntity;
        field("code", &T::code), field("productGroup", &T::productGroup), field("totalCount", &T::totalCount);
        field("lastUpdate", &T::lastUpdate);
    }
};

// A type of rewarded advertisement.
struct ADInfo {
    int16_t code = 0;
    bool isEnable = false;
    UnixMs dateTime = 0;       // time of the last reward
    int32_t coolTimeHour = 0;  // hours between rewards
    static void Fields(auto& field) {
        using T = ADInfo;
        field("code", &T::code), field("isEnable", &T::isEnable), field("dateTime", &T::dateTime);
        field("coolTimeHour", &T::coolTimeHour);
    }
};

}
