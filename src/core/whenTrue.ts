import { effect } from '@preact/signals';

/** Resolves as soon as something holds that is read from signals. */
export function whenTrue(holds: () => boolean): Promise<void> {
  let stop = () => {};
  const isTrue = new Promise<void>((resolve) => {
    stop = effect(() => {
      if (holds()) resolve();
    });
  });
  return isTrue.then(() => stop());
}
