#include "commanders/UIWindowCommanderPopup.h"
#include "commanders/CommanderPopupButton.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Commanders Popup", "Client/Commanders/UIWindowCommanderPopup.qml");

void UIWindowCommanderPopup::Setup(bool showOnlyRestingCommanders, std::uint32_t selectedCommanderId) {
    SelectedCommanderId = selectedCommanderId;
    std::vector<const Commander *> listed;
    for (const Commander &commander : Game::CommandersHandler.commanders)
        if (!showOnlyRestingCommanders
            || (commander.IsUnlocked() && commander.playerData.CommanderStatus == Commander::Status::Resting))
            listed.push_back(&commander);
    std::stable_sort(listed.begin(), listed.end(), [](const Commander *a, const Commander *b) {
        return std::pair(a->playerData.Level, a->staticData.CommanderRarity)
               > std::pair(b->playerData.Level, b->staticData.CommanderRarity);
    });
    commanders_.clear();
    for (const Commander *commander : listed) commanders_.push_back(commander->CommanderID);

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
