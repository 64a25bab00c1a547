#pragma once
#include "masterdata/tables/nations.h"
#include "masterdata/tables/profiles.h"
#include "masterdata/tables/user_levels.h"
#include "records/entity/users.h"

namespace velmorine {

// A player's public profile, as shown in rankings and on name cards.
class User {
public:
    User() = default;
    explicit User(IUser entity) : Entity(std::move(entity)) {}
    void SetEntity(IUser entity) { Entity = std::move(entity); }
    std::optional<IUser> Entity;

    int64_t ObjectId() const { return Entity ? Entity->objectId : -1; }
    std::string Name() const { return Entity ? Entity->nickname : ""; }
    int Level() const { return Entity ? Entity->level : 1; }
    std::string ConditionMessage() const { return Entity ? Entity->conditionMessage : ""; }
    int16_t NationCode() const { return Entity ? Entity->nationCode.value_or(-1) : -1; }
    int64_t ProfileCode() const { return Entity ? Entity->profileCode.value_or(-1) : -1; }
    Nation* NationData() const { return NationDataWrapper::GetData(NationCode()); }
    Profile* ProfileData() const { return ProfileDataWrapper::GetData(ProfileCode()); }
    WWWFile::DownloadPath NationImagePath() const;  // the flag; empty if the nation is unknown
    WWWFile::DownloadPath ProfileImagePath() const;
    const CardEntity* FavoriteCard() const { return Entity && Entity->favoriteCard ? &*Entity->favoriteCard : nullptr; }

    void Preload(const std::string& key) const;  // adds the flag and profile picture to PreloadControl
};

}
