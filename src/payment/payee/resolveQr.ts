import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { translate } from '../../core/translations/translate';
import { fieldsOf, textOf } from '../../core/values/fieldReaders';
import type { Payee } from './Payee';

/** What kind of code it has to be. */
export type QrType = 'MERCHANT' | 'CASHOUT';

/** An agent's answer may hold the code of a shop, too: each kind is paid by its own. */
const FIELDS = {
  MERCHANT: { code: 'merchantCode', name: 'merchantName' },
  CASHOUT: { code: 'msisdn', name: 'userName' },
} as const;

/** Finds out who is behind a scanned code. Fails when it is none of this kind. */
export async function resolveQr(scanned: string, type: QrType): Promise<Payee> {
  const answer = await container.get(ApiClient).postJson('/userId/resolve-qr', { struct: scanned, type });
  const content = fieldsOf(fieldsOf(answer).content);
  const redirect = textOf(content.redirect);
  const fields = FIELDS[type];
  const code = textOf(content[fields.code]) ?? (redirect && '');
  if (code === undefined) throw new TypeError('The answer names nobody');
  return { code, agentCode: textOf(content.agentCode), name: textOf(content[fields.name]), redirect };
}

/** The back end knows no such code, or could not be asked. Many take somebody's own code for one to pay by here. */
export function explainScan(error: unknown, type: QrType): string {
  const mayWorkLater = error instanceof ApiError && !error.message.includes('INVALID QR CODE');
  if (type === 'MERCHANT' && !mayWorkLater) return translate('QR_PAGE.NO_MERCHANT_QR');
  return explain(mayWorkLater);
}

/** The same for somebody's card, which the back end refuses in other words. */
export function explainCard(error: unknown): string {
  return explain(error instanceof ApiError && (error.isOpen || error.message.includes('ERROR')));
}

function explain(mayWorkLater: boolean): string {
  return translate(mayWorkLater ? 'QR_PAGE.ERROR_SCAN' : 'QR_PAGE.INVALID_QR');
}
