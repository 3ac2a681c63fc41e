#include "tutorial/intro/KingdomTileDetailsWindow.h"
#include "localization/ScriptLocalization.h"
#include "tutorial/intro/GameIntroManager.h"

namespace Texts = ScriptLocalization;

void KingdomTileDetailsWindow::Awake() {
    attackButton->SetButtonActions([this] {
        setVisible(false);
        GameIntroManager::Instance()->ContinueTutorial();
    });
}

void KingdomTileDetailsWindow::OnEnable() {
    const bool isSouthern = GameManager::IntroPlayerSide == PlayerSide::South;
    const QString owner = isSouthern ? Texts::OwnerTutorialSouth() : Texts::OwnerTutorialNorth();
    titleLabel->setText(owner);
    powerLabel->Set(owner);
    kingdomLabel->Set(isSouthern ? Texts::AllianceTutorialSouth() : Texts::AllianceTutorialNorth());
}

#include "moc_KingdomTileDetailsWindow.cpp"
