/*
 * Passes on to analytics which campaign brought the player, and which push token and messages
 * arrive. Start adds the push listeners and has to run before Prepare, because a token that
 * arrives during registration would otherwise find no listener. The attribution is reported in
 * Prepare and again whenever consent is gathered, each time according to the consent at that
 * moment.
 */
#include "Domains/Analytics/CampaignService.h"
#include "Domains/Data/Analytics/IUserProperties.h"

void CampaignService::Start() {
    Listen(_push->TokenReceived, &CampaignService::OnToken);
    Listen(_push->MessageReceived, &CampaignService::OnMessage);
}

Task<> CampaignService::Prepare(Progress) {
    _push->Register();
    SyncAttribution();
    Listen(_consent->OnConsentGathered, &CampaignService::SyncAttribution); // new players answer during the game
    co_return;
}

void CampaignService::SyncAttribution() {
    // Without consent, the attribution isn't even requested, and a default one is reported in its
    // place.
    auto attribution = _consent->DidConsent() ? _attribution->GetAttribution() : std::nullopt;
    if (attribution) LogGameEvent("singular_attribution", {{"info", ToJson(*attribution)}});
    ReportAttribution(attribution.value_or(Attribution()));
    LogGameEvent("mmp_attribution_sync");
}

void CampaignService::ReportAttribution(const Attribution& attribution) {
    // The names are bound by position, so they depend on the order of the fields in Attribution.
    auto& [network, id, campaign, passthrough, matchType, clicked] = attribution;
    // Firebase gets both properties in any case, with "unknown" in place of an empty text. The
    // loop below leaves out empty and unknown values instead, so it doesn't overwrite a property
    // that was set earlier.
    _firebase->SetUserProperty("UA_network", network.empty() ? "unknown" : network);
    _firebase->SetUserProperty("UA_campaign", campaign.empty() ? "unknown" : campaign);
    for (auto& [name, value] : {std::pair{"UA_network", network},
                                {"UA_campaign", campaign},
                                {"UA_passthrough", passthrough},
                                {"UA_match_type", matchType},
                                {"UA_click_timestamp", clicked > 0 ? std::to_string(clicked) : ""}})
        if (!value.empty() && value != "unknown") SetUserProperty(name, value);
}

void CampaignService::OnToken(const std::string& token) {
    if (token.empty()) return;
    _firebase->SetUserProperty("fcm_token", token);
    // The event only records that a token came. The token itself is in the user property.
    LogGameEvent("push_token_received");
}

void CampaignService::OnMessage(const PushMessage& message) {
    LogGameEvent("push_notification_received",
                 {{"from", message.From}, {"message_id", message.Id}, {"message_type", message.Type}});
}
