#include "map/tiles/UIModalGather.h"
#include "alliances/AllianceDoors.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/Bonuses.h"
#include "core/ServerClock.h"
#include "events/EventDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapRequests.h"
#include "marches/MarchCommands.h"
#include "marches/MarchRefusal.h"
#include "marches/MarchRequests.h"
#include "marches/MilitaryManager.h"
#include "marches/OwnMarches.h"
#include "marches/own/GatheredLoad.h"
#include "marches/selection/MarchPlan.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/BaseScreen.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;
using Kind = MapCacheResource::ResourceType;

void UIModalGather::Awake() {
    const std::function<void()> attack = [this] { MilitaryManager::ShowAttackWindow(March::Type::Attack, Tile()); },
                                scout = [this] { MilitaryManager::StartScout(Tile()); };
    _attack->SetButtonActions(attack, attack);
    _scout->SetButtonActions(scout, scout);
    _occupy->SetButtonActions([this] { OccupyTile(); });
    _recall->SetButtonActions([this] {
        for (const PlayerGathering &own : Game::Marches.Gatherings)
            if (own.Place == Tile().Coordinates)
                Ask(_recall, RequestManager::StartGatheringRecall(own.Id),
                    [screens = OpenScreens()](Node) { screens.Close(); });
    });
    _info->SetButtonActions([] { EventDoors::OpenHowItWorks(EventDoors::HowItWorks::MonumentGather); });
    _enter->SetButtonActions([this] { AllianceDoors::OpenResourceCenter(Tile()); });
}

void UIModalGather::OccupyTile() {
    if (_viewType == ViewType::Monument)
        GameManager::ShowSelectMarchForMonumentGathering(Tile(), _monumentConfig->NeededLoad, expireAt_);
    else
        GameManager::ShowSelectMarchTroopsWindowUIButton(
            _viewType == ViewType::AvA ? March::Type::Attack : March::Type::Gather, Tile());
}

void UIModalGather::Show(const WorldTile &tile) {
    timer_.Stop();
    if (!tile.cacheResource) return;
    const auto *center = tile.As<ResourceCenterCacheResource>();
    const auto *gathering = tile.As<GatheringCacheResource>();
    const auto *point = tile.As<GatherPointCacheResource>();
    const Kind resource = tile.cacheResource->MapResourceType();
    _viewType = center                                         ? ViewType::ResourceCenter
                : resource == Kind::Monument                   ? ViewType::Monument
                : tile.TileSpriteType == TileSpriteType::Wagon ? ViewType::AvA
                                                               : ViewType::Resource;
    expireAt_ = center ? center->ExpireAt : gathering ? gathering->ExpireAt : point ? point->ExpireAt : 0;
    const bool isMonument = _viewType == ViewType::Monument;
    _monumentConfig = isMonument ? Game::ResourceTilesConfig.Find(tile.cacheResource->MapResourceId, 1) : nullptr;
    if (isMonument && !_monumentConfig) return BaseScreen::CloseAround(*this);

    SetTexts(tile);
    _eventPointsStatus->setVisible(isMonument);
    const bool isNew = std::exchange(shown_, tile.cacheResource) != tile.cacheResource;
    if (isMonument && isNew) AskMonument(gathering ? gathering->MonumentId : point ? point->MonumentId : 0);

    const bool hasExpiry = isMonument || center;
    const bool isOver = expireAt_ > 0 && Utils::GetRemainingTime(expireAt_) < 1;
    _expireTimer->Stop(hasExpiry && isOver ? Texts::ExpiredAllianceGift() : QString());
    if (hasExpiry && expireAt_ > 0 && !isOver)
        _expireTimer->CountTo(
            Utils::FromUnixTime(expireAt_), [this] { BaseScreen::CloseAround(*this); },
            [](int seconds) { return Texts::ExpiresIn() + ": " + Utils::FormatTime(seconds); });

    _quantity->setVisible(!isMonument);
    // While somebody gathers, this is what they will still take, not all that is left.
    _quantity->SetName(center      ? Texts::ResourcePointReserves()
                       : gathering ? Texts::GatheringLeft()
                                   : Texts::ResourceQuantity());
    if (center)
        SetQuantity(center->GetQuantity());
    else if (point)
        SetQuantity(point->ResourceQuantity);
    else if (const auto *wagon = tile.As<WagonCacheResource>())
        SetQuantity(wagon->Points);
    _slider->setVisible(Game::Marches.FindGathering(tile.Coordinates, center != nullptr));
    _goldSlider->setVisible(_slider->isVisible() && !center && resource == Kind::GoldKvK);
    SetButtons(tile);
    if (!center && !gathering) return;
    timer_ = FrameLoop::Ticker(1, [this] { UpdateTimer(); });
    UpdateTimer();
}

void UIModalGather::SetTexts(const WorldTile &tile) {
    const MapCacheResource &record = *tile.cacheResource;
    const auto *center = tile.As<ResourceCenterCacheResource>();
    const auto *gathering = tile.As<GatheringCacheResource>();
    const KingdomType kingdom = GetKingdomType(tile.Coordinates);
    QString name = tile.GetTileDisplayLocalizedNameString();
    if (center) name.replace("{RESOURCE_BUILDING_NAME}", ResourcesTypes::names(center->ResourceId));
    const bool hasLevel = _viewType != ViewType::Monument && record.Level > 0;
    _head->Set(tile, hasLevel ? QString("%1 - %2 %3").arg(name, Texts::Level()).arg(record.Level) : name);
    _head->SetBookmark(record.OwnerName.isEmpty() ? name : record.OwnerName, Bookmark::AvatarType::Favorites, false);

    const TileBonus *bonus = Game::ResourceTilesConfig.Find(static_cast<int>(record.MapResourceType()), record.Level);
    if (center) {
        _description->setText(Texts::ResourcePointInfo());
    } else if (kingdom == KingdomType::Super && bonus && bonus->MaxItems > 0) {
        const int least = bonus->MinItems, most = bonus->MaxItems;
        const QString items = least < most ? QString("%1–%2").arg(least).arg(most) : QString::number(most);
        _description->setText(Texts::SuperWonderGatherModalInfo().replace("{ITEMS}", items));
    } else if (kingdom == KingdomType::AvA)
        _description->setText(Texts::AvaBlacksmithWagonInfoPopupText1());
    else if (_viewType == ViewType::Monument)
        _description->setText(Texts::MonumentDescription().replace("{REQUIRED_TROOP_LOAD}",
                                                                   Utils::FormatNumber(_monumentConfig->NeededLoad)));
    else
        _description->setText(record.MapResourceType() == Kind::GoldKvK ? Texts::GoldGatherModalInfo()
                                                                        : Texts::GatherModalInfo());

    _owner->SetName(Texts::Owner());
    if (gathering)
        _owner->Set(WithAcronym(gathering->UserAllianceAcronym, gathering->OwnerName),
                    tile.Gatherer == WorldTile::GathererSide::Enemy ? Label::Missing : Label::Ready);
    else
        _owner->Set(center ? center->OwnerName : Texts::Unoccupied());
    _totalLoad->setVisible(!gathering && (_viewType == ViewType::Resource || _viewType == ViewType::Monument));
    _totalLoad->SetName(Texts::TroopLoadKey());
    _totalLoad->Set(Utils::FormatNumber(March::LargestLoad(record.MapResourceId)));
    _resourceCenterGatherers->setVisible(center);
    _resourceCenterGatherers->SetName(Texts::Gathering());
    if (center) _resourceCenterGatherers->Set(Utils::FormatNumber(center->Gatherers));
    _bonus->setVisible(_monumentConfig);
    if (_monumentConfig)
        _bonus->SetForBonus(_monumentConfig->BoostText(),
                            Bonuses::GetBonusImageDetails(_monumentConfig->BonusType).value_or(QString()));

    rewards_.Clear();
    if (kingdom == KingdomType::Super && bonus)
        for (const int id : bonus->ItemsIds) rewards_.AddItem(id);
    rewards_.Fill(*_itemCells);
    _items->setVisible(_itemCells->RowCount() > 0);
}

void UIModalGather::AskMonument(std::uint64_t id) {
    _eventPointsStatus->Set(QString());
    _note->SetEmpty(true);
    _note->Ask([id] { return RequestManager::RequestMonumentStatus(id); },
               [this](Node answer) {
                   const Node isGathered = answer["gathered"];
                   if (isGathered) _eventPointsStatus->Set(ConvertJson::ToBoolean(isGathered), false);
                   return bool(isGathered);
               });
}

void UIModalGather::SetButtons(const WorldTile &tile) {
    const auto &user = *Game::m_User;
    const auto *center = tile.As<ResourceCenterCacheResource>();
    const auto *gathering = tile.As<GatheringCacheResource>();
    const MapCacheResource &record = *tile.cacheResource;
    const int kingdom = Game::m_Kingdoms.GetRealKingdomId(tile.Coordinates);
    const bool isOwn = gathering && gathering->OwnerID == user.Id;
    const bool isEnemy = gathering && !isOwn && (!user.IsInAlliance() || gathering->UserAllianceId != user.AllianceId);
    const bool isAttackable =
        std::ranges::find(Game::AttackableTilesLevels, std::pair(record.MapResourceType(), record.Level))
        != Game::AttackableTilesLevels.end();
    const bool isWagon = _viewType == ViewType::AvA;
    const bool isForeignGold = record.MapResourceType() == Kind::GoldKvK && kingdom != user.MyOrOriginalRealKingdom();
    _occupy->setVisible(!center && !gathering && kingdom == user.KingdomId && (isWagon || !isForeignGold));
    _attack->setVisible(!center && isEnemy && (isWagon ? kingdom == user.KingdomId : isAttackable));
    _scout->setVisible(isEnemy && isAttackable);
    _recall->setVisible(isOwn);
    WaitTogether(QString("gatherers at %1 %2").arg(tile.Coordinates.x).arg(tile.Coordinates.y), {_recall});
    _enter->setVisible(center && center->AllianceID == user.AllianceId && user.IsInAlliance());
    _info->setVisible(_viewType == ViewType::Monument);
    _injuredTroopsWarning->setVisible(isAttackable);
    const bool isOpen = !isWagon || (Game::AvAEvent && Game::AvAEvent->CurrentStage() == AvAGameEvent::Stage::Battle);
    for (Button *button : {_occupy, _attack}) button->setEnabled(isOpen);
    _occupy->setDimmed(!isOpen);
    _attack->setDimmed(!isOpen || !March::IsAllowed(March::Type::Attack, tile));
    _scout->setDimmed(!March::IsAllowed(March::Type::Scout, tile));
}

void UIModalGather::SetQuantity(std::int64_t amount) {
    _quantity->Set(Utils::FormatNumber(std::max<std::int64_t>(0, amount)));
}

// Called every second for a resource center, and while somebody gathers here.
void UIModalGather::UpdateTimer() {
    const WorldTile &tile = Tile();
    const auto *center = tile.As<ResourceCenterCacheResource>();
    const auto *gathering = tile.As<GatheringCacheResource>();
    const PlayerGathering *own = Game::Marches.FindGathering(tile.Coordinates, center != nullptr);
    const std::int64_t carried = own ? GatheredLoad(*own) : 0;
    if (center) SetQuantity(center->GetQuantity());
    if (gathering) {
        const TimeSpan duration = Game::ServerNow() - gathering->StartTime;
        const double gathered = Game::GetGathered(duration, double{gathering->Speed}, _viewType == ViewType::AvA);
        const std::int64_t left =
            own ? own->TotalAmount - carried : gathering->TotalAmount - static_cast<std::int64_t>(gathered);
        SetQuantity(left);
        if (left < 1 && _viewType != ViewType::Monument) return BaseScreen::CloseAround(*this);
    }
    _slider->setVisible(own);
    if (!own) return _goldSlider->setVisible(false);
    const std::int64_t most = center ? std::min<std::int64_t>(own->TotalAmount, center->AmountLeft) : own->TotalAmount;
    const double part = most > 0 ? std::min(1., static_cast<double>(carried) / static_cast<double>(most)) : 0;
    _slider->setText(Utils::FormatOutOf(std::min(carried, most), most));
    _slider->setFillAmount(part);
    // Gold comes in whole coins; this is the progress of the next one.
    const double period = own->Speed > 0 ? std::floor(1 / double{own->Speed}) : 0;
    const double elapsed = ToSeconds(FrameLoop::UtcNow() - own->StartTime);
    _goldSlider->setFillAmount(part < 1 && period >= 1 ? std::fmod(elapsed, period) / period : 1);
}

#include "moc_UIModalGather.cpp"
