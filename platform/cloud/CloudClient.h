#pragma once
#include "platform/cloud/ICloud.h"
#include "platform/network/Http.h"

// The real version: a server as tools/cloud/start starts it.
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
        long Status = 0; // 0: there was none
        std::unique_ptr<JsonDocument> Document;
        bool Good() const { return Document && Status < 300; }
        int64_t Fault() const;
        std::string Text(std::string_view name) const;
        std::optional<Json> Part(std::string_view name) const; // of a good one
    };
    Reply Ask(const char* method, const std::string& path, const std::optional<std::string>& body = {});

private:
    Reply AskOnce(const char* method, const std::string& path, const std::optional<std::string>& body);
    Reply Find(const char* what, const std::string& condition, const std::string& options);
    Reply Games(const std::string& options);
    Reply Send(const Texts& changed);
    Answer WhoSaved();

    std::string _address, _secret, _player, _session;
    std::string _game; // id of the saved game; empty: there is none
    int64_t _version = 0;
    std::string _mark; // of saves whose answer never came
    HttpClient _http;
};
