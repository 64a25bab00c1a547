/*
 * Describes a popup made of statistics cells and the data it needs. The caller builds one cell
 * Param per statistic and collects them in StatisticsPopup::Param; the popup then hands each one
 * to the cell at the same position. In both views, VisitFields() pairs names with members.
 */
#pragma once
#include "engine_ext/widgets/flow_title.h"
#include "shared_ui/cards/card_small_view.h"
#include "shell/popup/popup.h"
#include "state/profile/statistics.h"

namespace velmorine {

// An entry in the player's statistics: a song record, a card or a plain number.
class StatisticsCellView : public View {
public:
    // The type decides which fields are read: score, albumPath and musicName for a record,
    // cardParam, artistName and themeName for a card, count for a number. headerPath is used for
    // every type, updatedTime only when there is a value.
    struct Param {
        StatisticsType type{};
        WWWFile::DownloadPath headerPath;
        int score = 0;
        WWWFile::DownloadPath albumPath;
        std::string musicName;
        // If empty, the cell hides the card and shows "-" for the artist and the theme.
        std::optional<CardSmallView::Param> cardParam;
        std::string artistName, themeName;
        int count = 0;
        DateTime updatedTime;
    };
    void Refresh(const Param& param);
    static void VisitFields(auto& visit) {
        using Self = StatisticsCellView;
        View::VisitFields(visit), visit("header", &Self::header), visit("recordBase", &Self::recordBase),
            visit("score", &Self::score);
        visit("albumBase", &Self::albumBase), visit("album", &Self::album), visit("albumEmpty", &Self::albumEmpty);
        visit("musicName", &Self::musicName), visit("cardBase", &Self::cardBase), visit("card", &Self::card);
        visit("themeName", &Self::themeName), visit("artistName", &Self::artistName);
        visit("numberBase", &Self::numberBase), visit("count", &Self::count), visit("updateTime", &Self::updateTime);
    }

private:
    // Each returns whether the player has a value of this kind.
    bool ShowRecord(const Param& param), ShowCard(const Param& param), ShowNumber(const Param& param);

    Ref<host::RawImage> header, album;
    // After Refresh(), at most one of recordBase, cardBase and numberBase is active.
    Ref<host::SceneObject> recordBase, albumBase, cardBase, numberBase;
    Ref<host::Image> albumEmpty;
    Ref<CardSmallView> card;
    Ref<FlowTitle> musicName, themeName;
    Ref<host::Text> score, artistName, count, updateTime;
};

class StatisticsPopup : public Popup {
public:
    static constexpr auto layout = "Popup_Statistics";
    struct Param : Popup::Param {
        std::vector<StatisticsCellView::Param> cellParams;
    };
    static void VisitFields(auto& visit) { Popup::VisitFields(visit), visit("cellViews", &StatisticsPopup::cellViews); }

private:
    void OnPopupDidStart() override;
    std::vector<Ref<StatisticsCellView>> cellViews;
};

}
