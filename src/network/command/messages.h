#pragma once
#include "records/entity/account.h"
#include "records/entity/events.h"
#include "records/entity/messages.h"
#include "records/entity/rewards.h"
#include "wire/method.h"

namespace velmorine {

// Messages to the player, some with rewards attached.
struct PostBoxCommand {
    // Delivers new messages. Call this before getMessageList.
    static constexpr Method<void()> pullNoticeMessage{"PostBox", "pullNoticeMessage"};
    // Also stores the messages in a table.
    static constexpr Method<std::vector<Message>()> getMessageList{"PostBox", "getMessageList"};
    static constexpr Method<std::vector<RecentProvide>(int64_t message)> takeAttachment{"PostBox", "takeAttachment"};
    static constexpr Method<std::vector<RecentProvide>()> takeAttachmentAll{"PostBox", "takeAttachmentAll"};
    static constexpr Method<std::vector<RecentProvide>(int64_t message, int16_t card)> takeAttachmentSelectItem{
        "PostBox", "takeAttachmentSelectItem"};
    static constexpr Method<void(int64_t message)> deleteMessage{"PostBox", "delete"};
    static constexpr Method<int32_t()> getUnreadWebNoticeMessage{"PostBox", "getUnreadWebNoticeMessage"};

    // Set by push messages, and reset by the code that shows them.
    static inline bool isNewMessage = false;     // with a card pack
    static inline bool isInventoryFull = false;  // the player has more cards than fit
};

// Lobby content: notices, news, advertisements with rewards, and the collect event.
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
