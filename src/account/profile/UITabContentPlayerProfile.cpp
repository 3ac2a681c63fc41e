#include "account/profile/UITabContentPlayerProfile.h"
#include "account/AccountEvents.h"
#include "account/UIPlayerProfileTitle.h"
#include "account/profile/OwnProfile.h"
#include "account/profile/PlayerProfileSection.h"
#include "account/profile/ProfileContent.h"
#include "account/profile/UIModalPlayerTitles.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceState.h"
#include "bonuses/BonusEvents.h"
#include "city/City.h"
#include "commanders/Hero.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "research/PlayerTroops.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "ui/widgets/ResourcesWindow.h"
#include "ui/widgets/UIComponentModalInfo.h"

namespace Texts = ScriptLocalization;

static const ProfileTabContent content(PlayerProfileTab::PlayerProfile, "Client/Account/UITabContentPlayerProfile.qml");

void UITabContentPlayerProfile::Awake() {
    _changeAvatarButton->SetButtonActions(OwnProfile::ChangeAvatar);
    _changeCountryButton->SetButtonActions(OwnProfile::ChangeCountry);
    _changeNameButton->SetButtonActions(OwnProfile::ChangeName);
    _changeSideButton->SetButtonActions(OwnProfile::ChangeSide);
    _addStaminaButton->SetButtonActions([] { ResourcesWindow::Open("heroStamina", 0); });
    _allianceButton->SetButtonActions(
        [this] { GameManager::OpenAllianceProfile(PlayerProfileSection::Containing(*this).Shown().AllianceId); });
    _openTitlesButton->SetButtonActions(
        [this] { UIModalPlayerTitles::Open(PlayerProfileSection::Containing(*this).Shown()); });
}

void UITabContentPlayerProfile::OnEnable() {
    using namespace GameManager;
    SetPlayerProfileUi();
    KeepFresh([this] { SetPlayerInfo(); }, OnRefreshUser, UpdateVipData, OnRefreshPlayerStamina, UpdateBonuses,
              Response::UpdatePower, UpdateUserCountry, OnRefreshCity);
}

void UITabContentPlayerProfile::SetPlayerProfileUi() {
    const PlayerProfileSection &section = PlayerProfileSection::Containing(*this);
    const bool isOwn = !section.IsGuest();
    ReturnToStart(*_scroller);
    for (Button *button : {_changeAvatarButton, _changeCountryButton}) button->setEnabled(isOwn);
    _ownButtons->setVisible(isOwn);
    _staminaRow->setVisible(isOwn);
    _staminaRecovery->setVisible(isOwn);
    _playerOptions->Set(section.Shown(), false);
    _description->Set(section.Shown().Description, isOwn);
}

void UITabContentPlayerProfile::SetPlayerInfo() {
    const PlayerProfile profile = PlayerProfileSection::Containing(*this).Shown();
    _header->Set(profile);
    SetStamina();
    SetTitles(profile);
    SetAlliance(profile);
    SetFigures(profile);
}

// The countdown also updates the bar, every second.
void UITabContentPlayerProfile::SetStamina() {
    const auto show = [this](int secondsToFull) {
        const auto &stamina = Game::HeroHandler.Stamina;
        _stamina->setFillAmount(stamina.Capacity > 0 ? stamina.Amount() * 1.0 / stamina.Capacity : 0);
        _stamina->setText(
            QString("%1 %2/%3")
                .arg(Texts::Stamina(), Utils::FormatNumber(stamina.Amount()), Utils::FormatNumber(stamina.Capacity)));
        const QString speed = QString("%1: %2 / %3")
                                  .arg(Texts::staminaRecoverySpeedBoosterTitle())
                                  .arg(stamina.Production() / 3600)
                                  .arg(Texts::Second());
        if (secondsToFull < 1) return speed;
        return speed + "\n" + Texts::FullStaminaRecovery() + ": " + Utils::FormatTime(secondsToFull);
    };
    const auto &stamina = Game::HeroHandler.Stamina;
    const int perSecond = stamina.Production() / 3600, missing = stamina.Capacity - stamina.Amount();
    if (perSecond < 1 || missing < 1) return _staminaRecovery->Stop(show(0));
    const std::chrono::seconds left(std::max(missing / perSecond, 1));
    _staminaRecovery->CountTo(
        Game::ServerNow() + left, [this] { SetStamina(); }, show);
}

void UITabContentPlayerProfile::SetTitles(const PlayerProfile &profile) {
    constexpr std::size_t most = 2; // the button opens the others
    const auto &titles = profile.Titles;
    _titles->Fill<UIPlayerProfileTitle>(std::min(most, titles.size()), [titles](UIPlayerProfileTitle &row, int i) {
        const auto &[kingdom, title] = titles[static_cast<std::size_t>(i)];
        row.Set(kingdom, title);
    });
    _titlesRow->setVisible(!titles.empty());
    _openTitlesButton->setText(titles.size() > most ? "+" + Utils::FormatNumber(titles.size() - most) : "?");
}

void UITabContentPlayerProfile::SetAlliance(const PlayerProfile &profile) {
    const bool isInAlliance = profile.AllianceId != 0;
    _allianceButton->setEnabled(isInAlliance);
    _allianceFlag->setSprite(isInAlliance ? FlagOf(profile.AllianceCountryCode) : QString());
    _allianceName->setText(isInAlliance                     ? profile.AllianceDisplayName()
                           : profile.Id == Game::m_User->Id ? Texts::NoAlliance()
                                                            : Texts::ProfileNoAlliance());
    _allianceRank->setText(isInAlliance ? Game::RankNames(profile.AllianceRank) : "-");
}

void UITabContentPlayerProfile::SetFigures(const PlayerProfile &profile) {
    struct Figure {
        QString name, value;
        void (*action)() = nullptr;
    };
    const bool isOwn = !PlayerProfileSection::Containing(*this).IsGuest();
    const int vip = isOwn ? static_cast<int>(Game::Store.VipState.Level) : profile.VipState.Level;
    const bool isVipActive = isOwn ? Game::Store.VipState.IsActive : profile.VipState.IsActive;
    const int castle = isOwn ? Game::GetBuildingLevel(BuildingsTypes::CASTLE) : profile.CastleLevel;
    const std::vector<Figure> figures{
        {Texts::VipDialogTitle(),
         vip < 0 ? "-"
                 : (isVipActive ? Texts::ProfileVipActive() : Texts::ProfileVipInactive())
                       .replace("{LEVEL}", Utils::FormatNumber(vip)),
         isOwn ? +[] { StoreDoors::OpenVip(); } : nullptr},
        {Texts::Power(), Utils::FormatNumber(isOwn ? Game::m_User->Power : profile.Power)},
        {Texts::Kills(), Utils::FormatNumber(isOwn ? Game::Army.m_TotalTroopsKilled : profile.TroopsKilled)},
        {Texts::CastleBuildingName(), Utils::FormatNumber(castle)},
        {Texts::Kingdom(), "#" + Utils::FormatNumber(Game::m_Kingdoms.GetDisplayKingdomId(profile.PlayerKingdomId))},
        {"ID", QString::number(profile.Id)}};
    _figures->Fill<UIComponentModalInfo>(figures.size(), [figures](UIComponentModalInfo &row, int i) {
        const Figure &figure = figures[static_cast<std::size_t>(i)];
        row.SetName(figure.name);
        row.Set(figure.value);
        row.SetAction(figure.action);
    });
}

#include "moc_UITabContentPlayerProfile.cpp"
