import type { ComponentChildren } from 'preact';
import { ActionButtonRow } from '../sheets/ActionButtonRow';
import styles from './FormPage.module.css';
import { PageHeader } from './PageHeader';
import { PageScaffold } from './PageScaffold';

interface FormPageProps {
  title: string;
  /** Says above the fields what the form is for. */
  intro?: ComponentChildren;
  children: ComponentChildren;
  submitLabel?: string;
  maySubmit: boolean;
  onSubmit: () => unknown;
}

/** A page with questions, and one button that sends the answers. */
export function FormPage({ title, intro, children, submitLabel, maySubmit, onSubmit }: FormPageProps) {
  const bottom = (
    <ActionButtonRow
      buttons="continue"
      continueLabel={submitLabel}
      continueDisabled={!maySubmit}
      onContinue={onSubmit}
    />
  );
  return (
    <PageScaffold header={<PageHeader title={title} />} bottom={bottom}>
      {intro && <p class={styles.intro}>{intro}</p>}
      {children}
    </PageScaffold>
  );
}
