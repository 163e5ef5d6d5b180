/*
 * Puts choice fields, amount chips, tabs and lists on one page with fixed data, so that each can
 * be seen and tapped without a backend. Answers live in signals outside the component: a widget
 * reports a choice, the handler writes it to the signal, and reading the signal while rendering
 * draws the page again. The tabs at the end choose which list is shown and start its load. Tests
 * rely on the dates, the row numbers and the single failure found here.
 */
import { signal } from '@preact/signals';
import { Loaded } from '../../src/backend/Loaded';
import { LoadedPages, type Page } from '../../src/backend/LoadedPages';
import { SlideShow } from '../../src/widgets/carousel/SlideShow';
import { AccountOption } from '../../src/widgets/choices/AccountOption';
import { AmountChips } from '../../src/widgets/choices/AmountChips';
import { SegmentedTabs } from '../../src/widgets/choices/SegmentedTabs';
import { SelectableGrid } from '../../src/widgets/choices/SelectableGrid';
import { AppTextField } from '../../src/widgets/fields/AppTextField';
import { SelectField } from '../../src/widgets/fields/SelectField';
import {
  buildAmountSuggestionChips,
  DEFAULT_SUGGESTED_AMOUNTS,
} from '../../src/widgets/format/amountSuggestions';
import { BasicPage } from '../../src/widgets/frames/BasicPage';
import { HeaderButton } from '../../src/widgets/frames/HeaderButton';
import { PageHeader } from '../../src/widgets/frames/PageHeader';
import { AppImage } from '../../src/widgets/images/AppImage';
import { CardList } from '../../src/widgets/sections/CardList';
import { ListRow } from '../../src/widgets/sections/ListRow';
import { LoadedList } from '../../src/widgets/sections/LoadedList';
import { PlainMessage } from '../../src/widgets/sections/PlainMessage';
import { ActionButton } from '../../src/widgets/sheets/ActionButton';
import styles from './gallery.module.css';
import { sample } from './samples';

/**
 * One list for each state. The first waits on a promise that never settles, so it stays loading
 * for good; the second rejects each time it is loaded; the third succeeds with no rows. The keys
 * double as the labels of the tabs, so a new entry here gets its tab by itself.
 */
const LISTS = {
  loading: new Loaded<string[]>(() => new Promise(() => {})),
  failed: new Loaded<string[]>(async () => Promise.reject(new Error())),
  empty: new Loaded<string[]>(async () => []),
  long: new LoadedPages<string>(fetchPage),
};

/**
 * The text field is given this signal itself, while the select field below gets a plain value and
 * hands its answer back through onChange.
 */
const birthDate = signal('17-05-1994');
/**
 * Undefined stands for no answer yet, so that neither option is selected at first.
 */
const reason = signal<string | undefined>(undefined);
const account = signal('main');
const amount = signal(100);
const listState = signal<keyof typeof LISTS>('loading');

/** Thirty rows; the third page fails once. */
let hasFailed = false;
/**
 * Pages count from 0: page 0 gives 1 to 12, page 1 gives 13 to 24 and page 2 gives 25 to 30.
 */
async function fetchPage(page: number): Promise<Page<string>> {
  if (page === 2 && !hasFailed) {
    // Set before the throw, so that the next attempt gets through. The flag belongs to the module,
    // so the failure does not come back until the page is loaded afresh.
    hasFailed = true;
    throw new Error('The connection is lost');
  }
  const isLast = page === 2;
  // Numbers run on across pages, which keeps them unique as list keys. The last row of page 2 is 2
  // * 12 + 5 + 1 = 30.
  const rows = Array.from({ length: isLast ? 6 : 12 }, (_, row) => `${page * 12 + row + 1}`);
  return { rows, isLast };
}

/** Questions with a few answers, and lists in each of their states. */
export function ChoicesPage() {
  // The const assertion keeps each entry a tuple of code, label and balance; without it, all three
  // would have the type string or number when taken apart. The long label tries out wrapping, and
  // the balance of 0 gives a disabled option, since the row is disabled when its balance is falsy.
  const accounts = [
    ['main', sample('Compte principal', 'Main account'), 1250.5],
    [
      'savings',
      sample('Épargne commune de la famille Kgositsile-Montshiwa', 'Savings of the family'),
      84_300,
    ],
    ['bonus', 'Bonus', 0],
  ] as const;
  return (
    <BasicPage
      header={
        <PageHeader
          title={sample('Rembourser un prêt en plusieurs fois', 'Pay a loan back in instalments')}
          actions={<HeaderButton icon="notifications" label="Notifications" badge={3} onTap={() => {}} />}
        />
      }
    >
      <div class={styles.card}>
        <AppTextField
          label={sample('Date de naissance', 'Date of birth')}
          value={birthDate}
          icon="calendar"
          onTap={() => {
            // The field is read-only, so a tap is the one way to change it. No date picker opens:
            // the fixed new date shows that the tap has arrived, which it could not do if it
            // equalled the starting value.
            birthDate.value = '18-05-1994';
          }}
          readOnly
          required
        />
        <SelectField
          label={sample('Motif', 'Reason')}
          hint={sample('Choisissez', 'Choose')}
          options={[
            { value: 'family', label: sample('Soutien à la famille', 'Family support') },
            { value: 'school', label: sample('Frais de scolarité', 'School fees') },
          ]}
          value={reason.value}
          onChange={(answer) => {
            reason.value = answer;
          }}
          required
        />
        <div>
          {accounts.map(([code, label, balance]) => (
            <AccountOption
              key={code}
              group="account"
              label={label}
              amount={balance}
              isSelected={account.value === code}
              disabled={!balance}
              onSelect={() => {
                // Selection is worked out by comparing codes with this one signal, so choosing an
                // account deselects the one before.
                account.value = code;
              }}
            />
          ))}
        </div>
        <AmountChips
          label={sample('Montant', 'Amount')}
          suggestions={buildAmountSuggestionChips(DEFAULT_SUGGESTED_AMOUNTS)}
          currentAmount={amount.value}
          onSelect={({ value }) => {
            amount.value = value;
          }}
        />
        <ActionButton label={sample('Payer', 'Pay')} onTap={() => {}} filled isLarge />
      </div>
      <div class={styles.openers}>
        <PlainMessage>{sample('Vous n’avez pas de sous-compte.', 'You have no sub-account.')}</PlainMessage>
      </div>
      <SelectableGrid
        label={sample('Forfaits', 'Bundles')}
        items={['500 Mo', '1 Go', '5 Go', '10 Go']}
        keyOf={(size) => size}
        onSelect={() => {}}
      >
        {(size) => size}
      </SelectableGrid>
      <div class={styles.openers} />
      <SlideShow
        slides={['market', 'baobab', 'meerkats'].map((scene) => ({
          content: <AppImage source={`assets/v1/svg/${scene}.svg`} width="100%" height="100%" fit="cover" />,
        }))}
      />
      <div class={styles.openers} />
      <SegmentedTabs
        label={sample('État', 'State')}
        segments={(Object.keys(LISTS) as (keyof typeof LISTS)[]).map((key) => ({ key, label: key }))}
        selectedKey={listState.value}
        onChange={(key) => {
          listState.value = key;
          // The tab changes first and the load follows, so the chosen list is on screen while it
          // loads. Nothing waits for the promise here, as the list shows its own outcome.
          void LISTS[key].load();
        }}
      />
      <LoadedList list={LISTS[listState.value]} emptyText={sample('Aucune opération', 'No transactions')}>
        {(names) => (
          <CardList>
            {names.map((name) => (
              <li key={name}>
                <ListRow title={name} onTap={() => {}} />
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}
