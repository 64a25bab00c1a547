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
    velmorine::CardBookCardListView& CardBookCardListView() const { return *cardBookCardListView; }

    static void VisitFields(auto& visit) {
        using T = CardBookMemberDetailView;
        using E = EventType;
        View::VisitFields(visit), visit("artistRawImage", &T::artistRawImage),
            visit("artistNameReading", &T::artistNameReading);
        visit("artistName", &T::artistName), visit("birthday", &T::birthday), visit("blood", &T::blood),
            visit("height", &T::height);
        visit("hobbyTitle", &T::hobbyTitle), visit("hobbyText", &T::hobbyText);
        visit("specialskillTitle", &T::specialskillTitle), visit("specialskillText", &T::specialskillText);
        visit("cardBookCardListView", &T::cardBookCardListView), visit("TEXT_AREA_SIZE", &T::TEXT_AREA_SIZE);
        visit("OnLeftArrow", &T::RaiseEvent<E::LeftArrow>), visit("OnRightArrow", &T::RaiseEvent<E::RightArrow>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void ShowLine(host::Text& titleLabel, int titleTextId, FlowTitle& valueLabel, const std::string& value) const;

    Ref<host::RawImage> artistRawImage;
    Ref<host::Text> artistNameReading, artistName, birthday, blood, height, hobbyTitle, specialskillTitle;
    Ref<FlowTitle> hobbyText, specialskillText;
    Ref<velmorine::CardBookCardListView> cardBookCardListView;
    float TEXT_AREA_SIZE = 225;  // combined width of a line's title and its text
};

}
