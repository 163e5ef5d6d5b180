import { configValue } from '../../../backend/configValue';
import { fetchConfigs } from '../../../backend/fetchRemoteConfig';
import { RemoteConfigService } from '../../../backend/RemoteConfigService';
import { container } from '../../../core/Container';
import { debugLog } from '../../../core/debugLog';
import { translate } from '../../../core/translations/translate';
import type { SelectOption } from '../../../widgets/fields/SelectField';
import { showWarningToast } from '../../../widgets/toasts/showWarningToast';

/** The questions that a transfer may come with, by the setting that holds their answers. */
const DEFAULTS = {
  SOURCE_OF_FUNDS: [
    { value: 'Purchase', label: 'Salary/Wages' },
    { value: 'Savings', label: 'Savings' },
    { value: 'Other', label: 'Other' },
    { value: 'Investment', label: 'Proceeds from Business' },
    { value: 'Donation', label: 'Gift' },
  ],
  PURPOSE_OF_FUNDS: [
    { value: 'Purchase', label: 'Salary/Wages' },
    { value: 'Family', label: 'Allowance' },
    { value: 'Goods and Services', label: 'Goods and Services' },
    { value: 'Rental', label: 'Rental' },
    { value: 'Donation', label: 'Gift' },
  ],
  IRT_REASONS: [],
} satisfies Record<string, SelectOption[]>;

export type FundsQuestion = keyof typeof DEFAULTS;

const QUESTIONS = Object.keys(DEFAULTS) as FundsQuestion[];

/** The operator's answers. Where there are none, transfers don't ask the question. */
export function fundsChoices(question: FundsQuestion): readonly SelectOption[] {
  return configValue(question, 'textMaps', DEFAULTS[question]).map(inCustomersLanguage);
}

/** What the question's field offers: there are payments that can't do without it. */
export function offeredChoices(question: FundsQuestion): readonly SelectOption[] {
  const choices = fundsChoices(question);
  return choices.length ? choices : DEFAULTS[question].map(inCustomersLanguage);
}

/** The operator's lists may come after the customer has chosen: what they lack no longer shows, and is no answer. */
export function offeredAnswer(question: FundsQuestion, chosen: string | undefined): string | undefined {
  return offeredChoices(question).some(({ value }) => value === chosen) ? chosen : undefined;
}

/** As far as the operator's words are known. */
function inCustomersLanguage({ value = '', label = '' }: Partial<SelectOption>): SelectOption {
  return { value, label: translate(`TRANSFERT_PAGE.CHOICES.${label}`, { fallbackKey: label }) };
}

/** Takes the operator's latest lists, and whether a reason is asked at home. A list that can't be read leaves its question as it was. */
export async function refreshFundsChoices(): Promise<void> {
  const entries = [...(await fetchConfigs([...QUESTIONS, 'DISPLAY_ZMY_P2P_REASON'])).values()];
  const readable = entries.filter(
    ({ key, value }) => value === null || !(key in DEFAULTS) || isChoiceList(value),
  );
  if (readable.length < entries.length) showWarningToast(translate('TRANSFERT_PAGE.CHOICES_NOT_UPDATED'));
  if (readable.length) await container.get(RemoteConfigService).keepEntries(readable);
}

function isChoiceList(text: string): boolean {
  try {
    const list: unknown = JSON.parse(text);
    return Array.isArray(list) && list.every(isChoice);
  } catch (error) {
    debugLog('A list of answers can’t be read', error);
    return false;
  }
}

function isChoice(entry: Partial<SelectOption> | null): boolean {
  return typeof entry?.value === 'string' && typeof entry.label === 'string';
}
