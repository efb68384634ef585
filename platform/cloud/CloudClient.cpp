#include "platform/cloud/CloudClient.h"
#include "engine/core/JsonText.h"
#include "engine/core/Log.h"
#include "engine/core/Record.h"

#include <random>

enum Fault { NotFound = 101, PlaceTaken = 137, SessionEnded = 209 };

static std::string TextOf(const Json& json, std::string_view name) {
    auto member = json.Member(name);
    return member ? std::string(member->Text()) : std::string();
}
static int64_t NumberOf(const Json& json, std::string_view name) {
    auto member = json.Member(name);
    int64_t number;
    return member && IntegerFromJson(*member, number) ? number : 0;
}

std::string CloudClient::Reply::Text(std::string_view name) const {
    return Document ? TextOf(Document->Root(), name) : "";
}
int64_t CloudClient::Reply::Fault() const { return Document && !Good() ? NumberOf(Document->Root(), "code") : 0; }
std::optional<Json> CloudClient::Reply::Part(std::string_view name) const {
    return Good() ? Document->Root().Member(name) : std::nullopt;
}

CloudClient::Reply CloudClient::AskOnce(const char* method, const std::string& path,
                                        const std::optional<std::string>& body) {
    HttpRequest request{.Url = _address + path,
                        .Method = method,
                        .Headers = {"X-Parse-Application-Id: ottilie", "Content-Type: application/json"},
                        .Body = body};
    if (!_session.empty()) request.Headers.push_back("X-Parse-Session-Token: " + _session);
    auto answer = _http.Ask(request);
    Reply reply{answer.Status, nullptr};
    try {
        if (reply.Status) reply.Document = std::make_unique<JsonDocument>(answer.Body);
    } catch (const FormatError&) {} // for example, the login page of a hotel's network
    return reply;
}

CloudClient::Reply CloudClient::Ask(const char* method, const std::string& path,
                                    const std::optional<std::string>& body) {
    auto reply = AskOnce(method, path, body);
    if (reply.Fault() == SessionEnded && !_session.empty() && SignIn(_secret)) reply = AskOnce(method, path, body);
    TellRefusal(reply, path.substr(0, path.find('?')));
    return reply;
}

// The game asks again every half minute, so this logs each reason only once.
void CloudClient::TellRefusal(const Reply& reply, const std::string& path) {
    bool isExpected = reply.Fault() == NotFound || reply.Fault() == PlaceTaken; // Save and Delete deal with these
    if (!reply.Status || reply.Good() || isExpected) return;
    auto refusal = "The cloud refuses " + path + ": status " + std::to_string(reply.Status) + " " + reply.Text("error");
    if (std::exchange(_refusal, refusal) != refusal) LogWarning(refusal, "CloudClient");
}

// Players can only read their own objects anyway, but without this condition the server would search everybody's.
CloudClient::Reply CloudClient::Find(const char* what, const std::string& condition, const std::string& options) {
    auto where = PercentEncoded("{\"player\":\"" + _player + "\"" + condition + "}");
    return Ask("GET", std::string("/classes/") + what + "?where=" + where + "&" + options);
}

bool CloudClient::SignIn(const std::string& secret) {
    _secret = secret;
    _session.clear();
    JsonWriter body;
    body.Text = R"({"authData":{"anonymous":{"id":)";
    body.String(secret);
    body.Text += "}}}";
    auto reply = Ask("POST", "/users", body.Text);
    if (!reply.Good()) return false;
    _player = reply.Text("objectId");
    _session = reply.Text("sessionToken");
    return !_session.empty();
}

// ---- the saved game

CloudClient::Reply CloudClient::Games(const std::string& options) { return Find("Game", "", options); }

ICloud::Answer CloudClient::Load(Texts& documents) {
    auto reply = Games("excludeKeys=player,mark");
    auto results = reply.Part("results");
    if (!results) return Answer::Failed;
    documents.clear();
    _game.clear();
    _mark.clear();
    _version = 0;
    for (auto [_, game] : *results) {
        for (auto [name, value] : game)
            if (value.Kind() == JsonKind::Text) documents[std::string(name)] = value.Text();
        _game = documents["objectId"];
        _version = NumberOf(game, "version");
        for (auto* name : {"objectId", "createdAt", "updatedAt"}) documents.erase(name);
    }
    return _game.empty() ? Answer::None : Answer::Done;
}

ICloud::Answer CloudClient::Save(const Texts& changed) {
    for (int attempt = 0; attempt < 2; ++attempt) {
        auto reply = Send(changed);
        if (reply.Good()) {
            if (_game.empty()) _game = reply.Text("objectId");
            _mark.clear();
            ++_version;
            return Answer::Done;
        }
        if (reply.Fault() != PlaceTaken && reply.Fault() != NotFound) return Answer::Failed;
        if (auto answer = WhoSaved(); answer != Answer::Done) return answer;
    }
    return Answer::Failed;
}

CloudClient::Reply CloudClient::Send(const Texts& changed) {
    if (_mark.empty()) _mark = std::to_string(std::random_device()()) + "-" + std::to_string(std::random_device()());
    JsonWriter body;
    body.Text = "{\"version\":" + std::to_string(_version + 1) + ",\"mark\":\"" + _mark + "\"";
    for (auto& [name, text] : changed) {
        body.Text += ",\"" + name + "\":";
        body.String(text);
    }
    body.Text += "}";
    if (_game.empty()) return Ask("POST", "/classes/Game", body.Text);
    return Ask("PUT", "/classes/Game/" + _game, body.Text);
}

// Another save has this version already. Returns Done if it was our own save, whose answer was lost.
ICloud::Answer CloudClient::WhoSaved() {
    auto reply = Games("keys=version,mark");
    auto results = reply.Part("results");
    if (!results) return Answer::Failed;
    for (auto [_, game] : *results) {
        if (TextOf(game, "mark") != _mark) break;
        _game = TextOf(game, "objectId");
        _version = NumberOf(game, "version");
        return Answer::Done;
    }
    return Answer::Conflict;
}

ICloud::Answer CloudClient::Delete() {
    if (_game.empty()) return Answer::None;
    auto reply = Ask("DELETE", "/classes/Game/" + _game);
    if (!reply.Good() && reply.Fault() != NotFound) return Answer::Failed;
    _game.clear();
    _version = 0;
    return Answer::Done;
}

ICloud::Answer CloudClient::LoadValues(Texts& values) {
    auto reply = Ask("GET", "/config");
    auto found = reply.Part("params");
    if (!found) return Answer::Failed;
    values.clear();
    for (auto [name, value] : *found) values[std::string(name)] = ToText(value);
    return values.empty() ? Answer::None : Answer::Done;
}

// ---- events

ICloud::Answer CloudClient::CountEvents(const std::string& log, int64_t& bytes) {
    auto reply = Find("Events", ",\"log\":\"" + log + "\"", "order=-end&limit=1&keys=end");
    auto results = reply.Part("results");
    if (!results) return Answer::Failed;
    bytes = 0;
    for (auto [_, piece] : *results) bytes = NumberOf(piece, "end");
    return Answer::Done;
}

ICloud::Answer CloudClient::SendEvents(const std::string& log, int64_t start, const std::string& lines) {
    JsonWriter body;
    body.Text = "{\"log\":\"" + log + "\",\"start\":" + std::to_string(start) +
                ",\"end\":" + std::to_string(start + int64_t(lines.size())) + ",\"lines\":";
    body.String(lines);
    body.Text += "}";
    auto reply = Ask("POST", "/classes/Events", body.Text);
    if (reply.Good()) return Answer::Done;
    return reply.Fault() == PlaceTaken ? Answer::Conflict : Answer::Failed;
}
