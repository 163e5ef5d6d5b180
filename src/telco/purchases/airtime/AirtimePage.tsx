import { useEffect } from 'preact/hooks';
import { trackScreen } from '../../../backend/tracking';
import { isInSight, leavePage } from '../../../core/navigation/navigation';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { AmountField } from '../../../payment/amount/AmountField';
import { ReceiverPage } from '../../../payment/receiver/ReceiverPage';
import { useLinkedOrder } from '../../../payment/useLinkedOrder';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { useStore } from '../../../widgets/useStore';
import { AirtimeStore } from './AirtimeStore';
import { AIRTIME_FORMS, type AirtimeFormName } from './airtimeForms';
import { airtimeTitle } from './airtimeTitle';

interface AirtimePageProps extends Pick<PageProps, 'query'> {
  form: AirtimeFormName;
  /** In its place when the address asks for a landline. */
  landlineForm?: AirtimeFormName;
}

/** Airtime or a bonus for a number: first whose, then how much. */
export function AirtimePage({ form: name, landlineForm = name, query }: AirtimePageProps) {
  const { handle } = useEntry();
  const { a, type, ...order } = query;
  const store = useStore(() => {
    const isLandline = a === 'fix' || type === 'fix';
    return new AirtimeStore(AIRTIME_FORMS[isLandline ? landlineForm : name], () => leavePage(handle));
  });
  const { form, receiverChoice, amountEntry } = store;
  const takeLink = useLinkedOrder(order);
  useEffect(() => {
    if (form.screen) trackScreen(...form.screen);
    void store.start(takeLink(), () => isInSight(handle));
  }, [store]);
  return (
    <ReceiverPage
      title={airtimeTitle(form)}
      choice={receiverChoice}
      onChange={() => store.clear()}
      onContinue={() => store.submit()}
      continueLabel={form.isGift ? translate('BUY_FORFAIT_AND_DATA.SEND') : undefined}
      continueDisabled={!amountEntry.isReady.value}
    >
      {() => <AmountField entry={amountEntry} />}
    </ReceiverPage>
  );
}
