#include "events/kingdoms/KingdomChoice.h"
#include "core/GameSwitcher.h"
#include "events/EventChangeEvents.h"
#include "events/KingdomEvents.h"
#include "events/kingdoms/UIModalEventJumpToKingdom.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "map/MapCommands.h"
#include "map/MapDoors.h"
#include "net/RequestManager.h"
#include "state/Kingdoms.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"

static const ScreenAsset asset("Jump to Kingdom Modal", "Client/Events/UIModalEventJumpToKingdom.qml");

namespace Texts = ScriptLocalization;

static std::vector<int> DisplayNumbers(std::vector<int> kingdoms) {
    for (int &kingdom : kingdoms) kingdom = Game::m_Kingdoms.GetDisplayKingdomId(kingdom);
    std::ranges::sort(kingdoms);
    return kingdoms;
}

QString DescribeCombatants(const GameEvent &event) {
    QStringList numbers;
    for (const int kingdom : DisplayNumbers(event.AllKingdoms)) numbers += QString::number(kingdom);
    return Texts::KvkCombatants() + " " + numbers.join(Texts::ListSeparator());
}

void GoToKingdom(int displayKingdomId) {
    UIWindow::ShowClean();
    ScreenManager::Instance()->HideAll();
    GameManager::GoToMapCoordinates(WarZone::GetCenterDisplayCoordinates(), displayKingdomId);
}

static void ShowOnMiniMap(int displayKingdomId) {
    MapDoors::OpenMiniMap(displayKingdomId);
    RequestManager::LogMetric("tapMiniMapButton", {{"openMultiKvkModal", true}, {"kingdom", displayKingdomId}});
}

void FillKingdoms(RowRepeater &buttons, const GameEvent *event, std::function<void(int displayKingdomId)> choose) {
    const std::vector<int> others = event ? DisplayNumbers(KvKGameEvent::OtherKingdoms(*event)) : std::vector<int>();
    const std::size_t count = others.size();
    buttons.Fill<Button>(count, [others, choose = std::move(choose)](Button &button, int i) {
        const int kingdom = others[static_cast<std::size_t>(i)];
        button.setText(Texts::EventKingdom().replace("{KINGDOM_NUMBER}", QString::number(kingdom)));
        button.SetButtonActions([choose, kingdom] { choose(kingdom); });
    });
}

void OpenKingdomChoice(int eventId, bool openMiniMap) {
    ScreenManager::Instance()->OpenScreen<UIModalEventJumpToKingdom>(
        "Jump to Kingdom Modal", [=](UIModalEventJumpToKingdom &modal) { modal.Set(eventId, openMiniMap); });
}

void UIModalEventJumpToKingdom::Set(int eventId, bool openMiniMap) {
    eventId_ = eventId;
    opensMiniMap_ = openMiniMap;
    _title->setText(openMiniMap ? Texts::EventMultiKvKGoToForeignKingdomPopupTitle()
                                : Texts::EventKillKvKGoToForeignKingdomPopupTitle());
}

void UIModalEventJumpToKingdom::OnShow() {
    KeepFresh([this] { ShowKingdoms(); }, GameManager::UpdateEventPoints);
}

void UIModalEventJumpToKingdom::ShowKingdoms() {
    const GameEvent *event = Game::FindEvent(eventId_);
    if (!event || event->State() == GameEvent::EventState::Finished) return Close();
    FillKingdoms(*_kvkKingdomsHolder, event,
                 opensMiniMap_ && !GameSwitcherSettings::IsOrlu() ? ShowOnMiniMap : GoToKingdom);
}

#include "moc_UIModalEventJumpToKingdom.cpp"
