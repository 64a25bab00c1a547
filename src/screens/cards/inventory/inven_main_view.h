#pragma once
#include "engine_ext/widgets/expand_button.h"
#include "engine_ext/widgets/page_indicator_view.h"
#include "host/canvas/listeners.h"
#include "screens/cards/inventory/inven_album_view.h"
#include "screens/cards/inventory/inven_card_view.h"

namespace velmorine {

// Positions of the cards or texts on a page, as set in the layout file.
class InvenMainLayout : public host::Component {
public:
    std::vector<host::Vec2> positions;
    static void VisitFields(auto& visit) {
        Component::VisitFields(visit), visit("positions", &InvenMainLayout::positions);
    }
};

class InvenMainCellView : public View {
public:
    struct Param {
        int itemCount = 5;
        std::vector<std::string> summary;
        InvenCardView::ParamGetter cardRefreshListener;
    };
    void Refresh(const Param& param, const InvenCardView::OnClick& onClick);
    void SetupItemLayout(int itemCount, int summaryCount);  // shows the first `itemCount` items at their positions
    void SetupSummaryLayout(int itemCount, int summaryCount);
    static void VisitFields(auto& visit) {
        using Self = InvenMainCellView;
        View::VisitFields(visit), visit("items", &Self::items), visit("summary", &Self::summary);
        visit("itemLayouts", &Self::itemLayouts), visit("summaryLayouts", &Self::summaryLayouts);
    }

private:
    std::vector<Ref<InvenCardView>> items;
    std::vector<Ref<host::Text>> summary;
    // Positions for different numbers of items, from which SetupItemLayout and SetupSummaryLayout choose.
    std::vector<Ref<InvenMainLayout>> itemLayouts, summaryLayouts;
};

// The player's units of cards, one per page, and the bonuses from the selected album's team.
class InvenMainView : public View {
public:
    // Card and CardLongTap carry the index of the tapped card slot.
    enum class TouchEvent { List, Card, ListLongTap, CardLongTap, Recommend, Clear, OK };
    struct Param {
        WWWFile::DownloadPath albumPath;
        std::string albumName, gradeEmpty;
        CardGrade grade = CardGrade::N;  // if N, `gradeEmpty` is shown instead
        std::string themeLevel, themeName;
        int score = 0;
        std::string rave;
        int power = 0, health = 0;
        std::string clearText, okText, autoText, subTitle;
        bool canUpdate = false, canClear = false;
    };
    using PageParam = InvenMainCellView::Param;

    void Initialize(int unitCount, const std::string& listText);
    void Refresh(const Param& param);
    void SetSlot(int pageCount, std::function<PageParam(int index)> getPageParam);
    void RefreshScroller() { scroller->Refresh(); }
    void JumpToDataIndex(int dataIndex, bool isTween);  // `dataIndex` wraps around at both ends
    void SetToggleTarget(int index) { toggleView->SetIndex(index); }
    host::Listeners<int> PageJumpListener;  // receives the index of the unit now in view

    void OnStarted() override;
    static void VisitFields(auto& visit) {
        using Self = InvenMainView;
        View::VisitFields(visit), visit("album", &Self::albumView), visit("grade", &Self::grade);
        visit("gradeSprites", &Self::gradeSprites), visit("gradeEmpty", &Self::gradeEmpty);
        visit("themeLevel", &Self::themeLevel), visit("themeName", &Self::themeName), visit("score", &Self::score);
        visit("rave", &Self::rave), visit("power", &Self::power), visit("health", &Self::health);
        visit("subTitle", &Self::subTitle), visit("scroller", &Self::scroller), visit("toggleView", &Self::toggleView);
        visit("arrows", &Self::arrows), visit("bonuses", &Self::bonusPanel), visit("noBonus", &Self::noBonus);
        visit("listButton", &Self::listButton), visit("clearButton", &Self::clearButton);
        visit("autoButton", &Self::autoButton), visit("okButton", &Self::okButton);
        visit("OnLeft", &Self::TurnPage<-1>), visit("OnRight", &Self::TurnPage<1>);
        visit("OnList", &Self::RaiseEvent<TouchEvent::List>);
        visit("OnRecommend", &Self::RaiseEvent<TouchEvent::Recommend>);
        visit("OnClear", &Self::RaiseEvent<TouchEvent::Clear>), visit("OnOK", &Self::RaiseEvent<TouchEvent::OK>);
    }

private:
    template <int pageCount> void TurnPage() { JumpToDataIndex(scroller->MiddleDataIndex() + pageCount, true); }
    template <TouchEvent type> void RaiseEvent() { DoEvent(type); }

    Ref<InvenAlbumView> albumView;
    Ref<host::Image> grade;
    Ref<SpritesComponent> gradeSprites;  // indexed by CardGrade
    Ref<host::Text> gradeEmpty, themeLevel, themeName, score, rave, power, health, subTitle;
    Ref<host::List> scroller;
    Ref<PageIndicatorView> toggleView;
    Ref<host::SceneObject> arrows, bonusPanel, noBonus;
    Ref<ExpandButton> listButton, clearButton, autoButton, okButton;
};

}
