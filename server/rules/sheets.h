#pragma once
#include "../content.h"
#include "records/asset/artists.h"
#include "records/asset/music.h"
#include "records/asset/offers.h"
#include "records/asset/reference.h"
#include "records/asset/texts.h"

namespace velmorine::server {

inline constexpr Sheet<ExtraResourceData> pictures{"extraresourcedata"};
inline constexpr Sheet<LocaleData> texts{"localedata"};
inline constexpr Sheet<MusicGoalData> goalRows{"musicgoal"};
inline constexpr Sheet<ProfileData> profilePictures{"profiledata"};
inline constexpr Sheet<ProvidableItemData> items{"providableitem"};
inline constexpr Sheet<RecommendStoreData> recommendedProducts{"recommendstoredata"};
inline constexpr Sheet<URLs> urls{"urls"};

}
