#include "research/troops/UIWindowBarracks.h"
#include "city/CityDoors.h"
#include "city/buildings/BuildingContent.h"
#include "core/ChangeEvents.h"
#include "core/GameSwitcher.h"
#include "localization/ScriptLocalization.h"
#include "research/PlayerTroops.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/troops/UIBarracksDetailsPopup.h"
#include "research/troops/UIModalTroopStats.h"
#include "research/troops/UIModalUpgradeTroops.h"
#include "state/GameTutorial.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

using namespace ScriptLocalization;

static const BuildingContent content(BuildingContentType::Barracks, "Client/Research/UIWindowBarracks.qml");

// ---- The chosen troop

void UIBarracksBottomPopup::Awake() {
    _backButton->SetButtonActions([this] { Setup(nullptr); });
    _statsButton->SetButtonActions([this] { UIModalTroopStats::Open(AttachedTroop); });
    _upgradeButton->SetButtonActions([this] {
        UIModalUpgradeTroops::Open(AttachedTroop, [self = QPointer(this)] {
            if (self) self->Setup(nullptr);
        });
    });
    WhileAlive(_order->onStarted.Subscribe([this] { Setup(nullptr); }));
}

static QString Names(const std::vector<TroopComparisonData> &table, std::uint32_t type) {
    const auto entry = std::ranges::find(table, static_cast<int>(type), &TroopComparisonData::TroopType);
    QStringList names;
    if (entry != table.end())
        for (const int other : entry->AgainstIds) names.append(TroopTypes::names(other));
    return names.join(ListSeparator());
}

void UIBarracksBottomPopup::OnEnable() {
    const auto refresh = [this] {
        _troopItem->Setup(AttachedTroop);
        _upgradeButton->setVisible(AttachedTroop.CanUpgrade()); // also once its research has ended
    };
    KeepFresh(refresh, Game::UserTroops, GameManager::UpdateResearchTree);
}

void UIBarracksBottomPopup::Setup(const Troop *selectedTroop) {
    const Troop troop = AttachedTroop = selectedTroop ? *selectedTroop : Troop();
    setVisible(selectedTroop != nullptr);
    if (!selectedTroop) return onHide();
    _troopItem->Setup(troop);
    _troopName->setText(troop.Name());
    const QString line = "%1: %2";
    _troopType->setText(line.arg(TroopsType(), TroopTypes::names(static_cast<int>(troop.Type))));
    const QString strong = Names(Game::TroopStrongAgainst, troop.Type),
                  weak = Names(Game::TroopWeakAgainst, troop.Type);
    _strongAgainst->setText(strong.isEmpty() ? QString() : line.arg(TroopsStrongPoints(), strong));
    _weakAgainst->setText(weak.isEmpty() ? QString() : line.arg(TroopsWeakPoints(), weak));
    _upkeep->setText(line.arg(Upkeep()).arg(-static_cast<std::int64_t>(troop.Upkeep)));
    _upgradeButton->setVisible(troop.CanUpgrade());
    _order->Setup(troop);
}

// ---- The list

void UIWindowBarracks::Awake() {
    WhileAlive(_bottomPopup->onHide.Subscribe([this] { _scroller->setVisible(true); }));
}

void UIWindowBarracks::OnEnable() {
    _bottomPopup->Setup(nullptr);
    WhileActive(GameTutorial::IsActive.Subscribe([this](bool leads) { _scroller->setInteractive(!leads); }));
    KeepFresh([this] { LoadView(); }, GameManager::OnUpdateBarracksWindow, GameManager::UpdateSpeedupWindow,
              GameManager::UpdateResearchTree, Game::UserTroops);
}

void UIWindowBarracks::LoadView() {
    _timerProgress->Set(Game::Jobs.m_TrainTimer);
    _data = GameManager::troops;
    std::ranges::stable_sort(_data, {}, [](const Troop &troop) { return std::pair(troop.Tier, troop.Type); });
    _scroller->Fill<UIBarracksTroopItem>(_data.size(), [this](UIBarracksTroopItem &tile, int i) {
        const Troop &troop = _data[static_cast<std::size_t>(i)];
        tile.Setup(troop, true);
        tile.SetButtonActions([this, troop] { Choose(troop); });
    });
}

void ResearchDoors::OpenBarracks(int tile, std::uint32_t type, std::uint32_t tier) {
    CityDoors::OpenPanel<UIWindowBarracks>(tile, [=](UIWindowBarracks &barracks) { barracks.PointAt(type, tier); });
}

Routine<> UIWindowBarracks::IPointAt(std::uint32_t type, std::uint32_t tier) {
    co_await ::Seconds(0.4); // the window has opened
    int best = -1;
    for (int i = 0; i < std::ssize(_data); ++i) {
        const Troop &troop = _data[static_cast<std::size_t>(i)];
        const bool isWanted = (!type || troop.Type == type) && (tier ? troop.Tier == tier : troop.CanTrain());
        if (isWanted && (best < 0 || troop.Tier > _data[static_cast<std::size_t>(best)].Tier)) best = i;
    }
    if (best < 0) co_return;
    _scroller->positionViewAtIndex(best, QQuickItemView::Center);
    UIManager::AddGuideArrow(_scroller->itemAtIndex(best));
}

void UIWindowBarracks::Choose(const Troop &troop) {
    if (troop.CanTrain() && GameSwitcherSettings::IsPelv()) return UIBarracksDetailsPopup::Open(troop);
    if (troop.CanTrain()) {
        _scroller->setVisible(false);
        return _bottomPopup->Setup(&troop);
    }
    const int research = Troop::GetResearchTypeForTier(troop.Tier, troop.Type);
    if (!research) return UINotification::ShowFailure(CantTrainTroops(), UpdateAvailableTitle());
    UIWindowGeneralPopup::Confirm(CantTrainTroops(), TroopsNeedResearch(),
                                  [research] { ResearchDoors::OpenUniversity(research); });
}

#include "moc_UIWindowBarracks.cpp"
