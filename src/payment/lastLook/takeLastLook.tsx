import { signal } from '@preact/signals';
import { type ComponentChildren, createRef } from 'preact';
import { ApiClient } from '../../backend/ApiClient';
import { allowedWalletsFor } from '../../catalogue/states/allowedWalletsFor';
import { ServiceStates } from '../../catalogue/states/ServiceStates';
import { container } from '../../core/Container';
import { rememberPage } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { mainWalletCode } from '../../money/balances/mainWalletCode';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { openPanel } from '../../widgets/sheets/openPanel';
import { PanelContent } from '../../widgets/sheets/PanelContent';
import type { Accounts, Payment } from '../Payment';
import { WalletChooserField } from './WalletChooserField';

/** Whether "continue" pays, does nothing, or leads to the question that is still open. */
type Readiness = 'ready' | 'blocked' | 'asking';

interface Agreed {
  /** The account that pays; null when nobody does. */
  wallet: string | null;
}

/** Shows what is about to be paid, above the accounts that may pay it. Nothing without the customer's yes. */
export async function takeLastLook({ summary, from }: Payment): Promise<Agreed | undefined> {
  if (from !== null && typeof from === 'object') return chooseAccount(summary, from);
  const isAgreed = !summary || (await showLastLook(summary));
  return isAgreed ? { wallet: from } : undefined;
}

async function chooseAccount(summary: ComponentChildren, accounts: Accounts): Promise<Agreed | undefined> {
  const { service, untilKnown, ...offered } = accounts;
  const isStillThere = rememberPage();
  const allowWallets = accounts.allowWallets ?? (service && (await allowedWallets(service, untilKnown)));
  // Meanwhile the customer may have left, and would find the payment over something else.
  if (!isStillThere()) return undefined;
  const readiness = signal<Readiness>('blocked');
  const isMissed = signal(false);
  const question = createRef<HTMLDivElement>();
  let wallet: string | undefined;
  const isAgreed = await showLastLook(
    <>
      {summary}
      <div ref={question}>
        <WalletChooserField
          {...offered}
          allowWallets={allowWallets}
          isMissed={isMissed}
          onChoiceChange={(isBlocked, code, isOpen) => {
            readiness.value = isOpen ? 'asking' : isBlocked ? 'blocked' : 'ready';
            isMissed.value &&= isOpen;
            wallet = code;
          }}
        />
      </div>
    </>,
    readiness,
    () => {
      isMissed.value = true;
      if (question.current) pointAt(question.current);
    },
  );
  return isAgreed ? { wallet: wallet ?? mainWalletCode() } : undefined;
}

async function allowedWallets(service: string, untilKnown?: string): Promise<string | undefined> {
  await container.get(ServiceStates).loadForTap();
  return allowedWalletsFor(service, untilKnown);
}

async function showLastLook(
  content: ComponentChildren,
  readiness: { value: Readiness } = { value: 'ready' },
  showQuestion?: () => void,
): Promise<boolean> {
  container.get(ApiClient).openWayAhead();
  const sheet = openPanel<boolean>(
    (layer) => (
      <PanelContent
        foot={
          <ActionButtonRow
            continueDisabled={readiness.value === 'blocked'}
            onContinue={() => (readiness.value === 'asking' ? showQuestion?.() : layer.close(true))}
            onQuit={() => layer.close(false)}
          />
        }
      >
        {content}
      </PanelContent>
    ),
    { label: translate('CONFIRM_PAYMENT') },
  );
  return (await sheet.result) ?? false;
}

/** It may lie out of sight, beneath a long order. */
function pointAt(question: HTMLElement): void {
  question.scrollIntoView({ block: 'center' });
  question.querySelector('input')?.focus({ preventScroll: true });
  question.animate({ translate: ['0', '-6px', '6px', '0'] }, 300);
}
