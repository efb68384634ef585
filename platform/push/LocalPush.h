#pragma once
#include "platform/push/IPush.h"

// Servers can't send messages to a desktop. Only scripts do.
class LocalPush : public Service, public IPush {
public:
    void Register() override { TokenReceived("this-device"); }
};
