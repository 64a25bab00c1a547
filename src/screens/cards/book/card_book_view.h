#pragma once
#include "screens/cards/book/card_book_card_detail_view.h"
#include "screens/cards/book/card_book_category_view.h"
#include "screens/cards/book/card_book_chart_view.h"
#include "screens/cards/book/card_book_member_detail_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The card book's screen: all members, one of them with her cards, or one card. A movie covers all of it.
class CardBookView : public SceneView {
public:
    enum class TouchEvent { MovieEnd };

    void ShowChartLayout(const std::string& title) { ShowOnly({chartView}, title); }
    void ShowMemberDetailLayout(const std::string& title) { ShowOnly({cardBookCategoryView, memberDetailView}, title); }
    void ShowCardDetailLayout(const std::string& title) { ShowOnly({cardDetailView}, title); }
    void ShowDetailLayout(const std::string& title) { ShowOnly({}, title); }
    void HideAll() { ShowOnly({}); }
    CardBookChartView& ChartView() const { return *chartView; }
    CardBookMemberDetailView& MemberDetailView() const { return *memberDetailView; }
    velmorine::CardBookCardDetailView& CardBookCardDetailView() const { return *cardDetailView; }
    velmorine::CardBookCategoryView& CardBookCategoryView() const { return *cardBookCategoryView; }

    // A movie, after it has come from the server. `started`: its first picture is there.
    void ShowProgress(float part, int64_t bytes);  // of the download, and its size
    void PlayMovie(const std::string& label, std::function<void()> started);
    void HideMovie();  // also while it is still on its way
    bool IsMoviePlaying() const { return videoObject->activeSelf(); }
    bool IsMovieShown() const { return IsMoviePlaying() || progressGroup->activeSelf(); }

    void OnShowLayout() override;
    void OnHideLayout() override;
    static void Fields(auto& f) {
        using T = CardBookView;
        SceneView::Fields(f), f("title", &T::title), f("chartView", &T::chartView);
        f("memberDetailView", &T::memberDetailView), f("cardDetailView", &T::cardDetailView);
        f("cardBookCategoryView", &T::cardBookCategoryView), f("videoObject", &T::videoObject);
        f("videoImage", &T::videoImage), f("videoPlayer", &T::videoPlayer), f("progressGroup", &T::progressGroup);
        f("progressText", &T::progressText), f("progressGauge", &T::progressGauge);
        f("progressGaugeValue", &T::progressGaugeValue);
        f("OnMovieClose", &T::OnMovieClose);
    }

private:
    void ShowOnly(std::initializer_list<View*> views);
    void ShowOnly(std::initializer_list<View*> views, const std::string& text);
    void OnMovieClose() { DoEvent(TouchEvent::MovieEnd); }

    Ref<HeadlineView> title;
    Ref<CardBookChartView> chartView;
    Ref<CardBookMemberDetailView> memberDetailView;
    Ref<velmorine::CardBookCardDetailView> cardDetailView;
    Ref<velmorine::CardBookCategoryView> cardBookCategoryView;
    Ref<host::SceneObject> videoObject, progressGroup;
    Ref<host::RawImage> videoImage;
    Ref<CardMovie> videoPlayer;
    Ref<host::Text> progressText;
    Ref<host::Image> progressGauge;
    Ref<host::SceneObject> progressGaugeValue;  // marks its tip
};

}
