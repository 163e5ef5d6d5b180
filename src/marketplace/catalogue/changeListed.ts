import { inTime } from '../../core/values/inTime';

const PATIENCE_MS = 5000;

/**
 * Changes something that a list shows. However that ends, the list then tells what is true: whoever has lost the answer
 * finds it there. One that takes long comes while the customer goes on.
 */
export async function changeListed<T>(change: () => Promise<T>, loadList: () => Promise<void>): Promise<T> {
  try {
    return await change();
  } finally {
    await inTime(loadList(), PATIENCE_MS);
  }
}
