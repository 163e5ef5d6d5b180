import { reasonOf } from '../../backend/reasonOf';
import { translate } from '../../core/translations/translate';
import type { TakenFavorite } from '../../widgets/favorites/FavoriteForms';
import { whileAsking } from '../../widgets/wait/whileAsking';
import { noticeAbout } from './Payee';
import { PayeeChoice, type PayeeRules } from './PayeeChoice';

/** The code of a shop or an agent for the favourites, if the form would go on with it. */
export async function takePayee(
  { check, ...rules }: Omit<PayeeRules, 'onChange'>,
  typed: string,
): Promise<TakenFavorite> {
  const choice = new PayeeChoice({ ...rules, onChange: () => {} });
  choice.text.value = choice.edit({ text: '', caret: 0 }, { text: typed, caret: typed.length }).text;
  choice.type();
  if (!choice.isWhole) return choice.problem.peek() ?? translate('FAVORITE.NOT_TAKEN');
  const code = choice.code.peek();
  if (!check) return { value: code };
  try {
    const payee = await whileAsking(() => check(code));
    const { agentCode } = payee;
    return noticeAbout(payee) ?? { value: code, extra: agentCode ? { agentCode } : null };
  } catch (error) {
    return reasonOf(error, '', 'FAVORITE.FAILED');
  }
}
