#include "research/troops/UIBarracksDetailsPopup.h"
#include "localization/ScriptLocalization.h"
#include "research/PlayerTroops.h"
#include "research/troops/UIModalTroopStats.h"
#include "research/troops/UIModalUpgradeTroops.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Troop Details", "Client/Research/UIBarracksDetailsPopup.qml");

void UIBarracksDetailsPopup::Open(const Troop &troop) {
    ScreenManager::Instance()->OpenScreen<UIBarracksDetailsPopup>(
        "Troop Details", [troop](UIBarracksDetailsPopup &screen) { screen.Set(troop); });
}

void UIBarracksDetailsPopup::Awake() {
    _statsButton->SetButtonActions([this] { UIModalTroopStats::Open(troop_); });
    _upgradeButton->SetButtonActions([this] {
        UIModalUpgradeTroops::Open(troop_, [self = QPointer(this)] {
            if (self) self->Close();
        });
    });
    WhileAlive(_order->onStarted.Subscribe([this] { Close(); }));
}

void UIBarracksDetailsPopup::Set(const Troop &troop) {
    using namespace ScriptLocalization;
    troop_ = troop;
    const int type = static_cast<int>(troop.Type);
    const QString line = "%1: %2";
    _troopName->setText(troop.Name());
    _troopImage->setSprite(troop.Sprite() + "_big");
    _rankIcon->setSprite(QString("icon_unit_rank%1").arg(troop.Tier));
    _typeIcon->setSprite(TroopTypes::icons(type));
    _troopType->setText(line.arg(TroopsType(), TroopTypes::names(type)));
    _upkeep->setText(line.arg(Upkeep()).arg(-static_cast<std::int64_t>(troop.Upkeep)));
    strongAgainst_ = UIModalTroopStats::IconsOf(Game::TroopStrongAgainst, troop.Type);
    weakAgainst_ = UIModalTroopStats::IconsOf(Game::TroopWeakAgainst, troop.Type);
    _upgradeButton->setVisible(troop.CanUpgrade());
    emit troopChanged();
    _order->Setup(troop);
}

#include "moc_UIBarracksDetailsPopup.cpp"
