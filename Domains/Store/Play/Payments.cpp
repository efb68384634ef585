#include "platform/purchases/LocalShop.h"
#include "tools/play/Commands.h"

static PlayCommand pays("shop", "Pays, PaysLater, Cancels or IsDeclined: answers the test shop once it asks",
                        [](PlayCall& call) -> PlayStep {
                            auto word = call.Word();
                            auto* answer = EnumTableOf<PaymentAnswer>().ByName(word);
                            if (!answer)
                                throw PlayFault("unknown answer " + word +
                                                ": use Pays, PaysLater, Cancels or IsDeclined");
                            return [value = PaymentAnswer(answer->Value), shop = Inject<LocalShop>()](float seconds) {
                                if (!shop->IsAsking()) {
                                    if (seconds > 10)
                                        throw PlayFault("the test shop didn't ask for a payment within 10 seconds");
                                    return false;
                                }
                                shop->Reply(value);
                                return true;
                            };
                        });
