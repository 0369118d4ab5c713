#pragma once
#include <string>
#include <string_view>

// Hands addresses to the player's browser and mail program.
class ILinks {
 public:
  virtual ~ILinks() = default;
  // Only http, https and mailto; false for anything else and when no program takes it.
  virtual bool Open(std::string_view address) = 0;
};

// What may be logged of an address: without the letter that a mail link carries.
std::string LinkWithoutLetter(std::string_view address);

// A mail link. Subject and body arrive as they are, whatever they contain.
std::string MailLink(std::string_view recipient, std::string_view subject, std::string_view body);
