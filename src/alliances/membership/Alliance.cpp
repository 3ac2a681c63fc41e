#include "alliances/membership/Alliance.h"
#include "alliances/AllianceState.h"
#include "bonuses/SentBonuses.h"
#include "state/Game.h"
#include "state/User.h"

QString Alliance::NameOf(AllianceStatus status) {
    static constexpr const char *names[] = {"open", "join", "closed"};
    return names[static_cast<int>(status)];
}

void Alliance::Read(Node json) {
    // Key names differ between routes. Of several keys for a field, the last one counts.
    Fields{json}("id", ID)("members_power", Power)("power", Power)("value", Value)("giftLevel", GiftLevel)(
        "members_count", Members)("membersCount", Members)("acronym", Acronym)("name", Name)("leader_name", Leader)(
        "status", Status)("countryCode", CountryCode)("rank", Rank)("allianceAcronym", Acronym)(
        "allianceStatus", Status)("description", Description);
    if (const Node leaderId = json["leader_id"]; leaderId && !leaderId->is_null())
        LeaderId = ConvertJson::ToInt32(leaderId);
    Fields{json["leader"]}("id", LeaderId)("name", Leader);
    Fields{json["allianceGiftLevel"]}("level", GiftLevel);
}

bool Alliance::IsMyAlliance() const {
    return Game::m_User && Game::m_User->IsInAlliance() && ID == Game::m_User->AllianceId;
}

AllianceMemberInfo::AllianceMemberInfo(Node json) {
    Fields{json["reinforcements"]}("received", ReinforcementsReceived)("sent", ReinforcementsSent);
    Fields{json["wonderReinforcements"]}("sent", WonderReinforcementsSent);
    Fields{json["marches"]}("outgoing", OutgoingMarches)("incoming", IncomingMarches);
}

namespace Game {

int AllianceCapacity() {
    constexpr int plain = 100;
    return plain + static_cast<int>(GetAllianceResearchBonus(SentBonuses::GreaterAlliance));
}

} // namespace Game
