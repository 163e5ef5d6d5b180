import type { Fields } from './values/fieldReaders';

/**
 * How long something stays: until the customer changes to another line, until the sign-out, or for good. What is the
 * reader's is also kept before anybody has signed in.
 */
type Life = 'line' | 'session' | 'reader' | 'phone';

interface Traits {
  life: Life;
  /** Written as it is. All else lies encrypted on the phone: it tells who the customer is, whom they know or what they have. */
  isOpen: boolean;
}

const USUAL: Traits = { life: 'line', isOpen: false };
const traits = new Map<string, Traits>();

/**
 * Something that is kept for the customer, and found again after a restart: whoever owns it declares it, once. What
 * outlives the line has to be declared in code that every start loads. What is stored may have another form than what is
 * read.
 */
export class Kept<T, Stored = T> {
  constructor(
    readonly name: string,
    /** Makes sense of whatever is stored; nothing is, at first. */
    private readonly read: (stored: unknown) => T,
    special: Partial<Traits> = {},
  ) {
    if (Object.keys(special).length) traits.set(name, { ...USUAL, ...special });
  }

  /** As it is now. Whoever reads it while drawing is drawn again when it changes. */
  in({ data }: { data: Fields }): T {
    return this.read(data[this.name]);
  }

  /** For `keepForCustomer`, which takes several at once. */
  as(value: Stored | null): Fields {
    return { [this.name]: value };
  }
}

export function traitsOf(name: string): Traits {
  return traits.get(name) ?? USUAL;
}
