#include "play/drawing/ingame_renderer.h"

#include <cmath>

namespace velmorine {

using host::Color32, host::Vec2;

// Missed notes and their lines are dark grey, other lines are white.
static constexpr Color32 kDarkGray{51, 51, 51, 64}, kWhite{255, 255, 255, 51};
// Drawing order: higher values are in front, and so are nearer notes.
static constexpr int kNoteOrder = 20'000'000, kLineOrder = 10'000'000;

static Vec2 ToVec2(Point2f p) { return {p.x, p.y}; }

void IngameRenderer::RenderNotes(const PlaySession& session, const PlayClock& clock) {
    NoteBatchSorter->BeginUpdate(), GlowBatchSorter->BeginUpdate();
    NoteBatchSprite->BeginUpdate(), LineBatchPolySprite->BeginUpdate(), GlowBatchPolySprite->BeginUpdate();
    const float scale = session.Setup().noteScale;
    for (auto& line : session.LongLines()) RenderLongLine(line, scale, clock.beat01);
    for (const Note* note : session.RenderNotes()) RenderNote(*note, clock.beat01);
    auto& list = NoteBatchSorter->UpdateRenderingOrder();
    LineBatchPolySprite->EndUpdate(list), NoteBatchSprite->EndUpdate(list);
    GlowBatchPolySprite->EndUpdate(GlowBatchSorter->UpdateRenderingOrder());
    NoteBatchSorter->EndUpdate(), GlowBatchSorter->EndUpdate();
}

// Size and pivot of the artist's face in a special note. The size is relative to the note.
static constexpr Vec2 kNoteFace{0.48f, 0.54f}, kFacePivot{0.5f, 0.34f};

void IngameRenderer::RenderNote(const Note& note, float beat01) {
    if (note.Pos01 < NoteCutOut || NoteBatchSprite->SpriteRenderCount() + 2 > NoteBatchSprite->SpriteMaxCount) return;
    const bool isMissed = note.LongInfo && note.LongInfo->IsMiss && note.Judge <= JUDGEMENT::Miss;
    const auto draw = [&](int order, int picture, Vec2 part = {1, 1}, Vec2 pivot = {0.5f, 0.5f}) {
        auto& record = NoteBatchSprite->RenderSprite(order);
        record.UpdatePosition(ToVec2(note.Pos2d), ToVec2(note.RenderSize2d) * part, pivot);
        if (record.sprIdx != picture) record.UpdateUV(*NoteBatchSprite, picture);
        record.color = isMissed ? kDarkGray : Color32{};
    };
    const int frame = static_cast<int>(beat01 * 11.99f), order = kNoteOrder - note.Id * 100;
    if (note.IsSpecial) {
        const auto& special = SpecialNoteResources[note.SpecialType];
        draw(order, special.face, kNoteFace, kFacePivot);
        draw(order + 1, special.StartIndex + frame);
    } else {
        const FeverFx& look = *FeverFxSelected;
        draw(order, frame + (note.IsLongStart()    ? look.LongStartIndex
                             : note.IsLongMiddle() ? look.LongNoteIndex
                                                   : look.NoteIndex));
    }
}

// Sets one quad of a ribbon, between the points `far` and `near`. The sides are half the ribbon's width there.
static void SetQuad(UIBatchSprite::Record& record, int quad, Vec2 far, Vec2 farSide, Vec2 near, Vec2 nearSide,
                    const host::Rect& uv) {
    Vec2* pos = &record.pos[quad * 4];
    pos[0] = far + farSide, pos[1] = far - farSide, pos[2] = near - nearSide, pos[3] = near + nearSide;
    Vec2* at = &record.uv[quad * 4];
    at[0] = {uv.max.x, uv.min.y}, at[1] = uv.max, at[2] = {uv.min.x, uv.max.y}, at[3] = uv.min;
}

void IngameRenderer::RenderLongLine(const PlaySession::LongLine& line, float noteScale, float beat01) {
    const auto& [note, next, isMiss] = line;
    if (note->Pos01 < LineCutOut || LineBatchPolySprite->SpriteRenderCount() == LineBatchPolySprite->SpriteMaxCount)
        return;
    const Vec2 from = ToVec2(note->Pos2d), to = next->IsView ? ToVec2(next->Pos2d) : ToVec2(Field.Lanes.TopPos);
    const Vec2 way = to - from;
    const float length = std::hypot(way.x, way.y);
    if (length <= 0) return;
    const Vec2 side = Vec2{way.y * noteScale * 1.3f, -way.x} * (0.5f / length);
    const Vec2 near = side * (note->Size2d.y * 0.4f), far = side * (next->IsView ? next->Size2d.y * 0.4f : 1);

    auto& record = LineBatchPolySprite->RenderSprite(kLineOrder - note->Id * 100);
    record.start = 0, record.count = 3;
    for (int quad = 0; quad < 3; ++quad) {
        const Vec2 wider{static_cast<float>(quad), 0};
        SetQuad(record, quad, to, far + wider, from, near + wider,
                LineBatchPolySprite->UVSets[FeverFxSelected->LongLineIndex + quad].UV);
    }
    record.color = isMiss ? kDarkGray : kWhite;
    if (!isMiss) RenderFlow(line, {to, far, from, near}, beat01);
}

// Draws light that flows down a long note, and is brighter while the note is held. Its tiles grow towards the player.
void IngameRenderer::RenderFlow(const PlaySession::LongLine& line, const Ribbon& ribbon, float beat01) {
    if (GlowBatchPolySprite->SpriteRenderCount() == GlowBatchPolySprite->SpriteMaxCount) return;
    constexpr float step = 0.72f, first = 1.6f;  // ratio of tile sizes; where the nearest tile ends at most
    const float low = line.next->IsView ? line.next->PosAccel01 : 0, high = line.note->PosAccel01;
    const host::Rect& tile = GlowBatchPolySprite->UVSets[0].UV;
    auto& record = GlowBatchPolySprite->RenderSprite(0);
    record.start = record.count = 0;
    const auto add = [&](float from, float to, float start, float end) {  // fractions of the ribbon and of the tile
        const auto at = [&](float part) { return ribbon.from + (ribbon.to - ribbon.from) * part; };
        const auto side = [&](float part) { return ribbon.fromSide + (ribbon.toSide - ribbon.fromSide) * part; };
        const float u = tile.min.x, width = tile.size().x;
        SetQuad(record, record.count++, at(from), side(from), at(to), side(to),
                {{u + width * (1 - end), tile.min.y}, {u + width * (1 - start), tile.max.y}});
    };
    const int room = static_cast<int>(record.pos.size() / 4);
    if (high - low < 0.01f) {  // a slide from lane to lane
        add(0, 1, 0, 1);
    } else {
        const float flow = beat01 * 2 - std::floor(beat01 * 2);
        for (float end = first * std::pow(step, 1 - flow); end > low && record.count < room; end *= step) {
            const float start = end * step, from = std::max(start, low), to = std::min(end, high);
            if (from < to)
                add((from - low) / (high - low), (to - low) / (high - low), (from - start) / (end - start),
                    (to - start) / (end - start));
        }
    }
    const bool isHeld = line.note->LongInfo->Current && !line.note->LongInfo->IsReleased;
    const host::Color& light = FeverFxSelected->light;
    const auto byte = [](float part) { return static_cast<uint8_t>(part * 255); };
    record.color = {byte(light.r), byte(light.g), byte(light.b), static_cast<uint8_t>(isHeld ? 255 : 160)};
}

void IngameRenderer::RenderTrack(std::span<const TrackInfo, kLanes> lanes) {
    for (int i = 0; i < kLanes; ++i) {
        const UICache& light = lanes_[i]->TouchTrack;
        if (lanes[i].State == TRACK_STATE::None) continue;
        float& alpha = light.widget->color.a;
        if (IsHeld(lanes[i].State)) {
            if (light.IsActive() && alpha == 1) continue;
            light.SetActive(true);
            light.animation->Stop();
            alpha = 1;
        } else if (light.IsActive()) {
            if (alpha == 1) light.AnimationPlayAndShow(true, true);  // starts to fade out
            else light.AnimationAutoHide();
        }
    }
}

void IngameRenderer::RenderNoteGuide(const Note& note) {
    if (note.PosAccel01 < 0.3f) return;
    const float alpha = note.PosAccel01 <= 1 ? (std::min(note.PosAccel01, 0.8f) - 0.3f) * 2 : 0;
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
