#include "marches/garrison/UIWindowGarrison.h"
#include "city/buildings/UIWindowBuildingDetails.h"
#include "core/ChangeEvents.h"

static const BuildingContent content(BuildingContentType::Garrison, "Client/Marches/UIWindowGarrison.qml");

void UIWindowGarrison::OnEnable() {
    KeepFresh([this] { _reinforcementsStatusHelper->LoadView({}); }, GameManager::OnUpdateReinforcements,
              GameManager::UpdateIncomingMarches);
}

#include "moc_UIWindowGarrison.cpp"
