#!/usr/bin/env python3
"""Runs the tests that ctest knows, a dozen in each process: to start one anew takes longer than most of them.

Arguments choose among them as ctest's do: -R Profile
"""
import json
import os
import signal
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor

TOGETHER = 12
LONGEST = 600  # seconds for a dozen

signal.signal(signal.SIGINT, signal.SIG_DFL)  # Ctrl+C ends all of it at once

# Freed memory is kept for a while, so that whoever still uses it is caught. The usual 256 MB slow down what runs long.
os.environ.setdefault("ASAN_OPTIONS", "quarantine_size_mb=16")


def execute(command):
    """What the program says, and whether it ended well."""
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
    """When one of them ends the process, the others go on in a new one."""
    failed = []
    while names:
        output, is_fine = execute([program, "--gtest_filter=" + ":".join(names)])
        begun = output.split("[ RUN      ] ")[1:] or [f"{names[0]}\n{output}"]
        faults = [text for text in begun if "[       OK ]" not in text and "[  SKIPPED ]" not in text]
        if not is_fine and not faults:  # memory that one of them never freed is noticed after the last
            faults = begun[-1:]
        failed += map(report, faults)
        done = {text.split()[0] for text in begun}
        names = [name for name in names if name not in done]
    return failed


def report(text):
    """A test's name, and what it said."""
    print(f"\nFailed: {text}", flush=True)
    return text.split()[0]


ctest = ["ctest", "--test-dir", "build/test", *sys.argv[1:]]
if any(argument == "-N" or argument.startswith("--show-only") for argument in sys.argv):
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
    runs = [workers.submit(run_alone, *test) for test in single]  # the longest is one of these
    for program, names in reversed(programs.items()):
        count = -(-len(names) // TOGETHER)
        runs += [workers.submit(run_together, program, names[first::count]) for first in range(count)]
    failed = [name for run in runs for name in run.result()]

if failed:
    print("\nFailed:", *failed, sep="\n  ")
print(f"{len(tests) - len(failed)} passed, {len(failed)} failed")
sys.exit(bool(failed) or not tests)
