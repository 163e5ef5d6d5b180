import type { ComponentChildren } from 'preact';
import { ActionButtonRow, OneButton } from '../sheets/ActionButtonRow';
import { AppScold } from './AppScold';
import styles from './FormPage.module.css';
import { PageHeader } from './PageHeader';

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
      buttons={OneButton.OK}
      continueLabel={submitLabel}
      continueDisabled={!maySubmit}
      onContinue={onSubmit}
    />
  );
  return (
    <AppScold header={<PageHeader title={title} />} bottom={bottom}>
      <div class={styles.form}>
        {intro && <p class={styles.intro}>{intro}</p>}
        {children}
      </div>
    </AppScold>
  );
}
