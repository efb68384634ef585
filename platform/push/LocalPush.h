#pragma once
#include "platform/push/IPush.h"

// No server reaches a desktop. Its messages come from scripts.
class LocalPush : public Service, public IPush {
public:
    void Register() override { TokenReceived("this-device"); }
};
