import type { ApiClient } from '../../../backend/ApiClient';
import { isOpenEnd } from '../../../backend/ApiError';
import { acceptedAnswer } from '../../../backend/acceptedAnswer';
import { Loaded } from '../../../backend/Loaded';
import { unlessRefused } from '../../../backend/unlessRefused';
import { translate } from '../../../core/translations/translate';
import type { Fields } from '../../../core/values/fieldReaders';
import { askToConfirm } from '../../../widgets/dialogs/askToConfirm';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../../widgets/dialogs/showSuccessDialog';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import { whileWaiting } from '../../../widgets/wait/showPleaseWait';
import { changeListed } from '../../catalogue/changeListed';
import { explainChange } from '../../catalogue/explainChange';
import { readOwnRows } from '../../catalogue/readOwnRows';

interface BookPlan<T> {
  path: string;
  read: (row: Fields) => T | undefined;
  /** Without it, all that can be read are of use. */
  isOffered?: (entry: T) => boolean;
  /** Tells an entry from the others, whatever id it gets. */
  contentOf: (entry: T) => string;
  /** The key of what the customer is told after adding one. */
  addedKey: string;
}

/** What the customer keeps for deliveries: places, or numbers to call. */
export class DeliveryBook<T extends { id: number }> {
  readonly entries = new Loaded<readonly T[]>(async () => {
    const { path, read, isOffered = () => true } = this.plan;
    return readOwnRows(await this.api.getJson(path), read).filter(isOffered);
  });

  constructor(
    private readonly api: ApiClient,
    private readonly plan: BookPlan<T>,
  ) {}

  /** For whoever wants one of them now. */
  loadIfFailed(): void {
    if (this.entries.problem) void this.entries.tryAgain();
  }

  /** Answers whether the back end has taken it. The customer is told either way. */
  async add(entry: object): Promise<boolean> {
    const { path, addedKey } = this.plan;
    const before = this.entries.value;
    try {
      await whileWaiting(() =>
        changeListed(
          async () =>
            acceptedAnswer(await this.api.postJson(`${path}/add`, entry, { onlyOnce: 'UNTIL_LISTED' })),
          () => this.entries.load(),
          { isInSight: false },
        ),
      );
    } catch (error) {
      // Once it stands in the list, only the answer was lost.
      if (!isOpenEnd(error) || !this.#hasCome(entry, before)) {
        await showErrorDialog(explainChange(error, 'MARKETPLACE.NOT_ADDED'));
        return false;
      }
    }
    await showSuccessDialog(translate(addedKey), { buttons: 'back' });
    return true;
  }

  /** Where nobody knows what was there before, the list tells nothing. */
  #hasCome(entry: object, before: readonly T[] | undefined): boolean {
    const { read, contentOf } = this.plan;
    const added = read({ id: 0, ...entry });
    const isNew = ({ id }: T) => before?.every((former) => former.id !== id);
    const newer = (this.entries.value ?? []).filter(isNew);
    return added !== undefined && newer.some((listed) => contentOf(listed) === contentOf(added));
  }

  /** `name` is what the customer knows it by. */
  async remove({ id }: T, name: string): Promise<void> {
    const isSure = await askToConfirm(translate('CONFIRM_DELETION', { params: { NAME: name } }), {
      okLabel: translate('DELETE'),
      cancelLabel: translate('CANCEL'),
    });
    if (!isSure) return;
    try {
      await whileWaiting(() =>
        changeListed(
          async () => unlessRefused(await this.api.getJson(`${this.plan.path}/delete/${id}`)),
          () => this.entries.load(),
        ),
      );
    } catch (error) {
      const isGone = isOpenEnd(error) && this.entries.value?.every((left) => left.id !== id);
      if (!isGone) showErrorToast(explainChange(error, 'SHOP.DELIVERY.ADDRESS.DELETION_ERROR'));
    }
  }
}
