import { Spinner as AppSpinner } from '../../../widgets/wait/Spinner';
import { color } from '../../format/attributes';
import { kind } from '../../format/kind';

/** In a place of its own: it keeps to the middle of that, and would push its neighbours in a row to the edges. */
export const Spinner = kind(
  { color },
  ({ color }) => (
    <div style={{ display: 'grid', flexShrink: 0 }}>
      <AppSpinner size={36} color={color} />
    </div>
  ),
  'own',
);
