#include "bonuses/Booster.h"
#include "core/ServerClock.h"
#include "items/BoosterItems.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "platform/Numbers.h"
#include "state/Game.h"
#include "state/User.h"

Booster::Booster(Node json, const QString &boosterName) : BoosterName(boosterName) { UpdateBooster(json); }

Booster::Booster(double seconds, std::uint32_t bonusValue, const QString &boosterName, bool isGlobalBuff)
    : BoosterName(boosterName)
    , IsGlobalBuff(isGlobalBuff) {
    SetupBooster(seconds, bonusValue);
}

Booster::Booster(const QString &boosterName, std::uint32_t bonusValue, DateTime expireAt)
    : BoosterName(boosterName)
    , BonusValue(bonusValue)
    , endTime_(expireAt) {}

Booster::Booster(std::uint32_t bonusValue, const QString &boosterName)
    : BoosterName(boosterName)
    , BonusValue(bonusValue)
    , IsPermanent(true) {}

void Booster::UpdateBooster(Node json) {
    if (const Node finishAt = json["finishAt"]) endTime_ = Utils::GetDateValue(finishAt).value_or(DateTime());
    Fields{json}("bonus", BonusValue);
}

void Booster::SetupBooster(double seconds, std::uint32_t bonusValue) {
    if (endTime_ == DateTime() || Expired()) endTime_ = Game::ServerNow();
    endTime_ += FromSeconds(seconds);
    BonusValue = bonusValue;
    IsPermanent = false;
}

void Booster::SetupBoosterPermanent(std::uint32_t bonusValue) {
    BonusValue = bonusValue;
    IsPermanent = true;
}

int Booster::TimeLeft() const {
    if (IsPermanent) return -1;
    return Truncate<int>(std::clamp(ToSeconds(endTime_ - Game::ServerNow()), 0.0, 9'999'999.0));
}

QString Booster::TimeLeftString() const {
    return IsPermanent ? ScriptLocalization::CastleSkinPermanent() : Utils::FormatTime(static_cast<float>(TimeLeft()));
}

namespace Game {

std::vector<Booster> ActiveBoosts;

namespace {

Event<> isOver;
const Subscription end = isOver.Subscribe([] {
    if (std::erase_if(ActiveBoosts, std::mem_fn(&Booster::Expired))) GameManager::OnRefreshActiveBoosts();
});

void Replace(Booster booster, const auto &isReplaced) {
    std::erase_if(ActiveBoosts, isReplaced);
    if (booster.Expired()) return;
    if (!booster.IsPermanent) ScheduleEvent(ServerNow() + std::chrono::seconds(booster.TimeLeft()), isOver);
    ActiveBoosts.push_back(std::move(booster));
}

} // namespace

void AddActiveBoost(Booster booster) {
    const QString name = booster.BoosterName;
    Replace(std::move(booster), [&](const Booster &active) { return active.BoosterName == name; });
}

void RemoveActiveBooster(const QString &boosterName) {
    std::erase_if(ActiveBoosts, [&](const Booster &active) { return active.BoosterName == boosterName; });
}

void AddActiveBoostWarFrenzy(Booster booster) {
    const bool atWar = std::any_of(ActiveBoosts.begin(), ActiveBoosts.end(),
                                   [](const Booster &active) { return active.Is(Booster::warFrenzyBooster); });
    const char *ended = atWar || booster.Expired() ? Booster::warFrenzyBooster : Booster::peaceShield;
    Replace(std::move(booster), [ended](const Booster &active) { return active.Is(ended); });
}

void AddActiveBoostMonument(const TileBonus &tileBonus) {
    for (const auto &[name, bonusType] : MonumentBoosters) {
        if (bonusType != tileBonus.BonusType) continue;
        Replace(Booster(tileBonus.BonusDuration, static_cast<std::uint32_t>(tileBonus.BonusValue), name, false),
                [](const Booster &active) { return active.BoosterName.contains("monument"); });
        return;
    }
}

void AddActiveBoostExpertise(Booster booster) {
    const QString name = booster.BoosterName;
    Replace(std::move(booster), [&](const Booster &active) { return active.BoosterName.contains(name); });
}

void UpdateKingdomPassBoost() {
    RemoveActiveBooster(Booster::kingdomPassBooster);
    const KingdomPassData &pass = m_User->KingdomPass;
    if (pass.IsActive)
        AddActiveBoost(Booster(Utils::GetTimeLeft(pass.ExpireAt), 0, Booster::kingdomPassBooster, false));
}

} // namespace Game
