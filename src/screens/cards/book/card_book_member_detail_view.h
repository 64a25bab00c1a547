/*
 * Holds the page for one member: a profile filled from Param, two arrows and the list of the
 * member's cards. SetData covers just the profile; the owner fills the list through
 * CardBookCardListView(). The arrows only raise events, so choosing the next member and reloading
 * the page is left to whoever binds them.
 */
#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "foundation/time/date_time.h"
#include "screens/cards/book/card_album_cell_view.h"

namespace velmorine {

class CardBookMemberDetailView : public View {
public:
    enum class EventType { LeftArrow, RightArrow };
    struct Param {
        WWWFile::DownloadPath imagePath;
        std::string artistNameReading, artistName;
        DateTime birthday;
        std::string blood;
        int height = 0;
        std::string hobby, specialskill;
    };
    void SetData(const Param& param);
    // The return type is qualified because the method has the same name as the class and would
    // otherwise hide it here.
    velmorine::CardBookCardListView& CardBookCardListView() const { return *cardBookCardListView; }

    static void VisitFields(auto& visit) {
        using Self = CardBookMemberDetailView;
        using E = EventType;
        View::VisitFields(visit), visit("artistRawImage", &Self::artistRawImage),
            visit("artistNameReading", &Self::artistNameReading);
        visit("artistName", &Self::artistName), visit("birthday", &Self::birthday), visit("blood", &Self::blood);
        visit("height", &Self::height), visit("hobbyTitle", &Self::hobbyTitle), visit("hobbyText", &Self::hobbyText);
        visit("specialskillTitle", &Self::specialskillTitle), visit("specialskillText", &Self::specialskillText);
        visit("cardBookCardListView", &Self::cardBookCardListView), visit("TEXT_AREA_SIZE", &Self::TEXT_AREA_SIZE);
        visit("OnLeftArrow", &Self::RaiseEvent<E::LeftArrow>), visit("OnRightArrow", &Self::RaiseEvent<E::RightArrow>);
    }

private:
    // Turns an event into a function without parameters, so that VisitFields can register one
    // handler per arrow.
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void ShowLine(host::Text& titleLabel, int titleTextId, FlowTitle& valueLabel, const std::string& value) const;

    Ref<host::RawImage> artistRawImage;
    Ref<host::Text> artistNameReading, artistName, birthday, blood, height, hobbyTitle, specialskillTitle;
    Ref<FlowTitle> hobbyText, specialskillText;
    Ref<velmorine::CardBookCardListView> cardBookCardListView;
    float TEXT_AREA_SIZE = 225;  // combined width of a line's title and its text
};

}
