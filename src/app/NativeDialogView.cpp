#include "app/NativeDialogView.h"
#include "ui/framework/BackKey.h"

void NativeDialogView::Awake() {
    WhileAlive(NativeDialog::Requested.Subscribe([this](const NativeDialog::Message &message) {
        waiting_.push_back(message);
        if (waiting_.size() == 1) ShowNext();
    }));
    _button->SetButtonActions([this] { Close(true); });
    _cancelButton->SetButtonActions([this] { Close(false); });
}

void NativeDialogView::Close(bool isConfirmed) {
    const NativeDialog::Message closed = waiting_.front();
    waiting_.pop_front();
    ShowNext();
    if (const auto &action = isConfirmed ? closed.onClosed : closed.onCancelled) action();
}

void NativeDialogView::ShowNext() {
    _box->setVisible(!waiting_.empty());
    if (waiting_.empty()) return backKey_.End();
    backKey_ = BackKey::Intercept([this] {
        if (_cancelButton->isVisible()) Close(false);
        return true;
    });
    _title->setText(waiting_.front().title);
    _text->setText(waiting_.front().text);
    _button->setText(waiting_.front().button);
    _cancelButton->setText(waiting_.front().cancelButton);
    _cancelButton->setVisible(!waiting_.front().cancelButton.isEmpty());
}

#include "moc_NativeDialogView.cpp"
