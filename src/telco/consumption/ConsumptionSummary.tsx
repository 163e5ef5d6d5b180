import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { SectionTitle } from '../../widgets/sections/SectionTitle';
import { useInSight } from '../../widgets/stack/useInSight';
import { useLoadedAgain } from '../../widgets/stack/useLoadedAgain';
import { BalanceViewTile } from './balances/BalanceViewTile';
import { ConsumptionController } from './ConsumptionController';
import styles from './ConsumptionSummary.module.css';

/** What is left on the line, at a glance: for the line's home page. */
export function ConsumptionSummary() {
  const { account, headlines } = container.get(ConsumptionController);
  const isInSight = useInSight();
  useEffect(() => trackScreen('myLine', 'MyLinePage'), []);
  useEffect(() => {
    if (isInSight) void account.load();
  }, [account, isInSight]);
  useLoadedAgain(account);
  // What is known stays while it is read anew.
  const isLoading = !account.value && (account.isLoading || !account.problem);
  return (
    <section>
      <SectionTitle
        title={translate('MY_CONSO')}
        actionLabel={translate('SEE_DETAILS')}
        onTap={() => openRoute('/telco/suivi-conso/?s=MOBILE')}
      />
      <ul class={styles.tiles}>
        {headlines.value.map((headline) => (
          <BalanceViewTile
            key={headline.kind}
            headline={headline}
            isLoading={isLoading}
            hasFailed={account.problem !== undefined}
          />
        ))}
      </ul>
    </section>
  );
}
