#pragma once
#include "platform/cloud/ICloud.h"

// Keeps the copy in a file beside the saved game.
class LocalCloud : public Service, public ICloud {
public:
    bool SignIn(const std::string& secret) override;
    // A text like 7K2M-QT41-9FQX, which is easy to read out on the phone.
    std::string PlayerId() const override { return _player; }
    Answer Load(Texts& documents) override;
    Answer Save(const Texts& changed) override;
    Answer Delete() override;
    Answer LoadValues(Texts&) override { return Answer::None; }                        // the game uses its own values
    Answer CountEvents(const std::string&, int64_t&) override { return Answer::None; } // logs stay on this device
    Answer SendEvents(const std::string&, int64_t, const std::string&) override { return Answer::None; }
    void GiveUp() override {}

private:
    std::string _player;
};
