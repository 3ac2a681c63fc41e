#include "alliances/joining/UIViewCreateAlliance.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;

constexpr qsizetype minLength = 3;
constexpr double untilTyped = 0.4; // seconds after the last keystroke

void UIComponentCreateAllianceInput::Awake() {
    connect(_inputField, &InputField::textChanged, this, &UIComponentCreateAllianceInput::OnEdited);
    WhileAlive(GameManager::PlayerChanged.Subscribe([this] { _inputField->setText({}); }));
    WhileAlive(GameManager::OnRefreshUser.Subscribe([this] {
        if (Game::m_User->IsInAlliance()) _inputField->setText({});
    }));
}

void UIComponentCreateAllianceInput::OnEnable() {
    edited_.clear();
    Set(Invalid, {});
    OnEdited(); // others may have taken the name since
}

void UIComponentCreateAllianceInput::OnEdited() {
    const QString text = GetValue();
    if (text == edited_) return;
    edited_ = text;
    check_.Cancel();
    const bool isTooShort = !text.isEmpty() && text.size() < minLength;
    Set(Invalid, isTooShort ? Texts::TextTooShort() : QString());
    if (text.size() >= minLength) check_ = FrameLoop::After(untilTyped, [this] { Check(); });
}

void UIComponentCreateAllianceInput::Check() {
    validity_ = Checking;
    const auto answer = [self = QPointer(this), text = edited_](std::optional<bool> isTaken) {
        if (!self || self->edited_ != text) return; // it has been changed since
        const bool isName = self->_inputType == AllianceName;
        self->Set(isTaken == false ? Valid : Invalid, isTaken != true ? QString()
                                                      : isName        ? Texts::AllianceNameTaken()
                                                                      : Texts::AllianceAcronymTaken());
    };
    if (_inputType == AllianceName)
        GameManager::CheckAllianceName(edited_, answer);
    else
        GameManager::CheckAllianceAcronym(edited_, answer);
}

void UIComponentCreateAllianceInput::CheckAgain() {
    if (validity_ != Invalid) return;
    check_.Cancel();
    if (edited_.size() < minLength)
        Set(Invalid, Texts::TextTooShort());
    else
        Check();
}

void UIComponentCreateAllianceInput::Set(Validity validity, const QString &error) {
    validity_ = validity;
    _error->setText(error);
    _inputField->setWrong(!error.isEmpty());
    _indicator->setSprite(validity == Valid ? "check_dropshadow" : error.isEmpty() ? "" : "x_dropshadow");
    emit validityChanged();
}

void UIViewCreateAlliance::Awake() {
    for (const auto *input : {_allianceName, _allianceAcronym})
        connect(input, &UIComponentCreateAllianceInput::validityChanged, this,
                &UIViewCreateAlliance::HandleSubmitButton);
    _submitButton->SetButtonActions([this] { Submit(); }, [this] { Submit(); });
    HandleSubmitButton();
}

void UIViewCreateAlliance::Submit() {
    for (auto *input : {_allianceName, _allianceAcronym}) input->CheckAgain();
    submitting_.emplace(_submitButton);
    HandleSubmitButton();
}

void UIViewCreateAlliance::HandleSubmitButton() {
    using enum UIComponentCreateAllianceInput::Validity;
    const auto validity = std::min(_allianceName->validity(), _allianceAcronym->validity());
    _submitButton->setDimmed(validity != Valid);
    if (!submitting_ || validity == Checking) return;
    submitting_.reset();
    if (validity == Valid) GameManager::CreateAlliance(_allianceName->GetValue(), _allianceAcronym->GetValue());
}

#include "moc_UIViewCreateAlliance.cpp"
