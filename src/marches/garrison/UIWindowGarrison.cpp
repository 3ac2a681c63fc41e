#include "marches/garrison/UIWindowGarrison.h"
#include "alliances/AllianceCommands.h"
#include "city/buildings/BuildingContent.h"
#include "marches/MarchEvents.h"
#include "state/Game.h"
#include "state/User.h"

static const BuildingContent content(BuildingContentType::Garrison, "Client/Marches/UIWindowGarrison.qml");

void UIWindowGarrison::OnEnable() {
    _joinButton->SetButtonActions(GameManager::LaunchJoinAllianceOrAllianceWindow);
    _joinButton->setVisible(!Game::m_User->IsInAlliance());
    KeepFresh([this] { _reinforcementsStatusHelper->LoadView({}); }, GameManager::OnUpdateReinforcements,
              GameManager::UpdateIncomingMarches);
}

#include "moc_UIWindowGarrison.cpp"
