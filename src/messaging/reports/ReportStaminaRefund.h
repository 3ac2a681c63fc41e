// Stamina that was refunded to the player, because a fight did not take place.
#pragma once
#include "messaging/mail/MailThread.h"

class ReportStaminaRefund : public MailThreadReport {
  public:
    explicit ReportStaminaRefund(Node entry);

    QString ReasonType;
    int Amount = 0;

    QString GetTitle() const override;
    QString GetSubtitle() const override;
    QString GetDescription() const override { return GetSubtitle(); }
    QString GetIconSprite() const override { return "stamina"; }
    void ShowNotice() const override { // a rally that is called off has its own
        if (ReasonType != "cancel") ShowNews(GetTitle(), GetSubtitle(), GetIconSprite());
    }
};
