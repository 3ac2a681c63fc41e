#include "marches/garrison/UIWindowGarrison.h"
#include "alliances/AllianceCommands.h"
#include "city/buildings/BuildingContent.h"
#include "core/ChangeEvents.h"
#include "marches/MarchEvents.h"
#include "state/Game.h"
#include "state/User.h"

static const BuildingContent content(BuildingContentType::Garrison, "Client/Marches/UIWindowGarrison.qml");

void UIWindowGarrison::OnEnable() {
    _joinButton->SetButtonActions(GameManager::LaunchJoinAllianceOrAllianceWindow);
    const auto show = [this] {
        _joinButton->setVisible(!Game::m_User->IsInAlliance());
        _reinforcementsStatusHelper->LoadView({});
    };
    KeepFresh(show, GameManager::OnUpdateReinforcements, GameManager::UpdateIncomingMarches,
              GameManager::OnRefreshUser);
}

#include "moc_UIWindowGarrison.cpp"
