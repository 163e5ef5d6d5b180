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
        // The tap is meant for the innermost of them.
        event.stopPropagation();
        void run();
      }}
      onKeyDown={({ key, target, currentTarget }) => {
        if (target === currentTarget && (key === 'Enter' || key === ' ')) void run();
      }}
    />
  );
}
