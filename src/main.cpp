/*
 * Runs the program with its arguments, the program's own name left out.
 */
#include "lampwright/program/Program.h"

int main(int argc, char** argv) {
    return lamp::RunProgram(lamp::Options::Read({argv + 1, argv + argc}));
}
