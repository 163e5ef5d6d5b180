import { parseKeyValueList } from '../../core/values/parseKeyValueList';
import { parseDateText } from '../../widgets/dates/parseDateText';
import type { PromotedItem } from '../../widgets/promotions/performItemActions';

/** Reads an advertisement. What it lacks it does without. */
export function readPromotedItem(row: unknown): PromotedItem {
  const { title, description, media, endDate, action, extra } = (row ?? {}) as Record<string, unknown>;
  return {
    title: textOf(title),
    description: textOf(description),
    media: textOf(media),
    endDate: parseDateText(String(endDate)),
    action: fieldsOf(action),
    extra: fieldsOf(extra),
  };
}

function textOf(value: unknown): string | undefined {
  return typeof value === 'string' && value ? value : undefined;
}

/** They come as an object, or as "page:/zmy/cashin;to:71000001". */
function fieldsOf(value: unknown): PromotedItem['action'] {
  if (typeof value === 'string') return parseKeyValueList(value);
  return typeof value === 'object' && value !== null ? (value as PromotedItem['action']) : undefined;
}
