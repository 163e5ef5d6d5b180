import { inTime } from '../../core/values/inTime';

const PATIENCE_MS = 5000;

/**
 * Changes something that a list shows. However that ends, the list then tells what is true: whoever has lost the answer
 * finds it there. One that takes long comes while the customer goes on, and so does one that is out of sight after a yes.
 */
export async function changeListed<T>(
  change: () => Promise<T>,
  loadList: () => Promise<void>,
  { isInSight = true } = {},
): Promise<T> {
  let isWaitedFor = true;
  try {
    const answer = await change();
    isWaitedFor = isInSight;
    return answer;
  } finally {
    const list = inTime(loadList(), PATIENCE_MS);
    if (isWaitedFor) await list;
  }
}
