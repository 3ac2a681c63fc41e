// The sign-in method of a login attempt, with its credentials. Without any, the device's own account logs in.
#pragma once
#include <QString>
#include <optional>

struct EmailSignIn {
    QString em, pas;
};

struct LoginParams {
    bool forceFbSignUp = false, forceGooglePlay = false, forceAppleSignIn = false;
    std::optional<EmailSignIn> emailSignIn;
    bool startNewAccount = false;
    QString googleId, accesToken;
    QString appleIdAccessToken, appleIdUserId, appleIdUserEmail;

    void SetForFacebookLogIn() { forceFbSignUp = true; }
    void SetGoogleInfo(QString id, QString token) {
        forceGooglePlay = true;
        googleId = std::move(id);
        accesToken = std::move(token);
    }
    void SetForAppleLogIn(QString userId, QString token = {}, QString email = {}) {
        forceAppleSignIn = true;
        appleIdUserId = std::move(userId);
        appleIdAccessToken = std::move(token);
        appleIdUserEmail = std::move(email);
    }
    void SetForEmailSignIn(QString email, QString password) { emailSignIn = {std::move(email), std::move(password)}; }
    void SetForNewAccount() { startNewAccount = true; }
};
