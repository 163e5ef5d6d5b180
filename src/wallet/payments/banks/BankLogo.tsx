import { AppIcon } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import { AppImage } from '../../../widgets/images/AppImage';
import { type Bank, isWallet } from './BankAccount';

export function BankLogo({ bank }: { bank: Bank }) {
  return (
    <IconMark isSquare>
      {isWallet({ bank }) ? (
        <AppIcon name="univers_zmy" size={20} />
      ) : (
        <AppImage source={`icbank-${bank.id}.jpg`} size={40} />
      )}
    </IconMark>
  );
}
