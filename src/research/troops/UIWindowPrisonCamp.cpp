#include "research/troops/UIWindowPrisonCamp.h"
#include "city/City.h"
#include "city/buildings/BuildingContent.h"
#include "city/construction/Requirements.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/ResearchRequests.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

static const BuildingContent content(BuildingContentType::PrisonCamp, "Client/Research/UIWindowPrisonCamp.qml");

static std::optional<Item> PassOf(const char *category) {
    for (const auto &[id, data] : Game::m_Items.allItemsDict)
        if (data && data->ServerCategory == QLatin1String(category)) return Game::m_Items.GetItem(id);
    return {};
}

static int Owned(const char *category) {
    const std::optional<Item> pass = PassOf(category);
    return pass ? pass->Amount : 0;
}

static const char *PassFor(bool isInstant) { return isInstant ? "instantLiberationPass" : "liberationPass"; }

static const BuildRequirementsData &Levels() { return Game::m_Requirements.BuildRequirementsData; }
static int CampLevel() { return Game::GetBuildingLevel(BuildingsTypes::PRISON_CAMP); }

void UIWindowPrisonCamp::Awake() {
    WhileAlive(_troops->onChanged.Subscribe([this] { CalculateLiberateItemCost(); }));
    const auto showBusy = [] {
        UINotification::Show(ScriptLocalization::PrisonCampLiberationQueueFullNotificationTitle(),
                             ScriptLocalization::PrisonCampLiberationQueueFullNotificationText(), "prison_icon");
    };
    WaitTogether("liberation", {_liberateButton, _instantLiberateButton});
    _liberateButton->SetButtonActions([this] { Liberate(false); }, showBusy);
    _instantLiberateButton->SetButtonActions([this] { Liberate(true); });
}

void UIWindowPrisonCamp::OnEnable() {
    KeepFresh([this] { LoadView(); }, GameManager::UpdateImprisonedTroops, GameManager::UpdateLiberatedTroopsTimer,
              GameManager::OnRefreshPlayerItems, GameManager::OnRefreshCity);
}

void UIWindowPrisonCamp::LoadView() {
    _timerProgress->Set(Game::Jobs.LiberateTroopsTimer);
    _troops->Load(Game::Army.UserImprisonedTroops,
                  Levels().GetLiberateCapacity(BuildingsTypes::PRISON_CAMP, CampLevel()));
}

void UIWindowPrisonCamp::CalculateLiberateItemCost() {
    std::int64_t passes = 0;
    for (const TroopPortion::Entry &entry : _troops->selection.Entries())
        passes += std::int64_t{entry.selected} * entry.troop.LiberateCost;
    passesNeeded_ = static_cast<int>(std::min<std::int64_t>(passes, std::numeric_limits<int>::max()));
    const std::uint32_t selected = _troops->selection.Selected();
    _liberateTimeText->setText(
        selected ? Utils::FormatTimeShort(Levels().GetLiberateTime(BuildingsTypes::PRISON_CAMP, CampLevel()))
                 : Utils::FormatTime(0));
    const auto show = [this, selected](Button &button, Label &price, Label &count, bool isInstant) {
        const int owned = Owned(PassFor(isInstant));
        price.setText(Utils::FormatNumber(passesNeeded_));
        price.setTone(owned >= passesNeeded_ ? Label::Light : Label::LightMissing);
        count.setText(Utils::FormatNumber(owned));
        button.setEnabled(selected > 0);
    };
    show(*_liberateButton, *_liberateButtonText, *_liberateItemsCount, false);
    show(*_instantLiberateButton, *_instantLiberateButtonText, *_instantLiberateItemsCount, true);
    _liberateButton->setDimmed(GameManager::isLiberatingTroopsInProgress());

    // Updates the building's own lines in the window, once they have subscribed.
    notification_ = FrameLoop::OnNextFrame([selected] {
        GameManager::OnUpdatePrisonCampTroops(
            static_cast<std::uint32_t>(Game::Army.UserImprisonedTroops.totalTroopsCount));
        GameManager::OnUpdatePrisonCampCapacity(selected);
    });
}

void UIWindowPrisonCamp::Liberate(bool isInstant) {
    if (Owned(PassFor(isInstant)) >= passesNeeded_)
        return Ask(this, isInstant ? _instantLiberateButton : _liberateButton,
                   RequestManager::StartLiberate(_troops->selection.ToJson(), isInstant),
                   [this, own = OpenScreens()](Node) { own.Close(*this); });
    using namespace ScriptLocalization;
    const std::optional<Item> pack = PassOf(isInstant ? "instantLiberationPassPack" : "liberationPassPack");
    const auto buy = [pack, needed = passesNeeded_] {
        if (pack) ItemDoors::OpenSpecialItems(needed, *pack);
    };
    UIWindowGeneralPopup::Confirm(
        isInstant ? NotEnoughInstantLiberationPassErrorTitle() : NotEnoughLiberationPassErrorTitle(),
        isInstant ? NotEnoughInstantLiberationPassErrorTExt() : NotEnoughLiberationPassErrorTExt(), buy);
}

#include "moc_UIWindowPrisonCamp.cpp"
