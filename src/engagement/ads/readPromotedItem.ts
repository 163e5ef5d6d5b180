import { dateOf } from '../../core/values/dateOf';
import { fieldsOf, isRecord, textOf } from '../../core/values/fieldReaders';
import { parseKeyValueList } from '../../core/values/parseKeyValueList';
import type { PromotedItem } from './PromotedItem';

/** Reads an advertisement. What it lacks it does without. */
export function readPromotedItem(row: unknown): PromotedItem {
  const { title, description, media, type, endDate, action, extra } = fieldsOf(row);
  return {
    title: textOf(title),
    description: textOf(description),
    media: textOf(media),
    type: textOf(type),
    endDate: dateOf(endDate),
    action: readPairs(action),
    extra: readPairs(extra),
  };
}

/** They come as an object, or as "page:/zmy/cashin;to:71000001". An empty one asks for nothing, and is none. */
function readPairs(value: unknown): PromotedItem['action'] {
  const pairs = typeof value === 'string' ? parseKeyValueList(value) : value;
  return isRecord(pairs) && Object.keys(pairs).length ? pairs : undefined;
}
