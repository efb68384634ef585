/*
 * Adds a play command that raises MessageReceived, so the listeners react as they do to a push
 * message.
 */
#include "platform/push/IPush.h"
#include "tools/play/Commands.h"

static PlayCommand push("push", "FROM ID TYPE: a push message arrives", [](PlayWords& words) -> PlayStep {
    // Values in braces are evaluated from left to right, so the words are read in the order FROM,
    // ID, TYPE.
    PushMessage message{.From = words.Word(), .Id = words.Word(), .Type = words.Word()};
    Inject<IPush>()->MessageReceived(message);
    return {};
});
