// The form to found an alliance, with a unique name and a unique acronym.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/InputField.h"
#include "ui/controls/Label.h"
#include "ui/notices/Ask.h"

// Input of the name or the acronym, which stays there until the player is in an alliance. Drawn by
// CreateAllianceInput.qml.
class UIComponentCreateAllianceInput : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(InputField, _inputField)
    SCENE_REF(Image, _indicator)
    SCENE_REF(Label, _error)
    Q_PROPERTY(InputType inputType MEMBER _inputType)

  public:
    enum InputType { AllianceName, AllianceAcronym };
    Q_ENUM(InputType)
    enum Validity { Invalid, Checking, Valid }; // valid once the servers have confirmed that the text is free

    Validity validity() const { return validity_; }
    bool IsValid() const { return validity_ == Valid; }
    QString GetValue() const { return _inputField->text().trimmed(); }
    void CheckAgain(); // tells what is wrong, or repeats a check that got no answer

  signals:
    void validityChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void OnEdited();
    void Check();
    void Set(Validity validity, const QString &error);

    InputType _inputType = AllianceName;
    Validity validity_ = Invalid;
    QString edited_; // the text after the last edit
    FrameLoop::Pending check_;
};

// Drawn by CreateAllianceView.qml.
class UIViewCreateAlliance : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentCreateAllianceInput, _allianceName)
    SCENE_REF(UIComponentCreateAllianceInput, _allianceAcronym)
    SCENE_REF(Button, _submitButton)

  protected:
    void Awake() override;
    void OnDisable() override { submitting_.reset(); } // the player no longer wants it

  private:
    void Submit(); // waits for the checks that still run
    void HandleSubmitButton();

    std::optional<Waiting> submitting_;
};
