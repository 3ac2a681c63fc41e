#include "marches/trade/UIModalSendResources.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapDefinitions.h"
#include "map/MapObjects.h"
#include "marches/MarchCommands.h"
#include "marches/MarchDoors.h"
#include "marches/MarchRefusal.h"
#include "marches/MarchWay.h"
#include "platform/Numbers.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Send Resources", "Client/Marches/UIModalSendResources.qml");

void UIComponentResourceSlider::Awake() {
    connect(_slider, &AmountControl::valueChanged, this, [this](int amount) {
        if (!isShowing_ && onChanged_) onChanged_(amount);
    });
}

void UIComponentResourceSlider::Show(int resourceType, std::int64_t owned, int amount, int maximum,
                                     std::function<void(int)> onChanged) {
    isShowing_ = true;
    onChanged_ = std::move(onChanged);
    _icon->setSprite(ResourcesTypes::stringId[static_cast<std::size_t>(resourceType)]);
    _title->setText(ResourcesTypes::names(resourceType));
    _owned->setText(Utils::FormatNumber(owned));
    _slider->SetRange(0, maximum);
    _slider->SetValue(amount);
    setEnabled(maximum > 0);
    isShowing_ = false;
}

void MarchDoors::SendResources(const AllianceMember &member) {
    if (member.RealK != Game::m_User->KingdomId)
        return UINotification::ShowFailure(Texts::ActionNotCompleted(), Texts::SendResourcesErrorNotSameKingdom());
    ScreenManager::Instance()->OpenScreen<UIModalSendResources>(
        "Modal - Send Resources", [member](UIModalSendResources &modal) { modal.Set(member); });
}

void UIModalSendResources::Awake() {
    _actionButton->SetButtonActions([this] { StartMarch(); });
}

void UIModalSendResources::Set(const AllianceMember &member) {
    _allianceMember = member;
    _finishCoordinates =
        Game::m_Kingdoms.GetGridPositionFromRealKingdom({member.DisplayX, member.DisplayY}, member.RealK);
}

// Whether an ally's city still stands there, as far as the map shows that place.
static bool IsAllyAt(int userId, GridPosition place) {
    using namespace CellSubscriptionManager;
    if (!Game::m_User->IsInAlliance()) return false;
    const MapRecord record = GetMapCachedResourceForGridPosition(place);
    const auto *city = dynamic_cast<const CastleCacheResource *>(record.get());
    return city ? city->OwnerID == userId && city->AllianceID == Game::m_User->AllianceId
                : !IsLoaded(GridToCell(place));
}

void UIModalSendResources::OnShow() {
    load_ = {};
    const auto checkReceiver = [this] {
        if (IsAllyAt(_allianceMember.UserId, _finishCoordinates)) return;
        Close(); // or the resources would go to an empty place or a stranger
        March::ShowTargetChanged();
    };
    WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this, checkReceiver](QPoint cell) {
        if (cell == CellSubscriptionManager::GridToCell(_finishCoordinates)) checkReceiver();
    }));
    KeepFresh(checkReceiver, GameManager::OnRefreshUser);
    KeepFresh([this] { ShowTerms(); }, GameManager::OnRefreshCity, GameManager::OnRefreshUser,
              GameManager::UpdateBonuses);
    WhileActive([this] { ShowLoad(); }, GameManager::UpdateResources);
}

void UIModalSendResources::ShowTerms() {
    const float speed = Game::m_Bonuses.GetMarchRealSpeed(Game::m_TradeMarchBaseSpeed, true, March::Type::Trade);
    _marchDuration = March::GetMarchTotalTimePreview(Game::m_User->GridPosition(), _finishCoordinates, speed);
    // There is no tax in the super kingdom.
    const bool isFree = Game::m_User->DisplayKingdomId() == Game::SuperKingdom.DisplayKingdomID;
    const float tax = isFree ? 0 : Game::City.m_MarketplaceTax;
    TradeLoad load(Game::City.m_MarketplaceCapacity, tax);
    for (int type = 1; type <= TradeLoad::kinds; ++type) load.Set(type, load_.Amount(type));
    load_ = load;
    QString receiver = Utils::Isolated(_allianceMember.Name);
    if (Game::m_User->AllianceRank > 2)
        receiver += "\n" + Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(_finishCoordinates);
    _receiver->setText(Texts::SendingResourceTo() + " " + receiver);
    _duration->setText(Texts::TimeScouting() + ": " + Utils::FormatTime(std::ceil(_marchDuration)));
    _taxRate->setText(Texts::TotalTax() + ": " + Utils::FormatNumberDecimal(tax, 1) + "%");
    ShowLoad();
}

void UIModalSendResources::ShowLoad() {
    for (int type = 1; type <= TradeLoad::kinds; ++type) // some may have been spent or lost since they were chosen
        if (const auto owned = Game::ResourceAmount(type); std::cmp_greater(load_.Amount(type), owned))
            load_.Set(type, static_cast<int>(owned));
    const std::int64_t most = load_.Sendable();
    _resourceSliders->Fill<UIComponentResourceSlider>(
        TradeLoad::kinds, [this, most](UIComponentResourceSlider &slider, int i) {
            const int type = ResourcesTypes::OrderedResources[static_cast<std::size_t>(i)];
            const auto owned = static_cast<std::int64_t>(Game::ResourceAmount(type));
            slider.Show(type, owned, load_.Amount(type), Truncate<int>(static_cast<double>(std::min(owned, most))),
                        [this, type](int amount) {
                            load_.Set(type, amount);
                            ShowLoad();
                        });
        });
    QString text = Utils::FormatOutOf(load_.Arriving(), load_.Capacity());
    if (load_.Tax()) text += "  (-" + Utils::FormatNumber(load_.Tax()) + ")";
    _resourcesLoad->setText(text);
    _actionButton->setDimmed(load_.Arriving() == 0); // the tax may take it all
}

void UIModalSendResources::StartMarch() {
    if (!GameManager::CheckMarchesLeft()) return;
    json::object resources;
    for (int type = 1; type <= TradeLoad::kinds; ++type)
        if (load_.Amount(type)) resources[std::to_string(type)] = load_.Amount(type);
    ::StartRoutine(ISend(std::move(resources)));
}

// If refused, the window stays open with the chosen amounts.
Routine<> UIModalSendResources::ISend(json::object resources) {
    const QPointer<UIModalSendResources> alive = this;
    const Waiting waiting(_actionButton);
    const OpenScreens own;
    const bool hasLeft =
        co_await GameManager::StartTradeMarch(_finishCoordinates, _marchDuration, std::move(resources));
    if (hasLeft && alive && own.Contain(*this)) own.Close();
}

#include "moc_UIModalSendResources.cpp"
