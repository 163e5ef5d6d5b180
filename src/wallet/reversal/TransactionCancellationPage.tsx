import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { leavePage } from '../../core/navigation/navigation';
import type { PageProps } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { ClaimsService } from '../../money/history/ClaimsService';
import { askVerifiedPin } from '../../session/pin/askVerifiedPin';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { useEntry } from '../../widgets/stack/EntryContext';
import { ReversalLists } from './ReversalLists';
import { ReversalStore } from './ReversalStore';

/** Where a transfer sent by mistake is taken back. Nothing shows before the back end has accepted the PIN. */
export function TransactionCancellationPage({ query }: PageProps) {
  const { handle } = useEntry();
  const [store, setStore] = useState<ReversalStore>();
  useEffect(() => {
    trackScreen('transactionCancellation', 'TransactionCancellationPage');
    void checkReversalPin(query.segment).then((opened) => (opened ? setStore(opened) : leavePage(handle)));
  }, [handle]);
  if (store) return <ReversalLists store={store} />;
  return <BasicPage header={<PageHeader title={translate('P2P_REVERSAL.TITLE')} />}>{null}</BasicPage>;
}

async function checkReversalPin(segment?: string): Promise<ReversalStore | undefined> {
  const msisdn = container.get(StoreData).ownNumber;
  const pin = await askVerifiedPin(msisdn, { purpose: translate('P2P_REVERSAL.TITLE') });
  if (pin === null) return undefined;
  await container.get(PinKeeper).remember(pin);
  const claims = new ClaimsService(container.get(ApiClient));
  return new ReversalStore(claims, msisdn, segment === 'HISTORY' ? 'HISTORY' : 'TRANSACTIONS');
}
