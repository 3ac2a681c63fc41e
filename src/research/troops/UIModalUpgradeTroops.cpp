#include "research/troops/UIModalUpgradeTroops.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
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
    troop_ = troop;
    Show();
}

void UIModalUpgradeTroops::OnEnable() {
    WhileActive(GameManager::UpdateResearchTree.Subscribe([this] {
        if (_upgradeTroopItem->AttachedTroop().Tier < troop_.MaxLevelForUpgrade())
            Show(); // otherwise keeps the chosen number
    }));
    WhileActive(Game::UserTroops.Subscribe([this](const TroopsData &) {
        if (!troop_.Type) return;
        for (UIBarracksTroopItem *tile : {_currentTroopItem, _upgradeTroopItem}) tile->Setup(tile->AttachedTroop());
    }));
}

void UIModalUpgradeTroops::Show() {
    const Troop *higher = GameManager::FindTroop(troop_.MaxLevelForUpgrade(), troop_.Type);
    _order->setVisible(higher != nullptr);
    _currentTroopItem->Setup(troop_);
    _upgradeTroopItem->Setup(higher ? *higher : troop_);
    if (higher) _order->SetupUpgrade(troop_, *higher);
}

#include "moc_UIModalUpgradeTroops.cpp"
