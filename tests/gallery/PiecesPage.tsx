import { signal } from '@preact/signals';
import { pushRoute } from '../../src/core/navigation/navigation';
import { takePicture } from '../../src/widgets/camera/takePicture';
import { showHtmlInfoSheet } from '../../src/widgets/dialogs/HtmlInfoSheet';
import { showChoiceDialog } from '../../src/widgets/dialogs/showChoiceDialog';
import { showErrorDialog } from '../../src/widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../src/widgets/dialogs/showSuccessDialog';
import { AppTextField } from '../../src/widgets/fields/AppTextField';
import { SwitchRow } from '../../src/widgets/fields/SwitchRow';
import { BasicPage } from '../../src/widgets/frames/BasicPage';
import { PageHeader } from '../../src/widgets/frames/PageHeader';
import { AppIcon } from '../../src/widgets/icons/AppIcon';
import { AppImage } from '../../src/widgets/images/AppImage';
import { ActionButtonRow } from '../../src/widgets/sheets/ActionButtonRow';
import { showAppBottomSheet } from '../../src/widgets/sheets/showAppBottomSheet';
import { showMessageSheet } from '../../src/widgets/sheets/showMessageSheet';
import { showErrorToast } from '../../src/widgets/toasts/showErrorToast';
import { showToast } from '../../src/widgets/toasts/showToast';
import { whileWaiting } from '../../src/widgets/wait/showPleaseWait';
import styles from './gallery.module.css';
import { sample } from './samples';

const number = signal('71-23-45-67');
const amount = signal('');
const isOn = signal(true);
const answer = signal('');

export function PiecesPage() {
  return (
    <BasicPage
      header={<PageHeader title={sample('Envoyer de l’argent', 'Send money')} />}
      bottom={<ActionButtonRow continueDisabled={!amount.value} onContinue={openForm} />}
    >
      <div class={styles.card}>
        <AppTextField
          label={sample('Numéro du bénéficiaire', 'Receiver’s number')}
          value={number}
          icon="phone"
          mask="00-00-00-00"
          inputMode="tel"
          required
          suffix={
            <button
              type="button"
              class={styles.pick}
              aria-label={sample('Choisir un contact', 'Pick a contact')}
            >
              <AppIcon name="contacts" size={20} />
            </button>
          }
        />
        <AppTextField
          label={sample('Montant', 'Amount')}
          value={amount}
          prefix="P"
          hint="0.00"
          inputMode="decimal"
          error={amount.value ? null : sample('Indiquez un montant.', 'Enter an amount.')}
        />
        <SwitchRow
          icon="fingerprint"
          label={sample('Empreinte digitale', 'Fingerprint')}
          description={sample('Confirmer sans taper le code', 'Confirm without typing the PIN')}
          isOn={isOn.value}
          onChange={(on) => {
            isOn.value = on;
          }}
        />
      </div>
      <div class={styles.openers}>
        {Object.entries(openers).map(([name, open]) => (
          <button type="button" key={name} onClick={() => void tell(open)}>
            {name}
          </button>
        ))}
      </div>
      <output>{answer.value}</output>
    </BasicPage>
  );
}

async function tell(open: () => unknown): Promise<void> {
  answer.value = '…';
  answer.value = String(await open());
}

const openers: Record<string, () => unknown> = {
  sheet: openForm,
  dialog: () =>
    showErrorDialog(
      sample(
        'Votre solde ne suffit pas pour cet envoi. Rechargez votre compte ou choisissez un montant plus petit.',
        'Your balance is too low for this transfer. Top up your account or choose a smaller amount.',
      ),
    ),
  success: () =>
    showSuccessDialog(sample('P 250.00 envoyés à Kagiso Molefe.', 'P 250.00 sent to Kagiso Molefe.'), {
      secondMessage: sample('Nouveau solde : P 1 204.50', 'New balance: P 1,204.50'),
    }),
  choice: () =>
    showChoiceDialog({
      title: sample('Service indisponible', 'Service unavailable'),
      message: sample(
        'Ce service n’est pas encore ouvert pour votre ligne.',
        'This service isn’t open for your line yet.',
      ),
      actions: [{ label: 'OK' }],
    }),
  message: () =>
    showMessageSheet(
      sample(
        'Cette version est plus rapide et corrige l’envoi vers les banques.',
        'This version is faster and mends transfers to banks.',
      ),
      {
        title: sample('Une mise à jour vous attend', 'An update is ready'),
        image: <AppImage source="assets/v1/svg/corvane-update.svg" height={160} />,
        okLabel: sample('Mettre à jour', 'Update'),
        cancelLabel: sample('Plus tard', 'Later'),
      },
    ),
  terms: () =>
    showHtmlInfoSheet({
      title: sample('Annulation d’un transfert', 'Reversing a transfer'),
      info: `<h3 class="primary">1. ${sample('Conditions', 'Conditions')}</h3>${`<p>${sample(
        'Vous pouvez demander l’annulation d’un transfert pendant 24 heures, tant que le bénéficiaire n’a pas utilisé l’argent.',
        'You can ask for a transfer to be reversed within 24 hours, as long as the receiver hasn’t used the money.',
      )}</p>`.repeat(8)}`,
    }),
  wait: () => whileWaiting(() => new Promise((resolve) => setTimeout(() => resolve('waited'), 1500))),
  camera: async () =>
    (await takePicture({ hint: sample('Photographiez la carte', 'Photograph the card') }))?.size,
  toast: () => showToast(sample('Numéro copié', 'Number copied')),
  error: () => showErrorToast(),
  sections: () => pushRoute('/sections'),
};

function openForm(): Promise<boolean> {
  const code = signal('');
  return showAppBottomSheet(
    <div class={styles.form}>
      <h2>{sample('Confirmez l’envoi', 'Confirm the transfer')}</h2>
      <p>{sample('P 250.00 à Kagiso Molefe, frais P 2.50', 'P 250.00 to Kagiso Molefe, fee P 2.50')}</p>
      <AppTextField
        label={sample('Code reçu par SMS', 'Code received by SMS')}
        value={code}
        mask="0-0-0-0"
        inputMode="numeric"
      />
    </div>,
    { mayContinue: () => code.value.length === 7 },
  );
}
