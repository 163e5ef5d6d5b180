import { signal } from '@preact/signals';
import { useEffect } from 'preact/hooks';
import { Loaded } from '../../../../backend/Loaded';
import { reasonOf } from '../../../../backend/reasonOf';
import { trackScreen } from '../../../../backend/tracking';
import { container } from '../../../../core/Container';
import { translate } from '../../../../core/translations/translate';
import { escapeHtml } from '../../../../core/values/escapeHtml';
import { searchMatcher } from '../../../../core/values/searchText';
import { pay } from '../../../../payment/pay';
import { HtmlText } from '../../../../widgets/dialogs/HtmlText';
import { SearchField } from '../../../../widgets/fields/SearchField';
import { BasicPage } from '../../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../../widgets/frames/PageHeader';
import { CardList } from '../../../../widgets/sections/CardList';
import { ListRow } from '../../../../widgets/sections/ListRow';
import { LoadedList } from '../../../../widgets/sections/LoadedList';
import { showMessageSheet } from '../../../../widgets/sheets/showMessageSheet';
import { useStore } from '../../../../widgets/useStore';
import type { Bank } from '../BankAccount';
import { BankLogo } from '../BankLogo';
import { BankRepository } from '../BankRepository';
import styles from './BankSubscriptionPage.module.css';
import { bankSubscription } from './bankSubscription';

/** The partner banks, to link an account at one of them to the wallet. */
export function BankSubscriptionPage() {
  const { banks, searchText } = useStore(() => ({
    banks: new Loaded(
      () => container.get(BankRepository).listBankOptions(),
      (error) => reasonOf(error, 'FINANCIAL_SERVICES', 'SUBSCRIPTION_PAGE.ERROR_GETTING_BANKS'),
    ),
    searchText: signal(''),
  }));
  useEffect(() => {
    trackScreen('financialServicesSubscription', 'FinancialServicesSubscriptionPage');
    void banks.load();
  }, [banks]);
  const matches = searchMatcher(searchText.value);
  return (
    <BasicPage header={<PageHeader title={translate('FINANCIAL_SERVICES.SUBSCRIPTION')} />}>
      <SearchField label={translate('FINANCIAL_SERVICES.SEARCH_BANK')} value={searchText} />
      <LoadedList
        list={banks}
        shown={banks.value?.filter(({ name }) => matches(name))}
        emptyText={translate('FINANCIAL_SERVICES.NO_BANKS')}
        emptyIcon="corvane-bank"
      >
        {(shown) => (
          <CardList>
            {shown.map((bank) => (
              <li key={bank.id}>
                <ListRow mark={<BankLogo bank={bank} />} title={bank.name} onTap={() => subscribe(bank)} />
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}

async function subscribe(bank: Bank): Promise<void> {
  // The operator's own text may be a formatted one.
  const question = translate('FINANCIAL_SERVICES.SUBSCRIPTION_RESUME');
  const agrees = await showMessageSheet(
    <div class={styles.question}>
      <HtmlText html={question.replace(/\$\{TITLE\}/g, () => escapeHtml(bank.name))} />
    </div>,
    { title: bank.name, image: <BankLogo bank={bank} /> },
  );
  if (agrees) await pay(bankSubscription(bank));
}
