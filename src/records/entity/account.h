#pragma once
#include "records/entity/users.h"

namespace velmorine {

struct Authentication {
    int64_t userObjectID = 0;
    AuthProvider provider{};
    std::string userID, localPassword;
    static void VisitFields(auto& visit) {
        using Self = Authentication;
        visit("userObjectID", &Self::userObjectID), visit("provider", &Self::provider), visit("userID", &Self::userID);
        visit("localPassword", &Self::localPassword);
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
        using Self = LoginEntity;
        visit("user", &Self::user), visit("nickname", &Self::nickname), visit("createdAt", &Self::createdAt);
        visit("sns", &Self::sns), visit("nickChangeCount", &Self::nickChangeCount);
        visit("authObjectID", &Self::authObjectID);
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
        using Self = UserDevice;
        visit("UUID", &Self::UUID), visit("objectID", &Self::objectID), visit("device", &Self::device);
        visit("creationDate", &Self::creationDate), visit("updateDate", &Self::updateDate);
        visit("isMigrated", &Self::isMigrated), visit("deleted", &Self::deleted);
    }
};

// A code for transferring an account to another device. When that device uses the code, the response also contains the
// player's data.
struct Transfer {
    std::string transferCode;
    UnixMs createdAt = 0;
    int64_t userID = 0;
    std::string uuid;
    network::Player player;
    static void VisitFields(auto& visit) {
        using Self = Transfer;
        visit("transferCode", &Self::transferCode), visit("createdAt", &Self::createdAt);
        visit("userID", &Self::userID), visit("uuid", &Self::uuid), visit("user", &Self::player);
    }
};

// A place in the sign-in queue.
struct SequentialLoginEntity {
    uint64_t id = 0;
    int64_t wait_milliseconds = 0, count = 0;
    static void VisitFields(auto& visit) {
        using Self = SequentialLoginEntity;
        visit("id", &Self::id), visit("wait_milliseconds", &Self::wait_milliseconds), visit("count", &Self::count);
    }
};

struct Mileage {
    int64_t weeklyMileage = 0, totalMileage = 0;
    static void VisitFields(auto& visit) {
        using Self = Mileage;
        visit("weeklyMileage", &Self::weeklyMileage), visit("totalMileage", &Self::totalMileage);
    }
};

struct MembershipEntity {
    int16_t code = 0, productGroup = 0;
    int32_t totalCount = 0;
    UnixMs lastUpdate = 0;
    static void VisitFields(auto& visit) {
        using Self = MembershipEntity;
        visit("code", &Self::code), visit("productGroup", &Self::productGroup), visit("totalCount", &Self::totalCount);
        visit("lastUpdate", &Self::lastUpdate);
    }
};

// A type of advertisement that rewards the player. `dateTime` and `coolTimeHour` only matter for types that give
// diamonds.
struct ADInfo {
    int16_t code = 0;
    bool isEnable = false;
    UnixMs dateTime = 0;       // when the player last got the reward
    int32_t coolTimeHour = 0;  // minimum number of hours between rewards
    static void VisitFields(auto& visit) {
        using Self = ADInfo;
        visit("code", &Self::code), visit("isEnable", &Self::isEnable), visit("dateTime", &Self::dateTime);
        visit("coolTimeHour", &Self::coolTimeHour);
    }
};

}
