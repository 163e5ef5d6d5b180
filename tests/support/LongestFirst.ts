/*
 * Moves test files under tests/payments/ and tests/rules/ to the front, keeping the order of
 * Vitest's base sequencer within both groups.
 */
import { BaseSequencer, type TestSpecification } from 'vitest/node';

const LONGEST = /\/tests\/(payments|rules)\//;

/** Begun last, they would keep everybody waiting. */
export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const sorted = await super.sort(files);
    const isLong = ({ moduleId }: TestSpecification) => LONGEST.test(moduleId);
    return [...sorted.filter(isLong), ...sorted.filter((file) => !isLong(file))];
  }
}
