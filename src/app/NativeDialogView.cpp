#include "app/NativeDialogView.h"
#include "ui/framework/BackKey.h"

void NativeDialogView::Awake() {
    WhileAlive(NativeDialog::Requested.Subscribe([this](const NativeDialog::Message &message) {
        waiting_.push_back(message);
        if (waiting_.size() == 1) ShowNext();
    }));
}

void NativeDialogView::Close(bool isConfirmed) {
    const NativeDialog::Message closed = waiting_.front();
    waiting_.pop_front();
    ShowNext();
    if (const auto &action = isConfirmed ? closed.onClosed : closed.onCancelled) action();
}

void NativeDialogView::ShowNext() {
    _box.SetVisible(!waiting_.empty());
    if (waiting_.empty()) return backKey_.End();
    backKey_ = BackKey::Intercept([this] {
        // Only its button ends a dialog that something depends on, such as a new connection.
        if (_box->_cancelButton->isVisible() || !waiting_.front().onClosed) Close(false);
        return true;
    });
    _box->_title->setText(waiting_.front().title);
    _box->_text->setText(waiting_.front().text);
    _box->_button->setText(waiting_.front().button);
    _box->_button->SetButtonActions([this] { Close(true); });
    _box->_cancelButton->setText(waiting_.front().cancelButton);
    _box->_cancelButton->SetButtonActions([this] { Close(false); });
    _box->_cancelButton->setVisible(!waiting_.front().cancelButton.isEmpty());
}

#include "moc_NativeDialogView.cpp"
