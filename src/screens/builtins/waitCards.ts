import type { Layer } from '../../core/navigation/PageStack';
import type { Interpreter } from '../../script';

interface WaitCard {
  readonly layer: Layer;
  /** Scripts that no tap has begun share their variables, and may close each other's cards. */
  readonly openedBy: Interpreter['variables'];
  /** Another script of the page may be the one that closes it. */
  isForAll: boolean;
}

/** Those that the scripts of each page have opened and not yet closed. */
const waitCards = new WeakMap<object, readonly WaitCard[]>();

export function noteWaitCard(interpreter: Interpreter, layer: Layer): void {
  const card: WaitCard = { layer, openedBy: interpreter.variables, isForAll: true };
  waitCards.set(interpreter.life, [...cardsOf(interpreter), card]);
  const leaveToItsScript = () => {
    card.isForAll = false;
  };
  // A customer who has closed it and taps something on the page means the page by "back".
  void layer.result.then(() =>
    document.addEventListener('click', leaveToItsScript, { capture: true, once: true }),
  );
}

/** The card that a script's "back" is meant for, which the customer may have closed already. */
export function takeWaitCard(interpreter: Interpreter): Layer | undefined {
  const cards = cardsOf(interpreter);
  const card =
    cards.findLast(({ openedBy }) => openedBy === interpreter.variables) ??
    cards.findLast(({ isForAll }) => isForAll);
  waitCards.set(
    interpreter.life,
    cards.filter((other) => other !== card),
  );
  return card?.layer;
}

/** Closes all that a script has left open, and tells whether there were any. */
export function closeWaitCards(interpreter: Interpreter): boolean {
  const left = openCardsOf(interpreter);
  for (const { layer } of left) layer.close();
  return left.length > 0;
}

export function hasWaitCard(interpreter: Interpreter): boolean {
  return openCardsOf(interpreter).length > 0;
}

function openCardsOf(interpreter: Interpreter): readonly WaitCard[] {
  return cardsOf(interpreter).filter(
    ({ openedBy, layer }) => openedBy === interpreter.variables && layer.isOpen,
  );
}

function cardsOf({ life }: Interpreter): readonly WaitCard[] {
  return waitCards.get(life) ?? [];
}
