#include "bonuses/UIComponentDynamicValuesRow.h"
#include "alliances/AllianceState.h"
#include "bonuses/Bonuses.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "platform/Numbers.h"
#include "state/Resource.h"
#include "ui/theme/Theme.h"
#include "ui/widgets/ResourcesWindow.h"

namespace {

QString Coloured(const QColor &colour, const QString &text) {
    return "<font color=\"" + colour.name() + "\">" + text + "</font>";
}

} // namespace

void UIComponentDynamicValuesRow::Show(const QString &name, std::initializer_list<QQuickItem *> parts) {
    _data = nullptr;
    update_ = nullptr;
    _timer.Stop();
    const std::initializer_list<QQuickItem *> all{_itemRank, _normalText, _arrowIcon,  _greenText,
                                                  _icon,     _actionArea, _statusIcon, _button};
    for (QQuickItem *part : all) part->setVisible(std::find(parts.begin(), parts.end(), part) != parts.end());
    _separator->setVisible(true);
    _itemName->setMarkup(false);
    _itemName->setTone(NameTone(true));
    _itemName->setText(name);
    _normalText->setMarkup(false);
    _greenText->setTone(_onDark ? Label::LightReady : Label::Ready);
}

Label::Tone UIComponentDynamicValuesRow::NameTone(bool isMet) const {
    if (_onDark) return isMet ? Label::Light : Label::LightMissing;
    return isMet ? Label::Ink : Label::Missing;
}

void UIComponentDynamicValuesRow::ShowValues(const QString &now, const QString &next) {
    _normalText->setText(now);
    _greenText->setText(next);
}

void UIComponentDynamicValuesRow::SetForDarkText(const QString &text, const QString &value) {
    Show(text, {_normalText});
    _normalText->setText(value);
}

void UIComponentDynamicValuesRow::SetForGreenText(const QString &text, const QString &value) {
    Show(text, {_greenText});
    _greenText->setText(value);
}

void UIComponentDynamicValuesRow::SetForDarkTextAndIcon(const QString &text, const QString &value,
                                                        const QString &icon) {
    Show(text, {_normalText, _icon});
    _normalText->setText(value);
    _icon->setSprite(icon);
}

void UIComponentDynamicValuesRow::SetForTime(const QString &text, double seconds) {
    SetForGreenText(text, Utils::FormatTime(seconds));
}

void UIComponentDynamicValuesRow::SetForBonus(int bonusType, float value) {
    SetForGreenText(Bonuses::GetBonusLocalizedName(bonusType), Bonuses::GetBonusValueText(bonusType, value));
}

void UIComponentDynamicValuesRow::SetForBonus(const QString &text, const QString &icon) {
    Show(text, {icon.isEmpty() ? nullptr : _icon});
    _icon->setSprite(icon);
}

void UIComponentDynamicValuesRow::SetForCommanderItemUpgrade(int bonusType, float value, float upgraded,
                                                             bool isMaxLevel) {
    Show(Bonuses::GetBonusLocalizedName(bonusType), {_normalText, _arrowIcon, _greenText});
    ShowValues(isMaxLevel ? QString() : Bonuses::GetBonusValueText(bonusType, value),
               Bonuses::GetBonusValueText(bonusType, upgraded));
}

void UIComponentDynamicValuesRow::SetForSkillPoints(bool isMaxedOut, float currentReward, float nextReward) {
    Show(ScriptLocalization::Bonus() + ":",
         {_normalText, isMaxedOut ? nullptr : _arrowIcon, isMaxedOut ? nullptr : _greenText});
    ShowValues(Utils::FormatWithDecimals(double{currentReward}) + "%",
               Utils::FormatWithDecimals(double{nextReward}) + "%");
}

void UIComponentDynamicValuesRow::SetForCastleBonus(const QString &text, const QString &value, Label::Tone tone) {
    SetForGreenText(text, value + "%");
    _greenText->setTone(tone);
}

void UIComponentDynamicValuesRow::SetForWheelEventChances(const QString &text, const QString &chance) {
    SetForGreenText(text, chance + "%");
}

void UIComponentDynamicValuesRow::SetForUpgradeStat(const UpgradeStatRowData &data) {
    const QString suffix = data.ShowPercentage ? "%" : "";
    const auto whole = Truncate<std::int64_t>(data.UpgradeValue);
    if (data.TotalValue) {
        Show(data.Text, {_normalText, _arrowIcon, _greenText});
        if (data.IsTime)
            ShowValues(Utils::FormatTime(whole) + suffix, Utils::FormatTime(data.TotalValue) + suffix);
        else // without an increase, the old value is 0
            ShowValues(Utils::FormatNumber(whole ? std::max<std::int64_t>(data.TotalValue - whole, 0) : 0) + suffix,
                       Utils::FormatNumber(data.TotalValue) + suffix);
    } else if (data.UpgradeValue > 0) {
        SetForGreenText(data.Text, (data.UpgradeValue < 1 ? Utils::FormatWithDecimals(data.UpgradeValue)
                                                          : Utils::FormatNumber(whole))
                                       + suffix);
    } else {
        Show(data.Text, {});
    }
    if (data.IconName.isEmpty()) return;
    _icon->setSprite(data.IconName);
    _icon->setVisible(true);
}

void UIComponentDynamicValuesRow::SetForUserDisplay(const QString &text, const QString &buttonText, const QString &icon,
                                                    std::function<void()> action) {
    Show(text, {_button, icon.isEmpty() ? nullptr : _icon});
    _icon->setSprite(icon);
    _button->setText(buttonText);
    _button->SetButtonActions(std::move(action));
}

void UIComponentDynamicValuesRow::SetForRankPrivileges(const QString &text, bool isGranted) {
    Show(text, {_statusIcon});
    SetStatusImage(isGranted);
}

void UIComponentDynamicValuesRow::SetForMonsterReport(const QString &key, const QString &value, bool isLast,
                                                      Label::Tone tone) {
    SetForGreenText(key, value);
    _greenText->setTone(tone);
    _separator->setVisible(!isLast);
}

void UIComponentDynamicValuesRow::SetAsScoutReportBuildingsListing(const QString &building, const QString &level,
                                                                   bool isLast) {
    SetForMonsterReport(building, level, isLast);
}

void UIComponentDynamicValuesRow::SetAsScoutReportReinforcingPlayersListing(const QString &player, bool isLast) {
    Show(player, {});
    _separator->setVisible(!isLast);
}

void UIComponentDynamicValuesRow::SetForReportAllianceResearchDonation(int rank, const QString &name,
                                                                       std::int64_t points, bool isLast) {
    Show(name, {_itemRank, _normalText});
    _itemRank->setText(Utils::FormatNumber(rank));
    _normalText->setMarkup(true);
    _normalText->setText(ScriptLocalization::Points().toHtmlEscaped() + ": "
                         + Coloured(_onDark ? Theme::lightReady : Theme::ready, Utils::FormatNumber(points)));
    _separator->setVisible(!isLast);
}

void UIComponentDynamicValuesRow::SetForAllianceResearchRequirements(const QString &research, int level,
                                                                     std::function<void()> open) {
    Show(Localization::WithLevel(research, level), {_actionArea});
    _itemName->setTone(NameTone(false));
    _actionArea->setIcon("next");
    _actionArea->SetButtonActions(std::move(open));
}

void UIComponentDynamicValuesRow::SetForUpgradeRequirement(RequirementRowType type,
                                                           std::shared_ptr<UpgradeRequirementRowData> data) {
    Show(data->Text, {_icon, _statusIcon, data->Callback ? _actionArea : nullptr});
    _data = std::move(data);
    _icon->setSprite(_data->IconName);
    _itemName->setTone(NameTone(_data->Status));
    _actionArea->setIcon("next");
    _actionArea->SetButtonActions(_data->Callback);
    SetStatusImage(_data->Status);
    if (!_data->Resource) return;
    if (type == TimerInProgress) {
        timerEnd_ = FrameLoop::Now() + static_cast<double>(_data->Resource->ResourceValue);
        Follow(&UIComponentDynamicValuesRow::UpdateTimer);
    } else if (type == Resource) {
        Follow(&UIComponentDynamicValuesRow::UpdateResource);
    }
}

void UIComponentDynamicValuesRow::SetForExpertiseResource(std::shared_ptr<UpgradeRequirementRowData> data) {
    Show(data->Text, {_icon, _statusIcon});
    _data = std::move(data);
    _icon->setSprite(_data->IconName);
    SetStatusImage(_data->Status);
    if (!_data->Resource) return;
    SetStatus(ShowAmounts(
        Game::OwnAlliance.AllianceResearchCurrentResources.Get(QString::number(_data->Resource->ResourceId))));
}

void UIComponentDynamicValuesRow::Follow(void (UIComponentDynamicValuesRow::*refresh)()) {
    update_ = refresh;
    (this->*refresh)();
    OnEnable();
}

void UIComponentDynamicValuesRow::OnEnable() {
    if (update_ && IsActive())
        _timer = FrameLoop::Ticker(1, [this] {
            if (update_) (this->*update_)();
        });
}

bool UIComponentDynamicValuesRow::ShowAmounts(std::uint64_t have) {
    const auto need = static_cast<std::uint64_t>(std::max<std::int64_t>(0, _data->Resource->ResourceValue));
    _requiredResourceQuantity = have < need ? static_cast<std::int64_t>(need - have) : 0;
    QString amount = Utils::FormatNumber(have);
    if (have < need) amount = Coloured(_onDark ? Theme::lightMissing : Theme::missing, amount);
    _itemName->setTone(NameTone(true));
    _itemName->setMarkup(true);
    _itemName->setText(amount + " / " + Utils::FormatNumber(need));
    return have >= need;
}

void UIComponentDynamicValuesRow::UpdateResource() {
    const bool isMet = ShowAmounts(Game::ResourceAmount(_data->Resource->ResourceId));
    const ::Resource *stored = Game::getResource(_data->Resource->ResourceId);
    // The city produces no more than its storage holds: players would wait in vain.
    if (!isMet && stored && std::cmp_less(stored->Capacity, _data->Resource->ResourceValue)) {
        const QString limit = ScriptLocalization::Capacity() + ": " + Utils::FormatNumber(stored->Capacity);
        _itemName->setText(_itemName->text() + "<br><font size=\"2\">"
                           + Coloured(_onDark ? Theme::lightMissing : Theme::missing, limit.toHtmlEscaped())
                           + "</font>");
    }
    _actionArea->setVisible(!isMet);
    _actionArea->setIcon("plus");
    _actionArea->SetButtonActions([this] { OpenRequiredResourcesWindow(); });
    SetStatus(isMet);
}

void UIComponentDynamicValuesRow::UpdateTimer() {
    const double left = std::round(timerEnd_ - FrameLoop::Now());
    _data->IgnoreStatus = left > 0;
    _itemName->setTone(NameTone(left <= 0));
    if (left > 0) {
        _itemName->setText(_data->Text + " " + Utils::FormatTime(left));
        return;
    }
    _itemName->setText(ScriptLocalization::EventFinishedState());
    _actionArea->setVisible(false);
    update_ = nullptr;
    _timer.Stop();
    SetStatus(true);
}

void UIComponentDynamicValuesRow::SetStatus(bool isMet) {
    if (_data->Status == isMet) return;
    _data->Status = isMet;
    SetStatusImage(isMet);
    if (const auto changed = _data->StatusChanged) changed(); // may refill the row
}

void UIComponentDynamicValuesRow::SetStatusImage(bool isMet) {
    _statusIcon->setSprite(isMet ? "check_dropshadow" : "x_dropshadow");
}

void UIComponentDynamicValuesRow::OpenRequiredResourcesWindow() {
    ResourcesWindow::Open(_data->Resource->ResourceId, _requiredResourceQuantity);
}

#include "moc_UIComponentDynamicValuesRow.cpp"
