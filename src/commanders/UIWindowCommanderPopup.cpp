#include "commanders/UIWindowCommanderPopup.h"
#include "commanders/CommanderPopupButton.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Commanders Popup", "Client/Commanders/UIWindowCommanderPopup.qml");

void UIWindowCommanderPopup::Setup(bool showOnlyRestingCommanders, std::uint32_t selectedCommanderId) {
    SelectedCommanderId = selectedCommanderId;
    commanders_ = Game::CommandersHandler.Sorted([=](const Commander &commander) {
        return !showOnlyRestingCommanders
               || (commander.IsUnlocked() && commander.playerData.CommanderStatus == Commander::Status::Resting);
    });

    commandersScrollRect->Fill<CommanderPopupButton>(commanders_.size(), [this](CommanderPopupButton &tile, int i) {
        const std::uint32_t id = commanders_[static_cast<std::size_t>(i)];
        tile.Setup(*Game::CommandersHandler.GetCommander(id));
        tile.SetAsSelected(id == SelectedCommanderId);
        tile.SetButtonActions([this, id] { OnItemSelected(id); });
    });
}

void UIWindowCommanderPopup::OnItemSelected(std::uint32_t id) {
    SelectedCommanderId = id;
    commandersScrollRect->Refresh();
    onItemSelected(id);
}

#include "moc_UIWindowCommanderPopup.cpp"
