import { goBack } from '../../src/core/navigation/navigation';
import { AppIcon, type IconName } from '../../src/widgets/icons/AppIcon';
import { PanelContent } from '../../src/widgets/sheets/PanelContent';
import styles from './gallery.module.css';
import { sample } from './samples';

export function MenuSample() {
  const rows: [IconName, string][] = [
    ['manage-account', sample('Mon compte Corvane Money', 'My Corvane Money account')],
    ['retrouvez-nous', sample('Nous contacter', 'Contact us')],
    ['setting', sample('Paramètres', 'Settings')],
    ['help', sample('Aide', 'Help')],
  ];
  return (
    <PanelContent>
      {rows.map(([icon, label]) => (
        <button type="button" key={icon} class={styles.row} onClick={() => goBack()}>
          <AppIcon name={icon} size={20} />
          {label}
        </button>
      ))}
    </PanelContent>
  );
}
