#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/text.h"

namespace velmorine {

// A title on a single line. If it is too wide, it scrolls continuously, followed by a copy of itself. Both texts are
// aligned to the left, and the copy has the style of the first.
class FlowTitle : public ManagedComponent {
public:
    Ref<host::Text> firstText, secondText;
    float limitWidth = 0;          // 0 for the object's width
    float textDistance = 60;       // gap between the text and its copy
    float textManualDistance = 0;  // distance between the starts of both texts, if `isManualDistance`
    bool isManualDistance = false;
    float waitTime = 1.5f, movespeed = 40;  // seconds before it starts to scroll; units per second
    float userDirection = -1;               // -1 scrolls to the left, 1 to the right
    bool isCenterText = false;              // centres the title unless it scrolls

    void SetText(const std::string& text);                    // restarts the scrolling, even if the text is the same
    void SetText(const std::string& text, float limitWidth);  // the limit only applies to this text
    void SetAlpha(float alpha);

    void Created() override;  // shows a text that was set in the layout
    void Update() override;
    void Draw(host::DrawContext& context) override;
    static void Fields(auto& field) {
        ManagedComponent::Fields(field), field("firstText", &FlowTitle::firstText),
            field("secondText", &FlowTitle::secondText);
        field("limitWidth", &FlowTitle::limitWidth), field("textDistance", &FlowTitle::textDistance);
        field("textManualDistance", &FlowTitle::textManualDistance);
        field("isManualDistance", &FlowTitle::isManualDistance), field("waitTime", &FlowTitle::waitTime);
        field("movespeed", &FlowTitle::movespeed);
        field("userDirection", &FlowTitle::userDirection), field("isCenterText", &FlowTitle::isCenterText);
    }

private:
    float WidthLimit() const;
    void Restart();

    float requestedLimit_ = 0;
    float appliedLimit_ = -1;  // negative if no text has been set
    float loopDistance_ = 0;   // distance between the starts of both texts, or 0 if not scrolling
    float waitedSeconds_ = 0;
};

}
