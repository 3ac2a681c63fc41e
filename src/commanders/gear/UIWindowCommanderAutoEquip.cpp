#include "commanders/gear/UIWindowCommanderAutoEquip.h"
#include "commanders/CommanderCommands.h"
#include "commanders/gear/AutoEquip.h"
#include "commanders/gear/Outfit.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const ScreenAsset asset("Commander AutoEquip", "Client/Commanders/UIWindowCommanderAutoEquip.qml");

using Type = CommanderPurpose::Type;

void UIWindowCommanderAutoEquip::Awake() {
    _autoEquipButton->SetButtonActions([this] {
        if (chosen_ >= Purposes().size() || !choose_) return;
        const CommanderPurpose purpose = Purposes()[chosen_];
        const bool fromOthers = _checkmark->isOn();
        Close();
        choose_(purpose, fromOthers);
    });
    _infoButton->SetButtonActions(
        [this] { UITooltip::Show(*_infoButton, {}, ScriptLocalization::AutoequipOtherCommandersCheckboxInfo()); });
}

void UIWindowCommanderAutoEquip::Open(Type type, std::uint32_t commanderId, bool canTakeFromOthers, Choose choose,
                                      Count count) {
    const auto prepare = [=](UIWindowCommanderAutoEquip &window) {
        using namespace ScriptLocalization;
        window.type_ = type;
        window.choose_ = choose;
        window.count_ = count;
        const std::vector<CommanderPurpose> &purposes = window.Purposes();
        const auto useful = std::ranges::find_if(
            purposes, [&count](const CommanderPurpose &purpose) { return !count || count(purpose) > 0; });
        window.chosen_ = useful == purposes.end() ? 0 : static_cast<std::size_t>(useful - purposes.begin());
        window._checkmark->setIsOn(false);
        window._checkmarkArea->setVisible(canTakeFromOthers);
        const bool isSkill = type == Type::Skill, isFilter = type == Type::Filter;
        window._windowTitle->setText(isSkill    ? SkillPointsAutoassign()
                                     : isFilter ? FilterMenuTitle()
                                                : AutoequipMenuTitle());
        const QString question = isSkill    ? SkillPointsAutoassignMenuDescription()
                                 : isFilter ? FilterMenuDescription()
                                            : AutoequipMenuDescription();
        const bool isMayor = commanderId == Game::Commanders.MayorCommaderId;
        window._description->setText(isMayor || isFilter ? question : question + "\n" + CityBonusesOfMayor());
        window._autoEquipButton->setText(isSkill    ? SkillPointsAutoassign()
                                         : isFilter ? FilterButton()
                                                    : AutoequipButton());
        window.Refresh();
    };
    ScreenManager::Instance()->OpenScreen<UIWindowCommanderAutoEquip>("Commander AutoEquip", prepare);
}

const std::vector<CommanderPurpose> &UIWindowCommanderAutoEquip::Purposes() const {
    return type_ == Type::Skill ? Game::CommanderAutoSkillPurposes : Game::CommanderAutoEquipPurposes;
}

void UIWindowCommanderAutoEquip::Refresh() {
    _purposes->Fill<Toggle>(Purposes().size(), [this](Toggle &toggle, int i) {
        toggle.setText(AutoEquip::NameOf(Purposes()[static_cast<std::size_t>(i)]));
        toggle.setIsOn(static_cast<std::size_t>(i) == chosen_);
        toggle.SetButtonActions([this, i] {
            chosen_ = static_cast<std::size_t>(i);
            _purposes->Refresh();
            ShowCount();
        });
    });
    ShowCount();
}

void UIWindowCommanderAutoEquip::ShowCount() {
    const std::size_t count = count_ && chosen_ < Purposes().size() ? count_(Purposes()[chosen_]) : 0;
    if (count_) _autoEquipButton->setText(QString("%1 (%2)").arg(ScriptLocalization::FilterButton()).arg(count));
    _autoEquipButton->setEnabled(!count_ || count > 0);
}

void UIWindowCommanderAutoEquip::OpenForPreset(std::uint32_t commanderId, Choose choose) {
    Open(Type::Equipment, commanderId, false, std::move(choose));
}
void UIWindowCommanderAutoEquip::OpenForSkills(std::uint32_t commanderId, Choose choose) {
    Open(Type::Skill, commanderId, false, std::move(choose));
}
void UIWindowCommanderAutoEquip::OpenForFilter(Count count, Choose choose) {
    Open(Type::Filter, 0, false, std::move(choose), std::move(count));
}

void UIWindowCommanderAutoEquip::ShowNothingBetter() {
    UINotification::ShowFailure(ScriptLocalization::AutoequipNoEquipmentAvailableNotificationTitle(),
                                ScriptLocalization::AutoequipNoEquipmentAvailableNotificationText());
}

void UIWindowCommanderAutoEquip::OpenForEquipment(std::uint32_t commanderId, Button *tapped) {
    Open(Type::Equipment, commanderId, true,
         [commanderId, button = QPointer(tapped)](const CommanderPurpose &purpose, bool fromOthers) {
             const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
             const Outfit outfit{commanderId};
             if (!commander || !outfit.IsAtHome()) return; // left while the window was open
             const OrderedMap<int, int> chosen = AutoEquip::ChooseEquipment(*commander, purpose, fromOthers);
             const auto isWorn = [&](const auto &piece) { return outfit.Wears(piece.first); };
             if (std::ranges::all_of(chosen, isWorn)) return ShowNothingBetter(); // or there is none at all
             const auto equip = [=, name = purpose.NameId] {
                 Ask(ScreenManager::Instance(), button,
                     GameManager::AutoEquipEquipment(commanderId, chosen, fromOthers, name));
             };
             const QStringList taken = outfit.TakenFromOthers(chosen);
             if (taken.isEmpty()) return equip();
             UIWindowGeneralPopup::Confirm(ScriptLocalization::AutoequipMenuTitle(),
                                           ScriptLocalization::AutoequipOtherCommandersPopupDescription() + "\n"
                                               + taken.join(ScriptLocalization::ListSeparator()),
                                           equip, outfit.CanTake(chosen));
         });
}

#include "moc_UIWindowCommanderAutoEquip.cpp"
