#include "research/tavern/UIWindowTavern.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemRequests.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "research/ResearchDoors.h"
#include "store/StoreRequests.h"
#include "tutorial/Guides.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/WaitTogether.h"

using namespace ScriptLocalization;

static const ScreenAsset asset("Tavern Window", "Client/Research/UIWindowTavern.qml");

void ResearchDoors::OpenTavern() { ScreenManager::Instance()->OpenScreen("Tavern Window"); }

static Routine<Response> ICollect(TavernState::ChestKind kind) {
    const Response response = co_await RequestManager::CollectTavernChest(static_cast<int>(kind));
    if (const Node chest = response.Message()["lootCrate"]; response.IsOk() && chest)
        Game::TavernState.UpdateChest(chest);
    co_return response;
}

// ---- A chest

void UITavernChest::Awake() {
    _chest->setSprite(Picture());
    _openButton->SetButtonActions([this] { Open(_openButton, ICollect(Kind())); });
    _openButtonKey->SetButtonActions([this] {
        if (!isOpen_) OpenWithKey(); // else what the chest contains is about to cover the button
    });
    _openMultipleButton->SetButtonActions([this] { onManyKeys(); });
    WaitTogether("keys for " + Picture(), {_openButtonKey, _openMultipleButton});
    _chestButton->SetButtonActions([this] {
        UITooltip::Show(*_chestButton, isMystery_ ? TavernMysteryChestTitle() : TavernSecretChestTitle(),
                        isMystery_ ? LootCrateGoldDescription() : LootCrateSilverDescription());
    });
    _keyButton->SetButtonActions([this] {
        if (const auto key = Key()) UITooltip::Show(*_keyButton, key->GetTitle(), key->GetDescription());
    });
}

ItemFilter UITavernChest::ItsKeys() const {
    using Type = BaseItemLootCrateKey::Type;
    return [wanted = isMystery_ ? Type::Gold : Type::Silver](const BaseItem &item) {
        const auto *key = dynamic_cast<const BaseItemLootCrateKey *>(&item);
        return key && key->KeyType == wanted;
    };
}

std::optional<Item> UITavernChest::Key() const { return Game::m_Items.FindItem(ItsKeys()); }

int UITavernChest::Keys() const {
    const std::optional<Item> key = Key();
    return key ? key->Amount : 0;
}

void UITavernChest::Refresh() {
    const auto &chest = Game::TavernState.Chests[static_cast<std::size_t>(Kind())];
    const bool isFree = chest && chest->IsAvailableFree();
    const int keys = Keys();
    _keysText->setText(Utils::FormatNumber(keys));
    _openButton->setVisible(isFree);
    _openButtonKey->setVisible(!isFree);
    _openMultipleButton->setVisible(!isFree && keys > 1);
    _openMultipleButton->setText("× " + Utils::FormatNumber(keys));
    if (!chest) return _label->Stop();
    const int left = chest->DailyCount - chest->OpenedCount;
    const QString count = QString("\n%1 / %2").arg(left).arg(chest->DailyCount);
    if (isFree) return _label->Stop(TavernFreeChestsAmount() + count);
    const bool comesBack = isMystery_ || left > 0; // secret: only while some of today's are left
    if (!comesBack || Utils::GetTimeLeft(chest->AvailableDate) == 0) return _label->Stop(TavernMaxFreeChests());
    const QString text = TavernFreeChestsTimer() + (isMystery_ ? QString() : count); // mystery: once a day
    _label->CountTo(
        chest->AvailableDate, [this] { Refresh(); },
        [text](int seconds) { return QString(text).replace("{TIME}", Utils::FormatTime(seconds)); });
}

void UITavernChest::Open(Button *button, Routine<Response> command) {
    RequestManager::LogMetric("openTavernChest");
    StartRoutine(Overlay::Wiggle(_chest));
    Ask(this, button, IShowOpen(std::move(command)), [this](Node message) {
        const std::vector<ItemModel> loot = ItemRewards::Read(message["loot"]);
        IsInFront(*this) ? ItemDoors::ShowRewards(loot, ItemDoors::RewardSource::Tavern)
                         : ItemRewards::ShowNotice(loot);
        Refresh();
    });
}

// Shows the chest open for a moment, before the window with its contents covers it.
Routine<Response> UITavernChest::IShowOpen(Routine<Response> command) {
    const QPointer<UITavernChest> alive = this;
    const Response response = co_await command;
    if (!response.IsOk() || !alive) co_return response;
    _chest->setSprite(Picture() + "_open");
    isOpen_ = true;
    co_await ::Seconds(0.7);
    if (!alive) co_return response;
    isOpen_ = false;
    lid_ = FrameLoop::After(1, [this] { _chest->setSprite(Picture()); });
    co_return response;
}

void UITavernChest::OpenWithKeys(int count) {
    if (const std::optional<Item> key = Key())
        Open(_openButtonKey, RequestManager::UseItem(*key, static_cast<uint>(count)));
}

void UITavernChest::OpenWithKey() {
    ItemDoors::UseOrGet(ItsKeys(), LootCrateKeyPopupText(), [self = QPointer(this)](const Item &key, bool isBought) {
        if (self) self->Open(self->_openButtonKey, RequestManager::UseItem(key, 1, nullptr, isBought));
    });
}

// ---- The window

void UIWindowTavern::Awake() {
    for (UITavernChest *chest : {_secret, _mystery})
        WhileAlive(chest->onManyKeys.Subscribe([this, chest] { AskHowMany(*chest); }));
}

void UIWindowTavern::OnEnable() {
    if (GameManager::isGuideActive) GameManager::CloseGuide();
    asked_ = nullptr;
    KeepFresh([this] { ShowUIData(); }, GameManager::OnRefreshPlayerItems, GameManager::OnHideTavernRewards,
              TavernState::OnRefresh);
}

void UIWindowTavern::ShowUIData() {
    _secret->Refresh();
    _mystery->Refresh();
    const int keys = asked_ ? asked_->Keys() : 0;
    if (keys < 1) asked_ = nullptr;
    _keysSheet->setVisible(asked_);
    if (asked_) _keysAmount->SetRange(1, keys);
}

void UIWindowTavern::AskHowMany(UITavernChest &chest) {
    asked_ = &chest;
    ShowUIData();
    _keysAmount->SetValue(chest.Keys());
    _useKeysButton->setIcon(chest._openMultipleButton->icon());
    _useKeysButton->SetButtonActions([this, &chest] {
        asked_ = nullptr;
        _keysSheet->setVisible(false);
        chest.OpenWithKeys(_keysAmount->Value());
    });
}

#include "moc_UIWindowTavern.cpp"
