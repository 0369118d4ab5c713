/*
 * Feeds sequences of steps for two sources into a ConditionResolver and compares its answers as
 * one string. Each table row is a small script that a fresh resolver plays letter by letter, so a
 * new case needs no new code. Results and misuse are checked at the end.
 */
#include <gtest/gtest.h>

#include <stdexcept>

#include "architecture/ConditionResolver.h"

namespace {

TEST(ConditionResolver, AnswersForAllStepsTogether) {
  struct Case {
    const char* steps;  // w: waits, r: resolves, f: fails; lower case for the first source, upper case for the second
    const char* answers;
    const char* exception;
  };
  // The last step of a source counts: "wfr" ends resolved and its exception is gone, while "rf"
  // ends failed. One waiting source keeps the whole waiting, but an exception can already be read,
  // as in "fW".
  const Case cases[] = {
      {"", "Empty", ""},
      {"w", "Waiting", ""},
      {"rW", "Waiting", ""},
      {"fW", "Waiting", "f"},
      {"rR", "Complete Resolved AnyResolved", ""},
      {"rF", "Complete Failed AnyResolved", "F"},
      {"wWFf", "Complete Failed", "F"},  // the exception of the source that failed first
      {"wfr", "Complete Resolved AnyResolved", ""},
      {"rf", "Complete Failed", "f"},
  };
  // Only the addresses matter; they serve as the keys of the two sources.
  const int sources[2] = {};
  for (const Case& c : cases) {
    SCOPED_TRACE(c.steps);
    ConditionResolver<int> resolver;
    for (const char* step = c.steps; *step; ++step) {
      // Upper case letters come before 'a' in ASCII, so the comparison gives index 1 for them and
      // 0 for lower case.
      const int* source = &sources[*step < 'a'];
      if (*step == 'w' || *step == 'W') resolver.AddWaiting(source);
      if (*step == 'r' || *step == 'R') resolver.ResolveFor(source, *step);
      if (*step == 'f' || *step == 'F') resolver.FailFor(source, Error(std::string(1, *step)));
    }
    std::string answers;
    const auto ask = [&answers](bool answer, const char* name) {
      if (answer) answers += (answers.empty() ? "" : " ") + std::string(name);
    };
    ask(resolver.IsEmpty(), "Empty");
    ask(resolver.IsWaiting(), "Waiting");
    ask(resolver.IsComplete(), "Complete");
    ask(resolver.IsResolved(), "Resolved");
    ask(resolver.IsFailed(), "Failed");
    ask(resolver.IsAnyResolved(), "AnyResolved");
    EXPECT_EQ(answers, c.answers);
    EXPECT_EQ(resolver.GetFirstException() ? resolver.GetFirstException()->Message() : "", c.exception);
  }
  ConditionResolver<int> resolver;
  resolver.ResolveFor(&sources[0], 7);
  EXPECT_EQ(resolver.GetResultFor(&sources[0]), 7);
  EXPECT_THROW(resolver.GetResultFor(&sources[1]), std::out_of_range);
  // A source that is already known can't be announced as waiting again.
  EXPECT_THROW(resolver.AddWaiting(&sources[0]), std::invalid_argument);
}

}  // namespace
