#pragma once
#include "records/entity/users.h"

namespace velmorine {

struct Authentication {
    int64_t userObjectID = 0;
    AuthProvider provider{};
    std::string userID, localPassword;
    static void VisitFields(auto& visit) {
        using T = Authentication;
        visit("userObjectID", &T::userObjectID), visit("provider", &T::provider), visit("userID", &T::userID);
        visit("localPassword", &T::localPassword);
    }
};

// The response when the player signs in, or when their data is reloaded. `nickname`, `createdAt`, `sns` and
// `nickChangeCount` replace the members of `user` with the same names.
struct LoginEntity {
    network::Player user;
    std::string nickname;
    UnixMs createdAt = 0;
    PlatformChannel sns{};
    int32_t nickChangeCount = 0;
    int64_t authObjectID = 0;
    static void VisitFields(auto& visit) {
        using T = LoginEntity;
        visit("user", &T::user), visit("nickname", &T::nickname), visit("createdAt", &T::createdAt);
        visit("sns", &T::sns), visit("nickChangeCount", &T::nickChangeCount), visit("authObjectID", &T::authObjectID);
    }
};

// A player's device, as registered on the server.
struct UserDevice {
    std::string UUID;
    std::optional<int64_t> objectID;
    std::optional<int16_t> device;
    std::string creationDate, updateDate;
    std::optional<int16_t> isMigrated, deleted;
    static void VisitFields(auto& visit) {
        using T = UserDevice;
        visit("UUID", &T::UUID), visit("objectID", &T::objectID), visit("device", &T::device);
        visit("creationDate", &T::creationDate), visit("updateDate", &T::updateDate);
        visit("isMigrated", &T::isMigrated), visit("deleted", &T::deleted);
    }
};

// A code for transferring an account to another device. The responses to that device also contain the player's data.
struct Transfer {
    std::string transferCode;
    UnixMs createdAt = 0;
    int64_t userID = 0;
    std::string uuid;
    network::Player player;
    static void VisitFields(auto& visit) {
        using T = Transfer;
        visit("transferCode", &T::transferCode), visit("createdAt", &T::createdAt), visit("userID", &T::userID);
        visit("uuid", &T::uuid), visit("user", &T::player);
    }
};

// A place in the sign-in queue.
struct SequentialLoginEntity {
    uint64_t id = 0;
    int64_t wait_milliseconds = 0, count = 0;
    static void VisitFields(auto& visit) {
        using T = SequentialLoginEntity;
        visit("id", &T::id), visit("wait_milliseconds", &T::wait_milliseconds), visit("count", &T::count);
    }
};

struct Mileage {
    int64_t weeklyMileage = 0, totalMileage = 0;
    static void VisitFields(auto& visit) {
        using T = Mileage;
        visit("weeklyMileage", &T::weeklyMileage), visit("totalMileage", &T::totalMileage);
    }
};

struct MembershipEntity {
    int16_t code = 0, productGroup = 0;
    int32_t totalCount = 0;
    UnixMs lastUpdate = 0;
    static void VisitFields(auto& visit) {
        using T = MembershipEntity;
        visit("code", &T::code), visit("productGroup", &T::productGroup), visit("totalCount", &T::totalCount);
        visit("lastUpdate", &T::lastUpdate);
    }
};

// A type of advertisement that the player is rewarded for. `dateTime` and `coolTimeHour` only matter for types that
// give diamonds.
struct ADInfo {
    int16_t code = 0;
    bool isEnable = false;
    UnixMs dateTime = 0;       // when the player last got the reward
    int32_t coolTimeHour = 0;  // minimum number of hours between rewards
    static void VisitFields(auto& visit) {
        using T = ADInfo;
        visit("code", &T::code), visit("isEnable", &T::isEnable), visit("dateTime", &T::dateTime);
        visit("coolTimeHour", &T::coolTimeHour);
    }
};

}
