#pragma once
#include "engine_ext/managed_component.h"
#include "host/canvas/text.h"

namespace velmorine {

// A title that scrolls in a loop if it is too wide. `secondText` is a copy that follows `firstText` and uses its style.
class FlowTitle : public ManagedComponent {
public:
    Ref<host::Text> firstText, secondText;
    float limitWidth = 0;     // maximum width before the title scrolls; 0 to use the object's width
    float textDistance = 60;  // gap between the text and its copy, unless `isManualDistance` is true
    // Distance from the start of the text to the start of its copy; only used if `isManualDistance` is true.
    float textManualDistance = 0;
    bool isManualDistance = false;
    float waitTime = 1.5f, movespeed = 40;  // seconds before scrolling starts, and speed in units per second
    float userDirection = -1;               // -1 scrolls left, 1 scrolls right
    bool isCenterText = false;              // whether a title that fits is centred

    void SetText(const std::string& text);                    // restarts scrolling, even if the text is unchanged
    void SetText(const std::string& text, float limitWidth);  // uses `limitWidth` for this text only
    void SetAlpha(float alpha);

    void OnCreated() override;
    void Update() override;
    void Draw(host::DrawContext& context) override;
    static void VisitFields(auto& visit) {
        ManagedComponent::VisitFields(visit), visit("firstText", &FlowTitle::firstText),
            visit("secondText", &FlowTitle::secondText);
        visit("limitWidth", &FlowTitle::limitWidth), visit("textDistance", &FlowTitle::textDistance);
        visit("textManualDistance", &FlowTitle::textManualDistance);
        visit("isManualDistance", &FlowTitle::isManualDistance), visit("waitTime", &FlowTitle::waitTime);
        visit("movespeed", &FlowTitle::movespeed);
        visit("userDirection", &FlowTitle::userDirection), visit("isCenterText", &FlowTitle::isCenterText);
    }

private:
    float MaxWidth() const;
    void RestartScrolling();

    float requestedMaxWidth_ = 0;
    float appliedMaxWidth_ = -1;  // the maximum width used for the current text; negative if there is none yet
    float loopDistance_ = 0;      // distance between the starts of both texts; 0 if not scrolling
    float waitedSeconds_ = 0;
};

}
