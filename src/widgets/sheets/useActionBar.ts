import { useLayoutEffect } from 'preact/hooks';
import type { ActionButtonRowProps } from './ActionButtonRow';

/** Takes the buttons that stand at the foot of the page while a form is shown. */
export type ShowActionBar = (bar: ActionButtonRowProps) => void;

/** For a form without buttons of its own: its page gets them anew each time the form is drawn. */
export function useActionBar(onBar: ShowActionBar, bar: ActionButtonRowProps): void {
  useLayoutEffect(() => onBar(bar));
  // The buttons of a form that goes would still send what was in it.
  useLayoutEffect(() => () => onBar({ continueDisabled: true }), []);
}
