import { type Fields, fieldsOf, isRecord, textOf } from '../../core/values/fieldReaders';

/** A detail of a request, such as an amount. */
export interface IntentSlot {
  value?: string;
  /** As it was said. */
  valueText: string;
  unit: string;
  type: string;
}

/** What somebody wants, as the back end has understood it. */
export interface IntentAnswer {
  name: string;
  slots: Readonly<Record<string, IntentSlot>>;
  /** The detail that is still missing. */
  slot?: string;
  /** For the customer, to read and to hear. */
  answer?: string;
  sessionId?: string;
}

/** Fails where a part can't be read: half a request would open a page with half of its form filled. */
export function readIntentAnswer(json: unknown): IntentAnswer {
  const { name, mapping, slot, answer, sessionId } = fieldsOf(json);
  if (typeof name !== 'string' || !isRecord(mapping)) throw new TypeError('The answer names no intent');
  return {
    name,
    slots: Object.fromEntries(
      Object.entries(mapping).map(([key, value]) => [key, readSlot(fieldsOf(value))]),
    ),
    slot: textOf(slot),
    answer: textOf(answer),
    sessionId: textOf(sessionId),
  };
}

function readSlot({ value, valueText, unit, type }: Fields): IntentSlot {
  if (typeof valueText !== 'string' || typeof unit !== 'string' || typeof type !== 'string')
    throw new TypeError('A detail can not be read');
  return { value: textOf(value), valueText, unit, type };
}
