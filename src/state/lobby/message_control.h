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

// The player's message box: what the server tells, and gifts that wait to be taken.
class MessageControl : public MessageTunables {
public:
    struct Data {
        explicit Data(Message message);
        Message Raw;
        std::string Subject, Description;  // as SubjectText tells them; as they came, or the codes of texts
        bool IsLocale = false;             // they are codes

        int64_t ObjectID() const { return Raw.objectID; }
        MessageType Type() const { return Raw.type; }
        int Quantity() const { return Raw.quantity.value_or(0); }
        DateTime ExpiredTime() const;
        bool IsExpired(DateTime now) const { return ExpiredTime() <= now; }
        bool IsReceipt() const { return Raw.provideItem && Raw.quantity; }  // there is something to take
        bool IsManagerSend() const { return Raw.sender.empty(); }
        bool IsInvenFullMsg() const { return Raw.subject == "Locale@1"; }
        bool IsGiftMsg() const { return Raw.subject == "Locale@9"; }  // from another player
        bool IsCardProvideItem() const;                               // a pack whose cards need room

        std::string SubjectText() const { return Text(Subject); }  // in the player's language
        std::string DescriptionText() const { return Text(Description); }

    private:
        std::string Text(const std::string& text) const;
    };

    // These answer 1000, or why not. Unless forced, the box is asked for only if the last list is old.
    static Answer<int> GetMessageList(bool isForce);
    static Answer<int> GetUnreadWebNoticeMessage();  // always 1000
    static Answer<int> Delete(int64_t message);
    // What is taken lies in ProvideControl under "all", to be shown.
    static Answer<int> TakeAttachment(int64_t message), TakeAttachmentAll();

    static void Open();  // what the server told last, which lies in Storage<int64_t, Message>
    static void Close();
    static void SignOut();  // the next player has a box of his own
    static bool IsOpened() { return isOpened_; }
    static Data* Find(int64_t message);                                  // null if there is none
    static const std::map<int64_t, Data>& Map() { return map_; }         // also the expired ones
    static const std::vector<Data*>& DisplayList() { return display_; }  // the newest first
    static void UpdateDisplayList();
    static bool HasReceipt();  // anything that can be taken now

    // A description may hold a picture, a link and a text.
    struct Content {
        WWWFile::DownloadPath image;
        std::string href, text;
    };
    static Content ConvertDescription(int64_t message, const std::string& description);

    // Which messages the player has seen, kept on the device.
    static void MessageListSaveForClient();
    static int MessageCount();
    static std::string GetMessageID(int index);
    static void SetMessageID(int index, int64_t message);
    static void DeleteMessageID(int index);

    static void ResetMessageRefreshTime();
    static inline double MessageRefreshTime = 0;  // when a list that is not forced is asked for again

    static inline NewMark IsNewMark{"PostBox"};  // a gift waits, or a message that he has not seen
    static int WebNoticeCount() { return webNoticeCount_; }
    static void SetWebNoticeCount(int count);  // pages that the player has not read

private:
    static void CheckNewMark();
    static inline bool isOpened_ = false;
    static inline std::map<int64_t, Data> map_;
    static inline std::vector<Data*> display_;
    static inline int webNoticeCount_ = 0;
};

}
