#include "app/NativeDialogView.h"

void NativeDialogView::Awake() {
    WhileAlive(NativeDialog::Requested.Subscribe([this](const NativeDialog::Message &message) {
        waiting_.push_back(message);
        if (waiting_.size() == 1) ShowNext();
    }));
    connect(_button, &Button::clicked, this, [this] {
        const NativeDialog::Message closed = waiting_.front();
        waiting_.pop_front();
        ShowNext();
        if (closed.onClosed) closed.onClosed();
    });
}

void NativeDialogView::ShowNext() {
    _box->setVisible(!waiting_.empty());
    if (waiting_.empty()) return;
    _title->setText(waiting_.front().title);
    _text->setText(waiting_.front().text);
    _button->setText(waiting_.front().button);
}

#include "moc_NativeDialogView.cpp"
