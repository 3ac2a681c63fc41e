#include "events/kingdoms/UIModalImmigration.h"
#include "city/BuildingsTypes.h"
#include "city/City.h"
#include "events/EventChangeEvents.h"
#include "events/EventRequests.h"
#include "events/GameEvent.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapDefinitions.h"
#include "marches/MarchCounts.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "store/StoreDoors.h"
#include "store/StorePack.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const ScreenAsset asset("Modal - Immigrate", "Client/Events/UIModalImmigration.qml");

namespace Texts = ScriptLocalization;

void UIModalImmigration::Open(const ImmigrationKingdom &kingdom) {
    ScreenManager::Instance()->OpenScreen<UIModalImmigration>(
        "Modal - Immigrate", [kingdom](UIModalImmigration &modal) { modal.Set(kingdom); });
}

void UIModalImmigration::ShowOver() {
    UINotification::ShowFailure(Texts::Notice(), Texts::EventCalendarGoToFinishedButton());
}

// With its number: maps, profiles and wars call a kingdom only by that, so players know it of their friends.
QString UIModalImmigration::NameOf(const ImmigrationKingdom &kingdom) {
    const KingdomsHandler &kingdoms = Game::m_Kingdoms;
    return QString("#%1 ").arg(kingdoms.GetDisplayKingdomId(kingdom.Id)) + kingdoms.GetDisplayKingdomName(kingdom.Id);
}

static bool IsPossible() {
    return Game::FindEvent([](const GameEvent &event) { return event.Is(EventType::Immigrate) && event.IsRunning(); });
}

void UIModalImmigration::CloseAtEnd() {
    if (IsPossible()) return;
    if (IsShown()) ShowOver();
    Close();
}

void UIModalImmigration::OnEnable() {
    KeepFresh([this] { CloseAtEnd(); }, GameManager::UpdateEventPoints);
    KeepFresh([this] { ShowPassports(); }, GameManager::OnRefreshPlayerItems); // the store sells them
    second_ = FrameLoop::Ticker(1, [this] { ShowConditions(); }); // resources grow all the time, and armies return
}

void UIModalImmigration::Set(const ImmigrationKingdom &kingdom) {
    kingdomId_ = kingdom.Id;
    _title->setText(NameOf(kingdom));
    _note->SetEmpty(true);
    SetConditions({}); // so that the window has its size before the reply
    _note->Ask([id = kingdom.Id] { return RequestManager::RequestImmigrateEventInfo(id); },
               [this](Node terms) {
                   SetConditions(terms);
                   return true;
               });
}

static int OwnedPassports() {
    for (const Item &token : Game::m_Items.GetMyItemsOfType<BaseItemToken>())
        if (token.As<BaseItemToken>()->TokenType == TokenType::Immigrate) return token.Amount;
    return 0;
}

void UIModalImmigration::ShowConditions() {
    constexpr int castleLevel = 15;
    const bool isGrown = Game::GetBuildingLevel(BuildingsTypes::CASTLE) >= castleLevel,
               isAtHome = !MarchManager::HasActiveMarches(), isAlone = !Game::m_User->IsInAlliance();
    _headquarterRequirement->SetName(
        Localization::WithLevel(BuildingsTypes::names(BuildingsTypes::CASTLE), castleLevel));
    _headquarterRequirement->Set(isGrown);
    _marchesRequirement->Set(isAtHome);
    _allianceMemberRequirement->Set(isAlone);
    _vaultCapacityRequirement->SetName(
        Texts::ImmigrateRequirementResources().replace("{AMOUNT}", Utils::FormatNumber(Game::m_LimitJumpersResources)));
    _vaultCapacityRequirement->Set(GameManager::CanTakeAllResources());
    _immigrationRequirement->Set(isNew_);
    _immigrateButton->setEnabled(isGrown && isAtHome && isAlone && isNew_);
}

void UIModalImmigration::SetConditions(Node terms) {
    isNew_ = ConvertJson::ToInt32(terms["migrations"]) == 0;
    ShowConditions();
    cost_ = ConvertJson::ToInt32(terms["immigrationCost"]);
    _costDescription->setText(
        Texts::ImmigrateEventCostDescription()
            .replace("{PASSPORT_COST}", Utils::FormatNumber(cost_))
            .replace("{POWER_RANK}", Utils::FormatNumber(ConvertJson::ToInt32(terms["powerRank"]))));
    _immigrateCost->setText(Utils::FormatNumber(cost_));
    ShowPassports();
    _immigrateButton->SetButtonActions([this] {
        if (OwnedPassports() >= cost_) return Immigrate();
        UIWindowGeneralPopup::Confirm(Texts::notEnoughPassportsErrorTitle(), Texts::notEnoughPassportsErrorText(),
                                      [] { StoreDoors::OpenSection(StoreSection::Promos); });
    });
}

void UIModalImmigration::ShowPassports() {
    const int owned = OwnedPassports();
    _playerPassportsCount->setText(Utils::FormatNumber(owned));
    _immigrateCost->setTone(owned >= cost_ ? Label::Light : Label::LightMissing);
}

// Leaves time for the push with the city's new coordinates.
static Routine<Response> IMove(int kingdomId, int cost) {
    const Response response = co_await RequestManager::ImmigrateToKingdom(kingdomId, cost);
    if (response.IsOk()) co_await Seconds(0.5);
    co_return response;
}

static Routine<> IImmigrate(QPointer<UIModalImmigration> modal, int kingdomId, int cost) {
    const Response response = co_await GameManager::WithInputBlocked(IMove(kingdomId, cost));
    if (response.IsOk()) {
        UIWindow::ShowClean();
        ScreenManager::Instance()->HideAll();
        co_return GameManager::OpenKingdomView();
    }
    if (modal && response.IsRefused()) modal->Close(); // its terms may be out of date
    ShowFailure(response, [] {
        UINotification::ShowFailure(Texts::ImmigrateEventGenericErrorTitle(), Texts::ImmigrateEventGenericErrorText());
    });
}

void UIModalImmigration::Immigrate() {
    const auto go = [self = QPointer(this), kingdom = kingdomId_, cost = cost_] {
        ::StartRoutine(IImmigrate(self, kingdom, cost));
    };
    if (GameManager::CanTakeAllResources()) return go();
    GameManager::ShowLimitResourcesConfirmationPopup(Texts::ImmigrateEventInfoText5(), go,
                                                     Premise(IsPossible, GameManager::UpdateEventPoints));
}

#include "moc_UIModalImmigration.cpp"
