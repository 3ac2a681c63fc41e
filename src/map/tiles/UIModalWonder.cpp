#include "map/tiles/UIModalWonder.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/wonders/UIWindowWonderInfo.h"
#include "marches/MarchDoors.h"
#include "marches/MarchRefusal.h"
#include "marches/MilitaryManager.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;
using Status = WonderCacheResource::WonderStatus;

namespace WonderActions {

bool IsOwnedByAlliance(const WonderCacheResource &wonder) {
    return wonder.KingId && wonder.AllianceID && wonder.AllianceID == Game::m_User->AllianceId;
}

bool IsOpen(const WorldTile &tile, const WonderCacheResource &wonder) {
    return Game::m_Kingdoms.GetRealKingdomId(QPointF(tile.Coordinates)) == Game::m_User->KingdomId
           && wonder.Status != Status::Protected;
}

void BindActions(Button &scout, Button &rally, Button &attack, Button &reinforce, std::function<void()> tellWhyNot) {
    const auto bind = [&tellWhyNot](Button &button, void (*send)()) {
        button.SetButtonActions(send, [send, tellWhyNot] {
            const WorldTile &tile = *GameManager::activeKingdomTile;
            const auto *wonder = RecordOf<WonderCacheResource>(tile);
            wonder &&IsOpen(tile, *wonder) ? send() : tellWhyNot();
        });
    };
    bind(scout, MilitaryManager::StartScout);
    bind(attack, [] { MilitaryManager::ShowAttackWindow(March::Type::Attack); });
    bind(rally, MilitaryManager::ShowRallyWindow);
    reinforce.SetButtonActions(MarchDoors::OpenWonderReinforcements);
}

void ShowActions(Button &scout, Button &rally, Button &attack, Button &reinforce, const WonderCacheResource &wonder) {
    const bool isOurs = IsOwnedByAlliance(wonder), isOpen = IsOpen(*GameManager::activeKingdomTile, wonder);
    using March::Type;
    reinforce.setVisible(isOurs);
    for (const auto &[button, type] :
         {std::pair(&scout, Type::Scout), {&attack, Type::Attack}, {&rally, Type::RallyStart}}) {
        button->setVisible(!isOurs);
        button->setDimmed(!isOpen || !March::IsAllowed(type));
    }
}

} // namespace WonderActions

static void TellWhyNot() {
    const WorldTile &tile = *GameManager::activeKingdomTile;
    const auto *wonder = RecordOf<WonderCacheResource>(tile);
    if (!wonder) return;
    if (GetKingdomType(tile.Coordinates) == KingdomType::AvA)
        UINotification::Show(Texts::Warning(), Texts::AvaTeleportNotOpenNotificationText(), "_empty");
    else if (wonder->Status == Status::Protected)
        UINotification::Show(Texts::CantScoutUserHasShieldTitle() + "*", Texts::CantAttackUserHasShieldDescription(),
                             "error_icon");
    else
        UINotification::Show(Texts::Warning(),
                             Texts::ErrorWonderMarchProtected().replace("{BUILDING_NAME}", wonder->GetName()),
                             "_empty");
}

void UIModalWonder::Awake() {
    WonderActions::BindActions(*_scout, *_rally, *_attack, *_reinforce, TellWhyNot);
    _open->SetButtonActions([] { UIWindowWonderInfo::Open(UIWindowWonderInfo::ViewType::WonderInfo); });
    _infoButton->SetButtonActions([] { ScreenManager::Instance()->OpenScreen("Modal - Wonder Information"); });
}

void UIModalWonder::OnEnable() {
    TilePanel::OnEnable();
    const WorldTile &tile = *GameManager::activeKingdomTile;
    if (const auto *wonder = RecordOf<WonderCacheResource>(tile))
        RequestManager::LogMetric("openWonderModal",
                                  {{"wonderId", wonder->TypeId},
                                   {"kingdom", Game::m_Kingdoms.GetDisplayKingdomId(
                                                   Game::m_Kingdoms.GetRealKingdomId(QPointF(tile.Coordinates)))}});
}

void UIModalWonder::Show(const WorldTile &tile) {
    const auto *wonder = RecordOf<WonderCacheResource>(tile);
    if (!wonder) return;
    const QString name = wonder->GetName();
    const bool isSuper = wonder->IsSuperWonder();
    Game::Places.ActiveTileSuperWonder = isSuper;
    _head->Set(tile, name);
    _open->setText(isSuper ? Texts::SuperWonderWonderEnterButton() : Texts::WonderEnterButton());
    const QString king = isSuper ? Texts::SuperWonderWonderKing() : Texts::WonderKing();
    _owner->setText(wonder->KingId ? QString(king).replace("{NAME}", wonder->KingName) + "\n"
                                         + Texts::WonderAlliance().replace(
                                             "{NAME}", WithAcronym(wonder->AllianceAcronym, wonder->AllianceName))
                                   : Texts::WonderNotOccupied().replace("{BUILDING_NAME}", name));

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
    WonderActions::ShowActions(*_scout, *_rally, *_attack, *_reinforce, *wonder);
    if ((isProtected || (isContested && wonder->ExpireAt))
        && wonder->ExpireAt.value_or(DateTime()) <= Game::ServerNow())
        HideActions();
}

// The servers will tell what comes next.
void UIModalWonder::HideActions() {
    for (Button *button : {_scout, _rally, _attack, _reinforce}) button->setVisible(false);
}

#include "moc_UIModalWonder.cpp"
