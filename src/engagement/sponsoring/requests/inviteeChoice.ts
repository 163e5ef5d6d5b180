import { configPattern } from '../../../backend/configPattern';
import { translate } from '../../../core/translations/translate';
import { ReceiverChoice } from '../../../payment/receiver/ReceiverChoice';

/** Who may be invited. */
export function inviteeChoice(): ReceiverChoice {
  const pattern = () => configPattern('SPONSORSHIP_MSISDN_REGEXP', '^((0|[+])?267)?([7]([0-9]){7})$');
  return new ReceiverChoice(() => ({
    favoritesKey: 'FAVS.SERVICE.SPONSORING_NEW_REQUEST',
    numberPattern: pattern(),
    check: (receiver) =>
      new RegExp(pattern()).test(receiver.msisdn) ? receiver : translate('SPONSORSHIP.WRONG_NUMBER'),
  }));
}
