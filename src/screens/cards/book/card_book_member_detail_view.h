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

    static void Fields(auto& field) {
        using T = CardBookMemberDetailView;
        using E = EventType;
        View::Fields(field), field("artistRawImage", &T::artistRawImage),
            field("artistNameReading", &T::artistNameReading);
        field("artistName", &T::artistName), field("birthday", &T::birthday), field("blood", &T::blood),
            field("height", &T::height);
        field("hobbyTitle", &T::hobbyTitle), field("hobbyText", &T::hobbyText);
        field("specialskillTitle", &T::specialskillTitle), field("specialskillText", &T::specialskillText);
        field("cardBookCardListView", &T::cardBookCardListView), field("TEXT_AREA_SIZE", &T::TEXT_AREA_SIZE);
        field("OnLeftArrow", &T::RaiseEvent<E::LeftArrow>), field("OnRightArrow", &T::RaiseEvent<E::RightArrow>);
    }

private:
    template <EventType event> void RaiseEvent() { DoEvent(event); }
    void ShowLine(host::Text& title, int titleCode, FlowTitle& text, const std::string& value) const;

    Ref<host::RawImage> artistRawImage;
    Ref<host::Text> artistNameReading, artistName, birthday, blood, height, hobbyTitle, specialskillTitle;
    Ref<FlowTitle> hobbyText, specialskillText;
    Ref<velmorine::CardBookCardListView> cardBookCardListView;
    float TEXT_AREA_SIZE = 225;  // combined width of a line's title and its text
};

}
