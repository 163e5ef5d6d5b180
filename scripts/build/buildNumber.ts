import { execFileSync } from 'node:child_process';

/**
 * Tells the builds of one version apart, so that the operator can ban a single one: "3.4.0-112". A build server counts
 * for itself; elsewhere it is the minute of the last commit, so that the same source gives the same build.
 */
export function buildNumber(): string {
  const { BUILD_NUMBER } = process.env;
  if (BUILD_NUMBER && !/^\d+$/.test(BUILD_NUMBER)) throw new Error('BUILD_NUMBER has to be a whole number');
  return BUILD_NUMBER || String(Math.floor(lastCommitSeconds() / 60));
}

function lastCommitSeconds(): number {
  try {
    return Number(
      execFileSync('git', ['log', '-1', '--format=%ct'], { stdio: ['ignore', 'pipe', 'ignore'] }),
    );
  } catch {
    // A copy of the source without its history.
    return Date.now() / 1000;
  }
}
