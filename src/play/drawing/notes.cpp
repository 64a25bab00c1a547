#include "play/drawing/ingame_renderer.h"

#include <cmath>

namespace velmorine {

using host::Color32, host::Vec2;

// Tints of the sprites. In a missed long note, the lines and the notes that weren't hit are darkened.
static constexpr Color32 kMissedColor{51, 51, 51, 64}, kLineColor{255, 255, 255, 51};
// Base values of the drawing order. Higher values are in front, and nearer notes have higher values.
static constexpr int kNoteOrder = 20'000'000, kLineOrder = 10'000'000;

static Vec2 ToVec2(Point2f p) { return {p.x, p.y}; }

void IngameRenderer::RenderNotes(const PlaySession& session, const PlayClock& clock) {
    NoteBatchSorter->BeginUpdate(), GlowBatchSorter->BeginUpdate();
    NoteBatchSprite->BeginUpdate(), LineBatchPolySprite->BeginUpdate(), GlowBatchPolySprite->BeginUpdate();
    const float noteScale = session.Setup().noteScale;
    for (auto& line : session.LongLines()) RenderLongLine(line, noteScale, clock.beat01);
    for (const Note* note : session.VisibleNotes()) RenderNote(*note, clock.beat01);
    auto& renderingOrder = NoteBatchSorter->UpdateRenderingOrder();
    LineBatchPolySprite->EndUpdate(renderingOrder), NoteBatchSprite->EndUpdate(renderingOrder);
    GlowBatchPolySprite->EndUpdate(GlowBatchSorter->UpdateRenderingOrder());
    NoteBatchSorter->EndUpdate(), GlowBatchSorter->EndUpdate();
}

// Size (relative to the note) and pivot of the artist's face in a special note.
static constexpr Vec2 kNoteFaceSize{0.48f, 0.54f}, kNoteFacePivot{0.5f, 0.34f};

void IngameRenderer::RenderNote(const Note& note, float beat01) {
    if (note.Pos01 < NoteCutOut || NoteBatchSprite->SpriteRenderCount() + 2 > NoteBatchSprite->SpriteMaxCount) return;
    const bool isMissed = note.LongInfo && note.LongInfo->IsMiss && note.Judge <= JUDGEMENT::Miss;
    const auto drawSprite = [&](int order, int spriteIndex, Vec2 sizeFactor = {1, 1}, Vec2 pivot = {0.5f, 0.5f}) {
        auto& record = NoteBatchSprite->RenderSprite(order);
        record.UpdatePosition(ToVec2(note.Pos2d), ToVec2(note.RenderSize2d) * sizeFactor, pivot);
        if (record.sprIdx != spriteIndex) record.UpdateUV(*NoteBatchSprite, spriteIndex);
        record.color = isMissed ? kMissedColor : Color32{};
    };
    constexpr float framesPerBeat = 11.99f;  // just under 12, so that the last frame is shown even if `beat01` is 1
    const int frame = static_cast<int>(beat01 * framesPerBeat), order = kNoteOrder - note.Id * 100;
    if (note.IsSpecial) {
        const auto& resources = SpecialNoteResources[note.SpecialType];
        drawSprite(order, resources.face, kNoteFaceSize, kNoteFacePivot);
        drawSprite(order + 1, resources.StartIndex + frame);
    } else {
        const FeverFx& feverFx = *FeverFxSelected;
        drawSprite(order, frame + (note.IsLongStart()    ? feverFx.LongStartIndex
                                   : note.IsLongMiddle() ? feverFx.LongNoteIndex
                                                         : feverFx.NoteIndex));
    }
}

// Sets one quad of a ribbon that runs from `farEnd` to `nearEnd`.
static void SetQuad(UIBatchSprite::Record& record, int quadIndex, Vec2 farEnd, Vec2 farHalfWidth, Vec2 nearEnd,
                    Vec2 nearHalfWidth, const host::Rect& uv) {
    Vec2* corners = &record.pos[quadIndex * 4];
    corners[0] = farEnd + farHalfWidth, corners[1] = farEnd - farHalfWidth;
    corners[2] = nearEnd - nearHalfWidth, corners[3] = nearEnd + nearHalfWidth;
    Vec2* texCoords = &record.uv[quadIndex * 4];
    texCoords[0] = {uv.max.x, uv.min.y}, texCoords[1] = uv.max, texCoords[2] = {uv.min.x, uv.max.y};
    texCoords[3] = uv.min;
}

void IngameRenderer::RenderLongLine(const PlaySession::LongLine& line, float noteScale, float beat01) {
    const auto& [note, nextNote, isMiss] = line;
    if (note->Pos01 < LineCutOut || LineBatchPolySprite->SpriteRenderCount() == LineBatchPolySprite->SpriteMaxCount)
        return;
    const Vec2 nearEnd = ToVec2(note->Pos2d),
               farEnd = nextNote->IsView ? ToVec2(nextNote->Pos2d) : ToVec2(Field.Lanes.TopPos);
    const Vec2 direction = farEnd - nearEnd;
    const float length = std::hypot(direction.x, direction.y);
    if (length <= 0) return;
    const Vec2 normal = Vec2{direction.y * noteScale * 1.3f, -direction.x} * (0.5f / length);
    constexpr float widthRatio = 0.4f;
    const Vec2 nearHalfWidth = normal * (note->Size2d.y * widthRatio);
    const Vec2 farHalfWidth = normal * (nextNote->IsView ? nextNote->Size2d.y * widthRatio : 1);

    auto& record = LineBatchPolySprite->RenderSprite(kLineOrder - note->Id * 100);
    record.start = 0, record.count = 3;
    for (int quadIndex = 0; quadIndex < 3; ++quadIndex) {
        const Vec2 offset{static_cast<float>(quadIndex), 0};
        SetQuad(record, quadIndex, farEnd, farHalfWidth + offset, nearEnd, nearHalfWidth + offset,
                LineBatchPolySprite->UVSets[FeverFxSelected->LongLineIndex + quadIndex].UV);
    }
    record.color = isMiss ? kMissedColor : kLineColor;
    if (!isMiss) RenderLongGlow(line, {farEnd, farHalfWidth, nearEnd, nearHalfWidth}, beat01);
}

// Draws a glow that flows along a long note towards the player, and is brighter while the note is held. It consists of
// tiles that grow as they approach.
void IngameRenderer::RenderLongGlow(const PlaySession::LongLine& line, const Ribbon& ribbon, float beat01) {
    if (GlowBatchPolySprite->SpriteRenderCount() == GlowBatchPolySprite->SpriteMaxCount) return;
    constexpr float sizeRatio = 0.72f;  // size of each tile relative to the one in front of it
    constexpr float maxTileEnd = 1.6f;  // limit for the near end of a tile; the judgement line is at 1
    const float farPos = line.nextNote->IsView ? line.nextNote->PosAccel01 : 0, nearPos = line.note->PosAccel01;
    const host::Rect& tile = GlowBatchPolySprite->UVSets[0].UV;
    auto& record = GlowBatchPolySprite->RenderSprite(0);
    record.start = record.count = 0;
    // Maps part of the tile onto part of the ribbon. Both ranges are given as fractions, from 0 to 1.
    const auto addTile = [&](float ribbonFrom, float ribbonTo, float tileFrom, float tileTo) {
        const auto pointAt = [&](float fraction) {
            return ribbon.farEnd + (ribbon.nearEnd - ribbon.farEnd) * fraction;
        };
        const auto halfWidthAt = [&](float fraction) {
            return ribbon.farHalfWidth + (ribbon.nearHalfWidth - ribbon.farHalfWidth) * fraction;
        };
        const float u = tile.min.x, width = tile.size().x;
        SetQuad(record, record.count++, pointAt(ribbonFrom), halfWidthAt(ribbonFrom), pointAt(ribbonTo),
                halfWidthAt(ribbonTo),
                {{u + width * (1 - tileTo), tile.min.y}, {u + width * (1 - tileFrom), tile.max.y}});
    };
    const int maxTiles = static_cast<int>(record.pos.size() / 4);
    if (nearPos - farPos < 0.01f) {  // a slide from lane to lane
        addTile(0, 1, 0, 1);
    } else {
        const float phase = beat01 * 2 - std::floor(beat01 * 2);
        for (float tileEnd = maxTileEnd * std::pow(sizeRatio, 1 - phase); tileEnd > farPos && record.count < maxTiles;
             tileEnd *= sizeRatio) {
            const float tileStart = tileEnd * sizeRatio;
            const float visibleStart = std::max(tileStart, farPos), visibleEnd = std::min(tileEnd, nearPos);
            if (visibleStart < visibleEnd)
                addTile((visibleStart - farPos) / (nearPos - farPos), (visibleEnd - farPos) / (nearPos - farPos),
                        (visibleStart - tileStart) / (tileEnd - tileStart),
                        (visibleEnd - tileStart) / (tileEnd - tileStart));
        }
    }
    const bool isHeld = line.note->LongInfo->Current && !line.note->LongInfo->IsReleased;
    const host::Color& light = FeverFxSelected->light;
    const auto toByte = [](float fraction) { return static_cast<uint8_t>(fraction * 255); };
    record.color = {toByte(light.r), toByte(light.g), toByte(light.b), static_cast<uint8_t>(isHeld ? 255 : 160)};
}

void IngameRenderer::RenderTrack(std::span<const TrackInfo, kLaneCount> tracks) {
    for (int i = 0; i < kLaneCount; ++i) {
        const UICache& touchLight = lanes_[i]->TouchTrack;
        if (tracks[i].State == TRACK_STATE::None) continue;
        float& alpha = touchLight.widget->color.a;
        if (IsHeld(tracks[i].State)) {
            if (touchLight.IsActive() && alpha == 1) continue;
            touchLight.SetActive(true);
            touchLight.animation->Stop();
            alpha = 1;
        } else if (touchLight.IsActive()) {
            if (alpha == 1) touchLight.AnimationPlayAndShow(true, true);  // starts to fade out
            else touchLight.AnimationAutoHide();
        }
    }
}

void IngameRenderer::RenderNoteGuide(const Note& note) {
    constexpr float fadeInStart = 0.3f, fadeInEnd = 0.8f;  // note positions between which the guide fades in
    if (note.PosAccel01 < fadeInStart) return;
    const float alpha = note.PosAccel01 <= 1 ? (std::min(note.PosAccel01, fadeInEnd) - fadeInStart) * 2 : 0;
    if (alpha <= 0) return HideNoteGuide(note);
    const UICache& guide = lanes_[note.ChannelId]->Guide;
    guide.SetActive(true);
    guide.widget->color.a = std::max(guide.widget->color.a, alpha);
}

void IngameRenderer::HideNoteGuide(const Note& note) {
    const UICache& guide = lanes_[note.ChannelId]->Guide;
    guide.widget->color.a = 0;
    guide.SetActive(false);
}
}
