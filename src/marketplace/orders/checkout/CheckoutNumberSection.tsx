import { useSignal } from '@preact/signals';
import { useEffect } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { spacedNumber } from '../../../core/values/spacedNumber';
import { PhoneField } from '../../../widgets/fields/PhoneField';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { BookField } from './BookField';
import { Choice } from './Choice';
import type { ContactChoice } from './ContactChoice';

/** Whom the delivery agent calls. */
export function CheckoutNumberSection({ choice }: { choice: ContactChoice }) {
  const { book, kind, saved, ownNumber } = choice;
  const isKept = useSignal(false);
  useEffect(() => void choice.load(), [choice]);
  return (
    <>
      <Choice
        title={translate('MARKETPLACE.CHOOSE_CONTACT')}
        isOn={kind.value === 'SAVED'}
        onTitle={() => choice.toggle('SAVED')}
      >
        <BookField
          book={book}
          hint={translate('MARKETPLACE.CHOOSE_NUMBER')}
          emptyText={translate('MARKETPLACE.NO_NUMBER')}
          icon="phone"
          nameOf={({ msisdn }) => spacedNumber(msisdn)}
          chosen={saved.value}
          onChoose={(number) => {
            saved.value = number;
          }}
        />
      </Choice>
      <Choice
        title={translate('MARKETPLACE.CHOOSE_NEW_NUMBER')}
        isOn={kind.value === 'NEW'}
        onTitle={() => choice.toggle('NEW')}
      >
        <PhoneField entry={choice.typed} label={translate('MARKETPLACE.PHONE_NUMBER')} required />
        {kind.value === 'NEW' && (
          <SwitchRow
            label={translate('MARKETPLACE.FAVORITE_NUMBER')}
            isOn={isKept.value}
            onChange={(isOn) => {
              isKept.value = isOn;
            }}
          />
        )}
        {kind.value === 'NEW' && isKept.value && (
          <ActionButton label={translate('MARKETPLACE.ADD')} onTap={() => choice.keep()} />
        )}
      </Choice>
      {!kind.value && (
        <p>{translate('MARKETPLACE.OWN_NUMBER', { params: { NUMBER: spacedNumber(ownNumber) } })}</p>
      )}
    </>
  );
}
