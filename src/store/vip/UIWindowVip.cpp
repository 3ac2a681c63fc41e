#include "store/vip/UIWindowVip.h"
#include "bonuses/Bonuses.h"
#include "core/ServerClock.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"
#include "items/ItemDoors.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "quests/PlayerQuests.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/StoreRequests.h"
#include "store/VipPrompt.h"
#include "store/purchase/Purchases.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"

static const ScreenAsset asset("VIP", "Client/Store/UIWindowVip.qml");

void StoreDoors::OpenVip(std::optional<int> level) {
    ScreenManager::Instance()->OpenScreen<UIWindowVip>("VIP", [level](UIWindowVip &window) {
        if (level) window.SetSpecificLevel(*level);
    });
}

std::vector<Unclaimed> StoreDoors::UnclaimedVip() {
    const VIPState &vip = Game::Store.VipState;
    const bool hasPoints = vip.CanCollectPoints() && vip.PointsForNextLevel() > 0; // they still count
    if (!hasPoints && !vip.CanCollectChest()) return {};
    return {{.id = "vip",
             .title = ScriptLocalization::VipDialogTitle(),
             .icon = "vip_quests",
             .end = Game::NextDay(),
             .open = [] { OpenVip(); }}};
}

namespace Texts = ScriptLocalization;

// ---- The benefits of a level

std::vector<VipLevelBenefit> VipLevelBenefit::Of(const VipLevel &level, const VipLevel &before) {
    std::vector<VipLevelBenefit> benefits;
    const auto add = [&](const QString &name, const QString &value, bool isNew) {
        benefits.push_back({name, value, isNew});
    };
    const auto addPrivilege = [&](const QString &name, bool VipLevel::*has) {
        if (level.*has) add(name, {}, !(before.*has));
    };
    const auto addNumber = [&](const QString &name, std::uint32_t VipLevel::*number) {
        if (level.*number) add(name, "+ " + Utils::FormatNumber(level.*number), !(before.*number));
    };

    add(Texts::FreeSpeedUp(), Utils::FormatTimeFriendly(60. * level.FreeSpeedUp), false);
    addPrivilege(Texts::BuffAutocompleteAllianceQuests(), &VipLevel::AutoCompleteAllianceQuests);
    addPrivilege(Texts::BuffAutocompleteDailyQuests(), &VipLevel::AutoCompleteDailyQuests);
    addPrivilege(Texts::BuffAutocompleteVipQuests(), &VipLevel::AutoCompleteVipQuests);
    addNumber(Texts::BuffAllianceQuestsBonus(), &VipLevel::AllianceQuestsBonus);
    addNumber(Texts::BuffDailyQuestsBonus(), &VipLevel::DailyQuestsBonus);
    addNumber(Texts::silverChestsBonus(), &VipLevel::SilverChestsBonus);
    addNumber(Texts::maxStaminaBonus(), &VipLevel::MaxStaminaBonus);
    if (const std::uint32_t seconds = level.GoldChestTimeReductionBonus)
        add(Texts::goldChestTimeReductionBonus(), "- " + Utils::FormatTimeFriendly(seconds),
            !before.GoldChestTimeReductionBonus);
    addNumber(Texts::ResearchMarchSlot(), &VipLevel::MarchSlot);
    addPrivilege(Texts::BuffCollectAllGifts(), &VipLevel::CollectAllGifts);
    addNumber(Texts::BuffVipQuestssBonus(), &VipLevel::VipQuestsBonus);

    constexpr Bonuses::Type listed[] = {
        Bonuses::ResourceCapacity,   Bonuses::TroopLoad,        Bonuses::TroopDefense,      Bonuses::TroopHealth,
        Bonuses::TroopAttack,        Bonuses::MarchSpeed,       Bonuses::TroopAttackDebuff, Bonuses::TroopHealthDebuff,
        Bonuses::TroopDefenseDebuff, Bonuses::FoodProduction,   Bonuses::StoneProduction,   Bonuses::IronProduction,
        Bonuses::WoodProduction,     Bonuses::SilverProduction, Bonuses::HospitalCapacity};
    for (const Bonuses::Type type : listed)
        if (const QString *percent = level.Bonuses.Find(static_cast<std::uint32_t>(type)))
            add(Bonuses::GetBonusLocalizedName(type), "+ " + *percent + "%",
                !before.Bonuses.Contains(static_cast<std::uint32_t>(type)));

    std::ranges::stable_partition(benefits, &VipLevelBenefit::IsNew);
    return benefits;
}

QString VipLevelBenefit::GainsOf(std::uint32_t before, std::uint32_t level) {
    constexpr qsizetype most = 2;
    if (!Game::VIPLevels.Contains(level)) return {};
    const VipLevel last = Game::VIPLevels.Get(before);
    const auto known = Of(last, last);
    QStringList lines;
    for (const VipLevelBenefit &gain : Of(Game::VIPLevels.Get(level), last))
        if (lines.size() < most && std::ranges::count(known, gain) == 0)
            lines += (gain.BenefitDescription + " " + gain.BenefitValue).trimmed();
    return lines.join('\n');
}

void UIVipBonusRowListing::Set(const VipLevelBenefit &benefit) {
    _bonusName->setText(benefit.BenefitDescription);
    _bonusName->setTone(Label::Ink);
    _bonusValue->setText(benefit.BenefitValue);
    _bonusValue->setTone(Label::Ready);
    _newBadge->setVisible(benefit.IsNew);
}

// ---- The chests

void UIVipLevelChest::Awake() {
    _tooltipChestButton->SetButtonActions([this] { ShowTooltip(); });
    _collectButton->SetButtonActions([this] { Collect(); });
}

QString UIVipLevelChest::GetChestName() const {
    return (_chestType == Daily ? Texts::VipFreeChest() : Texts::VipIAPChest())
        .replace("{VIP_LEVEL}", QString::number(_level));
}

void UIVipLevelChest::SetVipChests(std::uint32_t level) {
    _level = level;
    _selectedVipLevel = Game::VIPLevels.Get(level);
    _title->setText(GetChestName());
    _label->setText((_chestType == Daily ? Texts::VipFreeChestOnly() : Texts::VipXOnly())
                        .replace("{VIP_LEVEL}", QString::number(level)));
    const std::uint32_t own = Game::Store.VipState.Level;
    const bool isOpen = _chestType == Daily ? level == own : level <= own;
    _label->setVisible(!isOpen);
    _collectButton->setVisible(isOpen);
    _notification->Hide();
    if (isOpen) _chestType == Daily ? SetDaily() : SetSold();
}

void UIVipLevelChest::SetDaily() {
    const bool canCollect = Game::Store.VipState.CanCollectChest();
    _collectButton->setEnabled(canCollect);
    _notification->ToggleVisibility(canCollect, "", false);
    if (canCollect)
        _priceLabel->Stop(Texts::Free());
    else
        _priceLabel->CountTo(Game::NextDay(), [this] { SetVipChests(_level); });
}

void UIVipLevelChest::SetSold() {
    const IAPStoreProduct *pack = Game::VipTreasure(_level);
    _collectButton->setEnabled(pack);
    _priceLabel->Stop(pack ? PriceTag(pack) : Texts::NewShopSoldOut());
    GameManager::SetBuyButton(_collectButton, QString::number(_selectedVipLevel.StorePackId));
    _notification->ToggleVisibility(Game::HasNewVipTreasure(_level), "", false);
}

void UIVipLevelChest::MarkAsSeen() {
    const int level = static_cast<int>(_level);
    if (_chestType != Vip || _level > Game::Store.VipState.Level
        || Utils::PrefsIntArrayHasValue(Constants::VIPLEVEL_IAP_SEEN_ARRAY, level))
        return;
    Utils::AddToPrefsIntArray(Constants::VIPLEVEL_IAP_SEEN_ARRAY, level);
    GameManager::UpdateVipData();
}

void UIVipLevelChest::ShowTooltip() {
    UITooltip::Show(
        *_tooltipChestButton, GetChestName(),
        _chestType == Daily ? Texts::VipFreeChestTooltip() : Texts::VipIAPChestTooltip(),
        ItemRewards::Name(_chestType == Daily ? _selectedVipLevel.DailyChestItems : _selectedVipLevel.VipChestItems));
    MarkAsSeen();
}

void UIVipLevelChest::Collect() {
    Ask(_collectButton, RequestManager::CollectVipChest(), [chest = QPointer(this)](Node message) {
        if (chest) emit chest->collected();
        std::vector<ItemModel> loot;
        Fields{message}("loot", loot);
        ItemRewards::ShowNotice(loot);
    });
}

// ---- Today's points

void UIVipTodaysPoints::OpenWindow() {
    const VIPState &vip = Game::Store.VipState;
    _todayPoints->setText(Utils::FormatNumber(vip.VipPointsEarnedToday(vip.DaysInARow)));
    _tomorrowPoints->setText(Utils::FormatNumber(vip.VipPointsEarnedToday(vip.DaysInARow + 1)));
    _daysInaRow->setText(Utils::FormatNumber(vip.DaysInARow));
    setVisible(true);
}

// ---- The window

void UIWindowVip::Awake() {
    _claimButton->SetButtonActions([this] { OnClaimTodaysPoints(); });
    _infoButton->SetButtonActions([this] { _todaysPointsModal->OpenWindow(); });
    _activateVipButton->SetButtonActions([] { ItemDoors::OpenVipItems("vipTime"); });
    _nextVipButton->SetButtonActions([this] { SetLevel(CurrentVipLevelNo() + 1); });
    _prevVipButton->SetButtonActions([this] { SetLevel(CurrentVipLevelNo() - 1); });
}

void UIWindowVip::OnEnable() {
    KeepFresh([this] { SetData(); }, GameManager::UpdateVipData, GameManager::UpdateStorePacks);
}

void UIWindowVip::OnHide() {
    _vipChest->MarkAsSeen();
    _todaysPointsModal->setVisible(false);
    _currentVipLevelNo.reset();
}

std::uint32_t UIWindowVip::CurrentVipLevelNo() const { return _currentVipLevelNo.value_or(Game::Store.VipState.Level); }

void UIWindowVip::SetSpecificLevel(std::uint32_t level) {
    SetLevel(level);
    UIManager::AddGuideArrow(_vipChest->_collectButton);
}

void UIWindowVip::SetLevel(std::uint32_t level) {
    _vipChest->MarkAsSeen();
    _currentVipLevelNo = level;
    if (level == Game::Store.VipState.Level) _currentVipLevelNo.reset();
    SetData();
    ReturnToStart(*_scroller);
}

void UIWindowVip::SetData() {
    const std::uint32_t level = CurrentVipLevelNo();
    UpdateClaimButton();
    UpdateActivateVipButton();
    if (_todaysPointsModal->isVisible()) _todaysPointsModal->OpenWindow(); // with the new points
    _dailyChest->SetVipChests(level);
    _vipChest->SetVipChests(level);
    SetLevelBenefits();
    _nextVipButton->setEnabled(Game::VIPLevels.Contains(level + 1));
    _prevVipButton->setEnabled(level && Game::VIPLevels.Contains(level - 1));
}

void UIWindowVip::UpdateClaimButton() {
    const VIPState &vip = Game::Store.VipState;
    const bool canClaim = vip.CanCollectPoints();
    _todayPoints->setText("+ " + Utils::FormatNumber(vip.VipPointsEarnedToday(vip.DaysInARow)));
    _notification->ToggleVisibility(canClaim, "", false);
    _claimButton->setEnabled(canClaim);
    if (canClaim)
        _claimLabel->Stop(Texts::EventClaimButton());
    else
        _claimLabel->CountTo(Game::NextDay(), [this] { SetData(); });
}

void UIWindowVip::UpdateActivateVipButton() {
    const VIPState &vip = Game::Store.VipState;
    const bool isActive = vip.IsActive && vip.ExpireDate > Game::ServerNow(); // its end may not have been reported yet
    _activateVipButton->setText(isActive ? Texts::VIPActiveButton() : Texts::VipActivateButton());
    if (isActive)
        _activeVipLabel->CountTo(
            vip.ExpireDate, [this] { UpdateActivateVipButton(); },
            [](int seconds) { return Texts::VIPActiveTimeLeft() + " " + Utils::FormatTime(seconds); });
    else
        _activeVipLabel->Stop(Texts::VipInactivePopupTitle());
}

void UIWindowVip::SetLevelBenefits() {
    const std::uint32_t shown = CurrentVipLevelNo();
    _selectedVipTitle->setText(Texts::VipBonuses().replace("{VIP_LEVEL}", QString::number(shown)));
    const VipLevel *level = Game::VIPLevels.Find(shown), *before = Game::VIPLevels.Find(shown - 1);
    _data = level ? VipLevelBenefit::Of(*level, before ? *before : *level) : std::vector<VipLevelBenefit>();

    const bool isAhead = shown > Game::Store.VipState.Level;
    if (isAhead)
        _data.insert(_data.begin(),
                     {Texts::VipBenefitsNotEnoughPoints(), Utils::FormatNumber(GameManager::MissingVipPoints(shown))});
    _scroller->Fill<UIVipBonusRowListing>(_data.size(), [this, isAhead](UIVipBonusRowListing &row, int i) {
        row.Set(_data[static_cast<std::size_t>(i)]);
        if (!isAhead || i) return;
        row._bonusName->setTone(Label::Missing);
        row._bonusValue->setTone(Label::Missing);
    });
}

void UIWindowVip::OnClaimTodaysPoints() {
    const VIPState &vip = Game::Store.VipState;
    Ask(this, _claimButton, RequestManager::CollectVipPoints(vip.VipPointsEarnedToday(vip.DaysInARow), vip.DaysInARow),
        [this](Node) {
            _todaysPointsModal->OpenWindow();
            _todaysPointsModal->_glory->Shine();
        });
}

#include "moc_UIWindowVip.cpp"
