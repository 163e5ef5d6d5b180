import { useId } from 'preact/hooks';
import { container } from '../../../core/Container';
import { Live } from '../../../core/Live';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { textOf } from '../../../core/values/fieldReaders';
import { AccountGroup } from '../../../widgets/choices/AccountGroup';
import { AccountOption } from '../../../widgets/choices/AccountOption';
import type { Bonus } from './loadBonuses';

/** By its code. */
const chosenBonus = new Live('selectedBonusWallet', textOf);

export function chooseBonus(bonus: Bonus | undefined): void {
  chosenBonus.set(container.get(StoreData), bonus?.code);
}

/** Asks which bonus is passed on, among those that hold enough. */
export function BonusChooser({ bonuses, amount }: { bonuses: readonly Bonus[]; amount: number }) {
  const group = useId();
  const chosen = chosenBonus.in(container.get(StoreData));
  return (
    <AccountGroup title={translate('BONUS_TRANSFER.YOURS')}>
      {bonuses.map((bonus) => (
        <AccountOption
          key={bonus.code}
          group={group}
          label={translate(bonus.title)}
          amount={bonus.amount}
          disabled={!isEnough(bonus, amount)}
          isSelected={bonus.code === chosen}
          onSelect={() => chooseBonus(bonus)}
        />
      ))}
    </AccountGroup>
  );
}

export function isEnough({ amount: held }: Bonus, amount: number): boolean {
  return held === undefined || held >= amount;
}
