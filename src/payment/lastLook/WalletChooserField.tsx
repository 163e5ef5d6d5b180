import type { ReadonlySignal } from '@preact/signals';
import { useEffect, useId, useLayoutEffect, useRef } from 'preact/hooks';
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

const FAR_PX = 72;

const openRegistration = () =>
  openOnTap(
    () => import('../../money/invitation/openSelfRegistration'),
    (it) => it.openSelfRegistration(),
  );

interface WalletChooserFieldProps extends WalletChooserSettings {
  /** The customer wants to go on, and has picked no account. */
  isMissed?: ReadonlySignal<boolean>;
}

/** Asks which account pays. */
export function WalletChooserField({ isMissed, ...settings }: WalletChooserFieldProps) {
  const chooser = useStore(() => new WalletChooserStore(container, settings));
  useEffect(() => chooser.setup(), [chooser]);
  useEffect(() => chooser.changeAmount(settings.amount), [settings.amount]);
  useEffect(() => chooser.changeRule(settings.allowWallets), [settings.allowWallets]);
  return (
    <div class={styles.chooser} aria-busy={chooser.isLoading.value}>
      {chooser.hasNone && (
        <TextButton label={translate('NO_PAYING_ACCOUNT')} endIcon="chevron-right" onTap={openRegistration} />
      )}
      {chooser.hasTwoKinds && <KindPicker chooser={chooser} isMissed={isMissed?.value} />}
      {chooser.kind.value === 'ZMY' && <MoneyLines chooser={chooser} />}
      {chooser.kind.value === 'TELCO' && <TelcoLine line={chooser.telcoLine.value} />}
      {chooser.isLoading.value && (
        <div class={styles.progress} role="progressbar" aria-label={translate('PLEASE_WAIT')} />
      )}
    </div>
  );
}

function KindPicker({ chooser, isMissed }: { chooser: WalletChooserStore; isMissed?: boolean }) {
  const group = useId();
  return (
    <fieldset class={styles.kinds}>
      <legend>{translate('ACCOUNT_RECEIVABLE')}</legend>
      {isMissed && <Warning text="PAYMENT.PICK_ACCOUNT" />}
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
  const list = useRef<HTMLFieldSetElement>(null);
  useLayoutEffect(() => showThereAreMore(list.current), [chooser.moneyLines.value.length]);
  return (
    <fieldset ref={list} class={styles.lines}>
      {!chooser.hasTwoKinds && <legend>{translate('ACCOUNT_RECEIVABLE')}</legend>}
      {chooser.moneyInsufficient.value && <Warning text="SOLDE_INSUFFISANT" />}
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

/** Where the sheet ends between two accounts, nobody would look for another one: it comes up by half. */
function showThereAreMore(list: HTMLElement | null): void {
  const sheet = list && scrollerOf(list);
  if (!sheet) return;
  const edge = sheet.getBoundingClientRect().bottom;
  const middles = [...list.querySelectorAll('label')].map((account) => {
    const { top, height } = account.getBoundingClientRect();
    return top + height / 2;
  });
  const next = middles.find((middle) => middle > edge);
  // A list that begins further down is none that ends here.
  if (next && next - edge < FAR_PX) sheet.scrollTop += next - edge;
}

function scrollerOf({ parentElement: parent }: Element): Element | null {
  const isScroller = parent && getComputedStyle(parent).overflowY === 'auto';
  return isScroller ? parent : parent && scrollerOf(parent);
}

function TelcoLine({ line }: { line: PayingAccount | undefined }) {
  const group = useId();
  if (!line) return null;
  if (line.expired) return <Warning text="DISABLED_ACCOUNT" />;
  return (
    <>
      {line.disabled && <Warning text="CREDIT_INSUFFISANT" />}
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

/** Read out at once: those who can't see it would only find that the way on has gone. */
function Warning({ text }: { text: string }) {
  return (
    <p class={styles.warning} role="alert">
      {translate(text)}
    </p>
  );
}
