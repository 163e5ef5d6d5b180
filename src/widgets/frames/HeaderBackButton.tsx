import { backOrHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { HeaderButton } from './HeaderButton';

export function HeaderBackButton({ color }: { color?: string }) {
  return <HeaderButton icon="back" label={translate('BACK')} color={color} onTap={backOrHome} />;
}
