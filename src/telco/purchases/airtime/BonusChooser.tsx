import { useId } from 'preact/hooks';
import { container } from '../../../core/Container';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { AccountGroup } from '../../../widgets/choices/AccountGroup';
import { AccountOption } from '../../../widgets/choices/AccountOption';
import type { Bonus } from './loadBonuses';

/** The operator's pages read it, too. */
const CHOICE = 'selectedBonusWallet';

export function chooseBonus(bonus: Bonus | undefined): void {
  container.get(StoreData).liveState.setLiveValue(CHOICE, bonus?.code);
}

/** Asks which bonus is passed on, among those that hold enough. */
export function BonusChooser({ bonuses, amount }: { bonuses: readonly Bonus[]; amount: number }) {
  const group = useId();
  const chosen = container.get(StoreData).liveState.getLiveValue(CHOICE);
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
