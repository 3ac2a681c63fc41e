// Lets QML files name their texts by term:  text: qsTrId("SignIn")
// A change of language or a new translation file shows them all anew.
#pragma once
#include <QTranslator>

class TermTranslator : public QTranslator {
    Q_OBJECT

  public:
    using QTranslator::QTranslator;
    static void Install(); // for the whole application

    bool isEmpty() const override { return false; }
    QString translate(const char *context, const char *term, const char *, int) const override;
};
