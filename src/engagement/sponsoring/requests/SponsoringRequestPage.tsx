import { useEffect, useState } from 'preact/hooks';
import { trackEvent } from '../../../backend/tracking';
import { leavePage } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { ReceiverPicker } from '../../../payment/receiver/ReceiverPicker';
import { useEntry } from '../../../widgets/stack/EntryContext';
import { ChosenPeople } from './ChosenPeople';
import { ChosenStrip } from './ChosenStrip';
import { inviteeChoice } from './inviteeChoice';
import { mostPeople } from './mostPeople';
import { RequestFrame } from './RequestFrame';
import styles from './SponsoringRequestPage.module.css';
import { sendInvitations } from './sendInvitations';
import { tellOutcomes } from './tellOutcomes';

/** Invites people who don't use the service yet. */
export function SponsoringRequestPage() {
  const { handle } = useEntry();
  const [people] = useState(() => new ChosenPeople(() => mostPeople('sponsoring')));
  const [choice] = useState(inviteeChoice);
  const takePicked = () =>
    choice.receiver.subscribe((picked) => {
      if (!picked) return;
      people.add(picked);
      choice.makeRoom();
    });
  useEffect(takePicked, []);
  /** False when the number in the field can't be taken, which the page then says. */
  const takeTyped = async () => {
    if (!choice.isNumberTyped.value) return true;
    const person = await choice.choose({ msisdn: choice.typed.value });
    return person !== undefined && people.has(person);
  };
  const send = async () => {
    if (!(await takeTyped())) return;
    const chosen = people.all.value;
    const isOne = chosen.length === 1;
    const outcomes = await sendInvitations(
      chosen,
      isOne ? { refusalKeys: 'SPONSORSHIP' } : { refusalKeys: 'SPONSORSHIP.SPONSORING_ERROR' },
    );
    trackEvent('make_sponsorship');
    for (const { person, end } of outcomes) if (end !== 'refused') people.remove(person);
    if (await tellOutcomes(outcomes)) leavePage(handle);
  };
  return (
    <RequestFrame
      title={translate('SPONSORSHIP.INVITE_TITLE')}
      people={people}
      hasMore={choice.isNumberTyped.value}
      onSend={send}
    >
      <div class={styles.form}>
        <p>{translate('SPONSORSHIP.CHOOSE_CONTACT_ACTIVATED')}</p>
        <ChosenStrip people={people} />
        <ReceiverPicker choice={choice} takesFocus={false} />
      </div>
    </RequestFrame>
  );
}
