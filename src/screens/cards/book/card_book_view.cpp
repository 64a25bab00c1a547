#include "screens/cards/book/card_book_view.h"

#include "shell/text_format.h"

#include <algorithm>

namespace velmorine {

void CardBookView::ShowOnly(std::initializer_list<View*> views) {
    for (View* view : std::initializer_list<View*>{chartView, memberDetailView, cardDetailView, cardBookCategoryView})
        view->object().SetActive(std::ranges::count(views, view));
}

void CardBookView::ShowOnly(std::initializer_list<View*> views, const std::string& text) {
    ShowOnly(views);
    title->SetHeadline(text, 0), title->SetSubTitle({});
}

void CardBookView::ShowProgress(float part, int64_t bytes) {
    progressGroup->SetActive(true);
    progressText->text = FormatText("{0}% {1:f1}MB", {int64_t(part * 100), double(bytes / (1024 * 1024))});
    progressGauge->fill = part;
    progressGaugeValue->box.pos.x = part * 348 - 174;
}

void CardBookView::PlayMovie(const std::string& label, std::function<void()> started) {
    progressGroup->SetActive(false);
    videoPlayer->Play(label, [this, started = std::move(started)](auto picture) {
        videoImage->texture = std::move(picture);
        videoObject->SetActive(true);
        started();
    });
}

void CardBookView::HideMovie() {
    videoPlayer->Play("", {});
    videoObject->SetActive(false), progressGroup->SetActive(false);
}

void CardBookView::OnShowLayout() {
    SceneView::OnShowLayout();
    if (cardDetailView->object().active()) cardDetailView->ShowLayout();
}

void CardBookView::OnHideLayout() {
    SceneView::OnHideLayout();
    if (cardDetailView->object().active()) cardDetailView->HideLayout();
}

}
