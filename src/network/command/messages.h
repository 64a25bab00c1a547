#pragma once
#include "records/entity/account.h"
#include "records/entity/events.h"
#include "records/entity/messages.h"
#include "records/entity/rewards.h"
#include "wire/method.h"

namespace velmorine {

// Messages to the player, some with rewards attached.
struct PostBoxCommand {
    static constexpr Method<void()> pullNoticeMessage{"PostBox", "pullNoticeMessage"};            // before the list
    static constexpr Method<std::vector<Message>()> getMessageList{"PostBox", "getMessageList"};  // fills their table
    static constexpr Method<std::vector<RecentProvide>(int64_t message)> takeAttachment{"PostBox", "takeAttachment"};
    static constexpr Method<std::vector<RecentProvide>()> takeAttachmentAll{"PostBox", "takeAttachmentAll"};
    static constexpr Method<std::vector<RecentProvide>(int64_t message, int16_t card)> takeAttachmentSelectItem{
        "PostBox", "takeAttachmentSelectItem"};
    static constexpr Method<void(int64_t message)> deleteMessage{"PostBox", "delete"};
    static constexpr Method<int32_t()> getUnreadWebNoticeMessage{"PostBox", "getUnreadWebNoticeMessage"};

    // Told by the server, and reset by who shows it.
    static inline bool isNewMessage = false;     // with a card pack
    static inline bool isInventoryFull = false;  // there are more cards than there is room for
};

// What the lobby offers: notices, news, advertisements with rewards, the collect event.
struct PromotionCommand {
    static constexpr Method<std::vector<Notice>()> getNoticePopupData{"Promotion", "getNoticePopupData"};
    static constexpr Method<std::vector<News>()> getNewsData{"Promotion", "getNewsData"};
    static constexpr Method<std::vector<ADInfo>()> getAdminInfo{"Promotion", "getAdminInfo"};
    static constexpr Method<std::vector<RecentProvide>(ADType type)> provideAdminReward{"Promotion",
                                                                                        "provideAdminReward"};
    static constexpr Method<CollectEventInfo(int16_t event)> getCollectEventInfo{"Promotion", "getCollectEventInfo"};
    static constexpr Method<PlayGotcha(int16_t event, CollectEventBoxOpenType type)> playGotcha{"Promotion",
                                                                                                "playGotcha"};
    static constexpr Method<std::vector<GameEventInfo>()> getGameEventInfo{"Promotion", "getGMEventInfo"};
};

}
