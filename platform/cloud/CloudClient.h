#pragma once
#include "platform/cloud/ICloud.h"
#include "platform/network/Http.h"

// Keeps the player's game on a server that tools/cloud/start has started.
class CloudClient : public Service, public ICloud {
public:
    explicit CloudClient(std::string address) : _address(std::move(address)) {}

    const std::string& Address() const { return _address; }
    bool SignIn(const std::string& secret) override;
    std::string PlayerId() const override { return _player; }
    Answer Load(Texts& documents) override;
    Answer Save(const Texts& changed) override;
    Answer Delete() override;
    Answer LoadValues(Texts& values) override;
    Answer CountEvents(const std::string& log, int64_t& bytes) override;
    Answer SendEvents(const std::string& log, int64_t start, const std::string& lines) override;
    void GiveUp() override { _http.GiveUp(); }

protected:
    struct Reply {
        long Status = 0; // 0: no answer
        std::unique_ptr<JsonDocument> Document;
        bool Good() const { return Document && Status < 300; }
        int64_t Fault() const;
        std::string Text(std::string_view name) const;
        std::optional<Json> Part(std::string_view name) const; // nothing if the request failed
    };
    Reply Ask(const char* method, const std::string& path, const std::optional<std::string>& body = {});

private:
    Reply AskOnce(const char* method, const std::string& path, const std::optional<std::string>& body);
    void TellRefusal(const Reply& reply, const std::string& path);
    Reply Find(const char* what, const std::string& condition, const std::string& options);
    Reply Games(const std::string& options);
    Reply Send(const Texts& changed);
    Answer WhoSaved();

    std::string _address, _secret, _player, _session;
    std::string _game; // id of the saved game, or empty
    int64_t _version = 0;
    std::string _mark;    // identifies a save, in case its answer is lost
    std::string _refusal; // the last refusal that was logged
    HttpClient _http;
};
