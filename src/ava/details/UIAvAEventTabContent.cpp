#include "ava/details/UIAvAEventTabContent.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "ava/Benefits.h"
#include "core/ChangeEvents.h"
#include "core/utils/Enums.h"
#include "events/EventChangeEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "map/PlayerMap.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchCommands.h"
#include "marches/MarchCounts.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include <cmath>

namespace Texts = ScriptLocalization;

using Stage = AvAGameEvent::Stage;

// ---- The cards

static QString Line(const AvABenefit &benefit) { return "• " + benefit.Name + ": <b>" + benefit.Value + "</b>"; }

void UIComponentAvABuildingDetails::Set(AvABuildingType type, const AvABuilding &building,
                                        const AvABuildingRequirement &requirement) {
    const bool isWagon = type == AvABuildingType::BlacksmithWagon;
    _buildingName->setText(isWagon ? Texts::AvaBuildingNameBlacksmithWagon()
                                   : Game::GetWonderName(static_cast<int>(type)));
    _buildingImage->setSprite(isWagon                         ? "map_wagon"
                              : type == AvABuildingType::Bank ? "ava-Bank-blue"
                                                              : "ava-" + Extensions::NameOf(type));
    QStringList lines;
    for (const AvABenefit &points : PointsOf(requirement)) lines += Line(points);
    for (const auto &[title, benefits] :
         {std::pair(Texts::Bonuses(), BonusesOf(building)), std::pair(Texts::Benefits(), TeleportsOf(building))}) {
        if (!benefits.empty()) lines += "<b>" + title + "</b>";
        for (const AvABenefit &benefit : benefits) lines += Line(benefit);
    }
    _buildingDetails->setText(Label::Marked(lines.join("\n")));
}

void UIComponentAvABuildingDetails::SetInjure(const Points &points) {
    _buildingName->setText(Texts::InjuredTroops());
    _buildingImage->setSprite("ava_heal_troops");
    QStringList lines;
    for (const auto &[key, value] : points) {
        if (value == 0) continue;
        const float each = std::nearbyint(value * 1000); // rounds half to even
        lines +=
            "• "
            + Texts::AvAEventInjureForeignerTier()
                  .replace("{TROOP_TIER}", QString(key).remove("injureTier"))
                  .replace("{POINTS}",
                           "<b>" + Utils::WithUnit(Utils::FormatNumber(double{each}), Texts::AvaPoints()) + "</b>");
    }
    lines += "\n" + Texts::AvaEventInjureTroopsNotice();
    _buildingDetails->setText(Label::Marked(lines.join("\n")));
}

// ---- The tab

void UIAvAEventTabContent::Awake() {
    _registerButton->SetButtonActions([] { ScreenManager::Instance()->OpenScreen("Modal - AvA Members"); });
}

void UIAvAEventTabContent::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Refresh(); }, UpdateEventPoints, OnUpdateAvABattlefieldButton, OnRefreshUser);
}

void UIAvAEventTabContent::Refresh() {
    const AvAGameEvent *battle = Game::FindAvAEvent(battleId);
    if (!battle) return;
    _availabilitySelector->setVisible(Game::m_User->IsInAlliance() && battle == Game::AvAEvent && !battle->Slots.empty()
                                      && battle->IsRegistrationOpen());
    SetBuildings(*battle);
    SetRegisterButton(*battle);
    SetBattlefieldButton(*battle);
}

void UIAvAEventTabContent::SetBuildings(const AvAGameEvent &battle) {
    injuries_.clear();
    if (const GameEvent *event = Game::FindEvent(battle.EventId))
        for (const auto &requirement : event->Requirements)
            if (requirement.first.contains("injure")) injuries_.push_back(requirement);
    const std::size_t buildings = battle.Buildings.size();
    _buildings->Fill<UIComponentAvABuildingDetails>(
        buildings + !injuries_.empty(), [this](UIComponentAvABuildingDetails &card, int i) {
            const AvAGameEvent *shown = Game::FindAvAEvent(battleId);
            if (!shown) return;
            const auto &known = shown->Buildings;
            if (std::cmp_greater_equal(i, known.size())) return card.SetInjure(injuries_);
            const auto &[type, building] = *(known.begin() + i);
            card.Set(type, building, shown->AvABuildingRequirements.Get(type));
        });
}

void UIAvAEventTabContent::SetRegisterButton(const AvAGameEvent &battle) {
    _registerButton->setVisible(Game::m_User->IsInAlliance() && &battle == Game::AvAEvent
                                && (battle.IsRegistrationOpen() || battle.AllianceRegistered));
    const bool registers = Game::m_User->AllianceRank >= 4 && !battle.AllianceRegistered;
    _registerButton->setText(registers ? Texts::AvaEventRegister() : Texts::Members());
    _registerButton->setKind(registers ? Button::Green : Button::Plain);
}

void UIAvAEventTabContent::SetBattlefieldButton(const AvAGameEvent &battle) {
    const Stage stage = battle.CurrentStage();
    const bool isThere = Game::m_User->IsInAvABattlefield();
    // The battlefield stays open after the battle. Players who have lost their alliance there still need the way home.
    const bool isOpen = stage == Stage::Battle || (stage == Stage::ClaimBy && (isThere || battle.AllianceQualified));
    const bool canEnter = &battle == Game::AvAEvent && battle.IsFighter();
    _battleFieldButton->setVisible(isOpen && !battle.UserHasLeftBattlefield && (isThere || canEnter));
    _battleFieldButton->setText(isThere ? Texts::AvaEventLeaveBattlefield() : Texts::AvaEventGoToBattlefield());
    _battleFieldButton->setKind(isThere ? Button::Red : Button::Green);
    _battleFieldButton->SetButtonActions([this, isThere] { isThere ? ConfirmLeaving() : CheckActiveMarches(); });
}

// The battle's end takes the city home. Who wanted to leave the battlefield must not return to it then.
static Premise StaysThere() {
    return Premise::Unchanged([] { return Game::m_User->IsInAvABattlefield(); }, GameManager::OnRefreshUser);
}

void UIAvAEventTabContent::ConfirmLeaving() {
    RequestManager::LogMetric("tapAvaLeaveBattleField");
    if (MarchManager::HasActiveMarches()) return CheckActiveMarches(); // shows why it isn't possible
    UIWindowGeneralPopup::Confirm(
        Texts::AvaEventLeaveBattlefieldConfirmationTitle(), Texts::AvaEventLeaveBattlefieldConfirmationText(),
        [this] { CheckActiveMarches(); }, StaysThere());
}

void UIAvAEventTabContent::CheckActiveMarches() {
    if (MarchManager::HasActiveMarches())
        return GameManager::ShowGeneralModal(Texts::AvaTeleportMarchesErrorTitle(),
                                             Texts::AvaTeleportMarchesErrorText());
    CheckIncomingMarches();
}

void UIAvAEventTabContent::CheckIncomingMarches() {
    const bool isThreatened = std::ranges::any_of(GameManager::m_PlayerIncomingMarches, [](const IncomingMarch &march) {
        return march.Type != March::Type::Reinforce;
    });
    if (!isThreatened && !Game::DefensiveRalliesOnUser()) return CheckReinforcements();
    UIWindowGeneralPopup::Confirm(
        Texts::IncomingMarches(), Texts::IncomingMarchesTeleportPopUp(), [this] { CheckReinforcements(); },
        StaysThere());
}

// After sending the reinforcements home, the player has to tap again.
void UIAvAEventTabContent::CheckReinforcements() {
    const bool isHelped = std::ranges::any_of(GameManager::m_PlayerIncomingMarches, [](const IncomingMarch &march) {
        return march.Type == March::Type::Reinforce;
    });
    if (isHelped || !Game::Reinforcements.ReinforcementsReceived.empty()) {
        UIWindowGeneralPopup::Confirm(
            Texts::AvaEventReinforcementsHomeConfirmationTitle(), Texts::AvaEventReinforcementsHomeConfirmationText(),
            [] { GameManager::SendReinforcementsHome(0); }, StaysThere());
        return;
    }
    Game::m_User->IsInAvABattlefield() ? Game::LeaveBattlefield(battleId) : Game::EnterBattlefield();
}

#include "moc_UIAvAEventTabContent.cpp"
