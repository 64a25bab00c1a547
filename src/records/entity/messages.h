#pragma once
#include "records/asset/row.h"
#include "records/enums.h"

namespace velmorine {

// A message in the player's inbox.
struct Message {
    int64_t objectID = 0;
    std::optional<ItemCategory> provideItem;  // attached item
    std::optional<int32_t> quantity;
    std::string sender;
    MessageType type{};
    std::string subject, description;
    MessageStatus status{};
    UnixMs expiredAt = 0;
    static void Fields(auto& f) {
        using T = Message;
        f("objectID", &T::objectID), f("provideItem", &T::provideItem), f("quantity", &T::quantity);
        f("sender", &T::sender), f("type", &T::type), f("subject", &T::subject), f("description", &T::description);
        f("status", &T::status), f("expiredAt", &T::expiredAt);
    }
};
inline int64_t KeyOf(const Message& row) { return row.objectID; }

// An announcement that pops up in the lobby.
struct Notice : ISorted, ITiming {
    int16_t code = 0;
    Language targetLanguage{};
    std::string imageUrl, clickUrl, btnImage;
    static void Fields(auto& f) {
        using T = Notice;
        f("code", &T::code), f("targetLanguage", &T::targetLanguage), f("imageUrl", &T::imageUrl);
        f("clickUrl", &T::clickUrl), f("btnImage", &T::btnImage), f("orderIndex", &T::index);
        f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
    }
};

// A banner in the lobby.
struct News : ISorted, ITiming {
    int64_t objectID = 0;
    Language targetLanguage{};
    std::string image, uri;
    static void Fields(auto& f) {
        using T = News;
        f("objectID", &T::objectID), f("targetLanguage", &T::targetLanguage), f("image", &T::image);
        f("uri", &T::uri), f("orderIndex", &T::index), f("startAt", &T::timeStartAt), f("endAt", &T::timeEndAt);
    }
};

}
