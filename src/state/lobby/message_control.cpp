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

constexpr std::string_view localeMark = "Locale@";

bool StripLocaleMark(std::string& text) {
    if (text.find(localeMark) == std::string::npos) return false;
    text.erase(0, localeMark.size());
    return true;
}

// Stores claimed rewards in ProvideControl, even if their cards can't be registered in the card book.
host::Routine StoreRewards(std::vector<RecentProvide> provides) {
    std::erase_if(provides, [](const RecentProvide& provide) { return provide.tag == "chargeTicket"; });
    TrackingBusinessControl::SendProvideList(provides, "Normal", "Message", "Message");
    co_await ProvideControl::Deliver({{"all", std::move(provides)}});
}
Answer<int> ClaimAttachments(Call<std::vector<RecentProvide>> call) {
    return Ask(std::move(call), [](std::vector<RecentProvide>& provides) {
        MessageControl::Close();  // clears the list, which must then be loaded again
        return StoreRewards(std::move(provides));
    });
}

host::Routine LoadMessages(bool isForce, std::function<void(int)> onDone) {
    const int pullCode = co_await Ask(PostBoxCommand::pullNoticeMessage(), [] {});
    const bool isUpToDate = !isForce && MessageControl::MessageRefreshTime >= host::Clock::now;
    if (pullCode != ResponseCode::OK || isUpToDate) co_return onDone(pullCode);
    onDone(co_await Ask(PostBoxCommand::getMessageList(), [](auto&) {
        MessageControl::ResetMessageRefreshTime();
        MessageControl::Open();
    }));
}

host::Routine LoadWebNoticeCount(std::function<void(int)> onDone) {
    const auto setCount = [](int count) { MessageControl::SetWebNoticeCount(count); };
    if (co_await Ask(PostBoxCommand::getUnreadWebNoticeMessage(), setCount) != ResponseCode::OK) setCount(0);
    onDone(ResponseCode::OK);
}

template <class... Arguments>
Answer<int> StartRoutine(host::Routine (*routine)(Arguments..., std::function<void(int)>), Arguments... arguments) {
    Answer<int> answer;
    CoroutineTaskManager::AddTask(routine(arguments..., answer.MakeCallback()));
    return answer;
}

std::string SeenMessageKey(int index) { return "msg_" + std::to_string(index); }

struct Description {
    std::string image, href, text;
    static void VisitFields(auto& visit) {
        visit("image", &Description::image), visit("href", &Description::href), visit("text", &Description::text);
    }
};

}

MessageControl::Data::Data(Message message)
    : Raw(std::move(message)), Subject(Raw.subject), Description(Raw.description) {
    const bool isSubjectCode = StripLocaleMark(Subject), isDescriptionCode = StripLocaleMark(Description);
    IsLocale = isSubjectCode || isDescriptionCode;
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

std::string MessageControl::Data::Text(const std::string& text) const {
    // The other text may be a code, and this one plain text.
    const auto code = IsLocale ? ParseInteger(text) : std::nullopt;
    return code ? LocaleControl::GetString(*code) : text;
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

void MessageControl::Open() {
    Close();
    isOpened_ = true;
    for (const Message& message : network::Storage<int64_t, Message>::Values())
        map_.emplace(message.objectID, Data(message));
    UpdateDisplayList();
    CheckNewMark();
}

void MessageControl::Close() {
    isOpened_ = false;
    display_.clear(), map_.clear();
}

void MessageControl::SignOut() {
    Close();
    MessageRefreshTime = 0;
    if (IsNewMark()) IsNewMark.Set(false);
    if (webNoticeCount_) SetWebNoticeCount(0);
}

MessageControl::Data* MessageControl::Find(int64_t messageId) {
    const auto found = map_.find(messageId);
    return found == map_.end() ? nullptr : &found->second;
}

void MessageControl::UpdateDisplayList() {
    const DateTime now = TimeControl::CurrentTime();
    display_.clear();
    for (auto entry = map_.rbegin(); entry != map_.rend(); ++entry)
        if (!entry->second.IsExpired(now)) display_.push_back(&entry->second);
}

bool MessageControl::HasReceipt() {
    const DateTime now = TimeControl::CurrentTime();
    return std::ranges::any_of(display_, [&](const Data* data) { return !data->IsExpired(now) && data->IsReceipt(); });
}

MessageControl::Content MessageControl::ConvertDescription(int64_t messageId, const std::string& description) {
    struct Description parts;
    std::string errors;
    if (!ParseJson(ValueOf(parts), description, errors) || !errors.empty()) return {.text = description};
    Content content{.href = parts.href, .text = parts.text};
    if (!content.href.empty() && !MakeFileUri::IsUrl(content.href)) content.href.clear(), content.text = description;
    if (!parts.image.empty())
        content.image = AssetPathControl::ToImagePath(parts.image, AssetPathControl::PATH_FOLDER_IMAGE_MESSAGE,
                                                      std::to_string(messageId), "");
    return content;
}

void MessageControl::CheckNewMark() {
    std::set<std::string> seen;
    for (int i = 0; i < MessageCount(); ++i) seen.insert(GetMessageID(i));
    const bool isNew = std::ranges::any_of(
        map_, [&](auto& entry) { return entry.second.IsReceipt() || !seen.contains(std::to_string(entry.first)); });
    if (IsNewMark() != isNew) IsNewMark.Set(isNew);
}

void MessageControl::MessageListSaveForClient() {
    int count = 0;
    for (auto& [id, data] : map_) SetMessageID(count++, id);
    for (int index = count; index < MessageCount(); ++index) DeleteMessageID(index);
    Preferences::SetInt("msg_count", count);
    CheckNewMark();
}
int MessageControl::MessageCount() { return Preferences::GetInt("msg_count"); }
std::string MessageControl::GetMessageID(int index) { return Preferences::GetText(SeenMessageKey(index)); }
void MessageControl::SetMessageID(int index, int64_t messageId) {
    Preferences::SetText(SeenMessageKey(index), std::to_string(messageId));
}
void MessageControl::DeleteMessageID(int index) { Preferences::Delete(SeenMessageKey(index)); }

void MessageControl::ResetMessageRefreshTime() { MessageRefreshTime = host::Clock::now + RefreshTime; }

void MessageControl::SetWebNoticeCount(int count) {
    webNoticeCount_ = count;
    UpdateTunnel::Notify(NewMark::Update, {"WebNotice"});
}

}
