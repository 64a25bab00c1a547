/*
 * Keeps each player's message box, from sending a message to taking what is attached to it. The
 * Send functions all end in StoreMessage, which saves a template id and the attachment; the texts,
 * pictures and sender are looked up in the template table when ToMessage builds the list for the
 * game. Taking an attachment gives the items and then removes the message, so a message that still
 * exists hasn't been used. DeliverMessages is the point where standard messages and overdue
 * rewards from other rules enter the box.
 */
#include "messages.h"

#include "cards.h"
#include "league.h"
#include "marathon.h"
#include "missions.h"
#include "network/command/messages.h"
#include "raffle.h"
#include "ranking_event.h"
#include "records/asset/lists.h"
#include "records/asset/reference.h"
#include "records/asset/texts.h"
#include "sheets.h"
#include "title_jack.h"

#include <nlohmann/json.hpp>

#include <algorithm>

namespace velmorine::server {
namespace {

// A message template. In most messages, the subject and text are codes, which the game replaces with text in the
// player's language.
struct TemplateData {
    MessageTemplate templateId;
    MessageType type;
    int subjectCode, textCode;  // text codes (content/texts); subject 9 stands for a gift from `sender`
    int16_t pictureCode = 0;    // image code in extraresourcedata; 0 if none
    const char* link = "";      // opened by clicking the image
    int days = 30;              // until the message expires
    const char* sender = "";
};
// Stored messages refer to these rows by id, so changed texts, links or senders also apply to
// messages already in the box. A changed number of days affects only new messages. The order of
// the rows doesn't matter.
constexpr TemplateData templates[] = {
    {MessageTemplate::InventoryFull, MessageType::CARD, 1, 2, 0, "", 365},  // these cards have been paid for
    {MessageTemplate::Welcome, MessageType::NOTICE, 70210001, 70210002, 1700, "qv://selectmusic", 90},
    {MessageTemplate::FirstPack, MessageType::GIFT, 70210003, 70210004},
    {MessageTemplate::Practice, MessageType::ATTENDANCE, 70210005, 70210006},
    {MessageTemplate::Festival, MessageType::EVENT, 70210007, 70210008, 1701, "qv://selectmusic"},
    {MessageTemplate::LastChance, MessageType::EVENT, 70210009, 70210010, 0, "", 1},
    {MessageTemplate::FromFriend, MessageType::GIFT, 9, 70210011, 0, "", 7, "Haru"},
    {MessageTemplate::Membership, MessageType::ATTENDANCE, 70210012, 70210013},
    {MessageTemplate::RafflePrize, MessageType::EVENT, 70210040, 70210041},
    {MessageTemplate::RaffleOver, MessageType::EVENT, 70210042, 70210043},
    {MessageTemplate::Marathon, MessageType::EVENT, 70210020, 70210021},
    {MessageTemplate::RankingEvent, MessageType::EVENT, 70210060, 70210061},
    {MessageTemplate::TitleJack, MessageType::EVENT, 70210080, 70210081},
    {MessageTemplate::League, MessageType::EVENT, 70210100, 70210101},
    {MessageTemplate::Achievement, MessageType::EVENT, 70210120, 70210121},
    {MessageTemplate::SongGoals, MessageType::GIFT, 70210140, 70210141, 0, "", 90},
};

struct StoredMessage {
    int64_t objectID = 0;
    MessageTemplate templateId{};
    // None marks a message that is only to be read, without an attachment.
    ItemCategory item = ItemCategory::None;
    int32_t quantity = 0;
    std::vector<int16_t> cards;  // the cards drawn from a pack that was already opened
    // Runs parallel to `cards`: the grade at an index belongs to the card at the same index.
    std::vector<CardGrade> grades;
    UnixMs expiredAt = 0;
    static void VisitFields(auto& visit) {
        using Self = StoredMessage;
        // The template id is visited under the name "letter", so that string must stay the same
        // for stored messages to remain readable.
        visit("objectID", &Self::objectID), visit("letter", &Self::templateId), visit("item", &Self::item);
        visit("quantity", &Self::quantity), visit("cards", &Self::cards), visit("grades", &Self::grades);
        visit("expiredAt", &Self::expiredAt);
    }
};
constexpr Shelf<StoredMessage> storedMessages{"messages"};

struct DeliveryState {
    // Also the index of the next message to send in DeliverMessages.
    int32_t count = 0;  // number of standard messages that the player has received
    static void VisitFields(auto& visit) { visit("count", &DeliveryState::count); }
};
constexpr Shelf<DeliveryState> deliveryState{"delivered"};

// Requires a row for the id, because the search result is used without checking for the end of the
// table. A new template id therefore needs a row before it is sent.
const TemplateData& FindTemplate(MessageTemplate templateId) {
    return *std::ranges::find(templates, templateId, &TemplateData::templateId);
}

// Sets the id and the expiry time, so callers leave both empty. A template with 7 days gives a
// message that expires exactly 7 * 24 hours from now.
void StoreMessage(RequestContext& context, StoredMessage message) {
    message.objectID = context.store.NewId();
    message.expiredAt = context.now + FindTemplate(message.templateId).days * day;
    context.Put(storedMessages, message.objectID, message);
}

std::string TranslateText(const RequestContext& context, int textCode) {
    const LocaleData& row = context.RequireRow(textSheet, int64_t{textCode});
    const Language language = context.player.language;
    // Languages other than Korean and Japanese fall back to English.
    return language == Language::Korean ? row.koKR : language == Language::Japanese ? row.jaJP : row.enUS;
}

Message ToMessage(const RequestContext& context, const StoredMessage& storedMessage) {
    const TemplateData& templateData = FindTemplate(storedMessage.templateId);
    // Gives, for example, "Locale@70210005", which the game looks up in its own texts.
    const auto formatTextCode = [](int text) { return "Locale@" + std::to_string(text); };
    Message message{.objectID = storedMessage.objectID,
                    .sender = templateData.sender,
                    .type = templateData.type,
                    .subject = formatTextCode(templateData.subjectCode),
                    .description = formatTextCode(templateData.textCode),
                    .expiredAt = storedMessage.expiredAt};
    if (storedMessage.item != ItemCategory::None)
        message.provideItem = storedMessage.item, message.quantity = storedMessage.quantity;
    // Messages with a sender contain the text itself instead of its code.
    if (*templateData.sender) message.description = TranslateText(context, templateData.textCode);
    // With a picture, the description becomes a JSON object holding the image, the link and the
    // text. The game can't look up a code inside it, so the text is translated here, in the
    // player's current language.
    if (!templateData.pictureCode) return message;
    message.subject = TranslateText(context, templateData.subjectCode);
    message.description = nlohmann::json{{"image", context.RequireRow(pictureSheet, templateData.pictureCode).url},
                                         {"href", templateData.link},
                                         {"text", TranslateText(context, templateData.textCode)}}
                              .dump();
    return message;
}

// Returns unexpired messages. Expired ones are kept until there are many, because the clock may be wrong for a while.
std::vector<StoredMessage> ListUnexpiredMessages(RequestContext& context) {
    constexpr int maxExpiredMessages = 500;
    std::vector<StoredMessage> messages = context.All(storedMessages);
    const auto isExpired = [&](const StoredMessage& message) { return message.expiredAt <= context.now; };
    // With 503 expired messages, the surplus is 3, so the first three are deleted and the other
    // 500 are only left out of the result. With fewer than 500, the number is negative and nothing
    // is deleted.
    auto surplusCount = std::ranges::count_if(messages, isExpired) - maxExpiredMessages;
    std::erase_if(messages, [&](const StoredMessage& message) {
        // The expiry check comes first, so that unexpired messages don't use up the surplus.
        if (isExpired(message) && surplusCount-- > 0) context.Remove(storedMessages, message.objectID);
        return isExpired(message);
    });
    return messages;
}

// Returns false if the cards don't fit into the inventory. The message then stays in the box.
bool TakeAttachment(RequestContext& context, Rewards& rewards, const StoredMessage& message) {
    // Expects a message with an attachment. Anything other than a card pack goes to the balance
    // and needs no room in the inventory.
    if (!IsCardPack(message.item)) AddToBalance(context, rewards, message.item, message.quantity);
    else if (!HasRoomForCards(context, size_t(message.quantity))) return false;
    else if (message.cards.empty())
        GiveCards(context, rewards, message.item, DrawCards(context, message.item, message.quantity));
    else {
        // These cards were drawn before the message was sent, so they are given as they are and
        // not drawn again.
        std::vector<CardPick> picks;
        for (size_t i = 0; i < message.cards.size(); ++i) picks.emplace_back(message.cards[i], message.grades.at(i));
        GiveCards(context, rewards, message.item, picks);
    }
    // Reached only after the attachment has been given, so a pack that doesn't fit keeps its
    // message.
    context.Remove(storedMessages, message.objectID);
    return true;
}

Rewards TakeOneAttachment(RequestContext& context, int64_t messageId) {
    const auto message = context.Get(storedMessages, messageId);
    // A taken message no longer exists, so asking for it twice ends here, as does asking for a
    // message without an attachment.
    Require(message && message->item != ItemCategory::None, ResponseCode::ALREADY_RECEIVE_REWARD);
    // A message that expires exactly now counts as expired, as it does in the list.
    Require(message->expiredAt > context.now, ResponseCode::REWARD_TIME_OVER);
    Rewards rewards;
    Require(TakeAttachment(context, rewards, *message), ResponseCode::EXCEED_MAX_CARD_INVENTORY);
    return rewards;
}

Rewards TakeAllAttachments(RequestContext& context) {
    Rewards rewards;
    bool isFull = false;
    // Goes on after a pack that doesn't fit, because currencies and smaller packs may still be
    // taken.
    for (const StoredMessage& message : ListUnexpiredMessages(context))
        if (message.item != ItemCategory::None && !TakeAttachment(context, rewards, message)) isFull = true;
    // Fails only if nothing at all could be taken. After a partial success, the player gets the
    // rewards, and the full inventory is reported separately.
    Require(!isFull || !rewards.empty(), ResponseCode::EXCEED_MAX_CARD_INVENTORY);
    if (isFull) context.Push("exceedMaxCardInventory");
    return rewards;
}

// Sends the player the standard messages that they haven't received yet, and any rewards due from events, leagues and
// achievements.
void DeliverMessages(RequestContext& context) {
    // New messages must be added at the end. The player's progress is stored as a count, so
    // inserting or reordering entries would repeat some messages and skip others.
    constexpr void (*messageSenders[])(RequestContext&) = {
        [](RequestContext& context) {
            SendMessage(context, MessageTemplate::Practice, ItemCategory::FreeRhythmPoint, 2000);
        },
        [](RequestContext& context) {
            SendMessage(context, MessageTemplate::FirstPack, ItemCategory::CardPackNormal, 3);
        },
        [](RequestContext& context) { SendMessage(context, MessageTemplate::Welcome, ItemCategory::FreeDiamond, 50); },
    };
    constexpr int messageCount = std::size(messageSenders);
    const int sentCount = context.Get(deliveryState).value_or(DeliveryState()).count;
    // A player with a count of 1 gets the messages at index 1 and 2, and the count then becomes 3.
    for (int messageIndex = sentCount; messageIndex < messageCount; ++messageIndex)
        messageSenders[messageIndex](context);
    if (sentCount < messageCount) context.Put(deliveryState, 0, DeliveryState{messageCount});
    // These run on every pull and not only once, so each has to remember what it has already sent,
    // as the marathon does in its progress records. They must share one signature to fit into this
    // list.
    for (auto deliverRewards : {DeliverRafflePrizes, DeliverRankingRewards, DeliverMarathonRewards, DeliverRaceRewards,
                                DeliverLeagueRewards, DeliverAchievementRewards})
        deliverRewards(context);
}

// Fills the demo box with different kinds of messages: one with a sender, one that expires after a
// day, one with a picture and no attachment, and a pack whose cards are already drawn.
void SetUpDemoMessages(RequestContext& context) {
    SendMessage(context, MessageTemplate::FromFriend, ItemCategory::PaidHeadphone, 12);
    SendMessage(context, MessageTemplate::LastChance, ItemCategory::QX47_Ruby, 15);
    SendMessage(context, MessageTemplate::Festival);
    SendCards(context, ItemCategory::CardPackPremium, DrawCards(context, ItemCategory::CardPackPremium, 2));
}

}

void SendMessage(RequestContext& context, MessageTemplate templateId, ItemCategory item, int quantity) {
    StoreMessage(context, {.templateId = templateId, .item = item, .quantity = quantity});
}

// Messages store the category and not the item code, so the code is translated through the item
// sheet first.
void SendItem(RequestContext& context, MessageTemplate templateId, ItemCode item, int quantity) {
    SendMessage(context, templateId, context.RequireRow(itemSheet, item).category, quantity);
}

// Each enabled entry becomes a message of its own, so the player can take them one by one.
void SendRewards(RequestContext& context, MessageTemplate templateId, const RewardList& rewards) {
    for (const RewardEntry& entry : ReadRewards(rewards))
        if (entry.isEnabled) SendItem(context, templateId, entry.item, entry.quantity);
}

// `packCategory` must be a card pack, because TakeAttachment looks at the stored cards only for
// packs. The quantity is the number of cards, which is what the check for room uses.
void SendCards(RequestContext& context, ItemCategory packCategory, const std::vector<CardPick>& cardPicks) {
    StoredMessage message{
        .templateId = MessageTemplate::InventoryFull, .item = packCategory, .quantity = int(cardPicks.size())};
    for (auto& [code, grade] : cardPicks) message.cards.push_back(code), message.grades.push_back(grade);
    StoreMessage(context, std::move(message));
}

// With 98 cards and a limit of 100, two more fit, but three don't. A negative limit is raised to 0
// first, as converting it to size_t would turn it into a huge number.
bool HasRoomForCards(RequestContext& context, size_t newCardCount) {
    return context.store.Count(context.account.id, cards) + newCardCount <=
           size_t(std::max(context.player.maxCardInvenCount, 0));
}

void AddMessageRules(Rules& rules) {
    rules.AddDemoSetup(SetUpDemoMessages);
    rules.AddHandler(PostBoxCommand::pullNoticeMessage, DeliverMessages);
    rules.AddHandler(PostBoxCommand::getMessageList, [](RequestContext& context) {
        std::vector<Message> messages;
        for (const StoredMessage& message : ListUnexpiredMessages(context))
            messages.push_back(ToMessage(context, message));
        return messages;
    });
    rules.AddHandler(PostBoxCommand::takeAttachment, TakeOneAttachment);
    rules.AddHandler(PostBoxCommand::takeAttachmentAll, TakeAllAttachments);
    // Deleting a message also discards its attachment, without giving it to the player.
    rules.AddHandler(PostBoxCommand::deleteMessage,
                     [](RequestContext& context, int64_t messageId) { context.Remove(storedMessages, messageId); });
}

}
