#include "commanders/skills/UIWindowCommanderSkills.h"
#include "bonuses/Bonuses.h"
#include "commanders/CommanderCommands.h"
#include "commanders/CommanderEvents.h"
#include "commanders/HeroSkillTypes.h"
#include "commanders/gear/AutoEquip.h"
#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "commanders/presets/PresetDraft.h"
#include "items/ItemDoors.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const ScreenAsset asset("Commander Skills", "Client/Commanders/UIWindowCommanderSkills.qml"),
    assignAsset("Modal - Commander Assign Skills", "Client/Commanders/UIWindowCommanderAssignSkills.qml");

// ---- SkillOwner

Commander::Levels SkillOwner::Levels() const {
    const Commander *commander = Get();
    if (!commander) return {};
    if (presetSlot == 0) return commander->playerData.SkillsCurrentLevel;
    const Commander::Preset *preset = commander->GetPresetBySlot(presetSlot);
    return preset ? preset->Skills : Commander::Levels();
}

int SkillOwner::AvailableSkillPoints() const {
    const Commander *commander = Get();
    if (!commander) return 0;
    if (presetSlot == 0) return commander->playerData.AvailableSkillPoints;
    const Commander::Preset *preset = commander->GetPresetBySlot(presetSlot);
    return preset ? PresetDraft::AvailableSkillPoints(*preset, *commander) : commander->GetAllSkillPoints();
}

void SkillOwner::Raise(Commander::Levels levels, Button *tapped) const {
    Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
    if (!commander || levels.empty()) return;
    if (presetSlot == 0) return Ask(tapped, GameManager::AddCommanderSkillPoints(commanderId, std::move(levels)));
    Commander::Preset &draft = PresetDraft::Edit(*commander, presetSlot);
    for (const auto &[skill, level] : levels) draft.Skills[skill] = level;
    GameManager::OnUpdateCommanderPreset(presetSlot);
}

// ---- The tree

namespace {

int BonusOf(const Commander &commander, int skillId) { // 0 if the skill isn't defined
    const auto &skills = *commander.staticData.SkillsDefinition;
    return skillId < 1 || skillId > std::ssize(skills) ? 0 : skills[static_cast<std::size_t>(skillId - 1)].bonusType;
}

// What the player reads about a skill. One that this version doesn't know is described like another with the same
// bonus. Null if there is none; then the bonus gives the name and the icon.
const HeroSkillTypes::HeroSkillDetail *Find(const Commander &commander, int skillId) {
    const auto details = HeroSkillTypes::HeroSkillDetails();
    if (skillId >= 1 && skillId <= std::ssize(details)) return &details[static_cast<std::size_t>(skillId - 1)];
    const auto alike =
        std::ranges::find(details, BonusOf(commander, skillId), &HeroSkillTypes::HeroSkillDetail::BonusEquivalent);
    return alike == details.end() ? nullptr : &*alike;
}

QString NameOf(const Commander &commander, int skillId) {
    const auto *skill = Find(commander, skillId);
    return skill ? Localization::Text(skill->Name) : Bonuses::GetBonusLocalizedName(BonusOf(commander, skillId));
}

QString DescriptionOf(const Commander &commander, int skillId) {
    const auto *skill = Find(commander, skillId);
    if (!skill) return {};
    const QString text =
        Localization::Text(skill->Details ? QString(skill->Details) : QString(skill->Name) + "ToolTip");
    return commander.LacksOfficeFor(skill->BonusEquivalent) ? text + "\n" + ScriptLocalization::CityBonusesOfMayor()
                                                            : text;
}

QString IconOf(const Commander &commander, int skillId) {
    const auto *skill = Find(commander, skillId);
    return skill ? QString("research_") + skill->Icon
                 : Bonuses::GetBonusImageDetails(BonusOf(commander, skillId)).value_or(QString());
}

// Places each skill below all skills that it requires, as near to them as there is room.
std::vector<TreePlace> PlaceSkills(const Commander &commander) {
    constexpr int columns = 4;
    const auto &skills = *commander.staticData.SkillsDefinition;
    std::vector<int> depths(skills.size(), 0);
    for (std::size_t round = 0; round < skills.size(); ++round) // the longest possible chain
        for (std::size_t i = 0; i < skills.size(); ++i)
            for (const auto &[before, level] : skills[i].unlockBy)
                if (before >= 1 && before <= std::ssize(skills))
                    depths[i] = std::min(std::max(depths[i], depths[static_cast<std::size_t>(before - 1)] + 1),
                                         static_cast<int>(skills.size()));
    std::vector<TreePlace> places;
    const auto above = [&](int skill) {
        double sum = 0;
        int count = 0;
        for (const auto &[before, level] : skills[static_cast<std::size_t>(skill - 1)].unlockBy)
            for (const TreePlace &place : places)
                if (place.type == before) {
                    sum += place.column;
                    ++count;
                }
        return count ? sum / count : skill / 100.;
    };
    int row = 0;
    for (int depth = 0; depth <= static_cast<int>(skills.size()); ++depth) {
        std::vector<std::pair<double, int>> here;
        for (std::size_t i = 0; i < skills.size(); ++i)
            if (skills[i].maxlevels > 0 && depths[i] == depth)
                here.emplace_back(above(static_cast<int>(i + 1)), static_cast<int>(i + 1));
        std::ranges::stable_sort(here, {}, &std::pair<double, int>::first);
        for (std::size_t first = 0; first < here.size(); first += columns, ++row) {
            const auto count = std::min<std::size_t>(columns, here.size() - first);
            for (std::size_t i = 0; i < count; ++i)
                places.push_back(
                    {here[first + i].second, static_cast<double>(columns - count) / 2 + static_cast<double>(i), row});
        }
    }
    return places;
}

} // namespace

void UIWindowCommanderSkills::Open(std::uint32_t commanderId, int presetSlot) {
    ScreenManager::Instance()->OpenScreen<UIWindowCommanderSkills>("Commander Skills",
                                                                   [=](UIWindowCommanderSkills &window) {
                                                                       window.Set({commanderId, presetSlot});
                                                                   });
}

void UIWindowCommanderSkills::Awake() {
    _resetButton->SetButtonActions([this] { ResetSkillPoints(); });
    _autoAssignButton->SetButtonActions(
        [this] {
            UIWindowCommanderAutoEquip::OpenForSkills(
                owner_.commanderId, [this, owner = owner_](const CommanderPurpose &purpose, bool) {
                    const Commander *commander = owner.Get();
                    if (!commander) return;
                    Commander::Levels raised =
                        AutoEquip::ChooseSkills(*commander, purpose, owner.Levels(), owner.AvailableSkillPoints());
                    if (raised.empty())
                        return UINotification::ShowFailure(ScriptLocalization::Notice(),
                                                           ScriptLocalization::SkillPointsNothingToAssign());
                    owner.Raise(std::move(raised), _autoAssignButton);
                });
        },
        [] {
            UINotification::ShowFailure(ScriptLocalization::Notice(), ScriptLocalization::SkillPointsNoPointsTooltip());
        });
}

void UIWindowCommanderSkills::Set(SkillOwner owner) {
    owner_ = owner;
    const Commander *commander = owner_.Get();
    if (!commander) return;
    GameManager::WaitForSkills(owner_.commanderId, {_autoAssignButton, _resetButton});
    _title->setText(commander->Name());
    const auto needs = [id = owner_.commanderId](int skill) {
        std::vector<int> before;
        const Commander *shown = Game::CommandersHandler.GetCommander(id);
        if (const Commander::Skill *known = shown ? shown->FindSkill(skill) : nullptr)
            for (const auto &[other, level] : known->unlockBy) before.push_back(other);
        return before;
    };
    const auto describe = [this](int skill) {
        TreeEntry entry;
        const Commander *shown = owner_.Get();
        if (!shown) return entry;
        const Commander::Levels levels = owner_.Levels();
        entry.title = NameOf(*shown, skill);
        entry.icon = IconOf(*shown, skill);
        entry.level = levels.Get(skill);
        entry.maxLevel = shown->GetSkillMaxLevel(skill);
        entry.isLocked = !shown->IsSkillUnlocked(skill, levels);
        return entry;
    };
    const auto open = [this](int skill) {
        ScreenManager::Instance()->OpenScreen<UIWindowCommanderAssignSkills>(
            "Modal - Commander Assign Skills",
            [skill, owner = owner_](UIWindowCommanderAssignSkills &window) { window.Set(skill, owner); });
    };
    _tree->SetEntries(PlaceSkills(*commander), {.needs = needs, .describe = describe, .tap = open});
    Refresh();
}

void UIWindowCommanderSkills::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::CommanderRefreshed, GameManager::OnUpdateCommanderPreset);
}

static bool HasSkills(const Commander *commander) {
    return commander && commander->GetAllSkillPoints() > commander->playerData.AvailableSkillPoints;
}

void UIWindowCommanderSkills::Refresh() {
    const int points = owner_.AvailableSkillPoints();
    _pointsLeft->setText(ScriptLocalization::SkillPointsAvailable() + ": " + Utils::FormatNumber(points));
    _pointsLeft->setTone(points > 0 ? Label::Ready : Label::Missing);
    _autoAssignButton->setDimmed(points < 1);
    _resetButton->setVisible(owner_.presetSlot == 0);
    _resetButton->setEnabled(HasSkills(owner_.Get()));
    _tree->Refresh();
}

void UIWindowCommanderSkills::ResetSkillPoints() {
    const Premise hasSkills([owner = owner_] { return HasSkills(owner.Get()); }, GameManager::CommanderRefreshed);
    UIWindowGeneralPopup::Confirm(
        ScriptLocalization::ResetHeroSkillTreeItem(),
        ScriptLocalization::ResetHeroSkillTreeItemDescription() + "\n" + ScriptLocalization::ResetSkillsUseItemInfo(),
        [=, self = QPointer(this), id = owner_.commanderId] {
            // There are two kinds of this item, which look the same to players. One that they own costs nothing.
            const auto costOf = [](const char *kind) {
                const std::optional<Item> item = Game::m_Items.FindItem(kind);
                return !item ? INT_MAX : item->ItemKind == ItemKind::MyItem ? 0 : item->GoldCost;
            };
            const char *usual = "resetHeroSkills", *other = "resetCommanderSkills";
            const auto reset = [=](const Item &item, bool) {
                Ask(ScreenManager::Instance(), self ? self->_resetButton : nullptr,
                    GameManager::ResetSkillPoints(id, item));
            };
            ItemDoors::UseOrGet(costOf(other) < costOf(usual) ? other : usual,
                                ScriptLocalization::YouDoNotHaveAResetSkillItem(), reset, hasSkills);
        },
        hasSkills);
}

// ---- One skill

void UIWindowCommanderAssignSkills::Awake() {
    connect(_amount, &AmountControl::valueChanged, this, [this] { ShowReward(); });
    _confirmButton->SetButtonActions([this] {
        const int level = _amount->Value();
        if (level <= owner_.Levels().Get(skillId_)) return;
        Close();
        owner_.Raise({{skillId_, level}}, _confirmButton);
    });
}

void UIWindowCommanderAssignSkills::Set(int skillId, SkillOwner owner) {
    skillId_ = skillId;
    owner_ = owner;
    GameManager::WaitForSkills(owner_.commanderId, {_confirmButton, _toHereButton, _maxToHereButton});
    level_ = -1;
    Refresh();
}

void UIWindowCommanderAssignSkills::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::CommanderRefreshed, GameManager::OnUpdateCommanderPreset);
}

// In skill points, to raise skills from the known levels.
static int CostOf(const Commander::Levels &wanted, const Commander::Levels &known) {
    int cost = 0;
    for (const auto &[skill, level] : wanted) cost += std::max(0, level - known.Get(skill));
    return cost;
}

void UIWindowCommanderAssignSkills::Refresh() {
    const Commander *commander = owner_.Get();
    if (!commander) return;
    const Commander::Levels levels = owner_.Levels();
    const int now = levels.Get(skillId_), last = commander->GetSkillMaxLevel(skillId_),
              points = owner_.AvailableSkillPoints();
    const bool isUnlocked = commander->IsSkillUnlocked(skillId_, levels), isOpen = now < last;
    _title->setText(NameOf(*commander, skillId_));
    _icon->setSprite(IconOf(*commander, skillId_));
    _levelLabel->setText(isUnlocked ? QString("%1 %2/%3").arg(ScriptLocalization::Level()).arg(now).arg(last)
                                    : ScriptLocalization::Locked());
    _description->setText(DescriptionOf(*commander, skillId_));

    canRaise_ = isUnlocked && isOpen && points > 0;
    _amount->setVisible(canRaise_);
    _amount->SetRange(now, std::min(last, now + std::max(points, 0)));
    if (std::exchange(level_, now) != now || _amount->Value() == now) _amount->SetValue(now + 1); // if it can be raised
    _confirmButton->setVisible(canRaise_);
    ShowReward();

    std::vector<std::pair<QString, bool>> needs;
    if (const Commander::Skill *skill = isUnlocked ? nullptr : commander->FindSkill(skillId_))
        for (const auto &[before, level] : skill->unlockBy)
            needs.emplace_back(Localization::WithLevel(NameOf(*commander, before), level), levels.Get(before) >= level);
    _requirements->Fill<Label>(needs.size(), [needs](Label &label, int i) {
        const auto &[text, isMet] = needs[static_cast<std::size_t>(i)];
        label.setText(text);
        label.setTone(isMet ? Label::Ready : Label::Missing);
    });

    const auto offer = [&](Button &button, const Commander::Levels &path, const QString &name, QString (*question)()) {
        const int cost = CostOf(path, levels);
        button.setVisible(isOpen && cost > 0);
        button.setText(name + " (" + QString::number(cost) + ")");
        button.setDimmed(cost > points);
        button.SetButtonActions([this, path, question] { AskToRaise(path, question()); },
                                [] {
                                    UINotification::ShowFailure(ScriptLocalization::Notice(),
                                                                ScriptLocalization::SkillPointsNoPointsTooltip());
                                });
    };
    offer(*_toHereButton, isUnlocked ? Commander::Levels() : commander->GetAllSkillsUnlockToHere(skillId_, levels),
          ScriptLocalization::UnlockButton(), ScriptLocalization::SkillPointsUnlockToHerePopupText);
    offer(*_maxToHereButton, commander->GetAllSkillsMaxToHere(skillId_), ScriptLocalization::MaxButton(),
          ScriptLocalization::SkillPointsMaxToHerePopupText);
}

void UIWindowCommanderAssignSkills::ShowReward() {
    const Commander *commander = owner_.Get();
    if (!commander) return;
    const int now = owner_.Levels().Get(skillId_),
              next = canRaise_ ? _amount->Value() : std::min(now + 1, commander->GetSkillMaxLevel(skillId_));
    const auto text = [&](int level) {
        return Utils::FormatWithDecimals(double{commander->GetSkillReward(skillId_, level)}) + "%";
    };
    _reward->setText(next > now ? text(now) + "  →  " + text(next) : text(now));
    _confirmButton->setEnabled(next > now);
}

void UIWindowCommanderAssignSkills::AskToRaise(const Commander::Levels &levels, const QString &question) {
    Close();
    const auto raise = [button = QPointer(_confirmButton), owner = owner_, levels] {
        Commander::Levels raised; // some may have been reached since
        for (const auto &[skill, level] : levels)
            if (level > owner.Levels().Get(skill)) raised[skill] = level;
        owner.Raise(std::move(raised), button);
    };
    const auto canPay = [owner = owner_, levels] {
        return CostOf(levels, owner.Levels()) <= owner.AvailableSkillPoints();
    };
    UIWindowGeneralPopup::Confirm(
        ScriptLocalization::AssignSkillPoints(), question, raise,
        Premise(canPay, GameManager::CommanderRefreshed, GameManager::OnUpdateCommanderPreset));
}

#include "moc_UIWindowCommanderSkills.cpp"
