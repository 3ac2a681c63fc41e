#include "commanders/screen/UIWindowCommanderDescription.h"
#include "commanders/CommanderEvents.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Commander Description", "Client/Commanders/UIWindowCommanderDescription.qml");

void UIWindowCommanderDescription::Open(std::uint32_t commanderId) {
    ScreenManager::Instance()->OpenScreen<UIWindowCommanderDescription>(
        "Commander Description", [commanderId](UIWindowCommanderDescription &window) { window.Setup(commanderId); });
}

void UIWindowCommanderDescription::Setup(std::uint32_t commanderId) {
    commanderId_ = commanderId;
    if (IsActive()) Show();
}

void UIWindowCommanderDescription::OnShow() {
    commanderFullmage->setOpacity(1);
    // The player may change sides, or recruit the commander.
    KeepFresh([this] { Show(); }, GameManager::OnRefreshUser, GameManager::CommanderRefreshed);
    Game::CommandersHandler.SetCommandersAsSeen();
}

void UIWindowCommanderDescription::Show() {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId_);
    if (!commander) return;
    commanderFullmage->setSprite(commander->LargeImagePath());
    commanderName->setText(commander->Name());
    rarity_ = static_cast<int>(commander->staticData.CommanderRarity);
    emit rarityChanged();
    commanderRarity->setText(commander->RarityName());
    countryFlag->setSprite(Commander::CountryFlagSprite());
    countryName->setText(Commander::CountryName());
    specializationIcon->setSprite(commander->SpecializationIcon());
    specializationName->setText(commander->SpecializationName());
    commanderDescription->setText(commander->Description());
    _hints->setVisible(commander->IsUnlocked());
    const bool isNew = commander->playerData.Level == 1; // others are new only to this device
    if (!IsActive() || !isNew || Game::CommandersHandler.IsCommanderSeen(commanderId_)) return;
    Game::CommandersHandler.SetCommandersAsSeen();
    StartRoutine(IStepIntoLight());
}

Routine<> UIWindowCommanderDescription::IStepIntoLight() {
    SoundManager::PlayTriumphSound();
    _glory->Shine();
    co_await Tween(1.6, QEasingCurve::InCubic, [this](double t) { commanderFullmage->setOpacity(t); });
}

#include "moc_UIWindowCommanderDescription.cpp"
