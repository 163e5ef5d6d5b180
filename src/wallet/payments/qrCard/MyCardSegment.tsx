import { useState } from 'preact/hooks';
import { ApiClient } from '../../../backend/ApiClient';
import { openOnTap } from '../../../backend/openOnTap';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import { fieldsOf, textOf } from '../../../core/values/fieldReaders';
import { pathSegment } from '../../../core/values/pathSegment';
import { explainCard } from '../../../payment/payee/resolveQr';
import { QrScannerPanel } from '../../../widgets/codes/QrScannerPanel';
import { ScanRow } from '../../../widgets/codes/ScanRow';
import { showErrorDialog } from '../../../widgets/dialogs/showErrorDialog';
import { type ShowActionBar, useActionBar } from '../../../widgets/sheets/useActionBar';
import { whileAsking } from '../../../widgets/wait/whileAsking';
import { QrCard } from './QrCard';
import type { ScannedUser } from './ScannedUserStore';

/** The customer's own code for others, and the way to read somebody else's. */
export function MyCardSegment({ onBar }: { onBar: ShowActionBar }) {
  useActionBar(onBar, { buttons: 'back' });
  const [isScanning, setScanning] = useState(false);
  const take = async (text?: string) => {
    setScanning(false);
    if (text) await openCard(text);
  };
  if (isScanning) {
    return <QrScannerPanel icon="close" label={translate('CANCEL')} onResult={(text) => void take(text)} />;
  }
  return (
    <>
      <QrCard />
      <ScanRow label={translate('QR_PAGE.SCAN_CARD')} onTap={() => setScanning(true)} />
    </>
  );
}

async function openCard(text: string): Promise<void> {
  const user = await resolveCard(text);
  if (!user) return;
  await openOnTap(
    () => import('./showScannedCardSheet'),
    ({ showScannedCardSheet }) => showScannedCardSheet(user),
  );
}

/** The card names its holder by a code, before the sign "|". Nothing when the customer has read why there is none. */
async function resolveCard(text: string): Promise<ScannedUser | undefined> {
  const [code = ''] = text.split('|');
  try {
    const address = `/userId/resolve/${pathSegment(code)}`;
    const answer = await whileAsking(() => container.get(ApiClient).getJson(address));
    const { msisdn, userName } = fieldsOf(answer);
    const number = textOf(msisdn);
    if (!number) throw new TypeError('The answer names nobody');
    return { msisdn: number, userName };
  } catch (error) {
    debugLog('A scanned card could not be resolved', error);
    await showErrorDialog(explainCard(error));
    return undefined;
  }
}
