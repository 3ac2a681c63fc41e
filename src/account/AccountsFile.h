// The accounts that were used on this device, for the player who switches between them. The last refreshed one comes
// last. Every call reads the file anew.
#pragma once
#include "platform/Json.h"
#include <vector>

class AccountsFile {
  public:
    struct UserCredentials {
        QString username, id, email;
        std::uint32_t avatarID = 0;
        QString allianceAcronym; // empty when in none
        std::uint32_t kingdomID = 0;
        DateTime lastLogin; // local time

        void Read(Node json);
        json::object ToJson() const;
    };

    static constexpr char ACCOUNTS_FILE[] = "ac.bin";

    // None when there is no file or a damaged one. All calls throw when the file cannot be read or written at all.
    static std::vector<UserCredentials> LoadAccounts();
    static void SaveAccountsList(const std::vector<UserCredentials> &userList);

    // An account is known by its name or its id: adding one that is there refreshes it, refreshing one that is not adds
    // it.
    static void AddAccount(const UserCredentials &user);
    static void RefreshAccount(UserCredentials user);
    static void RemoveAccount(const UserCredentials &user);
};
