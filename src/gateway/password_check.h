// How a game proves that it knows its password (SCRAM-SHA-256, RFC 5802), against what the server keeps of it. Nobody
// sends the password, and from what is kept nobody can log in.
#pragma once
#include <string>
#include <string_view>

namespace gateway {

class PasswordCheck {
  public:
    explicit PasswordCheck(const std::string& kept);  // as the server stores it: SCRAM-SHA-256$rounds:salt$key:key

    std::string challenge(std::string_view greeting);  // what to say to the game's first word
    std::string verdict(std::string_view proof);       // and to its second; "": the password is wrong
    const std::string& salt() const { return salt_; }

  private:
    std::string salt_, rounds_, storedKey_, serverKey_;
    std::string header_, nonce_, said_;
};

}  // namespace gateway
