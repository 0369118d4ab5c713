#pragma once
#include <string>
#include <string_view>

// Hands addresses to the player's browser and mail program.
class ILinks {
 public:
  virtual ~ILinks() = default;
  // Opens an address that begins with https://, http:// or mailto:. Returns false for any other address, and when the
  // system has no xdg-open. Whether xdg-open then finds a program is not known.
  virtual bool Open(std::string_view address) = 0;
};

// Returns an address without the subject and body of a mail, so that it can be logged.
std::string LinkWithoutLetter(std::string_view address);

// Returns the address of a new mail. Subject and body may contain any characters.
std::string MailLink(std::string_view recipient, std::string_view subject, std::string_view body);
