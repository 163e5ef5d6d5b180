import { useEffect } from 'preact/hooks';
import { container } from '../../../core/Container';
import { translate } from '../../../core/translations/translate';
import { QrCode } from '../../../widgets/codes/QrCode';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { EmptyNotice } from '../../../widgets/sections/EmptyNotice';
import { useInSight } from '../../../widgets/stack/useInSight';
import { useSingleRun } from '../../../widgets/useSingleRun';
import { useStore } from '../../../widgets/useStore';
import styles from './QrCard.module.css';
import { QR_CODE_SIZE, QrCardPlace } from './QrCardPlace';
import { QrCardStore } from './QrCardStore';

/** Looks like a card's code and says nothing: a faint real one could be read from a picture of the screen. */
const DUMMY = Array.from({ length: 200 }, (_, place) => ((place * place * 7 + place) % 36).toString(36)).join(
  '',
);

export function QrCard() {
  const isInSight = useInSight();
  const card = useStore(() => new QrCardStore(container));
  const { run: reveal } = useSingleRun(() => card.reveal());
  useEffect(() => {
    if (isInSight) void card.start();
    return () => card.stop();
  }, [card, isInSight]);

  const text = card.text.value;
  if (card.isMissing.value) return <EmptyNotice icon="yondo-qrcode" text={translate('QR_CARD.MISSING')} />;
  if (!text) return <QrCardPlace />;
  return (
    <section class={styles.card}>
      <div>
        <h2>{translate('QR_PAGE.MY_CARD')}</h2>
        <p>{translate(card.hint)}</p>
      </div>
      {card.isHidden ? (
        <button type="button" class={styles.hidden} aria-label={translate('QR_CARD.SHOW')} onClick={reveal}>
          <QrCode text={DUMMY} size={QR_CODE_SIZE} />
          <AppIcon name="lock" size={32} />
        </button>
      ) : (
        <QrCode text={text} size={QR_CODE_SIZE} label={translate('QR_PAGE.MY_CARD')} />
      )}
    </section>
  );
}
