#pragma once
#include <string_view>

namespace lamp {

// The program's log. Errors are counted: a test and an off-screen run fail on them.
class Log {
 public:
    void Message(std::string_view text);
    void Warning(std::string_view text);
    void Error(std::string_view text);

    int Errors() const { return errors; }
    void ForgetErrors() { errors = 0; }

    // Off-screen runs and tests print only what went wrong.
    bool quiet = false;

 private:
    int errors = 0;
};

extern Log log;

}  // namespace lamp
