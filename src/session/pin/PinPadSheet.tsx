/*
 * Asks for a PIN on a panel and hands it to the caller as a promise. Typed digits arrive through
 * the PinPadStore, a PIN from behind the fingerprint through BiometricUnlock, and both end in the
 * same submitPin. That one tells the PinKeeper which way the PIN came, then closes the layer with
 * it, which settles the promise. Whether the PIN is right isn't decided here: the caller has to
 * find out.
 */
import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { rememberPage } from '../../core/navigation/navigation';
import type { Layer } from '../../core/navigation/PageStack';
import { SettingsStore } from '../../core/SettingsStore';
import { translate } from '../../core/translations/translate';
import { whenTrue } from '../../core/whenTrue';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import { Spinner } from '../../widgets/wait/Spinner';
import { BiometricUnlock } from '../biometry/BiometricUnlock';
import { PinKeeper } from './PinKeeper';
import { PinPad } from './PinPad';
import styles from './PinPadSheet.module.css';
import { type PinLengths, PinPadStore } from './PinPadStore';

interface PinPadSheetOptions extends PinLengths {
  title: string;
  /** What the PIN is asked for. */
  purpose?: string;
  /** Such as why the PIN is asked again. */
  message?: string;
  allowBiometrics?: boolean;
  onDigit?: (digit: string) => void;
}

/** Answers with the PIN, or null when the customer leaves the pad, be it for another page. */
export async function showPinPadSheet(options: PinPadSheetOptions): Promise<string | null> {
  container.get(ApiClient).openWayAhead();
  const isStillThere = rememberPage();
  const sheet = openPanel<string>((layer) => <PinPadSheet options={options} layer={layer} />, {
    label: options.title,
  });
  // Beneath another page nobody sees it, and whoever needs the PIN there would wait for it.
  void whenTrue(() => !isStillThere()).then(() => sheet.close());
  // A layer closed without a PIN, by the back button or by a change of page, gives undefined,
  // which becomes null here.
  return (await sheet.result) ?? null;
}

function PinPadSheet({ options, layer }: { options: PinPadSheetOptions; layer: Layer<string> }) {
  const { title, purpose, allowBiometrics = true } = options;
  // Built once for as long as the sheet is mounted: a new pad on each render would shuffle the
  // digits again and lose those already typed.
  const [{ pad, unlock }] = useState(() => {
    const submitPin = (pin: string, unlocked: string | null = null) => {
      // The fingerprint may answer after the pad has closed. Such a late PIN must not change what
      // the keeper knows.
      if (!layer.isOpen) return;
      // Null stands for a typed PIN. The keeper holds on to an unlocked one, so that a refusal can
      // show that the stored PIN is outdated.
      container.get(PinKeeper).noteEntry(unlocked);
      layer.close(pin);
    };
    const submitsWhenFull = container.get(SettingsStore).appSettings.pinAutoValidation;
    return {
      pad: new PinPadStore({ ...options, submitsWhenFull, submitPin: (pin) => submitPin(pin) }),
      unlock: new BiometricUnlock((pin) => submitPin(pin, pin)),
    };
  });
  useEffect(() => {
    if (allowBiometrics) void unlock.start();
  }, [unlock, allowBiometrics]);

  const message = unlock.news.value ?? options.message;
  return (
    <PanelContent foot={<ActionButtonRow buttons="back" onQuit={() => layer.close()} />}>
      <div class={styles.sheet}>
        <h2 class={styles.title}>{title}</h2>
        {purpose && <p class={styles.purpose}>{purpose}</p>}
        <PinPad pad={pad}>
          {unlock.isOffered.value && (
            <button
              type="button"
              class={styles.fingerprint}
              aria-label={translate('PIN_PAD.USE_BIOMETRY')}
              onClick={() => unlock.unlock()}
            >
              {unlock.isWaiting.value ? <Spinner /> : <AppIcon name="fingerprint" size={40} />}
            </button>
          )}
          {message && (
            <p class={styles.message} role="alert">
              {message}
            </p>
          )}
        </PinPad>
      </div>
    </PanelContent>
  );
}
