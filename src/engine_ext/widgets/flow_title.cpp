/*
 * Shows a title that scrolls in an endless loop if it is wider than the space available. Two texts
 * with the same content follow each other at `loopDistance_`; RestartScrolling() measures and
 * places them, and Update() moves them. A distance of 0 marks a title that fits and stands still.
 * Draw() compares the width last applied with the current one.
 */
#include "engine_ext/widgets/flow_title.h"

#include "engine_ext/widgets/ui_extension.h"

namespace velmorine {

void FlowTitle::OnCreated() {
    // A text set before this call is kept, since RestartScrolling() has then already stored a
    // width.
    if (appliedMaxWidth_ < 0) SetText(firstText->text);
}

void FlowTitle::SetText(const std::string& text) { SetText(text, 0); }

void FlowTitle::SetText(const std::string& text, float maxWidth) {
    firstText->text = secondText->text = text;
    requestedMaxWidth_ = maxWidth;
    RestartScrolling();
}

// A width passed to SetText() comes first, then `limitWidth`, then the object's own width; values
// of 0 or less count as not set.
float FlowTitle::MaxWidth() const {
    return requestedMaxWidth_ > 0 ? requestedMaxWidth_ : limitWidth > 0 ? limitWidth : UIExtension::GetWidth(&object());
}

void FlowTitle::RestartScrolling() {
    host::Text &title = *firstText, &titleCopy = *secondText;
    const float maxWidth = appliedMaxWidth_ = MaxWidth();
    titleCopy.fontSize = title.fontSize, titleCopy.bold = title.bold, titleCopy.rich = title.rich;
    titleCopy.color = title.color, titleCopy.outline = title.outline, titleCopy.shadow = title.shadow;
    for (host::Text* text : {&title, &titleCopy}) {
        text->wrap = false, text->align = {0, 0.5f};
        text->object().box.pivot = {0, 0.5f}, text->object().box.pos.x = 0;
    }
    const float width = title.PreferredWidth();
    const bool isScrolling = width > maxWidth;
    // A title 300 wide with a textDistance of 50 gives 350, which is where the copy starts.
    loopDistance_ = !isScrolling ? 0 : isManualDistance ? textManualDistance : width + textDistance;
    waitedSeconds_ = 0;
    titleCopy.object().box.pos.x = loopDistance_;
    titleCopy.object().SetActive(isScrolling);
    if (isScrolling || !isCenterText) return;
    title.align = title.object().box.pivot = {0.5f, 0.5f};
    title.object().box.pos.x = maxWidth / 2;
}

void FlowTitle::SetAlpha(float alpha) {
    UIExtension::SetAlpha(firstText, alpha), UIExtension::SetAlpha(secondText, alpha);
}

// Restarts scrolling if the available width has changed. The width may be unknown until the parent has been laid out.
void FlowTitle::Draw(host::DrawContext& context) {
    ManagedComponent::Draw(context);
    if (appliedMaxWidth_ != MaxWidth()) RestartScrolling();
}

void FlowTitle::Update() {
    // The wait applies once after each restart and not before every round, because the counter
    // isn't reset here.
    if (loopDistance_ <= 0 || (waitedSeconds_ += host::Clock::delta) < waitTime) return;
    for (host::Text* text : {firstText, secondText}) {
        float& x = text->object().box.pos.x;
        x += userDirection * movespeed * host::Clock::delta;
        // With a distance of 350 and leftward movement, a text at -352 jumps by 700 to 348, which
        // keeps the spacing exact. The sign test spares the copy, which starts at +350 and still
        // has to scroll in.
        if (std::abs(x) >= loopDistance_ && x * userDirection > 0)
            x -= std::copysign(2 * loopDistance_, x);  // moves the text that has scrolled away behind the other
    }
}

}
