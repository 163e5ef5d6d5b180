import { useEffect, useState } from 'preact/hooks';
import { container } from '../core/Container';
import { translate } from '../core/translations/translate';
import { ZmyAccount } from '../session/moneyAccount/ZmyAccount';
import { UserService } from '../session/UserService';
import { RecapRow } from '../widgets/receipt/RecapRow';
import { ProblemNotice } from '../widgets/sections/ProblemNotice';
import { Spinner } from '../widgets/wait/Spinner';

/** Who the customer is. With the PUK anybody could take over the line: only its owner may see this. */
export function OwnerFacts() {
  const { info, puk } = container.get(UserService).currentUser;
  const [isLoading, setLoading] = useState(!puk);
  const load = async () => {
    setLoading(true);
    await container.get(ZmyAccount).loadUserProfile();
    setLoading(false);
  };
  useEffect(() => {
    if (!puk) void load();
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
  const isKnown = facts.some(([, value]) => value);
  // What the sign-in has asked for may come first.
  const isWaiting = isLoading && !puk;
  return (
    <section>
      <h2>{translate('ACCOUNTPAGE.INFOS_TITLE')}</h2>
      {isWaiting && <Spinner size={20} />}
      {!isWaiting && !isKnown && <ProblemNotice problem={translate('ERROR_WITH_EMOJI')} onRetry={load} />}
      {!isWaiting && isKnown && (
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
