/*
 * Draws with floating-point light in memory. A sprite decodes a PNG into premultiplied pixels,
 * derives a rim light map from their opacity, and keeps a chain of half-size copies from which
 * DrawSprite picks one close to the shown height. Canvas methods change the pixels that are
 * already there, so the order of calls decides what covers what. Glows, beams and lines add light,
 * boxes and sprites blend, and FillGradient and DrawEnlarged replace the whole image. Nothing is
 * clamped to 1 here, so that must happen when the canvas is converted for output.
 */
#include "canvas.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace velmorine::content {

Light ParseColor(std::string_view color) {
    // Skips the leading "#". For "#FF5FA2", the three bytes are 255, 95 and 162, which become
    // about 1, 0.37 and 0.64. `std::stoul` throws if no hexadecimal digit follows.
    const unsigned long rgb = std::stoul(std::string(color.substr(1)), nullptr, 16);
    return Light{float(rgb >> 16), float(rgb >> 8 & 255), float(rgb & 255), 0} / 255.f;
}

Sprite::Sprite(const std::string& png, std::string_view name) {
    const host::Picture picture = host::Decode(png, name);
    if (picture.pixels.empty()) throw std::runtime_error(std::string(name) + " can't be read");
    width = picture.width, height = picture.height;
    pixels.resize(picture.pixels.size()), rim.resize(picture.pixels.size());
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // The decoded picture has its bottom row first, whereas row 0 is the top here, so the
            // rows are flipped.
            const uint32_t pixel = picture.pixels[size_t(height - 1 - y) * width + x];
            const float opacity = float(pixel >> 24) / 255;
            // The fourth value is 255 so that the multiplication below turns it into the opacity
            // itself. At opacity 0.5, a full red of 255 becomes 0.5, and so does the fourth value.
            const Light color{float(pixel & 255), float(pixel >> 8 & 255), float(pixel >> 16 & 255), 255};
            pixels[size_t(y) * width + x] = color * (opacity / 255);
        }
    // Scales with the image so that the rim looks equally wide at any resolution: 5 pixels at a
    // height of 850, but at least 2.
    const int rimWidth = std::max(2, height / 170);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            float coverage = 1;  // lowest opacity of the pixels above this one, where the light comes from
            // Samples the pixels diagonally and directly above. One transparent sample is enough
            // to light an opaque pixel fully, while a pixel under solid areas gets 0. Samples
            // outside the image count as transparent, so a figure that touches the upper edge has
            // a rim there too.
            for (const int offset : {-rimWidth, 0, rimWidth}) {
                const int aboveX = x + offset, aboveY = y - rimWidth;
                const bool isInside = aboveX >= 0 && aboveX < width && aboveY >= 0;
                coverage = std::min(coverage, isInside ? pixels[size_t(aboveY) * width + aboveX][3] : 0);
            }
            rim[size_t(y) * width + x] = std::max(0.f, pixels[size_t(y) * width + x][3] - coverage);
        }

    // Each copy owns the next smaller one, so a height of 850 leads to 425, 212 and 106. The
    // pointer stays valid because each vector receives a single element.
    for (Sprite* largeSprite = this; largeSprite->height > 200; largeSprite = largeSprite->halfSize_.data()) {
        Sprite smallSprite;
        smallSprite.width = largeSprite->width / 2, smallSprite.height = largeSprite->height / 2;
        for (int y = 0; y < smallSprite.height; ++y)
            for (int x = 0; x < smallSprite.width; ++x) {
                // Each small pixel covers a block of two by two. With an odd width or height, the
                // last column or row is left out.
                const size_t upper = size_t(y) * 2 * largeSprite->width + size_t(x) * 2,
                             lower = upper + largeSprite->width;
                // Averaging premultiplied colours weights them by opacity, so transparent pixels
                // don't tint the edges.
                const auto mean = [&](auto& values) {
                    return (values[upper] + values[upper + 1] + values[lower] + values[lower + 1]) / 4;
                };
                smallSprite.pixels.push_back(mean(largeSprite->pixels)),
                    smallSprite.rim.push_back(mean(largeSprite->rim));
            }
        largeSprite->halfSize_.push_back(std::move(smallSprite));
    }
}

const Sprite& Sprite::SmallestCopyFor(double shownHeight) const {
    // Accepts a copy up to 10% too small, as enlarging it slightly is hardly visible. With heights
    // of 850, 425 and 212 and a shown height of 450, the limit is 405, so the copy of 425 is
    // returned. The reference points into this sprite and is valid only as long as it.
    return halfSize_.empty() || halfSize_[0].height < shownHeight * 0.9 ? *this
                                                                        : halfSize_[0].SmallestCopyFor(shownHeight);
}

void Canvas::FillGradient(Light topColor, Light bottomColor) {
    for (int y = 0; y < height; ++y)
        std::fill_n(&pixels[size_t(y) * width], width,
                    topColor + (bottomColor - topColor) * (float(y) / float(height)));
}

void Canvas::AddGlow(Point centre, double radius, Light color) {
    const int top = std::max(0, int(centre.y - radius)), bottom = std::min(height - 1, int(centre.y + radius));
    const float squaredRadius = float(radius * radius);
    for (int y = top; y <= bottom; ++y) {
        // Half the width of the circle in this row, so the inner loop skips the corners of the
        // square. The `max` is needed because rounding can include a row just outside the circle,
        // whose root would be of a negative number.
        const float dy = float(y - centre.y), halfWidth = std::sqrt(std::max(0.f, squaredRadius - dy * dy));
        const int left = std::max(0, int(centre.x - halfWidth)), right = std::min(width - 1, int(centre.x + halfWidth));
        for (int x = left; x <= right; ++x) {
            // Falls from 1 at the centre to 0 at the radius and is squared for a soft edge:
            // halfway out, 0.75 becomes 0.5625.
            const float dx = float(x - centre.x), strength = 1 - (dx * dx + dy * dy) / squaredRadius;
            // Squaring would turn a negative strength into light, so pixels outside the circle
            // must be skipped.
            if (strength > 0) pixels[size_t(y) * width + x] += color * (strength * strength);
        }
    }
}

void Canvas::AddBeam(Point source, double angle, double spread, Light color) {
    const double slope = std::tan(angle);
    for (int y = std::max(0, int(source.y)); y < height; ++y) {
        // The source may be above the canvas; the beam is then already wider at row 0. The 2 keeps
        // the beam visible at its source and avoids a division by zero below.
        const double dy = y - source.y, centreX = source.x + dy * slope, halfWidth = 2 + dy * spread;
        // Dims the beam from full strength at the source to a quarter at the lower edge of the
        // canvas.
        const float fade = float(1 - 0.75 * dy / (height - source.y));
        const int left = std::max(0, int(centreX - halfWidth)), right = std::min(width - 1, int(centreX + halfWidth));
        for (int x = left; x <= right; ++x) {
            const float offset = float((x - centreX) / halfWidth), strength = 1 - offset * offset;
            if (strength > 0) pixels[size_t(y) * width + x] += color * (strength * strength * fade);
        }
    }
}

void Canvas::FillBox(Point centre, double boxWidth, double boxHeight, Light color, double opacity) {
    // The right and bottom limits are exclusive, and the added 1 makes even a tiny box inside the
    // canvas cover a pixel.
    const int left = std::max(0, int(centre.x - boxWidth / 2)),
              right = std::min(width, int(centre.x + boxWidth / 2) + 1);
    const int top = std::max(0, int(centre.y - boxHeight / 2)),
              bottom = std::min(height, int(centre.y + boxHeight / 2) + 1);
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) {
            Light& pixel = pixels[size_t(y) * width + x];
            // Moves the pixel towards the colour: an opacity of 0.75 leaves a quarter of what was
            // there.
            pixel += (color - pixel) * float(opacity);
        }
}

void Canvas::AddLine(Point from, Point to, double thickness, Light color) {
    const double length = std::hypot(to.x - from.x, to.y - from.y);
    // Places overlapping glows about 1 / 1.6 of their radius apart, so they merge into a line. A
    // length of 20 and a thickness of 3.6 give 8 steps and 9 glows. At least one step avoids
    // dividing by zero when both ends are the same.
    const int stepCount = std::max(1, int(length / thickness * 1.6));
    for (int i = 0; i <= stepCount; ++i) {
        const double progress = double(i) / stepCount;
        AddGlow({from.x + (to.x - from.x) * progress, from.y + (to.y - from.y) * progress}, thickness, color);
    }
}

// Narrows the range of columns from `left` to `right` to those whose source coordinate, `sourceStart + column *
// sourceStep`, is between 0 and `sourceEnd`.
static void ClipColumns(float sourceStart, float sourceStep, float sourceEnd, int& left, int& right) {
    // The coordinate hardly changes along the row, so the row is either kept whole or emptied,
    // without dividing by almost zero.
    if (std::abs(sourceStep) < 1e-6f) {
        if (sourceStart < 0 || sourceStart >= sourceEnd) right = left;
        return;
    }
    // With a negative step, as in mirrored sprites, the two ends are swapped, hence the `min` and
    // `max` below. A start of -10, a step of 0.5 and an end of 99 give columns 20 to 218.
    const float firstColumn = -sourceStart / sourceStep, lastColumn = (sourceEnd - sourceStart) / sourceStep;
    left = std::max(left, int(std::ceil(std::min(firstColumn, lastColumn)))),
    right = std::min(right, int(std::max(firstColumn, lastColumn)));
}

// Works backwards: it finds the sprite position for each canvas pixel, so rotating or enlarging
// leaves no holes.
void Canvas::DrawSprite(const Sprite& original, const Placement& placement, Light light, Light rimLight) {
    const Sprite& sprite = original.SmallestCopyFor(placement.height);
    // Sprite pixels per canvas pixel: a copy 425 pixels high shown at 500 has a scale of 0.85.
    const float scale = float(sprite.height / placement.height), direction = placement.isMirrored ? -1 : 1;
    const float cosine = float(std::cos(placement.angle)) * scale, sine = float(std::sin(placement.angle)) * scale;
    // The light multiplies all four values below, and the opacity must not change with the
    // brightness.
    light[3] = 1;
    for (int y = 0; y < height; ++y) {
        const float dy = float(y - placement.foot.y), dx = float(-placement.foot.x);
        // The sprite position of this row's column 0. The foot corresponds to the middle of the
        // sprite's lower edge, and mirroring reverses only the horizontal direction around that
        // middle.
        const float startX = float(sprite.width) / 2 + direction * (dx * cosine + dy * sine),
                    stepX = direction * cosine;
        const float startY = float(sprite.height) + dy * cosine - dx * sine, stepY = -sine;
        int left = 0, right = width;
        // Both calls narrow the same range, so the columns left are inside the sprite in both
        // directions. The ends are one less than the size because the interpolation also reads the
        // next column and row.
        ClipColumns(startX, stepX, float(sprite.width - 1), left, right);
        ClipColumns(startY, stepY, float(sprite.height - 1), left, right);
        for (int x = left; x < right; ++x) {
            const float sourceX = startX + float(x) * stepX, sourceY = startY + float(x) * stepY;
            // Rounding can put a position slightly outside the clipped range. Stopping at the
            // second to last column and row keeps all four neighbours inside the sprite.
            const int column = std::clamp(int(sourceX), 0, sprite.width - 2);
            const int row = std::clamp(int(sourceY), 0, sprite.height - 2);
            const size_t index = size_t(row) * sprite.width + column;
            const Light* source = &sprite.pixels[index];
            if (source[0][3] + source[sprite.width + 1][3] <= 0) continue;
            const float fractionX = sourceX - float(column), fractionY = sourceY - float(row);
            const Light upper = source[0] + (source[1] - source[0]) * fractionX;
            const Light lower = source[sprite.width] + (source[sprite.width + 1] - source[sprite.width]) * fractionX;
            const Light color = upper + (lower - upper) * fractionY;
            Light& pixel = pixels[size_t(y) * width + x];
            const float* rim = &sprite.rim[index];
            const float upperRim = rim[0] + (rim[1] - rim[0]) * fractionX;
            const float lowerRim = rim[sprite.width] + (rim[sprite.width + 1] - rim[sprite.width]) * fractionX;
            // The colour is already premultiplied, so only the background is scaled: an opacity of
            // 0.25 keeps 75% of it. The rim light is added on top and may exceed 1.
            pixel = pixel * (1 - color[3]) + color * light + rimLight * (upperRim + (lowerRim - upperRim) * fractionY);
        }
    }
}

void Canvas::DrawEnlarged(const Canvas& source) {
    // Uses the source size minus 1 so that there is a next row and column to interpolate with.
    // From 216 to 432 rows, the last row reads position 214.5, between rows 214 and 215.
    const float stepX = float(source.width - 1) / float(width), stepY = float(source.height - 1) / float(height);
    for (int y = 0; y < height; ++y) {
        const float sourceY = float(y) * stepY, fractionY = sourceY - float(int(sourceY));
        const Light* upperRow = &source.pixels[size_t(sourceY) * source.width];
        for (int x = 0; x < width; ++x) {
            const float sourceX = float(x) * stepX, fractionX = sourceX - float(int(sourceX));
            const Light* above = upperRow + int(sourceX);
            const Light* below = above + source.width;
            const Light upperColor = above[0] + (above[1] - above[0]) * fractionX;
            const Light lowerColor = below[0] + (below[1] - below[0]) * fractionX;
            pixels[size_t(y) * width + x] = upperColor + (lowerColor - upperColor) * fractionY;
        }
    }
}

}
