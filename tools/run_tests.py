#!/usr/bin/env python3
"""Runs the tests that ctest knows, a dozen in each process: starting a process takes longer than most tests.

Takes the arguments of ctest, for example to choose tests: -R Profile
"""
import json
import os
import re
import signal
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor

TOGETHER = 12
LONGEST = 600  # seconds that a dozen tests may take
FAILED = "build/test/failed"  # holds the names of the tests that failed last time

signal.signal(signal.SIGINT, signal.SIG_DFL)  # Ctrl+C ends the whole run at once

# The sanitizer keeps freed memory for a while to find code that still uses it. Its usual 256 MB slow down long tests.
os.environ.setdefault("ASAN_OPTIONS", "quarantine_size_mb=16")


def execute(command):
    """Runs a command. Returns its output, and whether it succeeded."""
    program = subprocess.Popen(command, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True, errors="replace")
    try:
        output = program.communicate(timeout=LONGEST)[0]
    except subprocess.TimeoutExpired:
        program.kill()
        output = program.communicate()[0] + f"\nTook more than {LONGEST} s"
    return f"{output}\nEnded with {program.returncode}", program.returncode == 0


def run_alone(name, command):
    output, is_fine = execute(command)
    return [] if is_fine else [report(f"{name}\n{output}")]


def run_together(program, names):
    """Runs tests in one process and returns the failed ones. If a test ends the process, the rest runs in a new one."""
    failed = []
    while names:
        output, is_fine = execute([program, "--gtest_filter=" + ":".join(names)])
        begun = output.split("[ RUN      ] ")[1:] or [f"{names[0]}\n{output}"]
        faults = [text for text in begun if "[       OK ]" not in text and "[  SKIPPED ]" not in text]
        if not is_fine and not faults:  # a memory leak is only reported after the last test
            faults = begun[-1:]
        failed += map(report, faults)
        done = {text.split()[0] for text in begun}
        names = [name for name in names if name not in done]
    return failed


def report(text):
    """Prints a failed test's name and output. Returns the name."""
    print(f"\nFailed: {text}", flush=True)
    return text.split()[0]


arguments = sys.argv[1:]
if "--rerun-failed" in arguments and os.path.exists(FAILED):
    with open(FAILED) as file:
        names = file.read().split()
    if not names:
        print("No test failed last time")
        sys.exit()
    at = arguments.index("--rerun-failed")
    arguments[at : at + 1] = ["-R", "^(" + "|".join(map(re.escape, names)) + ")( |$)"]  # ctest appends parameters
ctest = ["ctest", "--test-dir", "build/test", *arguments]
if any(argument == "-N" or argument.startswith("--show-only") for argument in arguments):
    os.execvp("ctest", ctest)  # only lists the tests
chosen = subprocess.run([*ctest, "--show-only=json-v1"], stdout=subprocess.PIPE, check=True)
tests = json.loads(chosen.stdout)["tests"]
single, programs = [], {}
for test in tests:
    program, *arguments = test["command"]
    if arguments and arguments[0].startswith("--gtest_filter="):
        programs.setdefault(program, []).append(arguments[0].partition("=")[2])
    else:
        single.append((test["name"], test["command"]))

print(f"Running {len(tests)} tests", flush=True)
with ThreadPoolExecutor(len(os.sched_getaffinity(0))) as workers:
    runs = [workers.submit(run_alone, *test) for test in single]  # first, because the longest test is among them
    for program, names in reversed(programs.items()):
        count = -(-len(names) // TOGETHER)
        runs += [workers.submit(run_together, program, names[first::count]) for first in range(count)]
    failed = [name for run in runs for name in run.result()]

with open(FAILED, "w") as file:
    file.write("\n".join(failed))
if failed:
    print("\nFailed:", *failed, sep="\n  ")
print(f"{len(tests) - len(failed)} passed, {len(failed)} failed")
sys.exit(bool(failed) or not tests)
