import type { HTMLAttributes } from 'preact';
import { useSingleRun } from '../../widgets/useSingleRun';
import type { ScriptContext } from '../scripts/ScriptContext';
import { runTap } from '../scripts/taps';
import styles from './Tappable.module.css';

interface TappableProps extends HTMLAttributes<HTMLDivElement> {
  context: ScriptContext;
  /** Runs on tap, never twice at a time; without one this is a plain box. */
  script: string | undefined;
  /** What it is, for those who can't see it. */
  label?: string;
  [data: `data-${string}`]: unknown;
}

/** What takes a tap for itself: links and buttons, controls with their labels, and the frames of fields. */
const CONTROLS = 'a, button, [role=button], input, select, textarea, label, [data-field] [data-field]';

/** A box of any content that can be tapped as a whole. It may hold buttons, which no real button may. */
export function Tappable({ context, script, label, class: className, ...box }: TappableProps) {
  const { run } = useSingleRun(() => runTap(context, script));
  if (!script) return <div class={className} {...box} />;
  return (
    // biome-ignore lint/a11y/useSemanticElements: see above
    <div
      {...box}
      class={`${styles.tappable} ${className ?? ''}`}
      role="button"
      aria-label={label}
      tabIndex={0}
      onClick={(event) => {
        if ((event.target as Element).closest(CONTROLS) !== event.currentTarget) return;
        // Whatever it lies in takes no notice: neither another box nor the label of a control.
        event.stopPropagation();
        event.preventDefault();
        void run();
      }}
      onKeyDown={({ key, target, currentTarget }) => {
        if (target === currentTarget && (key === 'Enter' || key === ' ')) void run();
      }}
    />
  );
}
