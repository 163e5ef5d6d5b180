import { computed, signal } from '@preact/signals';
import { nationalNumber } from '../../../core/values/phoneNumber';
import type { ContactData } from '../../../widgets/contacts/ContactData';

export type Person = Pick<ContactData, 'msisdn' | 'name'>;

/** Whom the customer is about to invite. Two entries of the address book with one number are the same person. */
export class ChosenPeople {
  readonly all = signal<readonly Person[]>([]);
  readonly isFull = computed(() => this.all.value.length >= this.most);

  constructor(readonly most: number) {}

  has(person: Person): boolean {
    return this.all.value.some((each) => isSame(each, person));
  }

  add(person: Person): void {
    if (!this.has(person)) this.all.value = [...this.all.value, person];
  }

  remove(person: Person): void {
    this.all.value = this.all.value.filter((each) => !isSame(each, person));
  }
}

function isSame(one: Person, other: Person): boolean {
  return nationalNumber(one.msisdn) === nationalNumber(other.msisdn);
}
