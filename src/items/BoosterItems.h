// The kinds of boost: how the servers name each, and how the client does.
#pragma once
#include <QStringList>
#include <vector>

struct BoosterItemData {
    enum class BoosterType { Town, Troops, GlobalBuffs, Expertise };
    QString Kind; // the servers' name
    QString Name; // of the active Booster, and of the item that starts it
    BoosterType Type;
};

struct ExpertiseBoosterItemData : BoosterItemData {
    int ExpertiseId; // the alliance research
};

extern std::vector<BoosterItemData> BoosterItemsData; // running events add their buffs
extern const std::vector<ExpertiseBoosterItemData> AllianceExpertiseBoosterItemsData;
extern const std::vector<std::pair<QString, int>> MonumentBoosters; // name and type of bonus
extern const QStringList BoostsInVipShop;                           // sold there only
extern const QStringList TemporaryBoosts;                           // come with packs of the store
