/*
 * Sends messages to standard output, warnings and errors to standard error; quiet silences the
 * first two, while an error is counted and printed regardless.
 */
#include "engine/base/Log.h"

#include <fmt/core.h>

#include <cstdio>

#include "engine/base/Application.h"

namespace lamp {

Log log;

void Log::Message(std::string_view text) {
    if (!quiet && application.IsDevelopmentBuild()) fmt::print("{}\n", text);
}

void Log::Warning(std::string_view text) {
    if (!quiet) fmt::print(stderr, "warning: {}\n", text);
}

void Log::Error(std::string_view text) {
    ++errors;
    fmt::print(stderr, "error: {}\n", text);
}

}  // namespace lamp
