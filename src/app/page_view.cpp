/*
 * Has a separate program draw web pages, exchanging text messages with it, and falls back to the
 * browser. Show starts the program if needed, Update handles its messages and checks that it still
 * responds, and RequestPicture hands out the latest picture. An empty page_.url means that the
 * program shows no page; Update then serves browser_ instead, and SendMessage drops its message.
 */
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

static constexpr int maxMessagesPerFrame = 64;

void PageView::Show(Page page) {
    Hide();
    if (!WebProgram::isInstalled()) return browser_.Show(std::move(page));
    // The log must not contain the URL's parameters, because they may include the player's login data.
    Log("opening the web page {}", page.url.substr(0, page.url.find('?')));
    page_ = std::move(page);
    if (!program_ || !program_->isRunning()) program_.emplace(), pendingPageCount_ = 0;
    // Each "shown" message lowers this count by one. After two quick calls it is 2, so page
    // messages are ignored until the second "shown" brings it to 0.
    ++pendingPageCount_;
    // Equal times mean that no ping is unanswered, so the new page starts with full timeouts.
    lastPingTime_ = lastResponseTime_ = Clock::MillisecondsSinceBoot(), blankSince_ = lastResponseTime_;
    SendSize();
    SendMessage(fmt::format("show {} {} {}", page_.language.empty() ? host::Device::Language() : page_.language,
                            page_.isOwn ? "own" : "foreign", page_.url));
}

bool PageView::isInGame() const {
    return !page_.url.empty() || (!browser_.isOpen() && !isOpening() && WebProgram::isInstalled());
}

void PageView::Hide() {
    browser_.Hide();
    if (page_.url.empty()) return;
    // Must come before ClosePage, which empties the URL that SendMessage checks.
    SendMessage("hide");
    ClosePage();
    // Ends the web program if it no longer responds.
    if (lastPingTime_ > lastResponseTime_ && Clock::MillisecondsSinceBoot() > lastPingTime_ + 1000) program_.reset();
}

host::WebView::Page PageView::ClosePage() {
    ++pageId_, isPictureCurrent_ = false, blankSince_.reset();
    if (std::exchange(isTyping_, false)) host::StopTyping();
    return std::exchange(page_, {});
}

void PageView::FreeResources() {
    if (page_.url.empty()) program_.reset();
}

void PageView::SendMessage(const std::string& message) {
    if (program_ && !page_.url.empty()) program_->Send(message);
}

void PageView::Update() {
    if (page_.url.empty()) return browser_.Update();
    const int pageId = pageId_;
    for (int i = 0; i < maxMessagesPerFrame; ++i) {
        const std::string message = program_->Receive();
        if (message.empty()) break;
        const size_t typeEnd = std::min(message.find(' '), message.size());
        // "picture 640 480" splits into "picture" and "640 480". Without a space, as in "shown",
        // both positions are capped at the size and the content is empty.
        HandleMessage(message.substr(0, typeEnd), message.substr(std::min(typeEnd + 1, message.size())));
        // A callback may even have ended the program, so program_ must not be used after this.
        if (pageId != pageId_) return;  // the page has been closed
    }
    const int64_t now = Clock::MillisecondsSinceBoot();
    const bool isPingUnanswered = lastPingTime_ > lastResponseTime_;
    // Asks a second after the last response and not again until "here" arrives, so that
    // lastPingTime_ keeps the start of the wait.
    if (!isPingUnanswered && now > lastResponseTime_ + 1000) SendMessage("there?"), lastPingTime_ = now;
    if (!program_->isRunning()) AbandonProgram("has ended");
    else if (isPingUnanswered && now > lastPingTime_ + responseTimeout) AbandonProgram("doesn't respond");
    else if (blankSince_ && now > *blankSince_ + drawTimeout) AbandonProgram("hasn't drawn the page");
}

void PageView::AbandonProgram(const char* reason) {
    Log("the program that draws web pages {}", reason);
    // Read before ClosePage, which clears blankSince_.
    const bool isBlank = blankSince_.has_value();
    const Page page = ClosePage();
    program_.reset();
    // Tries the browser if the page is still blank, because the web program may not work on this computer.
    if (isBlank) browser_.Show(page);
    else if (page.onFailed) page.onFailed(page.url);
}

void PageView::HandleMessage(const std::string& type, const std::string& content) {
    if (type == "here") lastResponseTime_ = Clock::MillisecondsSinceBoot();
    if (type == "shown") --pendingPageCount_, blankSince_ = Clock::MillisecondsSinceBoot();
    if (pendingPageCount_ > 0) return;  // the message is from a previous page
    std::istringstream numberReader(content);
    const Page page = page_;  // a copy, because the page's callbacks may replace page_
    if (type == "picture") {
        int width = 0, height = 0;
        if (numberReader >> width >> height) UpdatePicture(width, height);
        SendMessage("taken");
    } else if (type == "message") {
        const size_t originEnd = content.find(' ');
        if (page.onMessage && originEnd != content.npos)
            page.onMessage(content.substr(originEnd + 1), content.substr(0, originEnd));
    } else if (type == "failed") {
        // Ends the wait for a picture, so that Update doesn't abandon a responding program over a
        // page that failed.
        isPictureCurrent_ = false, blankSince_.reset();
        if (page.onFailed) page.onFailed(content);
    } else if (type == "refused") {
        browser_.Show(ClosePage());
    } else if (type == "outside") {
        host::Device::OpenUrl(content);
    } else if (type == "copied") {
        host::Device::SetClipboard(content);
    } else if (type == "caret") {
        float x = 0, y = 0, width = 0, height = 0;
        numberReader >> x >> y >> width >> height;
        // The caret's y counts down from the top of the page, but area_ counts up. If area_ starts
        // at x 100 and ends at y 700, "10 20 2 16" gives a box from (110, 664) to (112, 680).
        const Vec2 topLeft{area_.min.x + x, area_.max.y - y};
        caretArea_ = {{topLeft.x, topLeft.y - height}, {topLeft.x + width, topLeft.y}};
        if (isTyping_) host::StartTyping(caretArea_);
    } else if (type == "typing") {
        isTyping_ = true, host::StartTyping(caretArea_);
    } else if (type == "typed") {
        isTyping_ = false, host::StopTyping();
    }
}

void PageView::UpdatePicture(int width, int height) {
    const void* const pixels = program_->Pixels(width, height);
    if (!pixels) return;
    if (!picture_ || picture_->width() != width || picture_->height() != height)
        picture_ = host::Texture::CreateStreaming(width, height, host::PixelFormat::Bgrx);
    picture_->Fill(pixels);
    isPictureCurrent_ = true, blankSince_.reset();
}

// Also stores an area that has only moved, because the caret's position depends on it. The program
// is told only of a new size or zoom.
std::shared_ptr<const host::Texture> PageView::RequestPicture(const Rect& area, float zoom) {
    const bool hasSizeChanged = area.size() != area_.size() || zoom != zoom_;
    area_ = area, zoom_ = zoom;
    if (hasSizeChanged) SendSize();
    return isPictureCurrent_ ? picture_ : nullptr;
}

// The program learns the size only after memory for it has been reserved; an empty area or a
// failed reservation sends nothing.
void PageView::SendSize() {
    const int width = int(area_.size().x), height = int(area_.size().y);
    if (program_ && width > 0 && height > 0 && program_->ReserveMemory(width, height))
        SendMessage(fmt::format("size {} {} {}", width, height, zoom_));
}

}
