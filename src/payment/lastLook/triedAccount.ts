import type { Container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';

/** What is to be paid from, and the form where that is. */
interface Choice {
  code: string | undefined;
  page: number | undefined;
  line: number;
}

/** As it stands in the last look, or stood in the one before. */
let chosen: Choice | undefined;
let tried: Choice | undefined;

export function noteChosenAccount(it: Container, code: string | undefined): void {
  chosen = { code, ...formOf(it) };
}

/**
 * A payment has ended. Whoever has to try again, because the network was gone, say, finds the account marked that was to
 * pay. Where money has left it, or may have, the next payment begins anew.
 */
export function noteTry({ isInVain }: { isInVain: boolean }): void {
  // A payment without a choice of its own has tried no other account.
  tried = isInVain ? (chosen ?? tried) : undefined;
}

/** The next payment may have no choice of its own. */
export function endChoice(): void {
  chosen = undefined;
}

/** On another page, and for another customer or line, none has been tried. */
export function triedAccount(it: Container): string | undefined {
  const { page, line } = formOf(it);
  return tried?.page === page && tried?.line === line ? tried?.code : undefined;
}

function formOf(it: Container): Omit<Choice, 'code'> {
  return { page: it.get(Navigator).currentPage?.id, line: it.get(StoreData).endedLines };
}
