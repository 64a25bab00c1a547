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
        InvenCardView::ParamSource cardRefreshListener;
    };
    void Refresh(const Param& param, const InvenCardView::OnClick& onClick);
    void SetupItemLayout(int itemCount, int summaryCount);  // shows the first `itemCount` items at their positions
    void SetupSummaryLayout(int itemCount, int summaryCount);
    static void VisitFields(auto& visit) {
        using T = InvenMainCellView;
        View::VisitFields(visit), visit("items", &T::items), visit("summary", &T::summary);
        visit("itemLayouts", &T::itemLayouts), visit("summaryLayouts", &T::summaryLayouts);
    }

private:
    std::vector<Ref<InvenCardView>> items;
    std::vector<Ref<host::Text>> summary;
    // Positions for different numbers of items, from which SetupItemLayout and SetupSummaryLayout choose.
    std::vector<Ref<InvenMainLayout>> itemLayouts, summaryLayouts;
};

// The player's units, one per page, and the bonuses from the selected album's team.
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
    using Page = InvenMainCellView::Param;

    void Initialize(int unitCount, const std::string& listText);
    void Refresh(const Param& param);
    void SetSlot(int maxCount, std::function<Page(int index)> getPage);
    void RefreshScroller() { scroller->Refresh(); }
    void JumpToDataIndex(int dataIndex, bool isTween);  // `dataIndex` wraps around at both ends
    void SetToggleTarget(int index) { toggleView->SetIndex(index); }
    host::Listeners<int> PageJumpListener;  // receives the index of the unit now in view

    void OnStarted() override;
    static void VisitFields(auto& visit) {
        using T = InvenMainView;
        View::VisitFields(visit), visit("album", &T::albumView), visit("grade", &T::grade);
        visit("gradeSprites", &T::gradeSprites), visit("gradeEmpty", &T::gradeEmpty),
            visit("themeLevel", &T::themeLevel);
        visit("themeName", &T::themeName), visit("score", &T::score), visit("rave", &T::rave),
            visit("power", &T::power);
        visit("health", &T::health), visit("subTitle", &T::subTitle), visit("scroller", &T::scroller);
        visit("toggleView", &T::toggleView), visit("arrows", &T::arrows), visit("bonuses", &T::bonusPanel),
            visit("noBonus", &T::noBonus), visit("listButton", &T::listButton);
        visit("clearButton", &T::clearButton), visit("autoButton", &T::autoButton), visit("okButton", &T::okButton);
        visit("OnLeft", &T::TurnPage<-1>), visit("OnRight", &T::TurnPage<1>);
        visit("OnList", &T::RaiseEvent<TouchEvent::List>), visit("OnRecommend", &T::RaiseEvent<TouchEvent::Recommend>);
        visit("OnClear", &T::RaiseEvent<TouchEvent::Clear>), visit("OnOK", &T::RaiseEvent<TouchEvent::OK>);
    }

private:
    template <int pageCount> void TurnPage() { JumpToDataIndex(scroller->Middle() + pageCount, true); }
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
