#pragma once
#include "records/entity/account.h"
#include "records/entity/events.h"
#include "records/entity/messages.h"
#include "records/entity/rewards.h"
#include "wire/method.h"

namespace velmorine {

// The player's inbox. Some messages have rewards attached.
struct PostBoxCommand {
    // Adds new messages to the inbox. Call this before getMessageList.
    static constexpr Method<void()> pullNoticeMessage{"PostBox", "pullNoticeMessage"};
    // Returns the messages and also replaces the local table `Storage<int64_t, Message>` with them.
    static constexpr Method<std::vector<Message>()> getMessageList{"PostBox", "getMessageList"};
    static constexpr Method<std::vector<RecentProvide>(int64_t message)> takeAttachment{"PostBox", "takeAttachment"};
    static constexpr Method<std::vector<RecentProvide>()> takeAttachmentAll{"PostBox", "takeAttachmentAll"};
    static constexpr Method<std::vector<RecentProvide>(int64_t message, int16_t card)> takeAttachmentSelectItem{
        "PostBox", "takeAttachmentSelectItem"};
    static constexpr Method<void(int64_t message)> deleteMessage{"PostBox", "delete"};
    static constexpr Method<int32_t()> getUnreadWebNoticeMessage{"PostBox", "getUnreadWebNoticeMessage"};

    // Set by push messages, and reset once a popup has told the player.
    static inline bool isNewMessage = false;  // a message with a card pack has arrived
    static inline bool isInventoryFull = false;
};

// Notices, news, rewarded ads, the collect event, and game events such as discounts.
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
