import { useId } from 'preact/hooks';
import { container } from '../../../core/Container';
import { Live } from '../../../core/Live';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { textOf } from '../../../core/values/fieldReaders';
import { AccountGroup } from '../../../widgets/choices/AccountGroup';
import { AccountOption } from '../../../widgets/choices/AccountOption';
import { NoticeLine } from '../../../widgets/sections/NoticeLine';
import type { Bonus } from './loadBonuses';

/** By its code. */
const chosenBonus = new Live('selectedBonusWallet', textOf);

export function chooseBonus(bonus: Bonus | undefined): void {
  chosenBonus.set(container.get(StoreData), bonus?.code);
}

/** Asks which bonus is passed on, among those that can be. The back end isn't told, and may take another one. */
export function BonusChooser({ bonuses, amount }: { bonuses: readonly Bonus[]; amount: number }) {
  const group = useId();
  const chosen = chosenBonus.in(container.get(StoreData));
  const hasOthers = bonuses.filter((bonus) => mayBeSent(bonus, amount)).length > 1;
  return (
    <>
      <AccountGroup title={translate('BONUS_TRANSFER.YOURS')}>
        {bonuses.map((bonus) => (
          <AccountOption
            key={bonus.code}
            group={group}
            label={translate(bonus.title)}
            note={bonus.isExpired ? translate('BONUS_TRANSFER.EXPIRED') : undefined}
            amount={bonus.amount}
            disabled={!mayBeSent(bonus, amount)}
            isSelected={bonus.code === chosen}
            onSelect={() => chooseBonus(bonus)}
          />
        ))}
      </AccountGroup>
      <NoticeLine text={hasOthers ? translate('BONUS_TRANSFER.MAY_BE_ANOTHER') : undefined} />
    </>
  );
}

export function mayBeSent({ amount: held, isExpired }: Bonus, amount: number): boolean {
  return !isExpired && (held === undefined || held >= amount);
}
