import { translate } from '../../core/translations/translate';
import { currentLocaleTag } from '../../widgets/format/currentLocaleTag';
import { groupThousands } from '../../widgets/format/writeMoney';

/** "12 500 points" in French, "12,500 points" in English. */
export function pointsText(points: number): string {
  return translate('LOYALTY.PTS', { params: { X: groupThousands(String(points), currentLocaleTag()) } });
}
