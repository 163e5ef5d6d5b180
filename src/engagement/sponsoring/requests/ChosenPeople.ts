import { computed, signal } from '@preact/signals';
import { translate } from '../../../core/translations/translate';
import { nationalNumber } from '../../../core/values/phoneNumber';
import type { ContactData } from '../../../widgets/contacts/ContactData';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';

export type Person = Pick<ContactData, 'msisdn' | 'name'>;

/** Whom the customer is about to invite. Two entries of the address book with one number are the same person. */
export class ChosenPeople {
  readonly all = signal<readonly Person[]>([]);
  readonly isFull = computed(() => this.all.value.length >= this.most());
  /** More were chosen before the operator's value came. */
  readonly isOverfull = computed(() => this.all.value.length > this.most());

  /** `most` is asked each time: the operator's value may come late. */
  constructor(private readonly most: () => number) {}

  get mostText(): string {
    return translate('MAX_CONTACT_SELECTION', { params: { X: this.most() } });
  }

  has(person: Person): boolean {
    return this.all.value.some((each) => isSame(each, person));
  }

  add(person: Person): void {
    if (this.has(person)) return;
    if (this.isFull.value) showErrorToast(this.mostText);
    else this.all.value = [...this.all.value, person];
  }

  remove(person: Person): void {
    this.all.value = this.all.value.filter((each) => !isSame(each, person));
  }
}

function isSame(one: Person, other: Person): boolean {
  return nationalNumber(one.msisdn) === nationalNumber(other.msisdn);
}
