#include "map/tiles/UIModalMonster.h"
#include "alliances/AllianceDefinitions.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "core/utils/Extensions.h"
#include "events/EventDoors.h"
#include "events/KingdomEvents.h"
#include "events/shop/ShopEvent.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDoors.h"
#include "map/Monsters.h"
#include "map/places/UISearchMapPopup.h"
#include "marches/MarchRefusal.h"
#include "marches/MilitaryManager.h"
#include "marches/selection/MarchPlan.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

void UIModalMonster::Show(const WorldTile &tile) {
    rewards_.Clear();
    rewards_.Add(Texts::XPResource(), "xp_l");
    rewards_.Add(Texts::Resources(), "resource_pack_l");
    rewards_.Add(Texts::SpeedUp(), "speedup_l");
    _expireIn->Stop();
    _infoLabel->setTone(Label::SoftInk);
    const bool isHere = Game::m_Kingdoms.GetRealKingdomId(tile.Coordinates)
                        == Game::m_Kingdoms.GetRealKingdomId(Game::m_User->GridPosition());
    const bool isSuper = GetKingdomType(tile.Coordinates) == KingdomType::Super;
    if (const auto *fort = tile.As<MonsterFortCacheResource>()) {
        const bool isGuardian = fort->Type == FortDetails::Type::Guardian;
        _head->Set(tile, isGuardian ? fort->Name()
                                    : Texts::FortLevelTitlePopUp()
                                          .replace("{FORT}", fort->Name())
                                          .replace("{LEVEL}", QString::number(fort->Level)));
        _head->SetFigure(
            MonsterFortCacheResource::GetFortUISpriteName(fort->Type, fort->Level, GameManager::EventTheme));
        ShowFort(*fort, isHere, isSuper);
    } else if (const auto *monster = tile.As<MonsterCacheResource>()) {
        _head->Set(tile, Texts::MonsterLevelTitlePopUp()
                             .replace("{MONSTER}", monster->Name())
                             .replace("{LEVEL}", QString::number(monster->Level)));
        _head->SetFigure(Game::Monsters.FigureOf(*monster));
        ShowMonster(*monster, isHere);
    }
    rewards_.Fill(*_rewards);
}

static void ShowEventEnded() { UINotification::ShowFailure(Texts::Warning(), Texts::SuperWonderEventEndedError()); }

void UIModalMonster::ShowMonster(const MonsterCacheResource &monster, bool isHere) {
    const bool isSuper = monster.MonsterKingdomType == KingdomsHandler::MonsterKingdomType::Super;
    const MonsterHandler &table = Game::Monsters.Of(monster.MonsterKingdomType);
    const QString name = MonsterCacheResource::EventMonsterName(isSuper);
    const int reached = table.LastKilledMonsterLevel + 1;
    _description->setText(Texts::ChanceToGetItemsDynamic().replace("{MONSTER}", name));
    _lootHeader->setVisible(false);
    // In other kingdoms the player can't attack at any level.
    const bool isTooStrong = isHere && monster.Level > reached;
    _infoLabel->setText(isTooStrong ? Texts::MonsterLevelNotReachedDynamic()
                                          .replace("{MONSTER}", name)
                                          .replace("{LEVEL}", QString::number(reached))
                                    : QString());
    _infoButton->setVisible(false);
    if (isTooStrong) {
        _actionButton->setText(Texts::SearchMapButton());
        _actionButton->setIcon("map_search");
        _actionButton->setDimmed(false);
        _actionButton->SetButtonActions([this, reached] {
            BaseScreen::CloseAround(*this);
            MapDoors::OpenSearch(MapCacheResource::ResourceType::Monster, reached);
        });
    } else {
        const std::function<void()> attack = [this] {
            MilitaryManager::ShowAttackWindow(March::Type::AttackMonster, Tile());
        };
        _actionButton->setText(Texts::Attack());
        _actionButton->setIcon("attack_icon");
        _actionButton->setDimmed(!isHere || !March::IsAllowed(March::Type::AttackMonster, Tile()));
        _actionButton->SetButtonActions(attack, isHere ? attack : ShowWrongKingdom);
    }

    if (!isSuper) AddPiggyBankCoin();
    for (const int id : table.GetRewardsForLevel(monster.Level)) rewards_.AddItem(id);
    AddEventPossiblePrizes(LootOrigin::KillMonster);
}

void UIModalMonster::ShowFort(const MonsterFortCacheResource &fort, bool isHere, bool isSuper) {
    using Type = FortDetails::Type;
    const bool isOpen = isHere && (!isSuper || SuperWonderGameEvent::IsActive());
    const FortLevelDetails &details = Game::Forts.GetFortLevelDetails(static_cast<int>(fort.Type), fort.Level);
    _description->setText(fort.Type == Type::FortsAssaultGeneric ? Texts::FortsAssaultGenericPopupDescription()
                          : fort.Type == Type::FortsAssaultHalloween
                              ? Texts::FortsAssaultHalloweenPopupDescription()
                              : Texts::MonsterFortPopupDescriptionDynamic().replace("{MONSTER_FORT}", fort.Name()));
    _lootHeader->setVisible(true);
    QString advice = MonsterFortCacheResource::GetFortAdvice(fort.Type, fort.Level);
    if (const int room = March::RallySize(); details.RecommendedTroops.Amount > room) {
        advice += "\n" + Texts::RallyCapacity() + ": " + Utils::FormatNumber(room);
        _infoLabel->setTone(Label::Missing);
    }
    _infoLabel->setText(advice);
    _infoButton->setVisible(fort.Type == Type::Guardian);
    _infoButton->SetButtonActions([] { EventDoors::OpenHowItWorks(EventDoors::HowItWorks::Monster); });
    _actionButton->setText(Texts::Rally());
    _actionButton->setIcon("rally_icon");
    _actionButton->setDimmed(!isOpen || !March::IsAllowed(March::Type::RallyFortStart, Tile()));
    const std::function<void()> rally = [this] { MilitaryManager::ShowRallyFortWindow(Tile()); };
    _actionButton->SetButtonActions(rally, isOpen ? rally : isHere ? ShowEventEnded : ShowWrongKingdom);
    if (fort.HasExpireTimer() && fort.ExpireAt) {
        const auto showExpired = [this] {
            BaseScreen::CloseAround(*this);
            UINotification::ShowFailure(Texts::FortExpiredErrorTitle(), Texts::FortExpiredErrorText());
        };
        if (fort.GetRemainingTime() < 1) return showExpired();
        _expireIn->CountTo(*fort.ExpireAt, showExpired,
                           [](int seconds) { return Texts::ExpiresIn() + ": " + Utils::FormatTime(seconds); });
    }

    for (const auto &[type, gift] : Game::AllianceGifts)
        if (static_cast<int>(gift.Level) == details.AllianceGiftLevel) {
            rewards_.Add(Texts::AllianceGift(), gift.Icon);
            break;
        }
    for (const int id : details.Rewards) rewards_.AddItem(id);
    AddEventPossiblePrizes(LootOrigin::KillMonsterFort);
    if (fort.Type == Type::Guardian && details.MonumentId)
        rewards_.Add(ResourcesTypes::GetMonumentName(details.MonumentId),
                     ResourcesTypes::GetMonumentSprite(details.MonumentId));
    else if (!isSuper)
        AddPiggyBankCoin();
}

void UIModalMonster::AddPiggyBankCoin() {
    const GameEvent *bank = Game::FindEvent([](const GameEvent &event) {
        return event.Is(EventType::PiggyBank) && event.State() == GameEvent::EventState::Active;
    });
    if (bank) rewards_.Add(SeasonText("PiggyBank", bank->EventTheme, "CoinName"), "piggy_coin");
}

void UIModalMonster::AddEventPossiblePrizes(LootOrigin origin) {
    const DateTime now = Game::ServerNow();
    std::vector<int> items;
    for (const GameEvent &event : Game::m_GameEvents) {
        const bool isOfForts = event.Is(EventType::SpecialFort); // forts already list the rewards of these events
        if (event.StartDate <= now && now <= event.FinishDate && now <= event.ClaimByDate
            && !(isOfForts && origin == LootOrigin::KillMonsterFort))
            Extensions::AddUnique(items, event.GetActionBasedPossibleLoot(origin));
    }
    // Tokens for the shops of running events can drop anywhere.
    for (const ShopEvent &event : Game::ShopEvents)
        if (event.StartDate <= now && now < event.FinishDate && now < event.CollectFinishDate)
            Extensions::AddUnique(items, event.TokenIDs);
    for (const int id : items) rewards_.AddItem(id);
}

#include "moc_UIModalMonster.cpp"
