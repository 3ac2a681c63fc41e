#include "commanders/growth/UIWindowCommanderTalentUpgrade.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderEvents.h"
#include "commanders/growth/HowToGet.h"
#include "commanders/growth/TalentBonuses.h"
#include "commanders/growth/UIWindowCommanderPromoteResult.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"
#include "ui/theme/Theme.h"

static const ScreenAsset asset("Commander Talent Upgrade", "Client/Commanders/UIWindowCommanderTalentUpgrade.qml"),
    convertAsset("Modal - Convert Commander Talent", "Client/Commanders/UIWindowCommanderTalentConvert.qml"),
    howToGetAsset("Modal - Commander Talent How To Get", "Client/Commanders/UIWindowCommanderTalentsHowToGet.qml");

void UIWindowCommanderTalentUpgrade::Awake() {
    upgradeButton->SetButtonActions([this] {
        const CommanderTalent *talent = Talent();
        if (!talent) return;
        const auto showResult = [this, own = OpenScreens(), id = SelectedCommanderId, slot = SelectedTalentSlot,
                                 level = talent->CurrentLevel, name = _title->text()](Node) {
            const bool isInFront = IsInFront(*this) && own.Contain(*this); // not opened anew for another talent
            own.Close(*this);
            UIWindowCommanderPromoteResult::Open(
                isInFront, name, ScriptLocalization::Level() + " " + QString::number(level + 1),
                [=](UIWindowCommanderPromoteResult &window) { window.SetForTalent(id, slot, level); });
        };
        Ask(this, upgradeButton, GameManager::UpgradeComanderTalent(SelectedCommanderId, SelectedTalentSlot),
            showResult);
    });
    const auto convert = [this] {
        const CommanderTalent *talent = Talent();
        const CommanderTalent::Level *next = talent ? talent->GetLevelData(talent->CurrentLevel + 1) : nullptr;
        if (!next) return;
        ScreenManager::Instance()->OpenScreen<UIWindowCommanderTalentConvert>(
            "Modal - Convert Commander Talent",
            [part = static_cast<int>(talent->TalentPartGameItemID),
             required = next->PartsRequired](UIWindowCommanderTalentConvert &window) { window.Setup(part, required); });
    };
    exchangeButton->SetButtonActions(convert);
    getMorePartsButton->SetButtonActions([this, convert] {
        const CommanderTalent *talent = Talent();
        const CommanderTalent::Level *next = talent ? talent->GetLevelData(talent->CurrentLevel + 1) : nullptr;
        if (!next) return;
        ScreenManager::Instance()->OpenScreen<UIWindowCommanderTalentsHowToGet>(
            "Modal - Commander Talent How To Get",
            [convert, part = static_cast<int>(talent->TalentPartGameItemID), required = next->PartsRequired](
                UIWindowCommanderTalentsHowToGet &window) { window.Setup(part, required, convert); });
    });
}

void UIWindowCommanderTalentUpgrade::Setup(std::uint32_t commanderId, int slotIndex) {
    SelectedCommanderId = commanderId;
    SelectedTalentSlot = slotIndex;
    Refresh();
}

void UIWindowCommanderTalentUpgrade::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::CommanderRefreshed, GameManager::OnRefreshPlayerItems);
}

const CommanderTalent *UIWindowCommanderTalentUpgrade::Talent() const {
    const Commander *commander = Game::CommandersHandler.GetCommander(SelectedCommanderId);
    if (!commander || SelectedTalentSlot < 0 || SelectedTalentSlot >= std::ssize(commander->staticData.Talents))
        return nullptr;
    return &commander->staticData.Talents[static_cast<std::size_t>(SelectedTalentSlot)];
}

// Each conversion or upgrade changes how many parts the next one needs.
static void WaitTogetherFor(int talentPartId, std::initializer_list<Button *> buttons) {
    WaitTogether(QString("talent part %1").arg(talentPartId), buttons);
}

static void ShowParts(ProgressBar &bar, int owned, int required) {
    bar.setFillAmount(required > 0 ? static_cast<double>(owned) / required : 1);
    bar.setText(Utils::FormatOutOf(owned, required));
}

void UIWindowCommanderTalentUpgrade::Refresh() {
    const CommanderTalent *talent = Talent();
    const auto part = talent ? Game::m_Items.GetItem(static_cast<int>(talent->TalentPartGameItemID)) : std::nullopt;
    if (!part) return;
    WaitTogetherFor(part->IntegerId(), {upgradeButton, exchangeButton});
    const bool isUnlocked = talent->CurrentLevel > 0;
    const Commander &commander = *Game::CommandersHandler.GetCommander(SelectedCommanderId);
    const CommanderTalent::Level *now = talent->GetLevelData(std::max(talent->CurrentLevel, 1)),
                                 *next = commander.NextLevelOf(*talent);
    talentSlot->SetAsTalent(commander, SelectedTalentSlot, false);
    _title->setText(part->GetTitle());
    levelLabel->setText(isUnlocked ? ScriptLocalization::Level() + " " + QString::number(talent->CurrentLevel)
                                   : ScriptLocalization::Locked());
    levelLabel->setTone(isUnlocked ? Label::Ink : Label::Missing);
    description->setText(isUnlocked && !next       ? ScriptLocalization::MaxLevelReached()
                         : isUnlocked              ? part->GetDescription()
                         : SelectedTalentSlot == 0 ? ScriptLocalization::FirstTalentNotActiveDesc()
                                                   : ScriptLocalization::TalentNotActiveDesc());
    const CommanderTalent::Level *best = next ? next : now;
    if (best && commander.LacksOfficeForAny(best->ReceivedBonuses))
        description->setText(description->text() + "\n" + ScriptLocalization::CityBonusesOfMayor());
    FillTalentBonuses(*bonusesArea, now, isUnlocked ? next : nullptr);

    partsSlider->setVisible(next != nullptr);
    if (next) ShowParts(*partsSlider, part->Amount, next->PartsRequired);
    const bool canGrow = isUnlocked && next;
    upgradeButton->setVisible(canGrow);
    upgradeButton->setEnabled(talent->CanUpgrade());
    getMorePartsButton->setVisible(canGrow);
    const auto universal = Game::m_Items.GetItem(static_cast<int>(part->itemData->ConvertItemID));
    exchangeButton->setVisible(canGrow && universal);
    if (!universal) return;
    exchangeButton->setEnabled(universal->Amount > 0);
    exchangeButton->setIcon(universal->GetIconSpriteName());
    exchangeButton->setText(Utils::FormatNumber(universal->Amount));
}

// ---- Converting

void UIWindowCommanderTalentConvert::Awake() {
    confirmButton->SetButtonActions([this] {
        const auto part = Game::m_Items.GetItemConfig(partId_);
        const auto universal = part ? Game::m_Items.GetItem(static_cast<int>(part->ConvertItemID)) : std::nullopt;
        if (!universal || _amount->Value() < 1) return;
        GameManager::ItemUse use;
        use.amount = static_cast<uint>(_amount->Value());
        use.extraParams = {{"talentPartId", partId_}};
        use.button = confirmButton;
        GameManager::UseItem(*universal, use);
        Close();
    });
    connect(_amount, &AmountControl::valueChanged, this, [this](int value) { confirmButton->setEnabled(value > 0); });
}

void UIWindowCommanderTalentConvert::Setup(int talentPartId, int required) {
    partId_ = talentPartId;
    required_ = required;
    WaitTogetherFor(partId_, {confirmButton});
    Refresh();
    _amount->SetValue(Missing()); // limited to those owned
}

int UIWindowCommanderTalentConvert::Missing() const {
    return std::max(0, required_ - Game::m_Items.GetItemsNoOwned(partId_));
}

void UIWindowCommanderTalentConvert::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::OnRefreshPlayerItems);
}

void UIWindowCommanderTalentConvert::Refresh() {
    const auto part = Game::m_Items.GetItem(partId_);
    const auto universal = part ? Game::m_Items.GetItem(static_cast<int>(part->itemData->ConvertItemID)) : std::nullopt;
    if (!universal) return;
    neededAmount->setText(
        Label::Marked(ScriptLocalization::TalentItemConvertNeededAmount()
                          .replace("{AMOUNT}", Utils::FormatNumber(Missing()))
                          .replace("#{COLOR}", (Missing() > 0 ? Theme::missing : Theme::ready).name())));
    const auto show = [](UIDisplayAmountItem &tile, const Item &item) {
        tile.SetData(item);
        tile.setText(item.GetTitle());
        tile.setAmount(Utils::FormatNumber(item.Amount));
    };
    show(*universalItem, *universal);
    show(*talentItem, *part);
    _amount->SetRange(0, universal->Amount);
    // Parts that arrive meanwhile needn't be converted. A choice of more than is needed stays.
    const int before = std::exchange(missing_, Missing());
    if (_amount->Value() <= before) _amount->SetValue(std::min(_amount->Value(), missing_));
    confirmButton->setEnabled(_amount->Value() > 0);
}

// ---- How to get parts

void UIWindowCommanderTalentsHowToGet::Setup(int talentPartId, int required, std::function<void()> convert) {
    const auto part = Game::m_Items.GetItem(talentPartId);
    if (!part) return;
    partId_ = talentPartId;
    required_ = required;
    _title->setText(part->GetTitle());
    ShowOwned();
    std::vector<ItemOrigin> origins = part->itemData->HowToObtain;
    if (part->itemData->ConvertItemID != 0 && !std::ranges::count(origins, ItemOrigin::ConvertItem))
        origins.insert(origins.begin(), ItemOrigin::ConvertItem);
    HowToGet::Fill(*_list, std::move(origins), [this, convert] {
        Close();
        convert();
    });
}

void UIWindowCommanderTalentsHowToGet::OnEnable() {
    KeepFresh([this] { ShowOwned(); }, GameManager::OnRefreshPlayerItems);
}

void UIWindowCommanderTalentsHowToGet::ShowOwned() {
    ShowParts(*_partsSlider, Game::m_Items.GetItemsNoOwned(partId_), required_);
}

#include "moc_UIWindowCommanderTalentUpgrade.cpp"
