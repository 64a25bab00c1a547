/*
 * Builds one-line descriptions for logs or debugging text, where each class wraps the text of its
 * base class in braces and appends its own fields.
 */
#include "engine_ext/widgets/image_pool.h"

#include <fmt/format.h>

namespace velmorine {

static std::string ToStringOrNull(const ManagedComponent* component) {
    return component ? component->ToString() : "null";
}

std::string ImagePool::ToString() const {
    // `{{` prints a literal brace, so `{{{}` is an opening brace followed by the first argument.
    return fmt::format("{{{}, Sprites:{}}}", GraphicPool::ToString(), ToStringOrNull(Sprites()));
}

std::string ImageCache::ToString() const {
    return fmt::format("{{{}, SharedSprites:{}, SpriteIndex:{}}}", GraphicCache::ToString(),
                       ToStringOrNull(SharedSprites()), spriteIndex_);
}

std::string AnimatedImageCache::ToString() const {
    return fmt::format("{{{}, Anims:{}, AnimationIndex:{}, Play:{}}}", ImageCache::ToString(), ToStringOrNull(Anims()),
                       animIndex_, Play() ? "True" : "False");
}

}
