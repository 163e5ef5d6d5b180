import { translate } from '../../../core/translations/translate';
import { BasicPage } from '../../../widgets/frames/BasicPage';
import { PageHeader } from '../../../widgets/frames/PageHeader';
import { IconMark } from '../../../widgets/icons/IconMark';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import styles from './ActivateCardPage.module.css';
import { activateCard } from './activateCard';

/** Where a card that an agent has just handed out is taken into use. */
export function ActivateCardPage() {
  return (
    <BasicPage
      header={<PageHeader title={translate('ACTIVATE_CARD.TITLE')} />}
      bottom={<ActionButtonRow onContinue={activateCard} />}
    >
      <section class={styles.panel}>
        <IconMark icon="parrainage" size={64} />
        <p>{translate('ACTIVATE_CARD.HINT')}</p>
      </section>
    </BasicPage>
  );
}
