import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import type { Receiver } from './Receiver';
import { ReceiverCard } from './ReceiverCard';
import type { ReceiverChoice } from './ReceiverChoice';
import { ReceiverPicker } from './ReceiverPicker';
import styles from './ReceiverStep.module.css';

interface ReceiverStepProps<R extends Receiver> {
  choice: ReceiverChoice<R>;
  /** For "change": forgets this one, and on a page what was meant for this one, such as the amount. */
  onChange?: () => void;
  /** The rest of the form, which comes once it is known for whom. */
  children: (receiver: R) => ComponentChildren;
}

/** Asks for whom, then keeps the answer in sight over the rest of the form. */
export function ReceiverStep<R extends Receiver>({
  choice,
  onChange = () => choice.clear(),
  children,
}: ReceiverStepProps<R>) {
  const isChanging = useRef(false);
  const receiver = choice.receiver.value;
  if (!receiver) return <ReceiverPicker choice={choice} takesFocus={isChanging.current} />;
  isChanging.current = false;
  const change = () => {
    isChanging.current = true;
    onChange();
  };
  return (
    <div class={styles.step}>
      <ReceiverCard receiver={receiver} onChange={change} />
      {children(receiver)}
    </div>
  );
}
