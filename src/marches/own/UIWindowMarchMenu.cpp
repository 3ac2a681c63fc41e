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
    return rally.HasMember(static_cast<std::uint64_t>(Game::m_User->Id))
           || std::ranges::any_of(Game::Marches.Armies, [&rally](const MarchingArmy &march) {
                  return march.Type == March::Type::RallyJoin && march.Way.To() == rally.Owner.Coordinates;
              });
}

void UIWindowMarchMenu::UpdateView() {
    entries_.clear();
    const auto add = [this](const auto &army) { entries_.push_back(MarchMenuEntry::Of(army)); };
    const auto isOfRally = [](const MarchingArmy &army) { // the rally's entry stands for its armies
        return army.Type == March::Type::Rally
               && std::ranges::any_of(Game::Marches.OffensiveRallies, [&army](const auto &entry) {
                      return UserIsPartOfRally(entry.second) && entry.second.Target.Coordinates == army.Way.To();
                  });
    };
    for (const MarchingArmy &army : Game::Marches.Armies)
        if (!isOfRally(army)) add(army);
    for (const auto &[id, rally] : Game::Marches.OffensiveRallies)
        if (UserIsPartOfRally(rally)) add(rally);
    std::ranges::for_each(Game::Reinforcements.ReinforcementsSent, add);
    std::ranges::for_each(Game::Marches.Gatherings, add);
    scrollView->Fill<UIMarchMenuEntry>(
        entries_.size(), [this](UIMarchMenuEntry &row, int i) { row.Show(entries_[static_cast<std::size_t>(i)]); });
    if (entries_.empty()) Close();
}

#include "moc_UIWindowMarchMenu.cpp"
