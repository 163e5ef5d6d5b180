/*
 * Lets the customer pick one of their lines and an amount, asks the back end for a code and shows
 * it for the agent to scan. The chosen line is component state, while the amount lives in an
 * AmountEntry that outlasts redraws. Submitting hands both to makeDeposit, whose answer decides
 * whether the amount is cleared or kept for another try.
 */
import { useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { reasonOf } from '../../backend/reasonOf';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import { spacedNumber } from '../../core/values/spacedNumber';
import { AmountEntry } from '../../payment/amount/AmountEntry';
import { AmountField } from '../../payment/amount/AmountField';
import { isBoxNumber } from '../../session/isBoxNumber';
import { ownNumbers } from '../../session/ownNumbers';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { SelectField } from '../../widgets/fields/SelectField';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { PageScaffold } from '../../widgets/frames/PageScaffold';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { whileAsking } from '../../widgets/wait/whileAsking';
import { type Deposit, showDepositCode } from './showDepositCode';

const SUGGESTIONS = [20, 50, 100, 200, 500, 1000];

/** Brings cash onto the money account: the agent scans a code, and nobody has to say a number aloud. */
export function DepositPage() {
  // Worked out at each render, not kept in state, so lines that become known later turn up among
  // the options.
  const numbers = numbersWithMoney();
  // The filter keeps index 0 whatever it is, so there is a first number as long as ownNumbers
  // gives at least one.
  const [msisdn, setMsisdn] = useState(numbers[0]!);
  // The initializer runs for the first render only. Building the entry on each render would lose
  // what has been typed.
  const [entry] = useState(
    () => new AmountEntry(() => ({ isWhole: true, maxLength: 16, suggestions: SUGGESTIONS })),
  );
  const submit = async () => {
    const amount = entry.take();
    // A falsy amount sends nothing.
    if (amount && (await makeDeposit({ msisdn, amount }))) entry.clear();
  };
  return (
    <PageScaffold
      header={<PageHeader title={translate('DEPOSIT.TITLE')} />}
      bottom={<ActionButtonRow continueDisabled={!entry.isReady.value} onContinue={submit} />}
    >
      <SelectField
        label={translate('TRANSFERT_PAGE.SELECT_ACCOUNT')}
        options={numbers.map((number) => ({ value: number, label: spacedNumber(number) }))}
        value={msisdn}
        onChange={setMsisdn}
      />
      <AmountField entry={entry} label={translate('TRANSFERT_PAGE.ENTRER_AMOUNT')} />
    </PageScaffold>
  );
}

/** The line that is signed in has an account, or this page wouldn't have opened; a box at home has none. */
function numbersWithMoney(): string[] {
  // For a first line A, a box B and a further line C this gives A and C; A would stay even if it
  // were a box.
  return ownNumbers().filter((number, index) => index === 0 || !isBoxNumber(number));
}

/** Answers whether there was a code to show. */
async function makeDeposit(deposit: Deposit): Promise<boolean> {
  const { msisdn, amount } = deposit;
  try {
    const answer = await whileAsking(() =>
      container.get(ApiClient).postJson('/userId/generate-qr', { msisdn, amount: String(amount) }),
    );
    const code = textOf(fieldsOf(answer).id);
    // Throwing here sends an answer without an id down the same path as a failed request: it is
    // logged, explained in a dialog and answered with false.
    if (!code) throw new TypeError('The answer holds no code');
    await showDepositCode(code, deposit);
    return true;
  } catch (error) {
    debugLog('There is no code for a deposit', error);
    await showErrorDialog(reasonOf(error, 'DEPOSIT', 'DEPOSIT.FAILED'));
    return false;
  }
}
