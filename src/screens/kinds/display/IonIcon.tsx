import { IonGlyph } from '../../../widgets/icons/IonGlyph';
import { color, number, or, required, script, text } from '../../format/attributes';
import { kind } from '../../format/kind';
import { Tappable } from '../Tappable';

export const IonIcon = kind(
  { data: required(text), fill: or(text, 'solid'), color, size: number, click_event: script },
  ({ data, click_event, ...look }, place) => (
    <Tappable context={place.context} script={click_event} label={data} style={{ flexShrink: 0 }}>
      <IonGlyph name={data} {...look} />
    </Tappable>
  ),
  'own',
);
