#include "commanders/UIWindowCommanderPopup.h"
#include "commanders/CommanderDoors.h"
#include "commanders/CommanderEvents.h"
#include "commanders/CommanderPopupButton.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Commanders Popup", "Client/Commanders/UIWindowCommanderPopup.qml");

static std::vector<std::uint32_t> RestingCommanders() {
    return Game::CommandersHandler.Sorted([](const Commander &commander) {
        return commander.IsUnlocked() && commander.playerData.CommanderStatus == Commander::Status::Resting;
    });
}

static void ShowNobodyIsFree() {
    UINotification::ShowFailure(ScriptLocalization::NoCommanderAvailableErrorTitle(),
                                ScriptLocalization::NoCommanderAvailableErrorText());
}

void CommanderDoors::ChooseCommander(std::uint32_t current, std::function<void(std::uint32_t)> chosen,
                                     std::function<void()> closed) {
    if (RestingCommanders().empty()) {
        ShowNobodyIsFree();
        if (closed) closed();
        return;
    }
    auto *picker = ScreenManager::Instance()->ShowPopup<UIWindowCommanderPopup>("Commanders Popup");
    if (!picker) return;
    picker->WhileAlive(picker->onItemSelected.Subscribe([chosen = std::move(chosen), picker](std::uint32_t id) {
        chosen(id);
        picker->Close();
    }));
    if (closed) picker->WhileAlive(picker->onHide.Subscribe([closed = std::move(closed)](BaseScreen *) { closed(); }));
    picker->Setup(current);
}

void UIWindowCommanderPopup::Setup(std::uint32_t selectedCommanderId) {
    SelectedCommanderId = selectedCommanderId;
    commanders_ = RestingCommanders();
    commandersScrollRect->Fill<CommanderPopupButton>(commanders_.size(), [this](CommanderPopupButton &tile, int i) {
        const std::uint32_t id = commanders_[static_cast<std::size_t>(i)];
        const Commander *commander = Game::CommandersHandler.GetCommander(id);
        if (!commander) return; // a new session is loading
        tile.Setup(*commander);
        tile.SetAsSelected(id == SelectedCommanderId);
        tile.SetButtonActions([this, id] { OnItemSelected(id); });
    });
}

void UIWindowCommanderPopup::OnEnable() { // commanders may leave or return
    const auto update = [this] {
        Setup(SelectedCommanderId);
        if (!commanders_.empty() || !IsShown()) return;
        ShowNobodyIsFree();
        Close();
    };
    KeepFresh(update, GameManager::CommanderRefreshed);
}

void UIWindowCommanderPopup::OnItemSelected(std::uint32_t id) {
    SelectedCommanderId = id;
    commandersScrollRect->Refresh();
    onItemSelected(id);
}

#include "moc_UIWindowCommanderPopup.cpp"
