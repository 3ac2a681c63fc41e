#include "commanders/CommanderCommands.h"
#include "commanders/CommanderRequests.h"

static Routine<> ISetCommanderRole(CommanderRole role, std::uint32_t commanderId, std::function<void()> onDone) {
    const Response response = co_await RequestManager::SetCommanderRole(static_cast<std::uint8_t>(role), commanderId);
    if (response.Code() != Response::OK) co_return;
    (role == CommanderRole::Mayor ? Game::MayorCommaderId : Game::DefenderCommanderId) = commanderId;
    onDone();
}

void GameManager::SetCommanderRole(CommanderRole role, std::uint32_t commanderId, std::function<void()> onDone) {
    StartRoutine(ISetCommanderRole(role, commanderId, std::move(onDone)));
}
