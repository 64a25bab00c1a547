#include "app/page_view.h"

#include "foundation/log.h"
#include "host/device/device.h"
#include "host/input/input.h"
#include "host/time/clock.h"

#include <fmt/format.h>

#include <sstream>
#include <utility>

namespace velmorine {

using host::Clock, host::Rect, host::Vec2;

static constexpr int mostAtOnce = 64;  // messages handled per frame

void PageView::Show(Page page) {
    Hide();
    if (!WebProgram::isThere()) return browser_.Show(std::move(page));
    Log("opening the web page {}", page.url.substr(0, page.url.find('?')));  // the rest can contain the player's login
    page_ = std::move(page);
    if (!program_ || !program_->isRunning()) program_.emplace(), unheard_ = 0;
    ++unheard_;
    askedAt_ = answeredAt_ = Clock::SinceBoot(), blankSince_ = answeredAt_;
    TellSize();
    Tell(fmt::format("show {} {} {}", page_.language.empty() ? host::Device::Language() : page_.language,
                     page_.isOwn ? "own" : "foreign", page_.url));
}

bool PageView::isInGame() const {
    return !page_.url.empty() || (!browser_.isOpen() && !isOpening() && WebProgram::isThere());
}

void PageView::Hide() {
    browser_.Hide();
    if (page_.url.empty()) return;
    Tell("hide");
    Forget();
    if (askedAt_ > answeredAt_ && Clock::SinceBoot() > askedAt_ + 1000) program_.reset();  // it isn't responding
}

host::WebView::Page PageView::Forget() {
    ++showing_, isDrawn_ = false, blankSince_.reset();
    if (std::exchange(isTyping_, false)) host::StopTyping();
    return std::exchange(page_, {});
}

void PageView::FreeResources() {
    if (page_.url.empty()) program_.reset();
}

void PageView::Tell(const std::string& what) {
    if (program_ && !page_.url.empty()) program_->Tell(what);
}

void PageView::Update() {
    if (page_.url.empty()) return browser_.Update();
    const int showing = showing_;
    for (int i = 0; i < mostAtOnce; ++i) {
        const std::string said = program_->Hear();
        if (said.empty()) break;
        const size_t gap = std::min(said.find(' '), said.size());
        Take(said.substr(0, gap), said.substr(std::min(gap + 1, said.size())));
        if (showing != showing_) return;  // the page was replaced or hidden
    }
    const int64_t now = Clock::SinceBoot();
    const bool isAsked = askedAt_ > answeredAt_;
    if (!isAsked && now > answeredAt_ + 1000) Tell("there?"), askedAt_ = now;
    if (!program_->isRunning()) GiveUp("has ended");
    else if (isAsked && now > askedAt_ + timeToAnswer) GiveUp("doesn't respond");
    else if (blankSince_ && now > *blankSince_ + timeToDraw) GiveUp("hasn't drawn the page");
}

void PageView::GiveUp(const char* why) {
    Log("the program that draws web pages {}", why);
    const bool isBlank = blankSince_.has_value();
    const Page page = Forget();
    program_.reset();
    if (isBlank) browser_.Show(page);  // the program may not work on this computer
    else if (page.failed) page.failed(page.url);
}

void PageView::Take(const std::string& word, const std::string& rest) {
    if (word == "here") answeredAt_ = Clock::SinceBoot();
    if (word == "shown") --unheard_, blankSince_ = Clock::SinceBoot();
    if (unheard_ > 0) return;  // the message is about a previous page
    std::istringstream numbers(rest);
    const Page page = page_;  // a copy: its callbacks may replace it
    if (word == "picture") {
        int width = 0, height = 0;
        if (numbers >> width >> height) TakePicture(width, height);
        Tell("taken");
    } else if (word == "message") {
        const size_t gap = rest.find(' ');
        if (page.message && gap != rest.npos) page.message(rest.substr(gap + 1), rest.substr(0, gap));
    } else if (word == "failed") {
        isDrawn_ = false, blankSince_.reset();
        if (page.failed) page.failed(rest);
    } else if (word == "refused") {
        browser_.Show(Forget());
    } else if (word == "outside") {
        host::Device::OpenAddress(rest);
    } else if (word == "copied") {
        host::Device::SetClipboard(rest);
    } else if (word == "caret") {
        float x = 0, y = 0, width = 0, height = 0;
        numbers >> x >> y >> width >> height;
        const Vec2 corner{area_.min.x + x, area_.max.y - y};
        caret_ = {{corner.x, corner.y - height}, {corner.x + width, corner.y}};
        if (isTyping_) host::StartTyping(caret_);
    } else if (word == "typing") {
        isTyping_ = true, host::StartTyping(caret_);
    } else if (word == "typed") {
        isTyping_ = false, host::StopTyping();
    }
}

void PageView::TakePicture(int width, int height) {
    const void* const pixels = program_->Picture(width, height);
    if (!pixels) return;
    if (!picture_ || picture_->width() != width || picture_->height() != height)
        picture_ = host::Texture::CreateStreaming(width, height, host::PixelFormat::Foreign);
    picture_->Fill(pixels);
    isDrawn_ = true, blankSince_.reset();
}

std::shared_ptr<const host::Texture> PageView::Picture(const Rect& area, float zoom) {
    const bool isOther = area.size() != area_.size() || zoom != zoom_;
    area_ = area, zoom_ = zoom;
    if (isOther) TellSize();
    return isDrawn_ ? picture_ : nullptr;
}

void PageView::TellSize() {
    const int width = int(area_.size().x), height = int(area_.size().y);
    if (program_ && width > 0 && height > 0 && program_->MakeRoom(width, height))
        Tell(fmt::format("size {} {} {}", width, height, zoom_));
}

}
