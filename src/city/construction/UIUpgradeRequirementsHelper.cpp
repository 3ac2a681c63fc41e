#include "city/construction/UIUpgradeRequirementsHelper.h"
#include "account/AccountDoors.h"
#include "account/AccountManager.h"
#include "city/CityCommands.h"
#include "city/scene/CityGuides.h"
#include "items/ItemDoors.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/ResearchJobs.h"
#include "state/Resource.h"

using enum Requirements::RequirementType;

using Localization::WithLevel;

void UIUpgradeRequirementsHelper::Add(RowType type, bool isMet, const QString &icon, const QString &text,
                                      std::function<void()> getIt, std::optional<ResourceRowData> live) {
    auto row = std::make_shared<UpgradeRequirementRowData>();
    row->IconName = icon;
    row->Text = text;
    row->Status = isMet;
    if (!isMet) row->Callback = std::move(getIt);
    row->Resource = live;
    row->StatusChanged = [this] { onStatusChanged(); };
    _data.emplace_back(type, std::move(row));
}

// A requirement that only newer versions of the game know, so it can't be met here.
void UIUpgradeRequirementsHelper::AddUnknown() {
    Add(Row::Special, false, "error_icon", ScriptLocalization::UpdateAvailableTitle(), {});
}

void UIUpgradeRequirementsHelper::SetRequirements(Requirements::RequirementType kind, int type, int level) {
    _data.clear();
    const auto each = [](const OrderedMap<int, int> *needs, const auto &add) {
        if (needs)
            for (const auto &[what, much] : *needs) add(what, much);
    };
    const Requirements &levels = Game::m_Requirements;
    if (kind == Research)
        each(levels.ResearchRequirementsData.GetResearchesNeeded(type, level), [this](int research, int needed) {
            if (research <= 0 || research >= ResearchTypes::count) return AddUnknown();
            Add(Row::Research, Game::GetResearchLevel(research) >= needed, ResearchTypes::entries[research].icon,
                WithLevel(ResearchTypes::names(research), needed), [this, research] { onResearchChosen(research); });
        });
    each(levels.GetBuildingsNeeded(kind, type, level), [this](int building, int needed) {
        if (!BuildingsTypes::Exists(building)) return AddUnknown();
        Add(Row::Building, Game::City.m_BuildingsMaxLevel.Get(building) >= needed,
            GameManager::GetBuildingSpriteName({building, needed, 0}),
            WithLevel(BuildingsTypes::names(building), needed),
            [=] { GameManager::GuideBuildingUpgrade(building, needed); });
    });
    each(levels.GetItemsNeeded(kind, type, level), [this](int id, int needed) {
        const std::optional<Item> item = Game::m_Items.GetItem(id);
        if (!item) return AddUnknown();
        const int owned = Game::m_Items.GetItemsNoOwned(id);
        Add(Row::Item, owned >= needed, item->GetIconSpriteName(),
            QString("%1 %2 / %3").arg(item->GetTitle(), Utils::FormatNumber(owned), Utils::FormatNumber(needed)),
            [=, item = *item] { ItemDoors::OpenSpecialItems(needed, item); });
    });
    each(levels.GetResourcesNeeded(kind, type, level), [this](int resource, int needed) {
        if (resource < ResourcesTypes::STONE || resource > ResourcesTypes::SILVER) return AddUnknown();
        Add(Row::Resource, Game::ResourceAmount(resource) >= static_cast<std::uint64_t>(std::max(needed, 0)),
            ResourcesTypes::stringId[static_cast<std::size_t>(resource)], {}, {}, ResourceRowData{resource, needed});
    });

    if (kind == Construction && type == BuildingsTypes::GOLD_MINE)
        Add(Row::Special, AccountManager::IsFbAuthenticated, "fb_menu_icon", ScriptLocalization::ConnectToFacebook(),
            AccountDoors::ConnectFacebook);
    const auto addJob = [this](const std::shared_ptr<QueueTimer> &job, const char *icon, const QString &text) {
        Add(
            Row::TimerInProgress, false, icon, text, [job] { ItemDoors::OpenSpeedups(job); },
            ResourceRowData{0, std::max(job->TimeLeft(), 0)});
    };
    if (const auto job = Game::GetFastestBuildTimer();
        kind == Construction && job && !Game::GetFreeBuilder() && !GameManager::IsFreeAtOnce(type, level))
        addJob(job, "construction_icon", ScriptLocalization::BuildingInProgress());
    if (kind == Research && GameManager::isResearchInProgress() && Game::Jobs.m_ResearchTimer)
        addJob(Game::Jobs.m_ResearchTimer, "research_icon", ScriptLocalization::ResearchInProgress());

    // Missing requirements come first.
    std::stable_partition(_data.begin(), _data.end(), [](const auto &row) { return !row.second->Status; });
    setVisible(!_data.empty());
    _requirements->Fill<Row>(_data.size(), [this](Row &row, int i) {
        const auto &[rowType, data] = _data[static_cast<std::size_t>(i)];
        row.SetForUpgradeRequirement(rowType, data);
    });
}

static bool IsMet(const UpgradeRequirementRowData &row) { return row.Status || row.IgnoreStatus; }

bool UIUpgradeRequirementsHelper::AreRequirementsMet() const {
    return std::ranges::all_of(_data, [](const auto &row) { return IsMet(*row.second); });
}

void UIUpgradeRequirementsHelper::PointOutMissing() {
    blinking_.StopAll();
    blinking_.Start(IBlink());
}

Routine<> UIUpgradeRequirementsHelper::IBlink() {
    for (const double opacity : {0.2, 1.0, 0.2, 1.0}) {
        for (int i = 0; const auto &[type, row] : _data)
            if (QQuickItem *item = _requirements->itemAt(i++)) item->setOpacity(IsMet(*row) ? 1 : opacity);
        co_await Seconds(0.15);
    }
}

#include "moc_UIUpgradeRequirementsHelper.cpp"
