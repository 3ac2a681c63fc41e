#include "items/boosters/UIWindowBoosters.h"
#include "alliances/AllianceDefinitions.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "bonuses/Bonuses.h"
#include "city/ActiveSkin.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "core/utils/Text.h"
#include "events/EventChangeEvents.h"
#include "events/GlobalBuffs.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapDefinitions.h"
#include "marches/MarchEvents.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - Boosters", "Client/Items/UIWindowBoosters.qml");

void ItemDoors::OpenBoosters() { ScreenManager::Instance()->OpenScreen("Window - Boosters"); }

namespace Texts = ScriptLocalization;
using enum BoosterItemData::BoosterType;

namespace {

// The names of an event's buffs end with "Buff", but the keys of some of their texts don't.
QString EventText(QString name, const char *part) {
    name = Utils::UppercaseFirst(name);
    const QString text = Localization::Text("SwBuffs" + name + part);
    return text.isEmpty() && name.endsWith("Buff") ? Localization::Text("SwBuffs" + name.chopped(4) + part) : text;
}

QString Percent(const Booster &boost) {
    if (!boost.BonusValue || boost.Is(Booster::warFrenzyBooster) || boost.Is("noForestSlowBuff")) return {};
    return boost.Is(Booster::allianceDonationsCapacity) ? " +" + Utils::FormatNumber(boost.BonusValue)
                                                        : " " + Utils::FormatNumber(boost.BonusValue) + "%";
}

const AllianceResearch *FindExpertise(const QString &boost) {
    const auto definition =
        std::ranges::find(AllianceExpertiseBoosterItemsData, boost, &ExpertiseBoosterItemData::Name);
    return Game::AllianceResearchDefinitions.Find(definition->ExpertiseId);
}

// Not every expertise has a bonus in percent.
QString ExpertisePercent(const AllianceResearch &research) {
    const auto [bonus, value] = AllianceExpertiseExtensions::GetBonusValue(research.GetCurrentExpertiseLevel(),
                                                                           research.GetCurrentResearchLevel().BonusId,
                                                                           research.Config.Type, research.Player);
    return " " + value;
}

std::optional<Booster> FindRunning(const BoosterItemData &definition) {
    if (definition.Type == Expertise) {
        const AllianceResearch *research = FindExpertise(definition.Name);
        if (!research || !research->IsExpertiseActive()) return {};
        if (definition.Name == Booster::allianceShield && !FindRunning({{}, Booster::peaceShield, Town})) return {};
        const Booster boost(definition.Name, 0, research->GetExpertiseExpireAt());
        return boost.Expired() ? std::nullopt : std::optional(boost); // its countdown ends at the last whole second
    }
    const auto found = std::ranges::find_if(Game::ActiveBoosts, [&](const Booster &boost) {
        return boost.BoosterName == definition.Name && !boost.Expired();
    });
    return found == Game::ActiveBoosts.end() ? std::nullopt : std::optional(*found);
}

// Some boosts are temporary: they are listed only while they run or are available.
bool IsListed(const BoosterItemData &definition) {
    const QString &name = definition.Name;
    if (definition.Type == Expertise) return FindExpertise(name);
    if (definition.Type == GlobalBuffs) return !EventText(name, "Title").isEmpty(); // the others have no texts
    if (FindRunning(definition)) return true;
    if (name == Booster::warFrenzyBooster || name == Booster::kingdomPassBooster || name.contains("monument"))
        return false;
    if (name == Booster::castleSkin)
        return !Game::ActiveSkin.IsDefaultSkin() || !Game::m_Items.GetMyItems("castleSkin").empty();
    const bool isOwned = !Game::m_Items.GetMyItems(name).empty();
    if (BoostsInVipShop.contains(name)) return isOwned || Game::m_Items.IsInVipShop(name);
    return isOwned || !TemporaryBoosts.contains(name)
           || std::ranges::any_of(Game::m_Items.GetMyAndStoreItems(name),
                                  [](const Item &item) { return Game::FindPackWithBoost(*item.itemData); });
}

QString TitleOf(const QString &name) {
    const auto skin = name == Booster::castleSkin && !Game::ActiveSkin.IsDefaultSkin()
                          ? Game::m_Items.GetItem(Game::ActiveSkin.SkinItemId.toInt())
                          : std::nullopt;
    const auto *castleSkin = skin ? skin->As<BaseItemCastleSkin>() : nullptr;
    const QString own = castleSkin ? Localization::Text("CastleSkin" + castleSkin->SkinType + "Name") : QString();
    return own.isEmpty() ? Localization::Text(name + "Title") : own;
}

// Skins that this version has no picture for are shown as the default look.
QString IconOf(const QString &name) {
    if (name != Booster::castleSkin) return name;
    const QString skin = Game::ActiveSkin.SpriteName();
    return skin.isEmpty() ? "city" : skin;
}

void OpenItems(const QString &booster) {
    RequestManager::LogMetric("tapGetBooster", {{"boosterName", RequestManager::ToWire(booster)}});
    if (booster == Booster::castleSkin) return CityDoors::OpenCastleSkins();
    ItemDoors::OpenSupplies(booster);
}

} // namespace

void UIBoosterItem::SetText(const QString &icon, const QString &title, const QString &description) {
    _icon->setSprite(icon);
    _title->setText(title);
    _description->setText(description);
}

void UIBoosterItem::SetGetButton(std::function<void()> get) {
    _getButton->setVisible(static_cast<bool>(get));
    _getButton->SetButtonActions(std::move(get));
}

void UIBoosterItem::SetData(const BoosterUiData &data, std::function<void()> atEnd) {
    const QString &name = data.Definition.Name;
    const auto &running = data.ActiveBooster;
    const AllianceResearch *expertise = data.Definition.Type == Expertise ? FindExpertise(name) : nullptr;
    const QString value = !running ? QString() : expertise ? ExpertisePercent(*expertise) : Percent(*running);
    const auto monument = std::ranges::find(MonumentBoosters, name, &std::pair<QString, int>::first);
    if (monument != MonumentBoosters.end())
        SetText(Bonuses::GetBonusImageDetails(monument->second).value_or(name), Texts::MonumentTileBoosterTitle(),
                Bonuses::GetBonusLocalizedName(monument->second) + value);
    else if (data.Definition.Type == GlobalBuffs)
        SetText("promo_crown", EventText(name, "Title") + value, EventText(name, "Description"));
    else
        SetText(IconOf(name), TitleOf(name) + value, Localization::Text(name + "Description"));

    isRunning = running.has_value();
    emit isRunningChanged();
    if (!running)
        _timeLeft->Stop();
    else if (running->IsPermanent)
        _timeLeft->Stop(Texts::CastleSkinPermanent());
    else
        _timeLeft->CountTo(Game::ServerNow() + std::chrono::seconds(running->TimeLeft()), std::move(atEnd),
                           [](int seconds) { return Utils::FormatTimeShort(seconds); });

    const bool canGet = monument == MonumentBoosters.end() && data.Definition.Type != GlobalBuffs
                        && name != Booster::kingdomPassBooster && name != Booster::warFrenzyBooster;
    if (!canGet)
        SetGetButton({});
    else if (data.Definition.Type == Expertise)
        SetGetButton(AllianceDoors::OpenExpertises);
    else
        SetGetButton([name] { OpenItems(name); });
}

void UIWindowBoosters::Awake() {
    connect(_toggleGroup, &TabsControl::chosen, this, [this](int tab) {
        static const char *const names[] = {"Town", "Troops", "GlobalBuffs", "Expertise"};
        _viewType = _tabs.at(static_cast<std::size_t>(tab));
        LoadView();
        _scroller->positionViewAtBeginning();
        RequestManager::LogMetric("tapOnBoostsWindowTab", {{"tab", names[static_cast<int>(_viewType)]}});
    });
    _goToSwButton->SetButtonActions([] {
        ScreenManager::Instance()->HideAll();
        GameManager::GoToMapCoordinates({256, 512},
                                        Game::m_Kingdoms.GetDisplayKingdomId(Game::SuperKingdom.RealKingdomID));
    });
}

void UIWindowBoosters::OnEnable() {
    KeepFresh([this] { LoadView(); }, GameManager::UpdateActiveMarchesViews, GameManager::OnRefreshActiveBoosts,
              GameManager::OnRefreshPlayerItems, GameManager::OnRefreshUser, GameManager::UpdateEventPoints,
              GameManager::OnUpdateVipShop, GameManager::UpdateStorePacks, GameManager::OnRefreshCity,
              GameManager::OnRefreshAllianceResearch);
}

// While the tabs are shown, an event may begin or end, and the player may join or leave an alliance.
void UIWindowBoosters::ShowTabs() {
    _tabs = {Town, Troops};
    QStringList icons{"city", "attack"};
    if (std::ranges::any_of(BoosterItemsData,
                            [](const auto &item) { return item.Type == GlobalBuffs && IsListed(item); })) {
        _tabs.push_back(GlobalBuffs);
        icons.push_back("promo_crown");
    }
    if (Game::m_User->IsInAlliance()) {
        _tabs.push_back(Expertise);
        icons.push_back("alliance");
    }
    _toggleGroup->SetTabs(icons);
}

void UIWindowBoosters::LoadView() {
    ShowTabs();
    const auto tab = std::ranges::find(_tabs, _viewType);
    if (tab == _tabs.end()) _viewType = Town;
    _toggleGroup->SetCurrent(tab == _tabs.end() ? 0 : static_cast<int>(tab - _tabs.begin()));

    _data.clear();
    const auto add = [this](const BoosterItemData &definition) {
        if (definition.Type == _viewType && IsListed(definition))
            _data.push_back({definition, FindRunning(definition)});
    };
    std::ranges::for_each(BoosterItemsData, add);
    std::ranges::for_each(AllianceExpertiseBoosterItemsData, add);

    const bool isEvent = _viewType == GlobalBuffs, isSuper = Game::EventGlobalBuff.IsSwEvent();
    _globalBuffTabLabel->setText(isSuper ? Texts::SuperWonderWonderName() : Texts::KvKBuffsTabName());
    _customDescription->setVisible(isEvent);
    _customDescription->setText(isSuper ? Texts::SwBuffsTabInfo() : Texts::KvKBuffsTabInfo());
    _goToSwButton->setVisible(isEvent && isSuper && !Game::UserIsLocatedInSuperWonderKingdom());
    _scroller->Fill<UIBoosterItem>(_data.size(), [this](UIBoosterItem &row, int i) {
        row.SetData(_data[static_cast<std::size_t>(i)], [this] { LoadView(); });
    });
}

#include "moc_UIWindowBoosters.cpp"
