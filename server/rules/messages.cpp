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

// The texts and the appearance of a message. Messages without a picture contain codes instead of texts, which the game
// translates.
struct Form {
    Letter letter;
    MessageType type;
    int subject, text;      // content/texts/messages.csv
    int16_t picture = 0;    // row of extraresourcedata; 0: none
    const char* link = "";  // opened by the picture
    int days = 30;          // until the message expires
    const char* sender = "";
};
constexpr Form forms[] = {
    {Letter::InventoryFull, MessageType::CARD, 1, 2},
    {Letter::Welcome, MessageType::NOTICE, 70210001, 70210002, 1700, "qv://selectmusic", 90},
    {Letter::FirstPack, MessageType::GIFT, 70210003, 70210004},
    {Letter::Practice, MessageType::ATTENDANCE, 70210005, 70210006},
    {Letter::Festival, MessageType::EVENT, 70210007, 70210008, 1701, "qv://selectmusic"},
    {Letter::LastChance, MessageType::EVENT, 70210009, 70210010, 0, "", 1},
    {Letter::FromFriend, MessageType::GIFT, 9, 70210011, 0, "", 7, "Haru"},
    {Letter::Membership, MessageType::ATTENDANCE, 70210012, 70210013},
    {Letter::RafflePrize, MessageType::EVENT, 70210040, 70210041},
    {Letter::RaffleOver, MessageType::EVENT, 70210042, 70210043},
    {Letter::Marathon, MessageType::EVENT, 70210020, 70210021},
    {Letter::RankingEvent, MessageType::EVENT, 70210060, 70210061},
    {Letter::TitleJack, MessageType::EVENT, 70210080, 70210081},
    {Letter::League, MessageType::EVENT, 70210100, 70210101},
    {Letter::Achievement, MessageType::EVENT, 70210120, 70210121},
    {Letter::SongGoals, MessageType::GIFT, 70210140, 70210141, 0, "", 90},
};

struct Kept {  // a message in the box
    int64_t objectID = 0;
    Letter letter{};
    ItemCategory item = ItemCategory::None;
    int32_t quantity = 0;
    std::vector<int16_t> cards;  // contents of a pack that was already opened
    std::vector<CardGrade> grades;
    UnixMs expiredAt = 0;
    static void Fields(auto& f) {
        using T = Kept;
        f("objectID", &T::objectID), f("letter", &T::letter), f("item", &T::item), f("quantity", &T::quantity);
        f("cards", &T::cards), f("grades", &T::grades), f("expiredAt", &T::expiredAt);
    }
};
constexpr Shelf<Kept> box{"messages"};

struct Delivered {
    int32_t count = 0;  // how many of the standard messages the player has received
    static void Fields(auto& f) { f("count", &Delivered::count); }
};
constexpr Shelf<Delivered> delivered{"delivered"};

const Form& FormOf(Letter letter) { return *std::ranges::find(forms, letter, &Form::letter); }

void Put(RequestContext& context, Kept kept) {
    kept.objectID = context.store.NewId();
    kept.expiredAt = context.now + FormOf(kept.letter).days * day;
    context.Put(box, kept.objectID, kept);
}

std::string TextOf(const RequestContext& context, int code) {
    const LocaleData& text = context.Row(texts, int64_t{code});
    const Language language = context.player.language;
    return language == Language::Korean ? text.koKR : language == Language::Japanese ? text.jaJP : text.enUS;
}

Message Read(const RequestContext& context, const Kept& kept) {
    const Form& form = FormOf(kept.letter);
    const auto code = [](int text) { return "Locale@" + std::to_string(text); };
    Message message{.objectID = kept.objectID,
                    .sender = form.sender,
                    .type = form.type,
                    .subject = code(form.subject),
                    .description = code(form.text),
                    .expiredAt = kept.expiredAt};
    if (kept.item != ItemCategory::None) message.provideItem = kept.item, message.quantity = kept.quantity;
    if (*form.sender) message.description = TextOf(context, form.text);  // a friend's message contains the text itself
    if (!form.picture) return message;
    message.subject = TextOf(context, form.subject);
    message.description = nlohmann::json{{"image", context.Row(pictures, form.picture).url},
                                         {"href", form.link},
                                         {"text", TextOf(context, form.text)}}
                              .dump();
    return message;
}

// Messages that haven't expired. Expired ones are only deleted when there are many, because the clock may be wrong.
std::vector<Kept> Letters(RequestContext& context) {
    constexpr int mostHidden = 500;
    std::vector<Kept> all = context.All(box);
    const auto isOver = [&](const Kept& kept) { return kept.expiredAt <= context.now; };
    auto surplus = std::ranges::count_if(all, isOver) - mostHidden;
    std::erase_if(all, [&](const Kept& kept) {
        if (isOver(kept) && surplus-- > 0) context.Remove(box, kept.objectID);
        return isOver(kept);
    });
    return all;
}

// Returns false if there is no room for the cards: the message then stays.
bool Take(RequestContext& context, Rewards& rewards, const Kept& kept) {
    if (!IsCardPack(kept.item)) Give(context, rewards, kept.item, kept.quantity);
    else if (!HasRoomFor(context, size_t(kept.quantity))) return false;
    else if (kept.cards.empty()) GiveCards(context, rewards, kept.item, Draw(context, kept.item, kept.quantity));
    else {
        std::vector<CardPick> picks;
        for (size_t i = 0; i < kept.cards.size(); ++i) picks.emplace_back(kept.cards[i], kept.grades.at(i));
        GiveCards(context, rewards, kept.item, picks);
    }
    context.Remove(box, kept.objectID);
    return true;
}

Rewards TakeOne(RequestContext& context, int64_t message) {
    const auto kept = context.Get(box, message);
    Require(kept && kept->item != ItemCategory::None, ResponseCode::ALREADY_RECEIVE_REWARD);
    Require(kept->expiredAt > context.now, ResponseCode::REWARD_TIME_OVER);
    Rewards rewards;
    Require(Take(context, rewards, *kept), ResponseCode::EXCEED_MAX_CARD_INVENTORY);
    return rewards;
}

Rewards TakeAll(RequestContext& context) {
    Rewards rewards;
    bool isFull = false;
    for (const Kept& kept : Letters(context))
        if (kept.item != ItemCategory::None && !Take(context, rewards, kept)) isFull = true;
    Require(!isFull || !rewards.empty(), ResponseCode::EXCEED_MAX_CARD_INVENTORY);
    if (isFull) context.Tell("exceedMaxCardInventory");
    return rewards;
}

// Sends the standard messages that the player hasn't received yet, and rewards that weren't collected in time.
void Deliver(RequestContext& context) {
    constexpr void (*all[])(RequestContext&) = {
        [](RequestContext& to) { Send(to, Letter::Practice, ItemCategory::FreeRhythmPoint, 2000); },
        [](RequestContext& to) { Send(to, Letter::FirstPack, ItemCategory::CardPackNormal, 3); },
        [](RequestContext& to) { Send(to, Letter::Welcome, ItemCategory::FreeDiamond, 50); },
    };
    constexpr int count = std::size(all);
    const int before = context.Get(delivered).value_or(Delivered()).count;
    for (int next = before; next < count; ++next) all[next](context);
    if (before < count) context.Put(delivered, 0, Delivered{count});
    for (auto deliver : {DeliverPrizes, DeliverRankingPrizes, DeliverMarathonPrizes, DeliverRacePrizes,
                         DeliverLeaguePrizes, DeliverAchievements})
        deliver(context);
}

void ShowBox(RequestContext& context) {
    Send(context, Letter::FromFriend, ItemCategory::PaidHeadphone, 12);
    Send(context, Letter::LastChance, ItemCategory::QX47_Ruby, 15);
    Send(context, Letter::Festival);
    SendCards(context, ItemCategory::CardPackPremium, Draw(context, ItemCategory::CardPackPremium, 2));
}

}

void Send(RequestContext& context, Letter letter, ItemCategory item, int quantity) {
    Put(context, {.letter = letter, .item = item, .quantity = quantity});
}

void SendItem(RequestContext& context, Letter letter, ItemCode item, int quantity) {
    Send(context, letter, context.Row(items, item).category, quantity);
}

void SendRewards(RequestContext& context, Letter letter, const RewardList& rewards) {
    for (const RewardEntry& entry : ReadRewards(rewards))
        if (entry.isEnabled) SendItem(context, letter, entry.item, entry.quantity);
}

void SendCards(RequestContext& context, ItemCategory pack, const std::vector<CardPick>& which) {
    Kept kept{.letter = Letter::InventoryFull, .item = pack, .quantity = int(which.size())};
    for (auto& [code, grade] : which) kept.cards.push_back(code), kept.grades.push_back(grade);
    Put(context, std::move(kept));
}

bool HasRoomFor(RequestContext& context, size_t newCards) {
    return context.store.Count(context.account.id, cards) + newCards <=
           size_t(std::max(context.player.maxCardInvenCount, 0));
}

void AddMessages(Rules& rules) {
    rules.ForShowcase(ShowBox);
    rules.On(PostBoxCommand::pullNoticeMessage, Deliver);
    rules.On(PostBoxCommand::getMessageList, [](RequestContext& context) {
        std::vector<Message> messages;
        for (const Kept& kept : Letters(context)) messages.push_back(Read(context, kept));
        return messages;
    });
    rules.On(PostBoxCommand::takeAttachment, TakeOne);
    rules.On(PostBoxCommand::takeAttachmentAll, TakeAll);
    rules.On(PostBoxCommand::deleteMessage,
             [](RequestContext& context, int64_t message) { context.Remove(box, message); });
}

}
