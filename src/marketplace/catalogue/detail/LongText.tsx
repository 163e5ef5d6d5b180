import { useState } from 'preact/hooks';
import { translate } from '../../../core/translations/translate';
import { HtmlText } from '../../../widgets/dialogs/HtmlText';
import { TextButton } from '../../../widgets/sheets/TextButton';
import { beginningOf } from './beginningOf';

interface LongTextProps {
  /** Formatted, and from outside. */
  html: string;
  /** How many characters of a longer text are shown at first. */
  length: number;
}

/** A text that the customer may read to its end. One character more is no reason to cut it. */
export function LongText({ html, length }: LongTextProps) {
  const [isWhole, setWhole] = useState(false);
  const isLong = html.length > length + 1;
  return (
    <div>
      <HtmlText html={isLong && !isWhole ? `${beginningOf(html, length)}...` : html} />
      {isLong && (
        <TextButton
          label={translate(isWhole ? 'MARKETPLACE.PANIER.SEE_LESS' : 'MARKETPLACE.PANIER.SEE_MORE')}
          onTap={() => setWhole(!isWhole)}
        />
      )}
    </div>
  );
}
