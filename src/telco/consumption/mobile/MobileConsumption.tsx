import { useEffect } from 'preact/hooks';
import { configValue } from '../../../backend/configValue';
import { trackEvent, trackScreen } from '../../../backend/tracking';
import { container } from '../../../core/Container';
import { openRoute } from '../../../core/navigation/navigation';
import { StoreData } from '../../../core/StoreData';
import { translate } from '../../../core/translations/translate';
import { numberOf, textOf } from '../../../core/values/fieldReaders';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { lineNames } from '../../../money/telco/balanceView';
import type { AccountState } from '../../../money/telco/TelcoAccount';
import { isOver } from '../../../money/telco/TelcoBalance';
import { formatMoney } from '../../../widgets/format/formatMoney';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { IconMark } from '../../../widgets/icons/IconMark';
import { CardList } from '../../../widgets/sections/CardList';
import { ListPlaces } from '../../../widgets/sections/ListPlaces';
import { ListRow } from '../../../widgets/sections/ListRow';
import { LoadedContent } from '../../../widgets/sections/LoadedContent';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { useInSight } from '../../../widgets/stack/useInSight';
import { BalanceRow } from '../balances/BalanceRow';
import type { BalanceGroup } from '../balances/groupBalances';
import { ConsumptionController } from '../ConsumptionController';
import styles from './MobileConsumption.module.css';

const COLORS = ['#2196f3', '#4caf50', '#9e9e9e', '#f44336'];

/** All that the customer's phone line still holds. */
export function MobileConsumption() {
  const { account } = container.get(ConsumptionController);
  // Asked for together with the account: a row that came later would push the others down.
  const hasApplications = configValue('SELUNA_STATE', 'boolean', false);
  const isInSight = useInSight();
  useEffect(() => trackScreen('tecloMobileConsumption', 'TecloMobileConsumptionPage'), []);
  useEffect(() => {
    if (isInSight) void account.load();
  }, [account, isInSight]);
  useEffect(() => {
    if (account.problem) trackEvent('failed_show_teclo_mobile_consumption', { message: account.problem });
    else if (account.value) trackEvent('show_teclo_mobile_consumption');
  }, [account.value, account.problem]);
  return (
    <LoadedContent loaded={account} skeleton={<ListPlaces count={6} />}>
      {(state) => (
        <div class={styles.page}>
          <Owner type={state.accountType} />
          {Number(state.emergencyCredit) !== 0 && <AdvanceCard owed={numberOf(state.emergencyCredit)} />}
          {isOver(state.main) ? (
            <ExpiredCard />
          ) : (
            <Balances state={state} hasApplications={hasApplications} />
          )}
        </div>
      )}
    </LoadedContent>
  );
}

/** Whose line it is. */
function Owner({ type }: { type: string }) {
  const storeData = container.get(StoreData);
  const names = lineNames.in(storeData);
  const name =
    textOf(names[type]) ??
    textOf(names.default) ??
    translate(`SUIVI_CONSO_PAGE.CUSTOMER.${type}`, { fallbackKey: 'SUIVI_CONSO_PAGE.CUSTOMER.DEFAULT' });
  return (
    <ListRow
      isFlush
      mark={<IconMark icon="app_user" />}
      title={<strong>{name}</strong>}
      note={spacedNumber(storeData.ownNumber)}
    />
  );
}

interface BalancesProps {
  state: AccountState;
  /** The operator tells which applications have used the data. */
  hasApplications: boolean;
}

function Balances({ state, hasApplications }: BalancesProps) {
  const { groups } = container.get(ConsumptionController);
  return (
    <>
      <CardList>
        {state.main.balance !== undefined && <BalanceRow balance={state.main} />}
        {hasApplications && <ApplicationsRow />}
      </CardList>
      {groups.value.map((group) => (
        <Group key={group.label} group={group} />
      ))}
    </>
  );
}

function ApplicationsRow() {
  return (
    <li>
      <ListRow
        mark={<IconMark icon="suivi-conso-1" isSquare />}
        title={<strong>{translate('SUIVI_CONSO_PAGE.SEE_DETAILED')}</strong>}
        end={<AppIcon name="chevron-right" size={20} />}
        onTap={() => openRoute('/telco/suivi-conso/detailed-with-chart')}
      />
    </li>
  );
}

function Group({ group: { label, balances } }: { group: BalanceGroup }) {
  const { account } = container.get(ConsumptionController);
  const name = translate(`SUIVI_CONSO_PAGE.${label}`, { fallbackKey: label });
  return (
    <section class={styles.group}>
      <h2>{name}</h2>
      {balances.length > 0 ? (
        <CardList>
          {balances.map((balance, index) => (
            <BalanceRow
              key={balance.code}
              balance={balance}
              group={label}
              color={COLORS[index % COLORS.length]}
            />
          ))}
        </CardList>
      ) : (
        <p class={styles.none}>
          {account.problem
            ? translate('SUIVI_CONSO_PAGE.UNAVAILABLE')
            : translate('SUIVI_CONSO_PAGE.NO_PASS', { params: { PASS: name } })}
        </p>
      )}
    </section>
  );
}

/** Some say only that there is an advance, and not how much. */
function AdvanceCard({ owed }: { owed: number | undefined }) {
  return (
    <section class={styles.notice}>
      <h2>{translate('SUIVI_CONSO_PAGE.BOLANU_ALERT')}</h2>
      {owed !== undefined && (
        <p>{translate('SUIVI_CONSO_PAGE.BOLANU_AMOUNT', { params: { X: formatMoney(owed) } })}</p>
      )}
      <ActionButton label={translate('SUIVI_CONSO_PAGE.PAY_NOW')} onTap={openTopUp} filled />
    </section>
  );
}

function ExpiredCard() {
  return (
    <section class={styles.notice}>
      <h2>{translate('SUIVI_CONSO_PAGE.EXPIRED_ACCOUNT')}</h2>
      <ActionButton
        label={translate('SUIVI_CONSO_PAGE.EXPIRED_ACCOUNT_INVITE_TO_RECHARGE')}
        onTap={openTopUp}
        filled
      />
    </section>
  );
}

function openTopUp(): Promise<unknown> {
  return openRoute('/telco/buy-voice-data/buy-voice');
}
