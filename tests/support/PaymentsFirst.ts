import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** They take longest: begun last, they would keep everybody waiting. */
export class PaymentsFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const sorted = await super.sort(files);
    const isPayment = ({ moduleId }: TestSpecification) => moduleId.includes('/tests/payments/');
    return [...sorted.filter(isPayment), ...sorted.filter((file) => !isPayment(file))];
  }
}
