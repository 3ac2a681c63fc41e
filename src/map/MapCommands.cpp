#include "map/MapCommands.h"
#include "core/ChangeEvents.h"
#include "map/Kingdoms.h"
#include "map/MapDefinitions.h"
#include "map/MapRequests.h"
#include "platform/CrashLog.h"
#include "platform/Log.h"
#include "ui/framework/InputBlocker.h"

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

} // namespace GameManager
