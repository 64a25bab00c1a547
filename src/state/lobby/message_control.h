#pragma once
#include "basic/tunables/message.h"
#include "engine_ext/remote/download_path.h"
#include "foundation/time/date_time.h"
#include "records/entity/messages.h"
#include "records/entity/rewards.h"
#include "shell/answer.h"
#include "state/new_mark.h"

#include <map>

namespace velmorine {

// The player's inbox, with messages and gifts to claim.
class MessageControl : public MessageTunables {
public:
    struct Data {
        explicit Data(Message message);
        Message Raw;
        std::string Subject, Description;  // texts or localization codes; `Description` can also be JSON
        bool IsLocale = false;             // whether Subject, Description or both are localization codes

        int64_t ObjectID() const { return Raw.objectID; }
        MessageType Type() const { return Raw.type; }
        int Quantity() const { return Raw.quantity.value_or(0); }
        DateTime ExpiredTime() const;
        bool IsExpired(DateTime now) const { return ExpiredTime() <= now; }
        bool IsReceipt() const { return Raw.provideItem && Raw.quantity; }  // whether an item is attached
        bool IsManagerSend() const { return Raw.sender.empty(); }
        bool IsInvenFullMsg() const { return Raw.subject == "Locale@1"; }
        // Whether the message is a gift from `Raw.sender`.
        bool IsGiftMsg() const { return Raw.subject == "Locale@9"; }
        // Whether a card pack is attached. Returns false for material, signed and prism packs.
        bool IsCardProvideItem() const;

        std::string SubjectText() const { return ResolveText(Subject); }  // the subject as text, not as a code
        std::string DescriptionText() const { return ResolveText(Description); }

    private:
        std::string ResolveText(const std::string& text) const;
    };

    // These functions return ResponseCode::OK or an error code. GetMessageList() only reloads the list if it is
    // outdated or `isForce` is true.
    static Answer<int> GetMessageList(bool isForce);
    static Answer<int> GetUnreadWebNoticeMessage();  // loads the number of unread web notices; always returns OK
    static Answer<int> Delete(int64_t messageId);
    // Claimed items are stored in ProvideControl under the tag "all".
    static Answer<int> TakeAttachment(int64_t messageId), TakeAttachmentAll();

    static void Open();  // reads the latest list from Storage<int64_t, Message>
    static void Close();
    static void SignOut();  // clears the inbox and its badges for the next player
    static bool IsOpened() { return isOpened_; }
    static Data* Find(int64_t messageId);                                    // null if there is no such message
    static const std::map<int64_t, Data>& Map() { return messages_; }        // including expired messages
    static const std::vector<Data*>& DisplayList() { return displayList_; }  // newest first
    static void UpdateDisplayList();
    static bool HasReceipt();  // whether an unexpired message has an item attached

    // The parts of a message's description: an image, a link and a text, all of them optional.
    struct Content {
        WWWFile::DownloadPath image;
        std::string href, text;
    };
    static Content ConvertDescription(int64_t messageId, const std::string& description);

    // The device stores which messages the player has seen.
    static void MessageListSaveForClient();
    static int MessageCount();
    static std::string GetMessageID(int index);
    static void SetMessageID(int index, int64_t messageId);
    static void DeleteMessageID(int index);

    static void ResetMessageRefreshTime();
    static inline double MessageRefreshTime = 0;  // the list is outdated after this time

    // Set if there is a gift to claim or a message that the player hasn't seen.
    static inline NewMark IsNewMark{"PostBox"};
    static int WebNoticeCount() { return webNoticeCount_; }
    static void SetWebNoticeCount(int count);  // number of unread web notices

private:
    static void CheckNewMark();
    static inline bool isOpened_ = false;
    static inline std::map<int64_t, Data> messages_;
    static inline std::vector<Data*> displayList_;
    static inline int webNoticeCount_ = 0;
};

}
