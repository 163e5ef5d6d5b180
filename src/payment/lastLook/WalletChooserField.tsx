import { useEffect, useId } from 'preact/hooks';
import { openOnTap } from '../../backend/openOnTap';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { walletName } from '../../money/balances/walletName';
import { AccountOption } from '../../widgets/choices/AccountOption';
import { SelectableCaptionButton } from '../../widgets/choices/SelectableCaptionButton';
import { AppIcon, type IconName } from '../../widgets/icons/AppIcon';
import { TextButton } from '../../widgets/sheets/TextButton';
import { useStore } from '../../widgets/useStore';
import styles from './WalletChooserField.module.css';
import {
  type AccountKind,
  type PayingAccount,
  type WalletChooserSettings,
  WalletChooserStore,
} from './WalletChooserStore';

const KINDS: readonly { kind: AccountKind; label: string; icon: IconName; tick: 'start' | 'end' }[] = [
  { kind: 'TELCO', label: 'TELCO_ACCOUNT', icon: 'telco', tick: 'start' },
  { kind: 'ZMY', label: 'ZMY_ACCOUNT', icon: 'wallet', tick: 'end' },
];

const openRegistration = () =>
  openOnTap(
    () => import('../../money/invitation/openSelfRegistration'),
    (it) => it.openSelfRegistration(),
  );

/** Asks which account pays. */
export function WalletChooserField(settings: WalletChooserSettings) {
  const chooser = useStore(() => new WalletChooserStore(container, settings));
  useEffect(() => chooser.setup(), [chooser]);
  useEffect(() => chooser.changeAmount(settings.amount), [settings.amount]);
  return (
    <div class={styles.chooser} aria-busy={chooser.isLoading.value}>
      {chooser.hasNone && (
        <TextButton label={translate('NO_PAYING_ACCOUNT')} endIcon="chevron-right" onTap={openRegistration} />
      )}
      {chooser.hasTwoKinds && <KindPicker chooser={chooser} />}
      {chooser.kind.value === 'ZMY' && <MoneyLines chooser={chooser} />}
      {chooser.kind.value === 'TELCO' && <TelcoLine line={chooser.telcoLine.value} />}
      {chooser.isLoading.value && (
        <div class={styles.progress} role="progressbar" aria-label={translate('PLEASE_WAIT')} />
      )}
    </div>
  );
}

function KindPicker({ chooser }: { chooser: WalletChooserStore }) {
  const group = useId();
  return (
    <fieldset class={styles.kinds}>
      <legend>{translate('ACCOUNT_RECEIVABLE')}</legend>
      {KINDS.map(({ kind, label, icon, tick }) => (
        <SelectableCaptionButton
          key={kind}
          group={group}
          image={<AppIcon name={icon} size={20} />}
          label={translate(label)}
          tick={tick}
          isSelected={chooser.kind.value === kind}
          onSelect={() => chooser.selectWalletKind(kind)}
        />
      ))}
    </fieldset>
  );
}

function MoneyLines({ chooser }: { chooser: WalletChooserStore }) {
  const group = useId();
  return (
    <fieldset class={styles.lines}>
      {!chooser.hasTwoKinds && <legend>{translate('ACCOUNT_RECEIVABLE')}</legend>}
      {chooser.moneyInsufficient.value && <p class={styles.warning}>{translate('SOLDE_INSUFFISANT')}</p>}
      {chooser.moneyLines.value.map((line) => (
        <AccountOption
          key={line.code}
          group={group}
          label={walletName(line)}
          amount={line.amount}
          disabled={line.disabled}
          isSelected={chooser.selectedCode.value === line.code}
          onSelect={() => chooser.selectLine(line)}
        />
      ))}
      {chooser.areBalancesClosed.value && (
        <TextButton label={translate('BALANCE.SHOW_ALL')} icon="eye" onTap={() => chooser.showBalances()} />
      )}
    </fieldset>
  );
}

function TelcoLine({ line }: { line: PayingAccount | undefined }) {
  const group = useId();
  if (!line) return null;
  if (line.expired) return <p class={styles.warning}>{translate('DISABLED_ACCOUNT')}</p>;
  return (
    <>
      {line.disabled && <p class={styles.warning}>{translate('CREDIT_INSUFFISANT')}</p>}
      <AccountOption
        group={group}
        label={line.title ?? ''}
        amount={line.amount}
        disabled={line.disabled}
        isSelected={!line.disabled}
      />
    </>
  );
}
