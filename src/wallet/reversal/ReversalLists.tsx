import { useEffect } from 'preact/hooks';
import { translate } from '../../core/translations/translate';
import { SegmentedTabs } from '../../widgets/choices/SegmentedTabs';
import { HtmlText } from '../../widgets/dialogs/HtmlText';
import { showTermsSheet } from '../../widgets/dialogs/showTermsSheet';
import { SearchField } from '../../widgets/fields/SearchField';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { CardList } from '../../widgets/sections/CardList';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { TextButton } from '../../widgets/sheets/TextButton';
import { ReversalRow } from './ReversalRow';
import type { ReversalStore } from './ReversalStore';

const showTerms = () => showTermsSheet('P2P_REVERSAL.CGU', 'P2P_REVERSAL_CGU', 'p2pRervsalCGU');

export function ReversalLists({ store }: { store: ReversalStore }) {
  useEffect(() => void store.load(), [store]);
  const isHistory = store.segment.value === 'HISTORY';
  const chosen = store.chosen.value;
  return (
    <BasicPage
      header={<PageHeader title={translate('P2P_REVERSAL.TITLE')} />}
      bottom={
        <ActionButtonRow
          buttons={isHistory ? 'back' : 'both'}
          continueDisabled={!chosen}
          onContinue={() => chosen && store.takeBack(chosen)}
        />
      }
    >
      <SegmentedTabs
        label={translate('P2P_REVERSAL.TITLE')}
        segments={[
          { key: 'TRANSACTIONS', label: translate('P2P_REVERSAL.SEGMENT_TRANSACTIONS') },
          { key: 'HISTORY', label: translate('P2P_REVERSAL.SEGMENT_HISTORY') },
        ]}
        selectedKey={store.segment.value}
        onChange={(segment) => store.showSegment(segment)}
      />
      <TextButton label={translate('P2P_REVERSAL.SEE_CGU')} endIcon="chevron-right" onTap={showTerms} />
      <SearchField label={translate('P2P_REVERSAL.LOOKING_FOR')} value={store.searchText} />
      <LoadedList
        list={store.list}
        shown={store.shown.value}
        drawProblem={(text) => <Problem text={text} />}
        emptyText={translate(isHistory ? 'P2P_REVERSAL.NO_HISTORY_ITEMS' : 'P2P_REVERSAL.NO_OPERATION_ITEMS')}
      >
        {(items) => (
          <CardList>
            {items.map((item) => (
              <li key={item.transactionId}>
                <ReversalRow
                  item={item}
                  isChosen={item === chosen}
                  onChoose={isHistory ? undefined : () => (store.chosenId.value = item.transactionId)}
                />
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}

/** It may come with links; whatever they say, they lead to the terms. */
function Problem({ text }: { text: string }) {
  if (!text.includes('<')) return <p>{text}</p>;
  return (
    <div
      onClickCapture={(event) => {
        if (!(event.target as Element).closest('a')) return;
        event.preventDefault();
        event.stopPropagation();
        void showTerms();
      }}
    >
      <HtmlText html={text} />
    </div>
  );
}
