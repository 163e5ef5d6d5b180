import { color, number, or } from '../../format/attributes';
import { kind } from '../../format/kind';
import flow from '../layout/flow.module.css';

/** A line across the page, in the middle of its own height. */
export const Divider = kind(
  {
    height: or(number, 16),
    thickness: or(number, 1),
    indent: or(number, 0),
    endIndent: or(number, 0),
    color,
  },
  ({ height, thickness, indent, endIndent, color = 'var(--color-outline)' }) => (
    <div
      class={flow.wide}
      style={{ height: `${height}px`, padding: `${(height - thickness) / 2}px ${endIndent}px 0 ${indent}px` }}
    >
      <div style={{ height: `${thickness}px`, background: color }} />
    </div>
  ),
);
