/*
 * Switches the screen between its layouts by naming the child views that should be visible: the
 * layout methods each pass a list to the private ShowOnly, most of them with a headline. Callers
 * reach the child views through the reference getters and fill them directly. A movie runs beside
 * this scheme, with a loading phase tracked by progressGroup and a playing phase tracked by
 * videoObject. When the movie closes, OnMovieClose passes that on as an event. The getters
 * dereference their Ref without a check, so the fields must be bound before use.
 */
#pragma once
#include "screens/cards/book/card_book_card_detail_view.h"
#include "screens/cards/book/card_book_category_view.h"
#include "screens/cards/book/card_book_chart_view.h"
#include "screens/cards/book/card_book_member_detail_view.h"
#include "shell/overlay/headline_view.h"
#include "shell/scene/scene_view.h"

namespace velmorine {

// The card book screen: the chart of all members, one member's cards, or a single card. Benefit movies play in full
// screen.
class CardBookView : public SceneView {
public:
    enum class TouchEvent { MovieEnd };

    void ShowChartLayout(const std::string& title) { ShowOnly({chartView}, title); }
    // The one layout that needs two views at once: the category view stays visible beside the
    // member's details.
    void ShowMemberDetailLayout(const std::string& title) { ShowOnly({cardBookCategoryView, memberDetailView}, title); }
    void ShowCardDetailLayout(const std::string& title) { ShowOnly({cardDetailView}, title); }
    // The empty list leaves none of the child views named as shown but still passes a headline,
    // unlike HideAll, which passes no headline.
    void ShowDetailLayout(const std::string& title) { ShowOnly({}, title); }
    void HideAll() { ShowOnly({}); }
    CardBookChartView& ChartView() const { return *chartView; }
    CardBookMemberDetailView& MemberDetailView() const { return *memberDetailView; }
    // The return type needs its namespace because the method has the same name as the class, and
    // inside this class the plain name means the method.
    velmorine::CardBookCardDetailView& CardBookCardDetailView() const { return *cardDetailView; }
    velmorine::CardBookCategoryView& CardBookCategoryView() const { return *cardBookCategoryView; }

    // Shows the download progress, from 0 to 1, and the total size in bytes.
    void ShowDownloadProgress(float progress, int64_t downloadSize);
    // Calls `onStarted` once the movie has loaded and starts playing.
    void PlayMovie(const std::string& movieLabel, std::function<void()> onStarted);
    void HideMovie();  // also hides the download progress
    bool IsMoviePlaying() const { return videoObject->isSelfActive(); }
    // Wider than IsMoviePlaying: it is also true while the download progress is visible and the
    // movie has not started yet.
    bool IsMovieOpen() const { return IsMoviePlaying() || progressGroup->isSelfActive(); }

    void OnShowLayout() override;
    void OnHideLayout() override;
    // Pairs each name with its member, base class first. OnMovieClose is listed too, so that the
    // handler can be found by name like a field. A new field that is missing here is not visited.
    static void VisitFields(auto& visit) {
        using Self = CardBookView;
        SceneView::VisitFields(visit), visit("title", &Self::title), visit("chartView", &Self::chartView);
        visit("memberDetailView", &Self::memberDetailView), visit("cardDetailView", &Self::cardDetailView);
        visit("cardBookCategoryView", &Self::cardBookCategoryView), visit("videoObject", &Self::videoObject);
        visit("videoImage", &Self::videoImage), visit("videoPlayer", &Self::videoPlayer);
        visit("progressGroup", &Self::progressGroup), visit("progressText", &Self::progressText);
        visit("progressGauge", &Self::progressGauge), visit("progressGaugeValue", &Self::progressGaugeValue);
        visit("OnMovieClose", &Self::OnMovieClose);
    }

private:
    // The list's elements live only for the duration of the call, so an implementation must not
    // keep the list itself.
    void ShowOnly(std::initializer_list<View*> shownViews);
    void ShowOnly(std::initializer_list<View*> shownViews, const std::string& headline);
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
    Ref<host::SceneObject> progressGaugeValue;  // the knob at the end of the gauge's filled part
};

}
