#include "tools/play/Seen.h"
#include "engine/core/Json.h"
#include "engine/scene/Canvas.h"
#include "tools/play/Commands.h"
#include <ranges>

static Rect OnScreen(Rect area) {
    Rect screen = Screen::Shown().Shown();
    float left = std::max(area.X, screen.X), low = std::max(area.Y, screen.Y);
    return {left, low, std::min(area.X + area.W, screen.X + screen.W) - left,
            std::min(area.Y + area.H, screen.Y + screen.H) - low};
}

static std::vector<SeenObject> Look() {
    std::vector<SeenObject> all;
    for (auto& part : Stage::Seen()) {
        Rect area = OnScreen(part.Area);
        if (area.W <= 0 || area.H <= 0) continue;
        Ref<Object> object = &part.What->GetObject();
        if (all.empty() || all.back().What != object) all.push_back({object, area, {}, {}, false});
        auto& seen = all.back();
        if (seen.Text.empty()) seen.Text = part.What->ShownText();
        if (auto* picture = part.What->ShownPicture(); picture && seen.Picture.empty()) seen.Picture = picture->Name;
        seen.Touches |= part.Touches;
    }
    return all;
}

static std::optional<std::vector<SeenObject>> kept;
ScreenSnapshot::ScreenSnapshot() { kept = Look(); }
ScreenSnapshot::~ScreenSnapshot() { kept.reset(); }
std::vector<SeenObject> SeenObjects() { return kept ? *kept : Look(); }

static bool IsCalled(const Object& object, std::string_view name) {
    size_t cut = name.rfind('/');
    if (object.Name != name.substr(cut + 1)) return false;
    if (cut == name.npos) return true;
    auto above = object.Parent();
    return above && IsCalled(*above, name.substr(0, cut));
}

static std::optional<SeenObject> FindIn(const std::vector<SeenObject>& all, const std::string& name) {
    for (auto& seen : all | std::views::reverse)
        if (IsCalled(*seen.What, name)) return seen;
    for (auto& seen : all | std::views::reverse)
        for (auto above = seen.What->Parent(); above; above = above->Parent()) {
            if (!IsCalled(*above, name)) continue;
            Rect area = OnScreen(above->WorldArea());
            return SeenObject{above, area.W > 0 && area.H > 0 ? area : seen.Area, {}, {}, false};
        }
    return {};
}
std::optional<SeenObject> FindSeen(const std::string& name) {
    return kept ? FindIn(*kept, name) : FindIn(Look(), name);
}

static bool IsBelow(Ref<Object> object, Ref<Object> above) {
    while (object && object != above) object = object->Parent();
    return bool(object);
}

static Ref<Object> WhatCovers(const SeenObject& object) {
    auto touched = Stage::Touched(object.Area.Centre());
    if (touched.empty()) return {};
    Ref<Object> first = &touched.front()->GetObject();
    return IsBelow(first, object.What) || IsBelow(object.What, first) ? Ref<Object>() : first;
}

bool IsReachable(const SeenObject& object) { return !WhatCovers(object); }

void CheckReachable(const SeenObject& object) {
    if (auto other = WhatCovers(object)) throw PlayFault(other->Path() + " covers " + object.What->Path());
}

static std::string Plain(std::string_view text) { // puts a single space wherever lines may break
    std::string plain;
    for (char c : text) {
        bool blank = c == ' ' || c == '\n' || c == '\t';
        if (!blank) plain += c;
        else if (!plain.empty() && plain.back() != ' ') plain += ' ';
    }
    return plain;
}

static bool HasWords(std::string_view text, std::string_view words) {
    auto joined = [](char a, char b) { return std::isalnum(uint8_t(a)) && std::isalnum(uint8_t(b)); };
    for (size_t at = text.find(words); at != text.npos; at = text.find(words, at + 1)) {
        size_t end = at + words.size();
        bool begins = at == 0 || !joined(text[at - 1], words.front());
        if (begins && (end == text.size() || !joined(words.back(), text[end]))) return true;
    }
    return false;
}

bool IsTextSeen(const std::string& text) {
    return std::ranges::any_of(SeenObjects(), [&](auto& seen) { return HasWords(Plain(seen.Text), Plain(text)); });
}

std::string SeenAsText() {
    std::string list;
    for (auto& seen : SeenObjects()) {
        if (seen.Text.empty() && !seen.Touches) continue;
        list += "  " + seen.What->Path() + (seen.Text.empty() ? "" : "  \"" + Plain(seen.Text) + "\"") + "\n";
    }
    return list.empty() ? "  nothing\n" : list;
}

static void WriteRectangle(JsonWriter& json, Rect area) {
    auto& view = Screen::Shown();
    Vec2 corner = view.ToPixel({area.X, area.Y + area.H});
    float size = view.PixelsPerUnit();
    json.Open('[');
    for (float value : {corner.X, corner.Y, area.W * size, area.H * size}) {
        json.Comma();
        json.Real(std::round(value * 10) / 10);
    }
    json.Close(']');
}

std::string SeenAsJson() {
    JsonWriter json;
    json.Open('[');
    for (auto& seen : SeenObjects()) {
        json.Comma();
        json.Open('{');
        json.Key("path");
        json.String(seen.What->Path());
        json.Key("rect");
        WriteRectangle(json, seen.Area);
        json.Key("text");
        json.String(seen.Text);
        json.Key("picture");
        json.String(seen.Picture);
        json.Key("touch");
        json.Text += seen.Touches ? "true" : "false";
        json.Close('}');
    }
    json.Close(']');
    return json.Text + "\n";
}
