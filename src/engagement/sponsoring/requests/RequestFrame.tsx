import type { ComponentChildren } from 'preact';
import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import type { ChosenPeople } from './ChosenPeople';

interface RequestFrameProps {
  title: string;
  people: ChosenPeople;
  /** Somebody stands in a field who is about to be chosen. */
  hasMore?: boolean;
  onSend: () => unknown;
  children: ComponentChildren;
}

/** A page on which people are chosen, to be invited all at once. */
export function RequestFrame({ title, people, hasMore = false, onSend, children }: RequestFrameProps) {
  return (
    <BasicPage
      header={<PageHeader title={title} />}
      bottom={
        <ActionButtonRow
          continueLabel={translate('VALIDATE')}
          continueDisabled={people.isOverfull.value || (!people.all.value.length && !hasMore)}
          onContinue={onSend}
        />
      }
    >
      {children}
    </BasicPage>
  );
}
