#include "map/tiles/UIModalCastle.h"
#include "account/AccountDoors.h"
#include "account/UIPlayerProfileTitle.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceMember.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDoors.h"
#include "map/wonders/UIWindowWonderInfo.h"
#include "marches/MarchDoors.h"
#include "marches/MarchRefusal.h"
#include "marches/MilitaryManager.h"
#include "messaging/mail/MailCommands.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

void UIModalCastle::Awake() {
    _openCastle->SetButtonActions([] {
        UIWindow::ShowClean();
        GameManager::OpenCityView();
    });
    _message->SetButtonActions([this] { OnMessage(); });
    _inviteToAlliance->SetButtonActions([this] { GameManager::AllianceMemberActions("invite", ownerId_); });
    _assignTitle->SetButtonActions(
        [this] { UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::AssignTitles, Tile()); });
    _sendResources->SetButtonActions([this] { OnSendResources(); });
    _reinforce->SetButtonActions([this] {
        if (const auto *castle = Tile().As<CastleCacheResource>())
            MarchDoors::Reinforce(Tile().Coordinates, castle->OwnerName);
    });
    const std::function<void()> scout = [this] { MilitaryManager::StartScout(Tile()); },
                                attack = [this] { MilitaryManager::ShowAttackWindow(March::Type::Attack, Tile()); },
                                rally = [this] { MilitaryManager::ShowRallyWindow(Tile()); };
    _scout->SetButtonActions(scout, scout);
    _attack->SetButtonActions(attack, attack);
    _rally->SetButtonActions(rally, rally);
}

static UserMenuData OwnerOf(const CastleCacheResource &castle) {
    return {.AvatarId = static_cast<int>(castle.Avatar),
            .UserId = castle.OwnerID,
            .UserName = castle.OwnerName,
            .PlayerSide = castle.PlayerSide,
            .AllianceId = castle.AllianceID,
            .AllianceAcronym = castle.AllianceAcronym,
            .AllianceName = castle.AllianceName,
            .AllianceStatus = {},
            .TextToCopy = {},
            .CountryCode = castle.CountryCode};
}

void UIModalCastle::Show(const WorldTile &tile) {
    const auto *castle = tile.As<CastleCacheResource>();
    if (!castle) return;
    const auto &user = *Game::m_User;
    ownerId_ = castle->OwnerID;
    WaitTogether(QString("membership of player %1").arg(ownerId_), {_inviteToAlliance});
    const bool isFriend =
        user.OwnCoordinates(tile.Coordinates) || (user.IsInAlliance() && castle->AllianceID == user.AllianceId);
    _head->Set(tile, WithAcronym(castle->AllianceAcronym, castle->OwnerName),
               User::AvatarSprite(castle->PlayerSide, static_cast<int>(castle->Avatar)));
    _head->SetOwner([owner = OwnerOf(*castle)] { AccountDoors::OpenUserMenu(owner); });
    _head->SetBookmark(castle->OwnerName, isFriend ? Bookmark::AvatarType::Friend : Bookmark::AvatarType::Enemy, true);

    const bool isOwn = castle->OwnerID == user.Id; // own data is more exact than the map's
    _power->SetName(Texts::Power());
    _power->Set(Utils::FormatNumber(isOwn ? user.Power : castle->Power));
    _kills->SetName(Texts::Kills());
    const std::int64_t kills = isOwn ? Game::Army.m_TotalTroopsKilled : castle->Kills;
    _kills->Set(kills ? Utils::FormatNumber(kills) : "-");
    _alliance->SetName(Texts::Alliance());
    _alliance->Set(castle->AllianceName.isEmpty() ? Texts::ProfileNoAlliance()
                                                  : WithAcronym(castle->AllianceAcronym, castle->AllianceName));
    _alliance->SetAction(castle->AllianceName.isEmpty() ? std::function<void()>() : [id = castle->AllianceID] {
        GameManager::OpenAllianceProfile(id);
    });
    _bonus->setText(tile.LandmarkAreaID ? Bonuses::GetLandmarkTileBonus(*tile.LandmarkAreaID) : QString());

    titleIds_ = castle->TitleIds;
    std::erase_if(titleIds_, [](const auto &held) { return held.second == Game::NoWonderTitle; });
    _titles->Fill<UIPlayerProfileTitle>(titleIds_.size(), [this](UIPlayerProfileTitle &row, int i) {
        const auto &[kingdom, title] = titleIds_[static_cast<std::size_t>(i)];
        row.Set(kingdom, title);
    });
    _titlesLayoutGroup->setVisible(!titleIds_.empty());
    SetButtons(tile, *castle);
}

void UIModalCastle::SetButtons(const WorldTile &tile, const CastleCacheResource &castle) {
    const auto &user = *Game::m_User;
    const int kingdom = Game::m_Kingdoms.GetRealKingdomId(tile.Coordinates);
    const bool isOwn = user.OwnCoordinates(tile.Coordinates), isNear = !isOwn && kingdom == user.KingdomId;
    const bool isMember = user.IsInAlliance() && castle.AllianceID == user.AllianceId;
    const bool isKingHere =
        (IsBattlefieldKingdom(kingdom) && user.IsKingAtHome()) || user.IsSuperKing() || user.IsKing(kingdom);
    _openCastle->setVisible(isOwn);
    _message->setVisible(!isOwn);
    _assignTitle->setVisible(isKingHere && castle.OwnerID != user.Id);
    _inviteToAlliance->setVisible(GameManager::CanInvite(OwnerOf(castle).Profile()));
    for (Button *button : {_sendResources, _reinforce}) button->setVisible(isNear && isMember);
    const bool isOpen = !IsBattlefieldKingdom(kingdom)
                        || (Game::AvAEvent && Game::AvAEvent->CurrentStage() == AvAGameEvent::Stage::Battle);
    using March::Type;
    for (const auto &[button, type] :
         {std::pair(_scout, Type::Scout), {_attack, Type::Attack}, {_rally, Type::RallyStart}}) {
        button->setVisible(isNear && !isMember);
        button->setEnabled(isOpen);
        button->setDimmed(!isOpen || !March::IsAllowed(type, Tile()));
    }
}

void UIModalCastle::OnSendResources() {
    if (!GameManager::CheckMarchesLeft()) return;
    if (!Game::HasBuilding(BuildingsTypes::MARKETPLACE))
        return UINotification::ShowFailure(Texts::NoTradeHouseTitle(), Texts::NoTradeHouseMessage());
    const WorldTile &tile = Tile();
    const auto *castle = tile.As<CastleCacheResource>();
    if (!castle) return;
    const DisplayPosition place = Game::m_Kingdoms.GetKingdomDisplayGridPosition(tile.Coordinates);
    AllianceMember member;
    member.UserId = castle->OwnerID;
    member.Name = castle->OwnerName;
    member.RealK = Game::m_Kingdoms.GetRealKingdomId(tile.Coordinates);
    member.DisplayX = place.x, member.DisplayY = place.y;
    member.Coordinates = tile.Coordinates;
    MarchDoors::SendResources(member);
}

void UIModalCastle::OnMessage() {
    const auto *castle = Tile().As<CastleCacheResource>();
    if (!castle) return;
    const DestinationUser owner{ownerId_, WithAcronym(castle->AllianceAcronym, castle->OwnerName)};
    GameManager::ComposeMessage(owner);
}

#include "moc_UIModalCastle.cpp"
