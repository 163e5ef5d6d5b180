import { useEffect, useState } from 'preact/hooks';
import { container } from '../core/Container';
import { translate } from '../core/translations/translate';
import { MoneyAccount } from '../session/MoneyAccount';
import { UserService } from '../session/UserService';
import { RecapRow } from '../widgets/receipt/RecapRow';
import { Spinner } from '../widgets/wait/Spinner';

/** Who the customer is. With the PUK anybody could take over the line: only its owner may see this. */
export function OwnerFacts() {
  const { info, puk } = container.get(UserService).currentUser;
  const [isLoading, setLoading] = useState(!puk);
  useEffect(() => {
    if (isLoading)
      void container
        .get(MoneyAccount)
        .loadUserProfile()
        .then(() => setLoading(false));
  }, []);
  // The operator's texts name the first name "LASTNAME", and the other way round.
  const facts = [
    ['INFOS_FIRSTNAME', info.lastName],
    ['INFOS_LASTNAME', info.firstName],
    [
      'INFOS_CARD',
      info.cardType && translate(`ACCOUNT.CARD.${info.cardType}`, { fallbackKey: info.cardType }),
    ],
    ['INFOS_CARD_NUMBER', info.cardId],
    ['INFOS_PUK', puk],
  ];
  return (
    <section>
      <h2>{translate('ACCOUNTPAGE.INFOS_TITLE')}</h2>
      {isLoading ? (
        <Spinner size={20} />
      ) : (
        <dl>
          {facts.map(
            ([key, value]) =>
              value && (
                <RecapRow key={key} label={translate(`ACCOUNTPAGE.${key}`)}>
                  {value}
                </RecapRow>
              ),
          )}
        </dl>
      )}
    </section>
  );
}
