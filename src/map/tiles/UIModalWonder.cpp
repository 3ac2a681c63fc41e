#include "map/tiles/UIModalWonder.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/TileScreen.h"
#include "map/wonders/UIWindowWonderInfo.h"
#include "marches/MarchDoors.h"
#include "marches/MarchRefusal.h"
#include "marches/MilitaryManager.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"

namespace Texts = ScriptLocalization;
using Status = WonderCacheResource::WonderStatus;

void WonderActions::ShowActions(Button &scout, Button &rally, Button &attack, Button &reinforce,
                                const WorldTile &tile) {
    const bool isOurs = tile.As<WonderCacheResource>()->IsHeldByAllies();
    reinforce.setVisible(isOurs);
    reinforce.SetButtonActions([tile] { MarchDoors::OpenWonderReinforcements(tile); });
    const auto show = [&](Button &button, March::Type type, std::function<void()> send) {
        button.setVisible(!isOurs);
        button.setDimmed(!March::IsAllowed(type, tile));
        button.SetButtonActions(send, send);
    };
    show(scout, March::Type::Scout, [tile] { MilitaryManager::StartScout(tile); });
    show(attack, March::Type::Attack, [tile] { MilitaryManager::ShowAttackWindow(March::Type::Attack, tile); });
    show(rally, March::Type::RallyStart, [tile] { MilitaryManager::ShowRallyWindow(tile); });
}

void UIModalWonder::Awake() {
    _open->SetButtonActions([this] { UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::WonderInfo, Tile()); });
    _infoButton->SetButtonActions([this] { TileScreen::Open("Modal - Wonder Information", Tile()); });
}

void UIModalWonder::OnEnable() {
    TilePanel::OnEnable();
    const WorldTile &tile = Tile();
    if (const auto *wonder = tile.As<WonderCacheResource>())
        RequestManager::LogMetric(
            "openWonderModal",
            {{"wonderId", wonder->TypeId},
             {"kingdom", Game::m_Kingdoms.GetDisplayKingdomId(Game::m_Kingdoms.GetRealKingdomId(tile.Coordinates))}});
}

void UIModalWonder::Show(const WorldTile &tile) {
    const auto *wonder = tile.As<WonderCacheResource>();
    if (!wonder) return;
    const QString name = wonder->GetName();
    const bool isSuper = wonder->IsSuperWonder();
    _head->Set(tile, name);
    _open->setText(isSuper ? Texts::SuperWonderWonderEnterButton() : Texts::WonderEnterButton());
    const QString king = isSuper ? Texts::SuperWonderWonderKing() : Texts::WonderKing();
    const QString alliance = WithAcronym(wonder->AllianceAcronym, wonder->AllianceName);
    _owner->setText(
        !wonder->KingId
            ? Texts::WonderNotOccupied().replace("{BUILDING_NAME}", name)
            : QString(king).replace("{NAME}", wonder->KingName)
                  + (alliance.isEmpty() ? QString() : "\n" + Texts::WonderAlliance().replace("{NAME}", alliance)));

    const bool isContested = wonder->Status == Status::Contested, isProtected = wonder->Status == Status::Protected;
    if (isContested && !wonder->ExpireAt)
        _status->Stop(Texts::WonderStatusContestedNoTimer().replace("{BUILDING_NAME}", name));
    else if ((isContested || isProtected) && wonder->ExpireAt)
        _status->CountTo(
            *wonder->ExpireAt, [this] { HideActions(); },
            [name, isContested](int seconds) {
                return (isContested ? Texts::WonderStatusContested() : Texts::WonderStatusProtected())
                           .replace("{BUILDING_NAME}", name)
                       + " " + Utils::FormatTime(seconds);
            });
    else
        _status->Stop();
    WonderActions::ShowActions(*_scout, *_rally, *_attack, *_reinforce, tile);
    if ((isProtected || (isContested && wonder->ExpireAt))
        && wonder->ExpireAt.value_or(DateTime()) <= Game::ServerNow())
        HideActions();
}

// Until the servers push the wonder's next status.
void UIModalWonder::HideActions() {
    _status->Stop();
    for (Button *button : {_scout, _rally, _attack, _reinforce}) button->setVisible(false);
}

#include "moc_UIModalWonder.cpp"
