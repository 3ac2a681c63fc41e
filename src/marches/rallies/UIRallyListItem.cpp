#include "marches/rallies/UIRallyListItem.h"
#include "account/AccountDoors.h"
#include "ava/AvAGameEvent.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"
#include "events/EventTheme.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "map/MapCommands.h"
#include "map/MapObjects.h"
#include "marches/MarchCommands.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/MarchRefusal.h"
#include "marches/rallies/RallyProgress.h"
#include "marches/selection/SelectTroops.h"
#include "research/Troop.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopupToggle.h"
#include <cmath>

namespace Texts = ScriptLocalization;

// ---- A side

static QString AvatarOf(const RallySideLeader &leader) {
    return User::AvatarSprite(leader.PlayerSide, static_cast<int>(leader.AvatarId));
}

static QString AvatarOf(const RallyTarget &target) {
    switch (target.Type) {
    case ReportTargetType::Wonder:
        return static_cast<int>(target.RealKingdomId) == Game::SuperKingdom.RealKingdomID ? "map_icon_superwonder"
                                                                                          : "map_icon_wonder";
    case ReportTargetType::Fort:
        return MonsterFortCacheResource::GetFortUISpriteName(
            MonsterFortCacheResource::GetFortType(target.TargetSpecificType), target.TargetLevel,
            GameManager::EventTheme);
    case ReportTargetType::Player:
        return AvatarOf(static_cast<const RallySideLeader &>(target));
    default:
        return {};
    }
}

void UIRallyListItemPlayer::SetRallyOwner(const RallySideLeader &leader, int recommendedTroops) {
    const QString troops = TroopTypes::icons(recommendedTroops);
    _recommendedTroop->setVisible(!troops.isEmpty());
    _recommendedTroop->setSprite(troops);
    Set(WithAcronym(leader.AllianceAcronym, leader.Name), AvatarOf(leader), leader, true);
}

void UIRallyListItemPlayer::SetRallyTarget(const RallyTarget &target) {
    _recommendedTroop->setVisible(false);
    Set(Game::GetRallyTargetName(target), AvatarOf(target), target, target.Type == ReportTargetType::Player);
}

void UIRallyListItemPlayer::Set(const QString &name, const QString &avatar, const RallySideLeader &leader,
                                bool isPlayer) {
    _name->setText(name);
    _avatar->setSprite(avatar);
    _playerButton->setEnabled(isPlayer);
    _playerButton->SetButtonActions([id = static_cast<int>(leader.ID)] { AccountDoors::OpenUserMenu(id); });
    looksLeft_ = !isPlayer || User::AvatarLooksLeft(static_cast<int>(leader.AvatarId));
    emit looksLeftChanged();
    const User &user = *Game::m_User;
    const QPoint way = leader.Coordinates - user.GridPosition() - QPoint(0, 4);
    const bool isOwn = static_cast<int>(leader.ID) == user.Id;
    const QString distance = Utils::FormatNumber(static_cast<int>(std::hypot(way.x(), way.y())));
    _distance->setText(isOwn ? QString() : Utils::FormatDistance(distance));
    GameManager::SetPlace(*_goToCoordinates, leader.Coordinates);
}

// ---- The rally

void UIRallyListItem::OnEnable() {
    ticker_ = FrameLoop::Ticker(1, [this] { ShowProgress(); });
}

void UIRallyListItem::OnDisable() { ticker_.Stop(); }

void UIRallyListItem::SetData(const Rally &rally, bool isInRallyDetails) {
    rally_ = rally.ID;
    isInRallyDetails_ = isInRallyDetails;
    _rallyOwner->SetRallyOwner(rally.Owner, rally.RecommendedTroops);
    _rallyTarget->SetRallyTarget(rally.Target);
    _rallyIcon->setSprite(rally.IsOffensive ? "queue_rally_icon" : "queue_reinforce_icon");
    isOffensive_ = rally.IsOffensive;
    emit isOffensiveChanged();
    ShowArmy(rally);
    _rallyFullContainer->setVisible(rally.GetTroopsRallied() >= rally.TroopCapacity);
    _rallyJoinedContainer->setVisible(rally.HasPlayer());
    ShowButton(rally);
    ShowProgress();
    Utils::AddToPrefsIntArray(Constants::RALLIES_SEEN_ARRAY, static_cast<int>(static_cast<std::uint32_t>(rally.ID)));
}

// Grows while allies join.
void UIRallyListItem::ShowArmy(const Rally &rally) {
    const std::int64_t troops = rally.GetTroopsRallied();
    const QString name = rally.IsOffensive ? Texts::TotalTroopsScoutReport() : Texts::ReinforceWindowTitle();
    troops_.Show(rally.ID, troops, [this, name, capacity = rally.TroopCapacity](std::int64_t shown) {
        _army->setText(name + ": " + Utils::FormatOutOf(shown, capacity));
    });
    _army->ShowProgress(rally.ID, 0, static_cast<double>(troops) / std::max(1u, rally.TroopCapacity));
}

void UIRallyListItem::ShowProgress() {
    const Rally *rally = Game::GetRally(rally_);
    if (!rally) return;
    if (rally->IsPreparing() != isPreparing_) ShowButton(*rally); // it's too late to join
    const Progress progress = ProgressOf(*rally);
    _slider->setFillAmount(progress.part);
    _slider->setText(progress.text);
}

void UIRallyListItem::ShowButton(const Rally &rally) {
    isPreparing_ = rally.IsPreparing();
    const auto show = [this](const QString &text, Button::Kind kind, std::function<void()> action) {
        _button->setVisible(!text.isEmpty());
        _button->setText(text);
        _button->setKind(kind);
        _button->SetButtonActions(std::move(action));
    };
    if (!isInRallyDetails_)
        show(Texts::ViewDetails(), Button::Plain, [id = rally.ID] { MarchDoors::OpenRally(id); });
    else if (rally.IsOwn() && !rally.IsMarching())
        show(Texts::CancelRallyTitle(), Button::Red, GameManager::CancelRally);
    else if (rally.CanBeJoined())
        show(Texts::Join(), Button::Green, [id = rally.ID] {
            if (const Rally *now = Game::GetRally(id)) GameManager::JoinRally(*now);
        });
    else
        show({}, Button::Plain, {});
}

// ---- Joining

// Whoever has troops out can't enter the battlefield. They may need an hour to fight and come home.
static bool KeepsFromBattle(const Rally &rally) {
    const AvAGameEvent *battle = Game::AvAEvent;
    if (!battle) return false;
    if (battle->CurrentStage() != AvAGameEvent::Stage::Preparation) return battle->CanBeJoined();
    return battle->IsFighter() && battle->BattleStartTime < rally.StartTime + std::chrono::hours(1);
}

void GameManager::JoinRally(const Rally &rally) {
    const auto refuse = [](const QString &text) { UINotification::ShowFailure(Texts::ActionNotCompleted(), text); };
    if (!rally.IsInReach()) return refuse(Texts::RallyDifferentKingdomErrorText());
    if (rally.HasPlayer()) return refuse(Texts::OneRallyMarchMessage());
    if (!CheckMarchesLeft()) return;
    if (!rally.IsOffensive)
        return MarchDoors::Reinforce(rally.Target.Coordinates, Game::GetRallyTargetName(rally.Target));
    const auto choose = [id = rally.ID] {
        const Rally *now = Game::GetRallyToJoin(id);
        if (now->GetFreeRoom() == 0) // it may have filled up meanwhile
            return UINotification::ShowFailure(Texts::MarchSizeBiggerThanCapacityTitle(),
                                               Texts::MarchSizeBiggerThanCapacityMessage());
        OpenWindowSelectTroops(
            {.Type = March::Type::RallyJoin, .Rally = id, .IsRallyFort = now->Target.Type == ReportTargetType::Fort});
    };
    const Premise canJoin([id = rally.ID] { return Game::GetRallyToJoin(id) != nullptr; }, GameManager::UpdateRally);
    const QString title = Texts::JoinRallyNoticeTroopsNoRecallTitle(),
                  warning = Texts::JoinRallyNoticeTroopsNoRecallMessage();
    if (KeepsFromBattle(rally))
        UIWindowGeneralPopup::Confirm(title, Texts::AvaEventDescriptionPreparation() + "\n\n" + warning, choose,
                                      canJoin);
    else
        UIWindowGeneralPopupToggle::ConfirmUnlessDisabled(title, warning, choose, "joinsRalliesUnasked", canJoin);
}

#include "moc_UIRallyListItem.cpp"
