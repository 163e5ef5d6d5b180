import { Spinner as AppSpinner } from '../../../widgets/wait/Spinner';
import { color } from '../../format/attributes';
import { kind } from '../../format/kind';

export const Spinner = kind({ color }, ({ color }) => <AppSpinner size={36} color={color} />);
