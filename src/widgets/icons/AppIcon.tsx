import type { CSSProperties } from 'preact';
import iconTable from './icons.json';

export type IconName = keyof typeof iconTable;

interface AppIconProps {
  name: IconName;
  size?: number;
  color?: string;
  class?: string;
}

/** An icon by the app's own name for it. It is decoration: the control around it carries the label. */
export function AppIcon({ name, size = 24, color, class: className }: AppIconProps) {
  const style: CSSProperties = { color, flexShrink: 0 };
  return (
    <svg
      class={className}
      width={size}
      height={size}
      style={style}
      fill="none"
      stroke="currentColor"
      stroke-width="2"
      stroke-linecap="round"
      stroke-linejoin="round"
      aria-hidden="true"
    >
      <use href={`/assets/icons.svg#${iconTable[name]}`} />
    </svg>
  );
}
