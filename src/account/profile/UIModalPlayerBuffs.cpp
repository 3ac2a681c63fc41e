#include "account/profile/UIModalPlayerBuffs.h"
#include "account/AccountDoors.h"
#include "bonuses/BonusEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Player Buffs", "Client/Account/UIModalPlayerBuffs.qml");

void AccountDoors::OpenBonuses() { ScreenManager::Instance()->OpenScreen("Modal - Player Buffs"); }

using enum Bonuses::CategoryTypes;
static const std::pair<Bonuses::CategoryTypes, const char *> categories[] = {
    {EconomySpeed, "BoostsMenuEconomySpeed"},
    {EconomyResources, "BoostsMenuEconomyResources"},
    {TroopsMilitary, "BoostsMenuTroopsMilitary"},
    {TroopsResources, "BoostsMenuTroopsResources"},
    {Lord, "BoostsMenuLord"}};

void UIPlayerBuff::SetHeader(const QString &title) {
    _header->Set(title);
    _header->setVisible(true);
    _row->setVisible(false);
}

void UIPlayerBuff::Set(Bonuses::Type type) {
    const auto value = static_cast<std::int64_t>(Game::m_Bonuses.GetBonusValue(type, true));
    _header->setVisible(false);
    _row->setVisible(true);
    _row->SetForDarkText(Bonuses::GetBonusLocalizedName(type),
                         Utils::FormatNumber(value) + Bonuses::GetBonusUnit(type, static_cast<double>(value)));
}

void UIModalPlayerBuffs::OnShow() {
    struct Entry {
        const char *category = nullptr;
        Bonuses::Type type = Bonuses::None;
    };
    std::vector<Entry> entries;
    for (const auto &[category, term] : categories) {
        entries.push_back({term});
        for (const Bonuses::Type type : Bonuses::Categories(category)) entries.push_back({nullptr, type});
    }
    _list->Fill<UIPlayerBuff>(entries.size(), [entries](UIPlayerBuff &row, int i) {
        const Entry &entry = entries[static_cast<std::size_t>(i)];
        if (entry.category)
            row.SetHeader(Localization::Text(entry.category));
        else
            row.Set(entry.type);
    });
    ReturnToStart(*_list);
    KeepFresh([this] { _list->Refresh(); }, GameManager::UpdateBonuses);
}

#include "moc_UIModalPlayerBuffs.cpp"
