#include "alliances/gifts/UIModalAllianceGifts.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/gifts/GiftCommands.h"
#include "alliances/window/AllianceContent.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreDefinitions.h"
#include "store/StoreEvents.h"
#include "store/VipPrompt.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"
#include "ui/theme/Theme.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::AllianceGifts, "Client/Alliances/UIModalAllianceGifts.qml");

// Each expires by itself. Players who open the first one see the others.
std::vector<Unclaimed> AllianceDoors::UnclaimedGifts() {
    std::optional<DateTime> end;
    for (const AllianceGift &gift : Game::OwnAlliance.PlayerAllianceGifts)
        if (gift.IsAvailable && gift.ExpireDate != DateTime())
            end = std::min(end.value_or(gift.ExpireDate), gift.ExpireDate);
    if (!end) return {};
    const auto open = [] { OpenAlliance(AllianceWindowType::AllianceGifts); };
    return {{.id = "gifts", .title = Texts::Gifts(), .icon = "alliance_gift", .end = *end, .open = open}};
}

static constexpr char order[] = "alliance gifts"; // all at once; the order of a single gift is a part of it

static QString TitleOf(const AllianceGift &gift, const AllianceGiftItem &definition) {
    if (gift.Type == AllianceGift::gold)
        return definition.GetName().replace("{AMOUNT}", Utils::FormatNumber(gift.RewardGold)) + " " + gift.Reward();
    return definition.GetName() + " "
           + Texts::OpenedGiftPoints().replace("{AMOUNT}", Utils::FormatNumber(definition.Points));
}

void UIComponentAllianceGift::Set(const AllianceGift &gift) {
    const AllianceGiftItem *definition = Game::AllianceGifts.Find(gift.Type);
    _title->setText(definition ? TitleOf(gift, *definition) : Texts::AllianceGift());
    _buyer->setText(gift.GetGiftInfo());
    ShowPicture(gift);

    const bool isOver = gift.IsCollected || gift.IsExpired;
    _unavailableOverlay->setVisible(isOver);
    _icon->setZ(gift.IsCollected); // in front of the veil: what was in an opened gift
    _status->setTone(gift.IsCollected ? Label::Ready : gift.IsExpired ? Label::Missing : Label::SoftInk);
    if (isOver)
        _status->Stop(Label::Marked(
            "{TEXT}",
            {{"{TEXT}", gift.IsCollected ? gift.Reward() : Localization::InCapitals(Texts::ExpiredAllianceGift())}}));
    else
        _status->CountTo(gift.ExpireDate, {}, [](int seconds) {
            return Label::Marked(Texts::GiftExpiresIn() + ": {TIME}",
                                 {{"{TIME}", Utils::FormatTime(seconds), "color=" + Theme::ready.name()}});
        });

    _actionButton->setText(isOver ? Texts::ClearButton() : Texts::Collect());
    _actionButton->setKind(isOver ? Button::Plain : Button::Green);
    _actionButton->SetButtonActions([=, this] {
        (isOver ? GameManager::ClearAllianceGift : GameManager::CollectAllianceGift)(gift, _actionButton);
    });
    WaitTogether(QString("%1/%2").arg(order).arg(gift.ID), {_actionButton});
}

// The box or, once it is opened, its content.
void UIComponentAllianceGift::ShowPicture(const AllianceGift &gift) {
    if (const auto item = gift.RewardItem(); item && gift.IsCollected) return _icon->SetData(*item, 0);
    const AllianceGiftItem *box = Game::AllianceGifts.Find(gift.Type);
    if (gift.IsCollected && gift.RewardLoyaltyPoints)
        _icon->SetItem({}, 0, "alliance_points");
    else
        _icon->SetItem({}, 0, box ? box->Icon : "alliance_gift",
                       UIDisplayAmountItem::KindOf(box ? box->Rarity : ItemRarity::None));
    _icon->setAmount({});
    const bool isNamed = box && gift.Type != AllianceGift::gold; // the name of gold only introduces its amount
    _icon->SetTooltip(isNamed ? box->GetName() : _title->text(), Texts::AllianceGiftDescription());
}

void UIModalAllianceGifts::Awake() {
    _clearAllButton->SetButtonActions([this] { GameManager::ClearOpenedAndExpiredGifts(_clearAllButton); });
    const auto collectAll = [this] { GameManager::CollectAllAllianceGifts(_collectAllButton); };
    _collectAllButton->SetButtonActions(collectAll, collectAll); // if dimmed, explains the VIP level needed
    WaitTogether(order, {_clearAllButton, _collectAllButton});
}

void UIModalAllianceGifts::OnEnable() {
    ReturnToStart(*_scroller);
    KeepFresh([this] { Set(); }, GameManager::UpdateAllianceGifts, GameManager::UpdateVipData);
    level_ = Game::OwnAlliance.AllianceGiftLevel;
    KeepFresh([this] { SetSlider(); }, GameManager::UpdateAllianceGiftLevel);
}

void UIModalAllianceGifts::Set() {
    _data = Game::OwnAlliance.PlayerAllianceGifts;
    std::ranges::stable_partition(_data, &AllianceGift::IsAvailable);
    _noGiftsText->setVisible(_data.empty());
    _collectAllButton->setEnabled(!_data.empty() && _data.front().IsAvailable);
    _collectAllButton->setDimmed(!GameManager::HasVipPrivilege(&VipLevel::CollectAllGifts));
    _clearAllButton->setVisible(!_data.empty() && !_data.back().IsAvailable);
    _scroller->Fill<UIComponentAllianceGift>(
        KeysOf(_data, &AllianceGift::ID),
        [this](UIComponentAllianceGift &row, int i) { row.Set(_data[static_cast<std::size_t>(i)]); });
}

void UIModalAllianceGifts::SetSlider() {
    const std::uint32_t level = Game::OwnAlliance.AllianceGiftLevel,
                        current = Game::OwnAlliance.AllianceGiftPointsCurrent,
                        required = Game::OwnAlliance.AllianceGiftPointsRequired;
    constexpr double growth = 2; // seconds; the notice of the opened gifts would cover the new level
    if (std::exchange(level_, level) < level) UINotification::HoldBack(growth);
    _giftLevelText->setText(Texts::GiftLevel() + ": " + Utils::FormatNumber(level));
    _giftLevelSlider->setText(Utils::FormatOutOfKilo(current, required));
    _giftLevelSlider->ShowProgress(static_cast<std::size_t>(Game::m_User->AllianceId), static_cast<int>(level),
                                   required ? double(current) / required : 1);
}

#include "moc_UIModalAllianceGifts.cpp"
