#pragma once

// The ad network and campaign that led the player to the game. Unknown values are empty.
struct Attribution {
    std::string Network, CampaignId, CampaignName, Passthrough, MatchType;
    int64_t ClickTimestamp = 0;
    FIELDS(Network AS("network"), CampaignId AS("campaign_id"), CampaignName AS("campaign_name"),
           Passthrough AS("passthrough"), MatchType AS("match_type"), ClickTimestamp AS("click_timestamp"))
};

class IAttribution {
public:
    virtual ~IAttribution() = default;
    virtual std::optional<Attribution> GetAttribution() const = 0; // nothing if it is unknown
};
