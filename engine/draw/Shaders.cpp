#include "engine/draw/Shaders.h"

namespace engine {

using Kind = DrawList::Kind;

static bool HasPicture(Kind kind) { return kind != Kind::Solid; }
static bool HasNumbers(Kind kind) { return kind >= Kind::Toned; }

std::string VertexShader(Kind kind, bool soft) {
    std::string in = "#version 300 es\n"
                     "layout(location=0) in vec2 place; layout(location=2) in vec4 ink;\n"
                     "uniform vec4 view; out vec4 vInk;\n";
    std::string body = "gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0); vInk = ink;";
    if (HasPicture(kind)) {
        in += "layout(location=1) in vec2 spot; out vec2 vSpot;\n";
        body += " vSpot = spot;";
    }
    if (HasNumbers(kind)) {
        in += "layout(location=3) in vec2 numbers; out vec2 vNumbers;\n";
        body += " vNumbers = numbers;";
    }
    if (soft) {
        in += "out vec2 vPlace;\n";
        body += " vPlace = place;";
    }
    return in + "void main() { " + body + " }";
}

static const char* Colour(Kind kind) {
    switch (kind) {
    case Kind::Solid: return "vec4 c = vInk;";
    case Kind::Plain: return "vec4 c = texture(page, vSpot);";
    case Kind::Tinted: return "vec4 c = texture(page, vSpot) * vInk;";
    case Kind::Toned: // greys have a touch of plum, because pure grey looks dirty beside cream and rose
        return "vec4 c = texture(page, vSpot); c.rgb = mix(c.rgb, vec3(c.a), vNumbers.y); c *= vInk;\n"
               "c.rgb = mix(c.rgb, min(dot(c.rgb, vec3(0.30, 0.59, 0.11)) * vec3(1.05, 0.975, 0.99), c.a),\n"
               "    vNumbers.x);";
    case Kind::Letter:
        return "float k = clamp((texture(page, vSpot).r - vNumbers.x) * vNumbers.y + 0.5, 0.0, 1.0);\n"
               "vec4 c = vInk * (k * k * (3.0 - 2.0 * k));";
    case Kind::Shine:
        return "float k = clamp(1.0 - abs(vNumbers.x), 0.0, 1.0);\n"
               "vec4 c = vInk * (texture(page, vSpot).a * k * k * (3.0 - 2.0 * k));";
    }
    return "";
}

std::string FragmentShader(Kind kind, bool soft) {
    std::string in = "#version 300 es\nprecision highp float; in vec4 vInk; out vec4 pixel;\n";
    if (HasPicture(kind)) in += "in vec2 vSpot; uniform highp sampler2D page;\n";
    if (HasNumbers(kind)) in += "in vec2 vNumbers;\n";
    std::string body = Colour(kind);
    if (soft) {
        in += "in vec2 vPlace; uniform vec4 clip; uniform vec3 corner;\n";
        body += "\nvec2 far = abs(vPlace - clip.xy) - clip.zw + corner.x;\n"
                "float out_ = length(max(far, 0.0)) + min(max(far.x, far.y), 0.0) - corner.x;\n"
                "c *= clamp(0.5 - out_ * corner.y, 0.0, 1.0);\n"
                "c *= smoothstep(0.0, 1.0, (clip.z - abs(vPlace.x - clip.x)) * corner.z);";
    }
    return in + "void main() { " + body + "\npixel = c; }";
}

} // namespace engine
