import { useEffect, useState } from 'preact/hooks';
import { ApiClient } from '../../backend/ApiClient';
import { Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { trackScreen } from '../../backend/tracking';
import { container } from '../../core/Container';
import { openRoute } from '../../core/navigation/navigation';
import type { PageProps } from '../../core/navigation/route';
import { SettingsStore } from '../../core/SettingsStore';
import { translate } from '../../core/translations/translate';
import { readRows } from '../../core/values/fieldReaders';
import { HtmlText } from '../../widgets/dialogs/HtmlText';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { AppIcon } from '../../widgets/icons/AppIcon';
import { imageFromSource } from '../../widgets/images/imageFromSource';
import { CardList } from '../../widgets/sections/CardList';
import { ListRow } from '../../widgets/sections/ListRow';
import { LoadedList } from '../../widgets/sections/LoadedList';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../widgets/useStore';
import { type FaqEntry, readFaqEntry } from './FaqEntry';
import styles from './FaqPage.module.css';

/** One level of the questions and answers: a tap on a question unfolds its answer, one on a topic leads to what lies beneath. */
export function FaqPage({ params }: PageProps) {
  const entries = useStore(() => new Loaded(() => loadFaqs(params.id), explain));
  const [opened, setOpened] = useState<string>();
  const { currentLanguage } = container.get(SettingsStore);
  useEffect(() => trackScreen('faq', 'faqPage'), []);
  useEffect(() => void entries.load(), [entries, currentLanguage]);

  const tap = ({ id, answer }: FaqEntry) => {
    setOpened(answer === undefined || id === opened ? undefined : id);
    if (answer === undefined) void openRoute(`/help/faq/${encodeURIComponent(id)}`);
  };
  return (
    <BasicPage
      header={<PageHeader title={translate('FAQ.TITLE')} />}
      bottom={<ActionButtonRow buttons="back" />}
    >
      <LoadedList list={entries} emptyText={translate('FAQ.NO_ITEMS')} emptyIcon="faq">
        {(shown) => (
          <CardList>
            {shown.map((entry) => (
              <li key={entry.id}>
                <Question entry={entry} isOpen={entry.id === opened} onTap={() => tap(entry)} />
              </li>
            ))}
          </CardList>
        )}
      </LoadedList>
    </BasicPage>
  );
}

interface QuestionProps {
  entry: FaqEntry;
  isOpen: boolean;
  onTap: () => void;
}

function Question({ entry: { question, answer, isPicture }, isOpen, onTap }: QuestionProps) {
  const sign = isOpen ? 'chevron-up' : 'chevron-down';
  return (
    <>
      <ListRow
        title={<strong>{question}</strong>}
        end={<AppIcon name={answer === undefined ? 'chevron-right' : sign} size={20} />}
        isOpen={answer === undefined ? undefined : isOpen}
        onTap={onTap}
      />
      {isOpen && (
        <div class={styles.answer}>
          {isPicture ? (
            imageFromSource(answer ?? '', { width: '100%', height: 200, alt: question })
          ) : (
            <HtmlText html={answer ?? ''} isOwn />
          )}
        </div>
      )}
    </>
  );
}

async function loadFaqs(parent?: string): Promise<readonly FaqEntry[]> {
  return readRows(await container.get(ApiClient).getJson('/faqs', { query: { parent } }), readFaqEntry);
}

function explain(error: unknown): string {
  return reasonOf(error, 'FAQ.ERROR', 'FAQ.FAQ_LOAD_FAILED');
}
