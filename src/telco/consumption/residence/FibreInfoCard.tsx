import { container } from '../../../core/Container';
import { joinQuery, queryText } from '../../../core/navigation/address';
import { Navigator } from '../../../core/navigation/Navigator';
import { openRoute } from '../../../core/navigation/navigation';
import { translate } from '../../../core/translations/translate';
import { IconMark } from '../../../widgets/icons/IconMark';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import { expiryText } from '../balances/balanceTexts';
import { type FibreInfo, rateText } from './FibreInfo';
import styles from './FibreInfoCard.module.css';

interface FibreInfoCardProps {
  fibre: FibreInfo;
  /** Where it is paid for, in the countries that have such a page. */
  paymentPage: string;
}

/** How fast a fibre line is, and until when it is paid. */
export function FibreInfoCard({ fibre, paymentPage }: FibreInfoCardProps) {
  const pay = () => openRoute(joinQuery(paymentPage, queryText({ login: fibre.login })));
  return (
    <section class={styles.card}>
      <IconMark icon="fibre-optique" isSquare />
      <div>
        <h2>
          {translate('QUIBO.FIBER')} {rateText(fibre.rate)}
        </h2>
        <p>{fibre.plan}</p>
        <p class={styles.end}>{expiryText(fibre, 'dd-MM-yyyy')}</p>
      </div>
      {container.get(Navigator).hasPage(paymentPage) && (
        <div class={styles.button}>
          <ActionButton label={translate('SUIVI_CONSO_PAGE.GO_TO_FO_PAGE')} onTap={pay} filled />
        </div>
      )}
    </section>
  );
}
