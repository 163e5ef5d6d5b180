import type { Container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';

/** What the customer has picked to pay from, and the form where that was. */
interface Pick {
  /** That of the account, or the kind of accounts it is among. */
  code: string;
  page: number | undefined;
  line: number;
}

let last: Pick | undefined;

/** Whoever has to try again, because the network was gone, say, finds the account marked that the form was to pay from. */
export function notePickedAccount(it: Container, code: string): void {
  last = { code, ...formOf(it) };
}

/** On another page, and for another customer or line, none has been picked. */
export function pickedAccount(it: Container): string | undefined {
  const { page, line } = formOf(it);
  return last?.page === page && last?.line === line ? last?.code : undefined;
}

/** Money has left it, or may have: the next payment begins anew. */
export function forgetPickedAccount(): void {
  last = undefined;
}

function formOf(it: Container): Omit<Pick, 'code'> {
  return { page: it.get(Navigator).currentPage?.id, line: it.get(StoreData).endedLines };
}
