/*
 * Loads one HTML text when the page appears and shows a skeleton of lines until it is there. The
 * text then goes to `HtmlText`, or a translated message takes its place when it is empty.
 */
import { useEffect } from 'preact/hooks';
import { Loaded } from '../../backend/Loaded';
import { translate } from '../../core/translations/translate';
import { BasicPage } from '../frames/BasicPage';
import { PageHeader } from '../frames/PageHeader';
import { LoadedContent } from '../sections/LoadedContent';
import { PlainMessage } from '../sections/PlainMessage';
import { SkeletonParagraph } from '../skeletons/SkeletonParagraph';
import { useStore } from '../useStore';
import { HtmlText } from './HtmlText';

interface HtmlPageProps {
  title: string;
  /** Gives nothing where the operator has written nothing. */
  load: () => Promise<string | null | undefined>;
}

/** A page with a formatted text, such as the terms of a service. */
export function HtmlPage({ title, load }: HtmlPageProps) {
  // Null and undefined become an empty string, so the render function below gets a string in
  // either case and one test finds the missing text.
  const text = useStore(() => new Loaded(async () => (await load()) ?? ''));
  useEffect(() => void text.load(), [text]);
  return (
    <BasicPage header={<PageHeader title={title} />}>
      <LoadedContent loaded={text} skeleton={<SkeletonParagraph lines={12} />}>
        {(html) =>
          html ? <HtmlText html={html} /> : <PlainMessage>{translate('CGU_DEFAULT_ERROR')}</PlainMessage>
        }
      </LoadedContent>
    </BasicPage>
  );
}
