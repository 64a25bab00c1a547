/*
 * Switches between the card book's sub-views and shows movies with their download progress.
 * ShowOnly activates the sub-views it is given and deactivates the rest. For a movie,
 * ShowDownloadProgress shows the gauge, PlayMovie replaces it with the picture, and HideMovie
 * hides both.
 */
#include "screens/cards/book/card_book_view.h"

#include "shell/text_format.h"

#include <algorithm>

namespace velmorine {

void CardBookView::ShowOnly(std::initializer_list<View*> shownViews) {
    for (View* view : std::initializer_list<View*>{chartView, memberDetailView, cardDetailView, cardBookCategoryView})
        view->object().SetActive(std::ranges::count(shownViews, view));
}

void CardBookView::ShowOnly(std::initializer_list<View*> shownViews, const std::string& headline) {
    ShowOnly(shownViews);
    title->SetHeadline(headline, 0), title->SetSubTitle({});
}

void CardBookView::ShowDownloadProgress(float progress, int64_t downloadSize) {
    constexpr float gaugeLength = 348;
    progressGroup->SetActive(true);
    progressText->text = FormatText("{0}% {1:f1}MB", {int64_t(progress * 100), double(downloadSize / (1024 * 1024))});
    progressGauge->fill = progress;
    // Centres the marker's track on 0: progress 0 gives -174, 0.25 gives 87 - 174 = -87, and 1
    // gives 174.
    progressGaugeValue->box.pos.x = progress * gaugeLength - gaugeLength / 2;
}

void CardBookView::PlayMovie(const std::string& movieLabel, std::function<void()> onStarted) {
    progressGroup->SetActive(false);
    videoPlayer->Play(movieLabel, [this, onStarted = std::move(onStarted)](auto frame) {
        videoImage->texture = std::move(frame);
        // Shown only once the texture is set, so no empty picture appears while the movie starts.
        videoObject->SetActive(true);
        onStarted();
    });
}

void CardBookView::HideMovie() {
    videoPlayer->Play("", {});
    videoObject->SetActive(false), progressGroup->SetActive(false);
}

void CardBookView::OnShowLayout() {
    SceneView::OnShowLayout();
    if (cardDetailView->object().isActive()) cardDetailView->ShowLayout();
}

void CardBookView::OnHideLayout() {
    SceneView::OnHideLayout();
    if (cardDetailView->object().isActive()) cardDetailView->HideLayout();
}

}
