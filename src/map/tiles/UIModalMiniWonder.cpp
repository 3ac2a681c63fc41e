#include "map/tiles/UIModalMiniWonder.h"
#include "ava/AvAGameEvent.h"
#include "ava/Benefits.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "core/utils/Text.h"
#include "events/EventDoors.h"
#include "events/GameEvent.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "map/tiles/UIModalWonder.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Mini Wonder", "Client/Map/UIModalMiniWonder.qml");

namespace Texts = ScriptLocalization;
using Status = WonderCacheResource::WonderStatus;

void UIModalMiniWonder::Awake() {
    _infoButton->SetButtonActions([this] {
        using enum EventDoors::HowItWorks;
        if (const auto *wonder = Record<WonderCacheResource>())
            EventDoors::OpenHowItWorks(wonder->IsNormalMiniWonder() ? NormalMiniWonder
                                       : wonder->IsAvABuilding()    ? AvABuilding
                                                                    : SuperMiniWonder,
                                       wonder->GetName());
    });
}

void UIModalMiniWonder::OnShow() {
    Set();
    if (const auto *wonder = Record<WonderCacheResource>())
        RequestManager::LogMetric("openWonderModal",
                                  {{"wonderId", wonder->TypeId},
                                   {"kingdom", Game::m_Kingdoms.GetDisplayKingdomId(
                                                   Game::m_Kingdoms.GetRealKingdomId(wonder->GridPosition))}});
}

void UIModalMiniWonder::Set() {
    const auto *wonder = Record<WonderCacheResource>();
    if (!wonder) return Close();
    const WorldTile &tile = *tile_;
    const QString name = wonder->GetName();
    _head->Set(tile, name);
    _head->SetBookmark(name, Bookmark::AvatarType::Favorites, false);
    const QString alliance = WithAcronym(wonder->AllianceAcronym, wonder->AllianceName);
    _wonderOwner->setText(
        !wonder->KingId ? Texts::WonderNotOccupied().replace("{BUILDING_NAME}", name)
        : wonder->IsAvABuilding() && wonder->KingId == Game::m_User->Id
            ? Texts::Owner() + ": " + Utils::Isolated(wonder->KingName)
            : Texts::OccupiedBy().replace("{OCCUPIER_NAME}", alliance.isEmpty() ? wonder->KingName : alliance));
    SetStatus(*wonder);
    SetBenefits(tile, *wonder);
    WonderActions::ShowActions(*_scoutButton, *_rallyButton, *_attackButton, *_reinforceButton, tile);
}

void UIModalMiniWonder::SetStatus(const WonderCacheResource &wonder) {
    const bool isContested = wonder.Status == Status::Contested;
    if (isContested && (wonder.IsAvABuilding() || !wonder.ExpireAt))
        return _wonderStatusTimer->Stop(
            wonder.IsAvABuilding() && wonder.KingId
                ? Texts::AvaBuildingPopupStatusOccupied()
                : Texts::WonderStatusContestedNoTimer().replace("{BUILDING_NAME}", wonder.GetName()));
    const QString text = isContested                          ? Texts::MiniWonderContestedTimeLeft()
                         : wonder.Status == Status::Protected ? Texts::MiniWonderProtectedTimeLeft()
                                                              : Texts::AvaBuildingPopupStatusPreparingForOccupation();
    if (!wonder.ExpireAt) return _wonderStatusTimer->Stop();
    _wonderStatusTimer->CountTo(
        *wonder.ExpireAt, [this] { _wonderStatusTimer->Stop(); },
        [text](int seconds) { return QString(text).replace("{TIME_LEFT}", Utils::FormatTime(seconds)); });
}

std::int64_t UIModalMiniWonder::WholePoints(float points) {
    QString digits = QString::number(double{points}, 'g', 7);
    if (digits.contains('e')) return std::llround(double{points});
    return digits.remove('.').toLongLong();
}

void UIModalMiniWonder::SetAvABonuses(GridPosition place, AvABuildingType type) {
    const AvAGameEvent *battle = Game::AvAEventAt(place);
    const AvABuilding *building = battle ? battle->Buildings.Find(type) : nullptr;
    if (!building) return;
    for (const std::vector<AvABenefit> &some :
         {PointsOf(battle->AvABuildingRequirements.Get(type)), BonusesOf(*building), TeleportsOf(*building)})
        for (const AvABenefit &benefit : some) benefits_.push_back({benefit.Name, benefit.Value});
}

void UIModalMiniWonder::SetBenefits(const WorldTile &tile, const WonderCacheResource &wonder) {
    benefits_.clear();
    if (wonder.IsAvABuilding()) SetAvABonuses(tile.Coordinates, static_cast<AvABuildingType>(wonder.TypeId));
    const auto definition = std::ranges::find(Game::Wonders, wonder.TypeId, &::Wonder::TypeId);
    if (!wonder.IsAvABuilding() && definition != Game::Wonders.end())
        for (const auto &[type, value] : definition->Bonuses) {
            benefits_.push_back({{}, {}, type, static_cast<float>(value)});
            break; // only the first, which is the wonder's main bonus
        }
    const GameEvent *event =
        GetKingdomType(tile.Coordinates) != KingdomType::Super ? nullptr : Game::FindEvent([](const GameEvent &known) {
            return known.GameEventScope == GameEvent::EventScope::SuperWonder
                   && known.State() == GameEvent::EventState::Active;
        });
    if (const float *points = event ? event->Requirements.Find("protectMiniWonder") : nullptr)
        benefits_.push_back(
            {Texts::MiniWondersPopupHoldSuperWonder(), Utils::FormatNumber(WholePoints(*points)) + Texts::PerMinute()});
    _layoutGroup->Fill<UIComponentDynamicValuesRow>(benefits_.size(), [this](UIComponentDynamicValuesRow &row, int i) {
        const Benefit &benefit = benefits_[static_cast<std::size_t>(i)];
        if (benefit.bonusType)
            row.SetForBonus(benefit.bonusType, benefit.bonus);
        else
            row.SetForGreenText(benefit.name, benefit.value);
    });
}

#include "moc_UIModalMiniWonder.cpp"
