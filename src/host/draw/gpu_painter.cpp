/*
 * Draws batches of textured quads with OpenGL ES 3. Draw() uploads the vertices of a frame at
 * once, then goes through the draw calls, each of which selects a shader and covers a run of
 * quads. Programs, buffers, the framebuffer and the sampler are created on first use and kept in
 * the painter. The methods share the state of one GL context: they pass the bound texture on to
 * each other and leave framebuffer 0 bound, which later calls rely on. Colors are blended as
 * premultiplied alpha throughout.
 */
#include "foundation/log.h"
#include "host/draw/painter.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <cstddef>
#include <cstdlib>
#include <filesystem>
#include <iterator>
#include <optional>

namespace velmorine::host {
namespace {

// Positions are in pixels of the target and are mapped to -1..1: in a window 1920 wide, x = 960
// becomes 0. The clip and softness attributes are left out, so quads drawn with this shader aren't
// clipped.
const char* const kPlainVertexShader = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
uniform vec2 window;
out vec2 fragUv;
out vec4 fragColor;
void main() {
    gl_Position = vec4(position / window * 2.0 - 1.0, 0, 1);
    fragUv = uv, fragColor = color;
})";
// The sampler is an array of one, so that it has the same uniform name as in the larger shader and
// can be set by the same code.
const char* const kPlainFragmentShader = R"(#version 300 es
precision highp float;
uniform highp sampler2D textures[1];
in vec2 fragUv;
in vec4 fragColor;
out vec4 color;
void main() { color = texture(textures[0], fragUv) * fragColor; })";

const char* const kSolidFragmentShader = R"(#version 300 es
precision highp float;
in vec4 fragColor;
out vec4 color;
void main() { color = fragColor; })";

// Clip and softness are flat, because they apply to the whole quad and must not be interpolated.
// The minimum softness of 0.5 avoids a division by zero and keeps hard edges sharp: the center of
// the outermost pixel lies 0.5 inside the clip, and 0.5 / 0.5 gives full opacity.
const char* const kVertexShader = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 clip;
layout(location = 4) in vec2 softness;
uniform vec2 window;
out vec2 fragPosition;
out vec2 fragUv;
out vec4 fragColor;
flat out vec4 fragClip;
flat out vec2 fragSoftness;
void main() {
    gl_Position = vec4(position / window * 2.0 - 1.0, 0, 1);
    fragPosition = position, fragUv = uv, fragColor = color, fragClip = clip, fragSoftness = max(softness, 0.5);
})";

// Each of the `parts` holds an offset in xy and a scale in zw. The first three map the quad's UV
// to a UV for the texture of the same index, and parts[3] then maps 0..1 to the sprite's region
// within texture 0. The text stops inside ShadedTexel(), whose body is inserted before the end
// piece.
const char* const kFragmentShaderStart = R"(#version 300 es
precision highp float;
uniform highp sampler2D textures[3];
uniform vec4 parts[4];
uniform vec4 values[2];
in vec2 fragPosition;  // not gl_FragCoord: some drivers mix it up between the window and a texture to draw into
in vec2 fragUv;
in vec4 fragColor;
flat in vec4 fragClip;
flat in vec2 fragSoftness;
out vec4 color;
const float mipmapBias = -0.6;  // keeps images sharp: smaller mipmaps are only used where larger ones would flicker
vec2 PartUv(int index) { return parts[index].xy + fragUv * parts[index].zw; }
vec2 ToTextureUv(vec2 uv) { return parts[3].xy + uv * parts[3].zw; }
vec4 SpriteTexel() { return texture(textures[0], ToTextureUv(PartUv(0)), mipmapBias); }
vec4 ShadedTexel() {
)";
// Pixels outside the clip rectangle are dropped, and those near its edge fade out. With a softness
// of 10, a pixel 5 from one edge gets 0.5, and one 5 from both edges of a corner gets 0.25.
// Scaling all four channels alike is right for premultiplied colors.
const char* const kFragmentShaderEnd = R"(
}
void main() {
    vec2 inside = min(fragPosition - fragClip.xy, fragClip.zw - fragPosition);
    if (inside.x < 0.0 || inside.y < 0.0) discard;
    vec2 fade = min(inside / fragSoftness, 1.0);
    color = ShadedTexel() * fragColor * (fade.x * fade.y);
})";

// For each shader, the body of the GLSL function ShadedTexel(). Null for Plain and Solid, which have simpler programs.
constexpr const char* kTexelFunctionBodies[] = {nullptr,
                                                R"(
    return texture(textures[0], fragUv, mipmapBias);)",     nullptr,
                                                R"(
    return mix(texture(textures[1], PartUv(1)), texture(textures[2], PartUv(2)), clamp(values[0].x, 0.0, 1.0));)",
                                                R"(
    return texture(textures[1], PartUv(1)) * vec4(values[0].rgb * values[0].a, values[0].a) *
           SpriteTexel().a;)",
                                                R"(
    vec2 uv = PartUv(0), size = parts[3].zw;
    return textureGrad(textures[0], ToTextureUv(fract(uv)), dFdx(uv) * size, dFdy(uv) * size);)",
                                                R"(
    vec4 base = SpriteTexel();
    vec2 uv = mix(values[0].xy, values[1].xy, fragUv);
    vec3 light = uv == clamp(uv, 0.0, 1.0) ? texture(textures[1], uv).rgb * base.a : vec3(0);
    return vec4(base.rgb + light - base.rgb * light, base.a);)",
                                                R"(
    vec4 texel = SpriteTexel();
    return vec4(vec3(dot(texel.rgb, vec3(0.299, 0.587, 0.114))), texel.a);)",
                                                R"(
    return SpriteTexel() * texture(textures[1], PartUv(1)).a;)",
                                                R"(
    vec2 offset = PartUv(0) - 0.5, uv = 0.5 + vec2(dot(values[0].xy, offset), dot(values[0].zw, offset));
    vec4 texel = texture(textures[0], ToTextureUv(uv), mipmapBias);
    return uv == clamp(uv, 0.0, 1.0) ? texel : vec4(0);)"};

// Holds one linked program and its uniform locations, which are looked up only once. A GL context
// must be current when it is constructed, because even the initializer of `id` calls GL.
struct Program {
    unsigned id = glCreateProgram();
    int windowLocation = 0, partsLocation = 0, valuesLocation = 0;

    explicit Program(ShaderState::Shader shader) {
        // The enum value is the index into the table, so a new shader needs its body at the
        // matching position.
        const char* const texelFunctionBody = kTexelFunctionBodies[shader];
        const std::string fragmentSource =
            texelFunctionBody              ? std::string(kFragmentShaderStart) + texelFunctionBody + kFragmentShaderEnd
            : shader == ShaderState::Plain ? kPlainFragmentShader
                                           : kSolidFragmentShader;
        const char* const vertexSource = texelFunctionBody ? kVertexShader : kPlainVertexShader;
        for (auto [stage, source] :
             {std::pair{GL_VERTEX_SHADER, vertexSource}, {GL_FRAGMENT_SHADER, fragmentSource.c_str()}}) {
            const unsigned stageShader = glCreateShader(stage);
            glShaderSource(stageShader, 1, &source, nullptr);
            glCompileShader(stageShader);
            char infoLog[1000] = "";
            glGetShaderInfoLog(stageShader, sizeof infoLog, nullptr, infoLog);
            // The log may also hold mere warnings. A shader that fails to compile is only reported
            // here; construction goes on.
            if (*infoLog) Log("shader {}: {}", int(shader), infoLog);
            glAttachShader(id, stageShader);
            // An attached shader is only marked for deletion and stays alive as long as the
            // program needs it.
            glDeleteShader(stageShader);
        }
        glLinkProgram(id);
        // glUniform1iv writes to the program in use, so this must come first.
        glUseProgram(id);
        const int textureUnits[] = {0, 1, 2};
        // Ties textures[i] to texture unit i for the program's whole life. The solid shader has no
        // such uniform; its location is -1, which GL silently ignores.
        glUniform1iv(glGetUniformLocation(id, "textures"), texelFunctionBody ? 3 : 1, textureUnits);
        windowLocation = glGetUniformLocation(id, "window");
        partsLocation = glGetUniformLocation(id, "parts"), valuesLocation = glGetUniformLocation(id, "values");
    }
};

class GpuPainter final : public Painter {
public:
    explicit GpuPainter(SDL_Window* window) : window_(window), context_(SDL_GL_CreateContext(window)) {}
    ~GpuPainter() override {
        // The programs, buffers and textures go away together with the context, so they aren't
        // deleted one by one.
        if (context_) SDL_GL_DeleteContext(context_);
    }
    bool hasContext() const { return context_; }

    unsigned CreateTexture(int width, int height, PixelFormat format) override {
        const bool isCoverage = format == PixelFormat::Coverage;
        const unsigned textureId = CreateEmptyTexture(width, height, 1, isCoverage ? GL_R8 : GL_RGBA8);
        // New texture storage has undefined content, so it is filled with zeros. The cast makes
        // the multiplication run in size_t, where large sizes don't overflow an int.
        const std::vector<uint8_t> transparentPixels(size_t(width) * height * (isCoverage ? 1 : 4));
        WritePixels(textureId, format, 0, 0, width, height, transparentPixels.data());
        const int channels[] = {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A};
        // The rows are indexed by PixelFormat and must keep its order. Four times red spreads a
        // single channel over all channels, so a coverage of 255 reads as opaque white and 0 as
        // transparent. The last row swaps red and blue and reads alpha as 1, whatever the fourth
        // byte holds.
        const int channelSources[][4] = {{GL_RED, GL_GREEN, GL_BLUE, GL_ALPHA},
                                         {GL_RED, GL_RED, GL_RED, GL_RED},
                                         {GL_BLUE, GL_GREEN, GL_RED, GL_ONE}};
        // This changes the texture that WritePixels has left bound.
        for (int i = 0; i < 4; ++i) glTexParameteri(GL_TEXTURE_2D, channels[i], channelSources[int(format)][i]);
        return textureId;
    }

    unsigned CreateTexture(std::vector<Picture> mipmaps, int) override {
        // Needs at least one picture. The storage fixes the size of each level to half the
        // previous one, rounded down but at least 1, and the pictures must fit: 100x50 is followed
        // by 50x25 and 25x12.
        const unsigned textureId = CreateEmptyTexture(mipmaps[0].width, mipmaps[0].height, mipmaps.size(), GL_RGBA8);
        for (size_t level = 0; level < mipmaps.size(); ++level)
            glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, mipmaps[level].width, mipmaps[level].height, GL_RGBA,
                            GL_UNSIGNED_BYTE, mipmaps[level].pixels.data());
        return textureId;
    }

    void WritePixels(unsigned textureId, PixelFormat format, int x, int y, int width, int height,
                     const void* pixels) override {
        glBindTexture(GL_TEXTURE_2D, textureId);
        // By default, GL expects rows to start at multiples of 4 bytes. A coverage row 5 pixels
        // wide would then be read as 8 bytes, and the image would be skewed.
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, format == PixelFormat::Coverage ? GL_RED : GL_RGBA,
                        GL_UNSIGNED_BYTE, pixels);
    }

    void ReadPixels(unsigned textureId, Picture& picture) override {
        // For ID 0, the window's own framebuffer stays bound and is read. That has to happen
        // before Show(), since swapping leaves the back buffer undefined.
        if (textureId) BindFramebuffer(GL_READ_FRAMEBUFFER, textureId);
        // The picture must already have its size and enough room for 4 bytes per pixel. The first
        // row is the one at y = 0 in Draw's coordinates.
        glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
        glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    }

    void DeleteTextures(const std::vector<unsigned>& textureIds) override {
        glDeleteTextures(textureIds.size(), textureIds.data());
    }

    Vec2 WindowSize() const override {
        int width, height;
        // Asks for pixels, because the plain window size can be in larger units on high-density
        // screens.
        SDL_GL_GetDrawableSize(window_, &width, &height);
        return {float(width), float(height)};
    }

    // Each quad is four vertices in a row. Draw calls must be sorted by `firstQuad`, since each
    // one ends where the next begins.
    void Draw(std::span<const Vertex> vertices, std::span<const DrawCall> drawCalls, Vec2 targetSize,
              unsigned targetTextureId) override {
        if (targetTextureId) BindFramebuffer(GL_FRAMEBUFFER, targetTextureId);
        // A texture starts out transparent, so that it can be blended over something else later;
        // the window starts out opaque black.
        glClearColor(0, 0, 0, targetTextureId ? 0 : 1);
        glClear(GL_COLOR_BUFFER_BIT);
        UploadVertices(vertices);
        glViewport(0, 0, targetSize.x, targetSize.y);
        // Colors already contain their alpha. Half-transparent red is (0.5, 0, 0, 0.5), and over
        // white it gives 0.5 + 1 * 0.5 = 1 for red and 0.5 for green and blue.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        for (size_t i = 0; i < drawCalls.size(); ++i) {
            const DrawCall& drawCall = drawCalls[i];
            UseShader(drawCall.state, targetSize);
            // With 40 vertices and calls starting at quads 0 and 3, the first call draws 3 quads
            // and the last one the remaining 7. The latter start at index 18, which is byte 72 of
            // the index buffer.
            const size_t endQuad = i + 1 < drawCalls.size() ? drawCalls[i + 1].firstQuad : vertices.size() / 4;
            const size_t indexOffset = drawCall.firstQuad * 6 * sizeof(uint32_t);
            // With an index buffer bound, GL takes this pointer as a byte offset into it.
            glDrawElements(GL_TRIANGLES, (endQuad - drawCall.firstQuad) * 6, GL_UNSIGNED_INT,
                           reinterpret_cast<void*>(indexOffset));
        }
        // Later calls that draw to or read from the window expect its framebuffer to be bound.
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
    }

    void Show() override { SDL_GL_SwapWindow(window_); }
    bool waitsForRefresh() const override { return true; }

private:
    // Leaves the new texture bound, which both CreateTexture methods rely on when they fill it.
    static unsigned CreateEmptyTexture(int width, int height, size_t levelCount, int internalFormat) {
        unsigned textureId;
        glGenTextures(1, &textureId);
        glBindTexture(GL_TEXTURE_2D, textureId);
        glTexStorage2D(GL_TEXTURE_2D, levelCount, internalFormat, width, height);
        // With mipmaps, the nearest level is chosen and filtered only within itself, without
        // blending two levels.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levelCount > 1 ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
        // The default would repeat the texture, and filtering at an edge would mix in pixels from
        // the opposite side.
        for (int axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, axis, GL_CLAMP_TO_EDGE);
        return textureId;
    }

    void BindFramebuffer(int target, unsigned textureId) {
        // One framebuffer serves all textures; whichever is needed gets attached on each call.
        if (!framebuffer_) glGenFramebuffers(1, &framebuffer_);
        glBindFramebuffer(target, framebuffer_);
        glFramebufferTexture2D(target, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, textureId, 0);
    }

    void UploadVertices(std::span<const Vertex> vertices) {
        if (!vertexArray_) {
            glGenVertexArrays(1, &vertexArray_);
            glGenBuffers(1, &vertexBuffer_);
            glGenBuffers(1, &indexBuffer_);
        }
        glBindVertexArray(vertexArray_);
        // The vertex array remembers its index buffer, so it has to be bound before it.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer_);
        if (vertices.size() / 4 > indexedQuads_) {
            // The pattern of indices never changes, so the buffer is only rebuilt when it is too
            // short, and then for twice the quads needed. 400 vertices are 100 quads and yield
            // indices for 200.
            indexedQuads_ = vertices.size() / 2;
            std::vector<uint32_t> indices;
            // Each quad becomes two triangles that share the diagonal from its first to its third
            // vertex: 4, 5, 6 and 4, 6, 7 for the second quad. The vertices must therefore run
            // around the quad.
            for (uint32_t i = 0; i < indexedQuads_ * 4; i += 4)
                indices.insert(indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
            glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(uint32_t), indices.data(), GL_STATIC_DRAW);
        }
        glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer_);
        // Allocating new storage each time spares the driver from waiting for earlier draws that
        // still read the old vertices.
        glBufferData(GL_ARRAY_BUFFER, vertices.size_bytes(), vertices.data(), GL_STREAM_DRAW);
        // The indices match the `layout(location)` numbers in the shaders. The offsets refer to
        // the vertex buffer bound above.
        auto setAttribute = [](int index, int count, int type, bool normalized, size_t offset) {
            glEnableVertexAttribArray(index);
            glVertexAttribPointer(index, count, type, normalized, sizeof(Vertex), reinterpret_cast<void*>(offset));
        };
        setAttribute(0, 2, GL_FLOAT, false, offsetof(Vertex, position));
        setAttribute(1, 2, GL_FLOAT, false, offsetof(Vertex, uv));
        // Normalized, so that a byte of 255 arrives as 1.0. Clip and softness below aren't,
        // because the shader needs them in pixels.
        setAttribute(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
        setAttribute(3, 4, GL_SHORT, false, offsetof(Vertex, clip));
        setAttribute(4, 2, GL_UNSIGNED_BYTE, false, offsetof(Vertex, softness));
    }

    void UseShader(const ShaderState& state, Vec2 targetSize) {
        auto& program = programs_[state.shader];
        // Compiles a program when it is first drawn with, so unused shaders cost nothing.
        if (!program) program.emplace(state.shader);
        glUseProgram(program->id);
        // Set on each call, because the same program draws to targets of different sizes.
        glUniform2f(program->windowLocation, targetSize.x, targetSize.y);
        if (state.isOpaque) glDisable(GL_BLEND);
        else glEnable(GL_BLEND);
        if (state.shader == ShaderState::Solid) return;
        if (!noMipmapSampler_) CreateNoMipmapSampler();
        // A sampler object overrides the texture's own filters and wrapping. Binding 0 gives them
        // back, which is needed after a plain draw.
        glBindSampler(0, state.shader == ShaderState::Plain ? noMipmapSampler_ : 0);
        // Shaders before Solid read only the first texture. Counting down leaves unit 0 active, so
        // that later texture calls act on it.
        for (int i = state.shader < ShaderState::Solid ? 1 : 3; i-- > 0;) {
            glActiveTexture(GL_TEXTURE0 + i);
            glBindTexture(GL_TEXTURE_2D, state.textures[i]);
        }
        // These shaders use the vertex UV as it is and have no need for parts or values.
        if (state.shader < ShaderState::Solid) return;
        glUniform4fv(program->partsLocation, state.parts.size(), state.parts[0].data());
        glUniform4fv(program->valuesLocation, state.values.size(), state.values[0].data());
    }

    void CreateNoMipmapSampler() {  // creates a sampler that only reads the full-size texture, never its mipmaps
        glGenSamplers(1, &noMipmapSampler_);
        for (int filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glSamplerParameteri(noMipmapSampler_, filter, GL_LINEAR);
        // Wrapping has to be set again, because a sampler starts out repeating and ignores what
        // the texture specifies.
        for (int axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glSamplerParameteri(noMipmapSampler_, axis, GL_CLAMP_TO_EDGE);
    }

    SDL_Window* window_;
    void* context_;
    std::optional<Program> programs_[std::size(kTexelFunctionBodies)];
    unsigned vertexArray_ = 0, vertexBuffer_ = 0, indexBuffer_ = 0, framebuffer_ = 0, noMipmapSampler_ = 0;
    // How many quads the index buffer covers; it only grows.
    size_t indexedQuads_ = 0;
};

}

bool HasGpu() {
    // If set, the variable decides alone: a value starting with 1 means yes, anything else, even
    // an empty one, means no.
    if (const char* setting = std::getenv("VELMORINE_CARD")) return *setting == '1';
    std::error_code ignoredError;
    // A missing folder yields an empty loop instead of an exception. Only render nodes count,
    // because a display device alone doesn't show that there is hardware to draw with.
    for (auto& entry : std::filesystem::directory_iterator("/dev/dri", ignoredError))
        if (entry.path().filename().string().starts_with("render")) return true;
    return std::filesystem::exists("/dev/nvidia0", ignoredError);
}

std::unique_ptr<Painter> MakeGpuPainter(SDL_Window* window) {
    auto painter = std::make_unique<GpuPainter>(window);
    // Null tells the caller that no GL context could be created.
    return painter->hasContext() ? std::move(painter) : nullptr;
}

}
