#include "marches/own/UIModalMarchDetails.h"
#include "city/JobCommands.h"
#include "commanders/Commander.h"
#include "core/utils/Text.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/scene/KingdomGridHandler.h"
#include "marches/MilitaryManager.h"
#include "marches/OwnMarches.h"
#include "state/Kingdoms.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"

using March::Type;
namespace Texts = ScriptLocalization;

static const ScreenAsset asset("March Modal", "Client/Marches/UIModalMarchDetails.qml");

void MarchDoors::OpenMarch(std::shared_ptr<const MarchCacheResource> march) {
    ScreenManager::Instance()->OpenScreen<UIModalMarchDetails>(
        "March Modal", [march](UIModalMarchDetails &details) { details.Set(march); });
}

void UIModalMarchDetails::Awake() {
    recallButton->SetButtonActions([this] { MilitaryManager::HandleMarchRecallModal(*march_, false); });
    speedUpButton->SetButtonActions([this] { ShowMarchSpeedUps(); });
}

// The map stays usable, so the player may tap another army while the panel is open.
void UIModalMarchDetails::Set(MarchManager::MarchRecord march) {
    march_ = std::move(march);
    followed_.reset();
    isFollowing_ = true;
    if (IsShown()) Setup();
}

void UIModalMarchDetails::OnShow() {
    if (!march_) return Close();
    KeepFresh([this] { Setup(); }, MarchManager::MarchesChanged);
    WhileActive(GameManager::inCityView.Subscribe([this](bool inCity) {
        if (inCity) Close();
    }));
    ticker_ = FrameLoop::Ticker(1. / 30, [this] { Follow(); });
}

// Updates create a new record of a march. Without a record, the march has arrived or left the map.
void UIModalMarchDetails::Setup() {
    const auto &marches = MarchManager::Marches();
    const auto now = std::ranges::find_if(marches, [id = march_->Id](const auto &march) { return march->Id == id; });
    if (now == marches.end()) return Close();
    march_ = *now;
    userNameLabel->setText(Texts::March() + ": " + Utils::Isolated(march_->UserName));
    destinationLabel->setText(Texts::Destination() + " "
                              + Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(march_->Way.To()));
    const Commander *commander = Game::CommandersHandler.GetCommander(march_->CommanderId);
    commanderButton->setVisible(commander);
    const Type type = march_->Type;
    const bool isOwn = march_->Owner == March::MarchOwner::User;
    if (commander) // of other players' commanders only the identity is known
        isOwn ? commanderButton->Setup(*commander)
              : commanderButton->SetupCommanderAvatar(*commander, march_->PlayerSide);
    const bool goesOut = type == Type::Attack || type == Type::AttackMonster || type == Type::Gather
                         || type == Type::Scout || type == Type::Trade || type == Type::Reinforce;
    recallButton->setVisible(isOwn && goesOut);
    speedUpButton->setVisible(isOwn && type != Type::Rally);
    const MarchingArmy *army = Game::Marches.FindArmy(march_->Id); // the map has a timer of its own
    GameManager::SetJob({recallButton, speedUpButton}, army ? army->Timer.get() : nullptr);
}

void UIModalMarchDetails::Follow() {
    timeLeftLabel->setText(Texts::TimeLeft() + ": "
                           + Utils::FormatTime(std::ceil(std::max(0., march_->Timer->SecondsLeft()))));
    KingdomGridHandler *map = KingdomGridHandler::IfAny();
    if (!map || !isFollowing_) return;
    isFollowing_ = !followed_ || *followed_ == map->currentGridRefferencePoint;
    if (!isFollowing_) return;
    map->CenterGridPosition(march_->Place());
    followed_ = map->currentGridRefferencePoint;
}

void UIModalMarchDetails::ShowMarchSpeedUps() {
    if (const MarchingArmy *army = Game::Marches.FindArmy(march_->Id)) ItemDoors::OpenSpeedups(army->Timer);
}

#include "moc_UIModalMarchDetails.cpp"
