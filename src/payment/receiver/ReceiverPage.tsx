import type { ComponentChildren } from 'preact';
import { BasicPage } from '../../widgets/frames/BasicPage';
import { PageHeader } from '../../widgets/frames/PageHeader';
import { ActionButtonRow } from '../../widgets/sheets/ActionButtonRow';
import type { Receiver } from './Receiver';
import type { ReceiverChoice } from './ReceiverChoice';
import styles from './ReceiverPage.module.css';
import { ReceiverStep } from './ReceiverStep';

interface ReceiverPageProps<R extends Receiver> {
  title: string;
  choice: ReceiverChoice<R>;
  /** For "change": forgets what was meant for this one, too. */
  onChange?: () => void;
  /** What "continue" does once it is known for whom. Without it the rest of the form has buttons of its own. */
  onContinue?: () => unknown;
  continueLabel?: string;
  continueDisabled?: boolean;
  /** The rest of the form, which comes once it is known for whom. */
  children: (receiver: R) => ComponentChildren;
}

/** A page that asks for whom, and then the rest. */
export function ReceiverPage<R extends Receiver>(props: ReceiverPageProps<R>) {
  const { title, choice, onChange, onContinue, continueLabel, continueDisabled, children } = props;
  return (
    <BasicPage
      header={<PageHeader title={title} />}
      bottom={
        choice.receiver.value ? (
          onContinue && (
            <ActionButtonRow
              continueLabel={continueLabel}
              continueDisabled={continueDisabled}
              onContinue={onContinue}
            />
          )
        ) : (
          <ActionButtonRow
            continueDisabled={!choice.isNumberTyped.value}
            onContinue={() => choice.chooseTyped()}
          />
        )
      }
    >
      <div class={styles.page}>
        <ReceiverStep choice={choice} onChange={onChange}>
          {children}
        </ReceiverStep>
      </div>
    </BasicPage>
  );
}
