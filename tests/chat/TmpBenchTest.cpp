/*
 * Compiles the chat benchmark into the test program as a test that googletest skips unless
 * disabled tests are requested.
 */
#include "tests/bench/ChatBench.cpp"
TEST(DISABLED_Bench, Chat) { ChatBench(); }
