import type { ComponentChildren } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { QrScannerPanel } from '../../widgets/codes/QrScannerPanel';
import { ScanRow } from '../../widgets/codes/ScanRow';
import { FavoritesStrip } from '../../widgets/favorites/FavoritesStrip';
import { AppTextField } from '../../widgets/fields/AppTextField';
import { keyboardFor } from '../../widgets/fields/inputMask';
import { AppIcon, type IconName } from '../../widgets/icons/AppIcon';
import { SeparatorLine } from '../../widgets/sections/SeparatorLine';
import { showWhole } from '../../widgets/sheets/followKeyboard';
import { SkeletonBox } from '../../widgets/skeletons/SkeletonBox';
import { isFocusFree } from '../../widgets/stack/freeFocus';
import { AmountField } from '../amount/AmountField';
import { noticeAbout, shownNameOf } from './Payee';
import type { PayeeChoice } from './PayeeChoice';
import type { PayeeForm } from './PayeeForm';
import styles from './PayeeStep.module.css';

interface PayeeStepProps {
  form: PayeeForm;
  /** Of the field: whose code it is. */
  label: string;
  amountLabel: string;
  icon: IconName;
  /** Those whom the customer pays often. */
  favoritesKey: string;
  /** Only codes with a name can be kept, where the back end knows the names. */
  keepsOnlyNamed?: boolean;
  /** What else there is to say once there is a code. */
  children?: ComponentChildren;
}

/** Asks who is paid, by a code that is scanned, typed or kept from the last time; and then how much. */
export function PayeeStep(props: PayeeStepProps) {
  const { form, label, amountLabel, icon, favoritesKey, keepsOnlyNamed, children } = props;
  const choice = form.payee;
  const amount = useRef<HTMLDivElement>(null);
  const isKnown = choice.payee.value && !choice.payee.value.isRefused;
  useEffect(() => {
    const field = amount.current?.querySelector('input') ?? null;
    // After a refusal the payee is looked up anew, and the amount is there.
    if (!isKnown || form.amountEntry.text.peek()) return;
    // The list or the scanner that the payee came from is gone, and the focus with it.
    if (isFocusFree()) field?.focus();
    // What comes next may lie behind the keyboard.
    else showWhole(field);
  }, [isKnown]);
  if (choice.isScanning.value) {
    return (
      <QrScannerPanel
        icon="keyboard"
        label={translate('PAYEE.TYPE_CODE')}
        onResult={(text) => void choice.takeScan(text)}
      />
    );
  }
  const code = choice.code.value;
  const { name = '', agentCode } = choice.payee.value ?? {};
  const mayBeKept = keepsOnlyNamed ? name !== '' : choice.isWhole;
  return (
    <div class={styles.step}>
      <ScanRow
        label={translate('QR_PAGE.SCAN_CODE')}
        onTap={() => {
          choice.isScanning.value = true;
        }}
      />
      <SeparatorLine withOr />
      <div class={styles.payee}>
        <AppTextField
          label={label}
          icon={icon}
          value={choice.text}
          error={choice.problem.value}
          mask={choice.edit}
          onChange={() => choice.type()}
          onLeave={() => void choice.check()}
          inputMode={keyboardFor(choice.rules.mask())}
          autoComplete="off"
          required
        />
        {choice.mayHaveName && <PayeeName choice={choice} />}
      </div>
      {code && (
        <div ref={amount} class={styles.amount}>
          <AmountField entry={form.amountEntry} label={amountLabel} />
        </div>
      )}
      {code && children}
      <FavoritesStrip
        favoritesKey={favoritesKey}
        icon={icon}
        candidate={mayBeKept ? { value: code, name, extra: agentCode ? { agentCode } : null } : undefined}
        hidesList={code !== ''}
        onPick={(favorite) => choice.pick(favorite)}
      />
    </div>
  );
}

/** Its line is there from the first digit on: the field beneath must not move away from the finger that leaves this one. */
function PayeeName({ choice }: { choice: PayeeChoice }) {
  const payee = choice.payee.value;
  const notice = payee && noticeAbout(payee);
  if (choice.isSearching.value) return <SkeletonBox width="60%" height={24} />;
  if (notice) {
    return (
      <p class={styles.refused} role="alert">
        {notice}
      </p>
    );
  }
  return (
    <p class={`${styles.name} ${payee?.name ? styles.checked : ''}`} role="status">
      {payee?.name && <AppIcon name="success" size={20} />}
      {payee && shownNameOf(payee)}
    </p>
  );
}
