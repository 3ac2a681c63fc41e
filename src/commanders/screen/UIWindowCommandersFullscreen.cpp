#include "commanders/screen/UIWindowCommandersFullscreen.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/scene/CityGuides.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderDoors.h"
#include "commanders/CommanderEvents.h"
#include "commanders/CommanderPopupButton.h"
#include "commanders/PlayerItems.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "commanders/gear/UIWindowCommanderItems.h"
#include "commanders/growth/UIWindowCommanderTalentUpgrade.h"
#include "commanders/growth/UIWindowCommanderUpgrade.h"
#include "commanders/presets/UIWindowCommanderPresets.h"
#include "commanders/screen/UIWindowCommanderDescription.h"
#include "commanders/skills/UIWindowCommanderSkills.h"
#include "core/ChangeEvents.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"
#include "research/ResearchRequirements.h"
#include "research/university/UIWindowCollege.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Commanders Fullscreen", "Client/Commanders/UIWindowCommandersFullscreen.qml");

void CommanderDoors::OpenCommanders() { ScreenManager::Instance()->OpenScreen("Commanders Fullscreen"); }

void CommanderDoors::OpenCommandersFor(const Item &item) {
    const auto isOfRarity = [item](const Commander &commander) {
        return commander.staticData.CommanderRarity == item.itemData->Rarity;
    };
    const bool isPromotionDue =
        std::ranges::any_of(Game::CommandersHandler.commanders, [&](const Commander &commander) {
            return isOfRarity(commander) && commander.CanBePromoted();
        });
    const auto isFor = [=](const Commander &commander) {
        const Commander::PlayerData &player = commander.playerData;
        if (item.Is("lordXp")) return player.Level > 0 && player.Level < commander.GetMaxLevelForRank(player.Rank);
        if (item.Is("rankPoints"))
            return isOfRarity(commander)
                   && (isPromotionDue ? commander.CanBePromoted() : player.Rank < commander.staticData.MaxRanks);
        return std::ranges::any_of(commander.staticData.Talents, [&item](const CommanderTalent &talent) {
            if (std::cmp_greater_equal(talent.CurrentLevel, talent.Levels.size())) return false;
            const int id = static_cast<int>(talent.TalentPartGameItemID);
            const auto part = Game::m_Items.GetItemConfig(id);
            return id == item.IntegerId() || (part && std::cmp_equal(part->ConvertItemID, item.IntegerId()));
        });
    };
    if (std::ranges::none_of(Game::CommandersHandler.commanders, isFor))
        return UINotification::ShowFailure(item.GetTitle(), ScriptLocalization::NoCommanderCanUseThis());
    ScreenManager::Instance()->OpenScreen<UIWindowCommandersFullscreen>(
        "Commanders Fullscreen", [isFor](UIWindowCommandersFullscreen &window) { window.SelectFor(isFor); });
}

void UIWindowCommandersFullscreen::Awake() {
    connect(xpSlider, &ProgressBar::levelReached, _glory, [this] {
        if (IsInFront(*this)) _glory->Sparkle(3);
    });
    connect(_portraits, &QQuickItemView::currentIndexChanged, this, [this] {
        const int page = _portraits->currentIndex();
        if (IsActive() && !isTurning_ && page >= 0 && page < std::ssize(order_))
            Select(order_[static_cast<std::size_t>(page)], true);
    });
    // A pull past the last commander leads to the first one, and back.
    connect(_portraits, &QQuickFlickable::contentXChanged, this, [this] {
        if (_portraits->isDraggingHorizontally()) pulled_ = _portraits->horizontalOvershoot();
    });
    connect(_portraits, &QQuickFlickable::movementEnded, this, [this] {
        constexpr qreal far = 48;
        if (const qreal pulled = std::exchange(pulled_, 0); std::abs(pulled) > far) Step(pulled > 0 ? 1 : -1);
    });
    _previousButton->SetButtonActions([this] { Step(-1); });
    _nextButton->SetButtonActions([this] { Step(1); });
    recruitSkillsButton->SetButtonActions([this] { OnRecruitSkillsButtonPressed(); });
    addXPButton->SetButtonActions(
        [this] {
            ScreenManager::Instance()->OpenScreen<UIWindowCommanderUpgrade>(
                "Commander Upgrade", [id = selectedCommanderId](UIWindowCommanderUpgrade &window) {
                    window.Setup(UIWindowCommanderUpgrade::PopupType::IncreaseLevel, id);
                });
        },
        [this] { UITooltip::Show(*addXPButton, {}, ScriptLocalization::CommanderXPToolTipPromoteCommander()); });
    rankUpButton->SetButtonActions(
        [this] {
            ScreenManager::Instance()->OpenScreen<UIWindowCommanderUpgrade>(
                "Commander Upgrade", [id = selectedCommanderId](UIWindowCommanderUpgrade &window) {
                    window.Setup(UIWindowCommanderUpgrade::PopupType::IncreaseRank, id);
                });
        },
        [this] {
            const Commander *commander = Selected();
            const int level = commander ? commander->GetMaxLevelForRank(commander->playerData.Rank) : 0;
            UITooltip::Show(*rankUpButton, {},
                            ScriptLocalization::CommanderPromoteUnavailableTooltip().replace("{COMMANDER_LEVEL}",
                                                                                             QString::number(level)));
        });
    infoButton->SetButtonActions([this] { UIWindowCommanderDescription::Open(selectedCommanderId); });
    bonusesButton->SetButtonActions([this] { CityDoors::OpenCommanderStats(selectedCommanderId); });
    autoEquipButton->SetButtonActions(
        [this] {
            if (CanChangeEquipment())
                UIWindowCommanderAutoEquip::OpenForEquipment(selectedCommanderId, autoEquipButton);
        },
        [this] {
            if (CanChangeEquipment())
                UINotification::ShowFailure(ScriptLocalization::Error(),
                                            ScriptLocalization::AutoequipNoEquipmentFoundTooltip());
        });
    unequipAllButton->SetButtonActions(
        [this] {
            if (CanChangeEquipment()) Ask(this, unequipAllButton, GameManager::ClearAllEquipment(selectedCommanderId));
        },
        [this] {
            if (!CanChangeEquipment()) return;
            const Commander *commander = Selected();
            UITooltip::Show(*unequipAllButton, {},
                            ScriptLocalization::CommanderNothingWorn().replace(
                                "{COMMANDER}", commander ? commander->Name() : QString()));
        });
    presetsButton->SetButtonActions([this] {
        if (CanUsePresets()) UIWindowCommanderPresets::Open(selectedCommanderId);
    });
}

bool UIWindowCommandersFullscreen::Shows(std::uint32_t commanderId) {
    const auto *window = FindFirst<UIWindowCommandersFullscreen>();
    return window && window->IsShown() && window->selectedCommanderId == commanderId;
}

void UIWindowCommandersFullscreen::ForceOpenForCommander(std::uint32_t commanderId) { Select(commanderId, false); }

void UIWindowCommandersFullscreen::SelectFor(const std::function<bool(const Commander &)> &isWanted) {
    const Commander *found = Selected() && isWanted(*Selected()) ? Selected() : nullptr;
    for (const Commander &commander : Game::CommandersHandler.commanders)
        if (isWanted(commander) && (!found || (!found->IsUnlocked() && commander.IsUnlocked()))) found = &commander;
    if (found) Select(found->CommanderID, false);
}

void UIWindowCommandersFullscreen::OnShow() {
    const CommandersHandler &handler = Game::CommandersHandler;
    order_ = handler.Sorted();
    _portraits->Fill<Image>(order_.size(), [this](Image &portrait, int i) {
        const Commander *commander = Game::CommandersHandler.GetCommander(order_[static_cast<std::size_t>(i)]);
        portrait.setSprite(commander ? commander->LargeImagePath() : QString());
        portrait.setGray(commander && !commander->IsUnlocked());
    });
    commandersPopup->Fill<CommanderPopupButton>(order_.size(), [this](CommanderPopupButton &tile, int i) {
        const std::uint32_t id = order_[static_cast<std::size_t>(i)];
        if (const Commander *commander = Game::CommandersHandler.GetCommander(id)) tile.Setup(*commander, true);
        tile.SetAsSelected(id == selectedCommanderId);
        tile.SetButtonActions([this, id] { Select(id, true); });
    });
    const auto findRecruited = [&](bool isUnseen) {
        const auto found = std::ranges::find_if(handler.commanders, [&](const Commander &commander) {
            return commander.IsUnlocked() && !(isUnseen && handler.IsCommanderSeen(commander.CommanderID));
        });
        return found == handler.commanders.end() ? 0 : found->CommanderID;
    };
    // One that the player has not seen yet goes first, then the last one shown.
    const std::uint32_t unseen = findRecruited(true);
    if (unseen)
        Select(unseen, false);
    else if (Selected())
        Select(selectedCommanderId, false);
    else if (const std::uint32_t first = findRecruited(false); first || !order_.empty())
        Select(first ? first : order_.front(), false);
    if (!unseen) return;
    introduction_ = FrameLoop::After(0, [this, id = unseen] {
        if (selectedCommanderId == id) UIWindowCommanderDescription::Open(id); // unless the caller chose another
    });
}

void UIWindowCommandersFullscreen::OnEnable() {
    // Parts may be enough to recruit one.
    WhileActive([this] { Sort(); }, GameManager::CommanderRefreshed, GameManager::OnRefreshPlayerItems);
    KeepFresh([this] { Refresh(); }, GameManager::CommanderRefreshed, GameManager::OnRefreshPlayerItems,
              GameManager::OnRefreshEquipmentOrSupply, GameManager::OnUpdateCommanderPreset,
              GameManager::OnUpdateCommanderPresetSlot, GameManager::UpdateResearchTree, GameManager::OnRefreshCity,
              GameManager::OnRefreshUser);
}

void UIWindowCommandersFullscreen::Sort() {
    const std::vector<std::uint32_t> order = Game::CommandersHandler.Sorted();
    if (order_.size() != order.size() || order_ == order) return;
    order_ = order;
    Select(selectedCommanderId, false);
}

void UIWindowCommandersFullscreen::Select(std::uint32_t id, bool withAnimation) {
    selectedCommanderId = id;
    const auto place = std::ranges::find(order_, id);
    if (place != order_.end()) {
        const int page = static_cast<int>(place - order_.begin());
        isTurning_ = true;
        const int duration = _portraits->highlightMoveDuration();
        if (!withAnimation) _portraits->setHighlightMoveDuration(0);
        _portraits->setCurrentIndex(page);
        if (!withAnimation) _portraits->positionViewAtIndex(page, QQuickItemView::Beginning);
        _portraits->setHighlightMoveDuration(duration);
        isTurning_ = false;
        commandersPopup->CenterOnItem(page, withAnimation ? 0.3 : 0);
    }
    Refresh();
}

void UIWindowCommandersFullscreen::Step(int direction) {
    if (order_.empty()) return;
    const auto count = std::ssize(order_), here = std::ranges::find(order_, selectedCommanderId) - order_.begin();
    Select(order_[static_cast<std::size_t>((here + direction + count) % count)], true);
}

void UIWindowCommandersFullscreen::Refresh() {
    const Commander *commander = Selected();
    if (!commander) return;
    rarity_ = static_cast<int>(commander->staticData.CommanderRarity);
    emit rarityChanged();
    commanderRarity->setText(commander->RarityName());
    commanderName->setText(commander->Name());
    countryFlag->setSprite(Commander::CountryFlagSprite());
    countryName->setText(Commander::CountryName());
    specializationIcon->setSprite(commander->SpecializationIcon());
    specializationName->setText(commander->SpecializationName());
    FillSlots(*_leftSlots, 0, 4);
    FillSlots(*_rightSlots, 4, 5);

    _growth->setVisible(commander->IsUnlocked());
    _source->setVisible(!commander->IsUnlocked());
    if (commander->IsUnlocked())
        ShowGrowth(*commander);
    else
        ShowSource(*commander);

    _talents->Fill<UICommanderItemAvatar>(Commander::MAX_TALENT_SLOTS, [this](UICommanderItemAvatar &tile, int i) {
        const Commander *owner = Selected();
        if (!owner) return;
        tile.SetAsTalent(*owner, i);
        tile.SetButtonActions([id = owner->CommanderID, i] {
            ScreenManager::Instance()->OpenScreen<UIWindowCommanderTalentUpgrade>(
                "Commander Talent Upgrade", [id, i](UIWindowCommanderTalentUpgrade &window) { window.Setup(id, i); });
        });
    });
    ShowPresets(*commander);

    recruitSkillsButton->setText(commander->IsUnlocked() ? ScriptLocalization::SkillsText()
                                                         : ScriptLocalization::RecruitText());
    recruitSkillsButton->setSpends(commander->IsUnlocked() ? "" : "item");
    recruitSkillsButton->setDimmed(!commander->IsUnlocked() && !commander->IsSummonable());
    WaitTogether(QString("recruiting %1").arg(selectedCommanderId), {recruitSkillsButton});
    skillPoints_ = commander->IsUnlocked() ? commander->playerData.AvailableSkillPoints : 0;
    canLearn_ = !commander->CanBePromoted() && !Game::m_Items.GetMyItems("lordXp").empty();
    emit skillPointsChanged();
    WaitTogether(QString("equipment of %1").arg(selectedCommanderId), {autoEquipButton, unequipAllButton});
    autoEquipButton->setVisible(commander->IsUnlocked());
    autoEquipButton->setDimmed(!commander->IsHome() || Game::Commanders.CommanderEquipmentItems.empty());
    unequipAllButton->setVisible(commander->IsUnlocked());
    const bool wearsAny = std::ranges::count(Game::Commanders.CommanderEquipmentItems, selectedCommanderId,
                                             &CommanderOwnedItem::CommanderId);
    unequipAllButton->setDimmed(!commander->IsHome() || !wearsAny);
    commandersPopup->Refresh();
    _portraits->Refresh(); // recruited ones are no longer gray
}

void UIWindowCommandersFullscreen::FillSlots(RowRepeater &row, std::size_t first, std::size_t count) {
    row.Fill<UICommanderItemAvatar>(count, [this, first](UICommanderItemAvatar &tile, int i) {
        const CommanderExtraItemSlot &slot = CommanderExtraItemSlot::All()[first + static_cast<std::size_t>(i)];
        if (const Commander *commander = Selected()) tile.SetAsEquipmentSlot(slot, *commander);
        tile.SetButtonActions([this, &slot] { OpenSlot(slot); });
    });
}

void UIWindowCommandersFullscreen::ShowGrowth(const Commander &commander) {
    const Commander::PlayerData &player = commander.playerData;
    const int rank = std::max(player.Rank, 1), cap = commander.GetMaxLevelForRank(player.Rank);
    const bool isAtCap = player.Level >= cap, canBePromoted = commander.CanBePromoted();
    const std::int64_t needed = commander.GetLevelExperienceCap(isAtCap ? cap : player.Level + 1),
                       has = isAtCap ? needed : static_cast<std::int64_t>(player.CurrentLevelXP);
    currentLevelLabel->setText(
        QString("%1 %2/%3").arg(ScriptLocalization::Level()).arg(player.Level).arg(commander.GetMaxLevelForRank(rank)));
    xpSlider->ShowProgress(commander.CommanderID, player.Level,
                           needed > 0 ? static_cast<double>(has) / static_cast<double>(needed) : 0);
    xpSlider->setText(Utils::FormatOutOfKilo(has, needed));
    addXPButton->setVisible(!isAtCap || canBePromoted);
    addXPButton->setDimmed(isAtCap);

    rankName->setText(Commander::RankName(rank));
    rankStars->Fill<Image>(static_cast<std::size_t>(std::clamp(commander.staticData.MaxRanks, 0, 8)),
                           [rank](Image &star, int i) { star.setGray(i >= rank); });
    rankUpButton->setVisible(rank < commander.staticData.MaxRanks);
    rankUpButton->setDimmed(!canBePromoted);
}

void UIWindowCommandersFullscreen::ShowSource(const Commander &commander) {
    using Kind = Commander::Source::Kind;
    // Players who have the parts need nothing else.
    const Commander::Source source =
        commander.IsSummonable() ? commander.PartsToRecruit() : commander.staticData.Source;
    int has = 0;
    QString text, picture;
    if (source.kind == Kind::Building) {
        has = GameManager::GetMaxLevelBuilding(source.id);
        text = ScriptLocalization::CommanderSourceTextBuilding()
                   .replace("{BUILDING_NAME}", BuildingsTypes::names(source.id))
                   .replace("{LEVEL}", QString::number(source.required));
        picture = GameManager::GetBuildingSpriteName({source.id, source.required});
    } else if (source.kind == Kind::Research) {
        has = Game::GetResearchLevel(source.id);
        const bool exists = source.id > 0 && source.id < ResearchTypes::count;
        const ResearchTypes::Entry &research = ResearchTypes::entries[exists ? source.id : 0];
        text = ScriptLocalization::CommanderSourceTextResearch().replace(
            "{RESEARCH_NAME}", exists ? Localization::Text(research.name) : "");
        picture = exists ? research.icon : "";
    } else if (const auto part = Game::m_Items.GetItem(source.id)) {
        has = part->Amount;
        text = ScriptLocalization::CommanderSourceTextItem()
                   .replace("{AMOUNT}", Utils::FormatNumber(source.required))
                   .replace("{ITEM_NAME}", part->GetTitle());
        picture = part->GetIconSpriteName();
    }
    const bool canBeRecruited = source.required > 0;
    sourceImage->setSprite(picture);
    sourceText->setText(canBeRecruited ? text : ScriptLocalization::CommanderFullName10ShortDescription());
    sourceProgress->setVisible(canBeRecruited);
    sourceProgress->setFillAmount(source.required > 0 ? static_cast<double>(has) / source.required : 0);
    sourceProgress->setText(Utils::FormatOutOf(has, source.required));
}

void UIWindowCommandersFullscreen::ShowPresets(const Commander &commander) {
    const int unlocked = UIWindowCommanderPresets::CountUnlocked();
    const int applied = Game::CommandersHandler.GetCommanderPresetIndex(commander.CommanderID);
    const std::size_t shown = UIWindowCommanderPresets::CountShown();
    _presetSlots->Fill<Button>(shown, [this, unlocked, applied](Button &button, int i) {
        const int slot = i + 1;
        const bool isLocked = i >= unlocked;
        GameManager::WaitForSkills(selectedCommanderId, {&button});
        button.setText(isLocked ? QString() : QString::number(slot));
        button.setDimmed(isLocked);
        button.setKind(slot == applied ? Button::Gold : Button::Plain);
        button.SetButtonActions([this, slot, &button] { OpenPreset(slot, &button); },
                                [this] {
                                    if (CanUsePresets()) UIWindowCommanderPresets::OpenResearch();
                                });
    });
}

bool UIWindowCommandersFullscreen::CanUsePresets() const {
    const Commander *commander = Selected();
    if (!commander || commander->IsUnlocked()) return commander;
    UINotification::ShowFailure(ScriptLocalization::ActionNotCompleted(),
                                ScriptLocalization::PresetsCommanderLocked().replace("{COMMANDER}", commander->Name()));
    return false;
}

// Applies a saved preset, or opens the presets' window to fill an empty one.
void UIWindowCommandersFullscreen::OpenPreset(int slot, Button *tapped) {
    if (!CanUsePresets()) return;
    const Commander::Preset *preset = Selected()->GetSavedPreset(slot);
    if (!preset || preset->IsEmpty())
        UIWindowCommanderPresets::Open(selectedCommanderId, slot);
    else if (Game::CommandersHandler.GetCommanderPresetIndex(selectedCommanderId) != slot)
        UIWindowCommanderPresets::Equip(selectedCommanderId, slot, tapped);
}

bool UIWindowCommandersFullscreen::CanChangeEquipment() const {
    const Commander *commander = Selected();
    if (commander && commander->IsUnlocked() && commander->IsHome()) return true;
    UINotification::ShowFailure(ScriptLocalization::Error(), commander && commander->IsUnlocked()
                                                                 ? ScriptLocalization::CommanderEquipNotInCityError()
                                                                 : ScriptLocalization::CommanderIsLockedError());
    return false;
}

void UIWindowCommandersFullscreen::OpenSlot(const CommanderExtraItemSlot &slot) {
    const Commander *commander = Selected();
    if (!commander || !commander->IsUnlocked()) {
        CanChangeEquipment();
    } else if (!slot.IsUnlocked()) {
        UIWindowGeneralPopup::Confirm(
            ScriptLocalization::Warning(), slot.GetLockedText(),
            [research = slot.ResearchID] { ResearchDoors::OpenUniversity(research); }, {},
            ScriptLocalization::Continue());
    } else {
        UIWindowCommanderItems::Open(slot, commander->CommanderID);
    }
}

void UIWindowCommandersFullscreen::OnRecruitSkillsButtonPressed() {
    const Commander *commander = Selected();
    if (!commander) return;
    if (commander->IsUnlocked()) return UIWindowCommanderSkills::Open(selectedCommanderId);
    Ask(this, recruitSkillsButton, GameManager::RecruitCommander(selectedCommanderId),
        [this, id = selectedCommanderId](Node) {
            if (IsInFront(*this) && selectedCommanderId == id) UIWindowCommanderDescription::Open(id);
        });
}

#include "moc_UIWindowCommandersFullscreen.cpp"
