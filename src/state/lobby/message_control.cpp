/*
 * Loads the player's inbox, derives the list to display and tracks whether something in it is new.
 * When a message list arrives, Open() rebuilds the map from storage, then updates the display list
 * and the new mark from it. The display list points into the map, so both are cleared together.
 * The IDs of seen messages are kept separately in Preferences. Claiming attachments empties the
 * inbox and hands the rewards to ProvideControl.
 */
#include "state/lobby/message_control.h"

#include "basic/asset_path_control.h"
#include "basic/locale_control.h"
#include "foundation/json.h"
#include "foundation/preferences.h"
#include "foundation/text/parse_integer.h"
#include "foundation/text/uri.h"
#include "foundation/time/clamped_date.h"
#include "host/time/clock.h"
#include "masterdata/player/ask.h"
#include "network/command/messages.h"
#include "records/storage/storage.h"
#include "shell/time_control.h"
#include "state/platform/tracking_business_control.h"
#include "state/rewards/provide_control.h"

#include <algorithm>
#include <set>

namespace velmorine {
namespace {

constexpr std::string_view localePrefix = "Locale@";

bool StripLocalePrefix(std::string& text) {
    if (text.find(localePrefix) == std::string::npos) return false;
    text.erase(0, localePrefix.size());
    return true;
}

// Stores claimed rewards in ProvideControl, except those tagged "chargeTicket".
host::Routine DeliverRewards(std::vector<RecentProvide> rewards) {
    // Filtering comes first, so these rewards are left out of both the tracking report and the
    // delivery.
    std::erase_if(rewards, [](const RecentProvide& reward) { return reward.tag == "chargeTicket"; });
    // Must run before the delivery below, which moves the rewards away.
    TrackingBusinessControl::SendProvideList(rewards, "Normal", "Message", "Message");
    co_await ProvideControl::Deliver({{"all", std::move(rewards)}});
}
// Closing the inbox invalidates pointers from Find() and DisplayList(). It leaves
// MessageRefreshTime unchanged, so reload with `isForce`; otherwise the load may be skipped as up
// to date while the list is empty.
Answer<int> ClaimAttachments(Call<std::vector<RecentProvide>> request) {
    return Ask(std::move(request), [](std::vector<RecentProvide>& rewards) {
        MessageControl::Close();  // clears the outdated list, which must be loaded again
        return DeliverRewards(std::move(rewards));
    });
}

// Sends the pull request even if the list is up to date; only the second request depends on
// `isForce` and the refresh time. If the pull fails, its code is reported and the current list
// stays.
host::Routine LoadMessages(bool isForce, std::function<void(int)> onDone) {
    const int pullCode = co_await Ask(PostBoxCommand::pullNoticeMessage(), [] {});
    const bool isUpToDate = !isForce && MessageControl::MessageRefreshTime >= host::Clock::now;
    if (pullCode != ResponseCode::OK || isUpToDate) co_return onDone(pullCode);
    // The response argument is ignored because Open() reads the messages from storage.
    onDone(co_await Ask(PostBoxCommand::getMessageList(), [](auto&) {
        MessageControl::ResetMessageRefreshTime();
        MessageControl::Open();
    }));
}

// A failed request counts as zero unread notices and is still reported as OK.
host::Routine LoadWebNoticeCount(std::function<void(int)> onDone) {
    const auto setCount = [](int count) { MessageControl::SetWebNoticeCount(count); };
    if (co_await Ask(PostBoxCommand::getUnreadWebNoticeMessage(), setCount) != ResponseCode::OK) setCount(0);
    onDone(ResponseCode::OK);
}

// Starts a routine and returns an answer that its final callback completes, so the routine must
// call `onDone` on every path. Routines should take their parameters by value, since they can
// outlive this call.
template <class... Arguments>
Answer<int> StartRoutine(host::Routine (*routine)(Arguments..., std::function<void(int)>), Arguments... arguments) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(routine(arguments..., answer.MakeCallback()));
    return answer;
}

// The number is a slot in the saved list, not a message ID: slot 0 is stored under "msg_0".
std::string SeenMessageKey(int index) { return "msg_" + std::to_string(index); }

struct DescriptionFields {
    std::string image, href, text;
    static void VisitFields(auto& visit) {
        visit("image", &DescriptionFields::image), visit("href", &DescriptionFields::href),
            visit("text", &DescriptionFields::text);
    }
};

}

// "Locale@9" becomes "9" in Subject, while Raw keeps the prefix that IsGiftMsg() compares. Both
// texts are stripped before the results are combined, because `||` would skip the second call if
// the first returned true.
MessageControl::Data::Data(Message message)
    : Raw(std::move(message)), Subject(Raw.subject), Description(Raw.description) {
    const bool isSubjectTextId = StripLocalePrefix(Subject), isDescriptionTextId = StripLocalePrefix(Description);
    IsLocale = isSubjectTextId || isDescriptionTextId;
}

DateTime MessageControl::Data::ExpiredTime() const { return MsToClampedDate(Raw.expiredAt); }

bool MessageControl::Data::IsCardProvideItem() const {
    using Item = ItemCategory;
    switch (Raw.provideItem.value_or(Item::None)) {
        case Item::CardPackNormal:
        case Item::CardPackPremium:
        case Item::CardPackSpecial:
        case Item::CardPackC:
        case Item::CardPackB:
        case Item::CardPackA:
        case Item::CardPackS:
        case Item::CardPackR:
        case Item::CardPackDesign:
        case Item::CardPackRuby: return true;
        default: return false;
    }
}

std::string MessageControl::Data::ResolveText(const std::string& text) const {
    // IsLocale is true if either text is a code, so `text` may still be plain text.
    const auto textId = IsLocale ? ParseInteger(text) : std::nullopt;
    return textId ? LocaleControl::GetString(*textId) : text;
}

Answer<int> MessageControl::GetMessageList(bool isForce) {
    return OkOrExcept(StartRoutine<bool>(&LoadMessages, isForce));
}
Answer<int> MessageControl::GetUnreadWebNoticeMessage() { return StartRoutine<>(&LoadWebNoticeCount); }
Answer<int> MessageControl::Delete(int64_t messageId) {
    return OkOrExcept(Ask(PostBoxCommand::deleteMessage(messageId), [] {}));
}
Answer<int> MessageControl::TakeAttachment(int64_t messageId) {
    return ClaimAttachments(PostBoxCommand::takeAttachment(messageId));
}
Answer<int> MessageControl::TakeAttachmentAll() { return ClaimAttachments(PostBoxCommand::takeAttachmentAll()); }

// Clearing first matters because `emplace` keeps an existing entry, so a changed message would
// otherwise remain in its old form.
void MessageControl::Open() {
    Close();
    isOpened_ = true;
    for (const Message& message : network::Storage<int64_t, Message>::Values())
        messages_.emplace(message.objectID, Data(message));
    UpdateDisplayList();
    CheckNewMark();
}

void MessageControl::Close() {
    isOpened_ = false;
    displayList_.clear(), messages_.clear();
}

// Setting the refresh time to 0 makes the next player's list count as outdated. The conditions
// avoid needless updates of badges that are already clear.
void MessageControl::SignOut() {
    Close();
    MessageRefreshTime = 0;
    if (IsNewMark()) IsNewMark.Set(false);
    if (webNoticeCount_) SetWebNoticeCount(0);
}

MessageControl::Data* MessageControl::Find(int64_t messageId) {
    const auto found = messages_.find(messageId);
    return found == messages_.end() ? nullptr : &found->second;
}

// Walks the map backwards, from the highest ID to the lowest. With IDs 3, 7 and 9, of which 7 has
// expired, the list is 9, 3.
void MessageControl::UpdateDisplayList() {
    const DateTime now = TimeControl::CurrentTime();
    displayList_.clear();
    for (auto entry = messages_.rbegin(); entry != messages_.rend(); ++entry)
        if (!entry->second.IsExpired(now)) displayList_.push_back(&entry->second);
}

// Checks the expiry again because a message can expire after the display list was built.
bool MessageControl::HasReceipt() {
    const DateTime now = TimeControl::CurrentTime();
    return std::ranges::any_of(displayList_,
                               [&](const Data* message) { return !message->IsExpired(now) && message->IsReceipt(); });
}

// Splits a JSON description into its parts. A description that can't be parsed is returned whole
// as plain text, with no image or link.
MessageControl::Content MessageControl::ConvertDescription(int64_t messageId, const std::string& description) {
    DescriptionFields fields;
    std::string parseErrors;
    if (!ParseJson(ValueOf(fields), description, parseErrors) || !parseErrors.empty()) return {.text = description};
    Content content{.href = fields.href, .text = fields.text};
    if (!content.href.empty() && !MakeFileUri::IsUrl(content.href)) content.href.clear(), content.text = description;
    if (!fields.image.empty())
        content.image = AssetPathControl::ToImagePath(fields.image, AssetPathControl::PATH_FOLDER_IMAGE_MESSAGE,
                                                      std::to_string(messageId), "");
    return content;
}

// A message with an attachment counts as new even if it was seen. For example, with 5 and 7 saved
// as seen, a message 9 sets the mark, and so does 7 if it has an item attached.
void MessageControl::CheckNewMark() {
    std::set<std::string> seenIds;
    for (int index = 0; index < MessageCount(); ++index) seenIds.insert(GetMessageID(index));
    const bool hasNewMessage = std::ranges::any_of(messages_, [&](auto& entry) {
        return entry.second.IsReceipt() || !seenIds.contains(std::to_string(entry.first));
    });
    if (IsNewMark() != hasNewMessage) IsNewMark.Set(hasNewMessage);
}

void MessageControl::MessageListSaveForClient() {
    int savedCount = 0;
    for (auto& [id, message] : messages_) SetMessageID(savedCount++, id);
    // Deletes slots left over from a longer list. If five IDs were saved and three remain, slots 0
    // to 2 are overwritten and 3 and 4 are deleted. This must happen before the new count is
    // stored, because MessageCount() still has to return the old one.
    for (int index = savedCount; index < MessageCount(); ++index) DeleteMessageID(index);
    Preferences::SetInt("msg_count", savedCount);
    // The saved IDs now cover the whole inbox, so only attachments can keep the mark set.
    CheckNewMark();
}
int MessageControl::MessageCount() { return Preferences::GetInt("msg_count"); }
std::string MessageControl::GetMessageID(int index) { return Preferences::GetText(SeenMessageKey(index)); }
void MessageControl::SetMessageID(int index, int64_t messageId) {
    Preferences::SetText(SeenMessageKey(index), std::to_string(messageId));
}
void MessageControl::DeleteMessageID(int index) { Preferences::Delete(SeenMessageKey(index)); }

void MessageControl::ResetMessageRefreshTime() { MessageRefreshTime = host::Clock::now + RefreshTime; }

// Notifies on each call, even if the count stays the same.
void MessageControl::SetWebNoticeCount(int count) {
    webNoticeCount_ = count;
    UpdateTunnel::Notify(NewMark::Update, {"WebNotice"});
}

}
