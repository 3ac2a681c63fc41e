#include "marches/own/UIWindowMarchMenu.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("March Menu", "Client/Marches/UIWindowMarchMenu.qml");

void MarchDoors::OpenMarches() { ScreenManager::Instance()->OpenScreen("March Menu"); }

void UIWindowMarchMenu::OnShow() {
    using namespace GameManager;
    KeepFresh([this] { UpdateView(); }, UpdateMarchMenu, UpdateActiveMarchesViews, UpdateRally, OnUpdateReinforcements,
              UpdateIncomingMarches);
    ticker_ = FrameLoop::Ticker(1, [this] { scrollView->Refresh(); });
}

// Also true while the player's troops are still on their way to the rally.
static bool UserIsPartOfRally(const Rally &rally) {
    return rally.HasPlayer() || std::ranges::any_of(Game::Marches.Armies, [&rally](const MarchingArmy &march) {
               return march.Type == March::Type::RallyJoin && march.Way.To() == rally.Owner.Coordinates;
           });
}

void UIWindowMarchMenu::UpdateView() {
    entries_.clear();
    FilledRows::Keys keys(0);
    const auto add = [&](const auto &army, std::uint64_t id) {
        entries_.push_back(MarchMenuEntry::Of(army));
        keys.push_back(id);
    };
    const auto isOfRally = [](const MarchingArmy &army) { // the rally's entry stands for its armies
        return army.Type == March::Type::Rally
               && std::ranges::any_of(Game::Marches.OffensiveRallies, [&army](const auto &entry) {
                      return UserIsPartOfRally(entry.second) && entry.second.Target.Coordinates == army.Way.To();
                  });
    };
    for (const MarchingArmy &army : Game::Marches.Armies)
        if (!isOfRally(army)) add(army, army.Id);
    for (const auto &[id, rally] : Game::Marches.OffensiveRallies)
        if (UserIsPartOfRally(rally)) add(rally, id);
    for (const Reinforcements &troops : Game::Reinforcements.ReinforcementsSent)
        add(troops, static_cast<std::uint64_t>(troops.PlayerDetails.Id));
    for (const PlayerGathering &gathering : Game::Marches.Gatherings) add(gathering, gathering.Id);
    scrollView->Fill<UIMarchMenuEntry>(
        keys, [this](UIMarchMenuEntry &row, int i) { row.Show(entries_[static_cast<std::size_t>(i)]); });
    if (entries_.empty()) Close();
}

#include "moc_UIWindowMarchMenu.cpp"
