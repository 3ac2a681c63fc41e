#include "map/MapCommands.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomGridHandler.h"
#include "map/MapDefinitions.h"
#include "map/MapRequests.h"
#include "platform/CrashLog.h"
#include "platform/Log.h"
#include "state/Kingdoms.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

// The player can do nothing else until the reply is there.
Routine<Response> Covered(Routine<Response> request) {
    Response response;
    GameManager::BlockUI("");
    try {
        response = co_await request;
    } catch (const std::exception &error) {
        CrashLog::Record(error.what());
    }
    GameManager::UnBlockUI("");
    co_return response;
}

void SetHolders(Node titles) {
    for (auto *table : {&Game::wonderTitles, &Game::superWonderTitles})
        for (auto &[id, title] : *table) title.AssignedPlayer.reset();
    for (const json::value &element : titles.Elements()) {
        const Node json(element);
        const bool isSuper =
            json["kingdomId"] && ConvertJson::ToInt32(json["kingdomId"]) == Game::SuperKingdom.RealKingdomID;
        const std::uint32_t id = ConvertJson::ToUInt32(json["titleId"]);
        if (WonderTitle *title = Game::GetWonderTitles(isSuper).Find(id))
            title->AssignedPlayer = WonderTitle::Player{}, title->AssignedPlayer->Read(json);
        else
            Log::Error(QString("Title not found! Title id:%1").arg(id));
    }
}

Routine<> IGetAssignableWonderTitles(int kingdomId) {
    const Response response = co_await Covered(RequestManager::RequestGetAssignableWonderTitles(kingdomId));
    if (!response.IsOk()) co_return;
    const Node titles = response.Message()["titles"];
    if (!titles) {
        Log::Error("Error receiving titles");
        co_return;
    }
    SetHolders(titles);
    GameManager::UpdateWonderTitles();
}

Routine<> IAssignTitle(int kingdomId, int userId, int titleId, std::function<void(bool)> callback) {
    const Response response = co_await Covered(RequestManager::AssignWonderTitle(kingdomId, userId, titleId));
    if (callback) callback(response.IsOk());
}

} // namespace

namespace GameManager {

Routine<std::optional<Coordinates>> GetMonster(int level) {
    const Response response = co_await RequestManager::GetMonster(level);
    if (!response.IsOk()) co_return std::nullopt;
    Coordinates position;
    position.Read(response.Message());
    co_return position;
}

Routine<std::optional<bool>> RequestMonumentStatus(std::uint64_t monumentId) {
    const Response response = co_await RequestManager::RequestMonumentStatus(monumentId);
    const Node gathered = response.Message()["gathered"];
    if (!response.IsOk() || !gathered) co_return std::nullopt;
    co_return ConvertJson::ToBoolean(gathered);
}

void GetWonderTitles(int realKingdomId) { StartRoutine(IGetAssignableWonderTitles(realKingdomId)); }

void AssignTitle(int kingdomId, int userId, int titleId, std::function<void(bool isAssigned)> callback) {
    StartRoutine(IAssignTitle(kingdomId, userId, titleId, std::move(callback)));
}

static Routine<> IGoToMapCoordinates(int displayX, int displayY, int displayK) {
    co_await EndOfFrame();
    if (inCityView)
        OpenKingdomView();
    else
        UIWindow::ShowClean();
    co_await Until([] { return !inCityView && KingdomGridHandler::IfAny(); });
    KingdomGridHandler::Instance()->CenterGridPosition(displayX, displayY, displayK);
}

void GoToMapCoordinates(int displayX, int displayY, int displayK) {
    if (Game::m_Kingdoms.GetRealKingdomId(displayK) < 0)
        ShowGeneralModal(ScriptLocalization::KvkGoToKingdomButton().remove("{KINGDOM_NUMBER}"),
                         ScriptLocalization::TeleportToNonExistentKingdomErrorMessage());
    else
        StartRoutine(IGoToMapCoordinates(displayX, displayY, displayK));
}

static Routine<> IShowLimitResourcesConfirmationPopup(std::function<void()> teleport) {
    namespace Texts = ScriptLocalization;
    co_await EndOfFrame();
    co_await Seconds(0.1);
    const QString amount = Utils::FormatNumber(Game::m_LimitJumpersResources);
    const QString text = Texts::BeginnerTeleportResourcesErrorText1Bold().replace("{AMOUNT}", amount) + "\n\n"
                         + Texts::BeginnerTeleportResourcesErrorText2Bold();
    UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
        std::move(teleport), [] {}, Texts::BeginnerTeleportResourcesErrorTitle(), text,
        Texts::BeginnerTeleportResourcesErrorButtonContinue(), Texts::Cancel());
}

void ShowLimitResourcesConfirmationPopup(std::function<void()> teleport) {
    StartRoutine(IShowLimitResourcesConfirmationPopup(std::move(teleport)));
}

} // namespace GameManager
