/*
 * Ties record types to the names of their tables, so that rule files can share these handles and
 * get correctly typed rows.
 */
#pragma once
#include "../content.h"
#include "records/asset/artists.h"
#include "records/asset/music.h"
#include "records/asset/offers.h"
#include "records/asset/reference.h"
#include "records/asset/texts.h"

namespace velmorine::server {

inline constexpr Sheet<ExtraResourceData> pictureSheet{"extraresourcedata"};
inline constexpr Sheet<LocaleData> textSheet{"localedata"};
/* Table names follow no fixed pattern: this one, "providableitem" and "urls" lack the "data"
   ending. */
inline constexpr Sheet<MusicGoalData> songGoalSheet{"musicgoal"};
inline constexpr Sheet<ProfileData> profilePictureSheet{"profiledata"};
inline constexpr Sheet<ProvidableItemData> itemSheet{"providableitem"};
inline constexpr Sheet<RecommendStoreData> recommendedProductSheet{"recommendstoredata"};
inline constexpr Sheet<URLs> urlSheet{"urls"};

}
