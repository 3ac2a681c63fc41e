#include "research/troops/UIModalUpgradeTroops.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Upgrade Troops", "Client/Research/UIModalUpgradeTroops.qml");

void UIModalUpgradeTroops::Awake() {
    WhileAlive(_order->onStarted.Subscribe([this] {
        if (_onUpgrade) _onUpgrade();
        Close();
    }));
}

void UIModalUpgradeTroops::Open(const Troop &troop, std::function<void()> onUpgrade) {
    ScreenManager::Instance()->OpenScreen<UIModalUpgradeTroops>(
        "Modal - Upgrade Troops", [=](UIModalUpgradeTroops &modal) { modal.Set(troop, onUpgrade); });
}

void UIModalUpgradeTroops::Set(const Troop &troop, std::function<void()> onUpgrade) {
    _onUpgrade = std::move(onUpgrade);
    const Troop *higher = GameManager::FindTroop(troop.MaxLevelForUpgrade(), troop.Type);
    _order->setVisible(higher != nullptr);
    _currentTroopItem->Setup(troop);
    _upgradeTroopItem->Setup(higher ? *higher : troop);
    if (higher) _order->SetupUpgrade(troop, *higher);
}

#include "moc_UIModalUpgradeTroops.cpp"
