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
    static void VisitFields(auto& visit) {
        using T = Message;
        visit("objectID", &T::objectID), visit("provideItem", &T::provideItem), visit("quantity", &T::quantity);
        visit("sender", &T::sender), visit("type", &T::type), visit("subject", &T::subject);
        visit("description", &T::description), visit("status", &T::status), visit("expiredAt", &T::expiredAt);
    }
};
inline int64_t KeyOf(const Message& row) { return row.objectID; }

// An announcement that pops up in the lobby.
struct Notice : ISorted, ITiming {
    int16_t code = 0;
    Language targetLanguage{};
    std::string imageUrl, clickUrl, btnImage;
    static void VisitFields(auto& visit) {
        using T = Notice;
        visit("code", &T::code), visit("targetLanguage", &T::targetLanguage), visit("imageUrl", &T::imageUrl);
        visit("clickUrl", &T::clickUrl), visit("btnImage", &T::btnImage), visit("orderIndex", &T::index);
        visit("startAt", &T::timeStartAt), visit("endAt", &T::timeEndAt);
    }
};

// A banner in the lobby.
struct News : ISorted, ITiming {
    int64_t objectID = 0;
    Language targetLanguage{};
    std::string image, uri;
    static void VisitFields(auto& visit) {
        using T = News;
        visit("objectID", &T::objectID), visit("targetLanguage", &T::targetLanguage), visit("image", &T::image);
        visit("uri", &T::uri), visit("orderIndex", &T::index), visit("startAt", &T::timeStartAt);
        visit("endAt", &T::timeEndAt);
    }
};

}
