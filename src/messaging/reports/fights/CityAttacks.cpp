#include "messaging/reports/fights/CityAttacks.h"
#include "city/City.h"
#include "city/CityEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingRequests.h"
#include "messaging/reports/blocks/ReportWithItems.h"
#include "messaging/reports/fights/FightReports.h"

Routine<std::optional<CityNews>> Reports::FindAttackOnCity(DateTime since) {
    if (Game::CountUnreadMail(static_cast<int>(MailCategory::Reports)) == 0) co_return std::nullopt;
    const Response response = co_await RequestManager::MailGetThreads(Game::NameOf(MailCategory::Reports));
    std::vector<std::shared_ptr<ReportBattle>> won, lost; // the newest first
    Mail::ReadEach(response.Message()["threads"], [&](Node entry) {
        const auto battle = std::dynamic_pointer_cast<ReportBattle>(Game::MakeReport(entry));
        if (battle && !battle->IsRead && battle->UpdatedAt >= since && battle->IsOwnCity())
            (battle->IsWinner == ReportBattleResult::Lose ? lost : won).push_back(battle);
    });
    if (lost.empty() && won.empty()) co_return std::nullopt;
    const auto open = [id = (lost.empty() ? won : lost).front()->ThreadId] {
        MessagingDoors::OpenMail(MailCategory::Reports, id);
    };
    if (lost.empty())
        co_return CityNews{.tile = CityPlots::castle,
                           .sprite = "shield",
                           .text = ScriptLocalization::CityHasWithstoodAttack(),
                           .open = open};
    CityNews raid{
        .tile = CityPlots::castle, .sprite = "attack_icon", .text = lost.front()->GetSubtitle(), .open = open};
    if (lost.size() > 1)
        raid.text = ScriptLocalization::CityAttackedTimes().replace("{NUMBER}", Utils::FormatNumber(lost.size()));
    OrderedMap<int, std::int64_t> plundered; // by type of resource
    for (const auto &battle : lost)
        for (const auto &[type, amount] : battle->ResourcesList) plundered[type] += amount;
    for (const auto &[type, amount] : plundered)
        if (amount > 0) raid.losses.emplace_back(ResourceSprite(type), "-" + Utils::FormatNumberKilo(amount));
    GameManager::CityFallen();
    co_return raid;
}
