import { translate } from '../../core/translations/translate';
import { amountInputText } from '../../widgets/format/amountInput';

/** "12 500 points" */
export function pointsText(points: number): string {
  return translate('LOYALTY.PTS', { params: { X: amountInputText(points) } });
}
