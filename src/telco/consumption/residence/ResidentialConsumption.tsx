import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { FavoritesStrip } from '../../../widgets/favorites/FavoritesStrip';
import { AppTextField } from '../../../widgets/fields/AppTextField';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { RecapRow } from '../../../widgets/receipt/RecapRow';
import { CardList } from '../../../widgets/sections/CardList';
import { PlainMessage } from '../../../widgets/sections/PlainMessage';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { BalanceRow } from '../balances/BalanceRow';
import { FibreInfoCard } from './FibreInfoCard';
import type { PrepaidMonths } from './fetchBox';
import styles from './ResidentialConsumption.module.css';
import type { HomeLine, ResidentialStore } from './ResidentialStore';

/** Looks after the box and the fibre at home: a number or a login tells what they hold. */
export function ResidentialConsumption({ store }: { store: ResidentialStore }) {
  useEffect(() => trackScreen('tecloBroadbandConsumption', 'TecloBroadbandConsumptionPage'), []);
  const { typed, problem, found, isBasic } = store;
  return (
    <div class={styles.page}>
      <AppTextField
        label={translate(
          isBasic
            ? 'SUIVI_CONSO_PAGE.ENTER_RESIDENTIAL_MSISDN'
            : 'SUIVI_CONSO_PAGE.ENTER_RESIDENTIAL_MSISDN_LOGIN',
        )}
        inputMode={isBasic ? 'tel' : undefined}
        value={typed}
        onChange={(text) => store.change(text)}
        error={problem.value}
        autoComplete="off"
        required
      />
      {found.value && <Found store={store} line={found.value} />}
      {isBasic && !found.value && (
        <TextButton
          label={translate('SERVICES_NAME.FO_SUIVI_CONSO')}
          endIcon="chevron-right"
          onTap={() => openRoute('/telco/suivi-conso/fo')}
        />
      )}
      <FavoritesStrip
        favoritesKey="FAVS.SERVICE.SUIVI_CONSO_FIXE"
        icon="internet-maison"
        candidate={found.value && { value: store.entered }}
        hidesList={found.value !== undefined}
        onPick={({ value }) => store.change(value)}
      />
    </div>
  );
}

/** Stands at the foot of the page. */
export function ResidentialBar({ store }: { store: ResidentialStore }) {
  return (
    <ActionButtonRow
      continueLabel={store.startsMonth.value ? undefined : translate('SUIVI_CONSO_PAGE.SEARCH')}
      continueDisabled={!store.canSearch.value}
      onContinue={() => store.submit()}
    />
  );
}

function Found({ store, line }: { store: ResidentialStore; line: HomeLine }) {
  if (line.kind === 'fibre') {
    return <FibreInfoCard fibre={line.fibre} paymentPage="/corvane-internet/fo/subscription" />;
  }
  return (
    <>
      {line.prepaid && <Prepaid store={store} prepaid={line.prepaid} />}
      {line.balances.length > 0 ? (
        <section class={styles.part}>
          <h2>{translate('QUIBO.SUBSCRIBE_INFOS')}</h2>
          <CardList>
            {line.balances.map((balance) => (
              <BalanceRow key={balance.code} balance={balance} />
            ))}
          </CardList>
        </section>
      ) : (
        <PlainMessage>{translate('SUIVI_CONSO_PAGE.NOTHING_AT_HOME')}</PlainMessage>
      )}
    </>
  );
}

function Prepaid({ store, prepaid }: { store: ResidentialStore; prepaid: PrepaidMonths }) {
  const { startsMonth } = store;
  return (
    <section class={styles.part}>
      <h2>{translate('QUIBO.YOU_PREPURCHASE_INFO')}</h2>
      <div class={styles.card}>
        <dl>
          <RecapRow label={translate('QUIBO.PASS_VOLUME')}>{prepaid.bundle}</RecapRow>
          <RecapRow label={translate('QUIBO.LEFT_PREPAID')}>{prepaid.monthsLeft}</RecapRow>
          <RecapRow label={translate('QUIBO.NEXT_DEPOSIT')}>{prepaid.nextStart}</RecapRow>
        </dl>
        <SwitchRow
          label={translate('QUIBO.ACTIVATE_NEXT_PREPAID')}
          isOn={startsMonth.value}
          onChange={(isOn) => {
            startsMonth.value = isOn;
          }}
        />
      </div>
    </section>
  );
}
