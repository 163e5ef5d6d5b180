import { loadOnTap } from '../../backend/loadOnTap';
import { container } from '../../core/Container';
import { isAppRoute } from '../../core/navigation/address';
import { backOrHome, pushRoute } from '../../core/navigation/navigation';
import type { Layer } from '../../core/navigation/PageStack';
import { isPaymentSent } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { fieldsOf } from '../../core/values/fieldReaders';
import { whenInForeground } from '../../platform/foreground';
import { fromScript, type ScriptNative, scriptText, toScript } from '../../script';
import { followOutsideLink } from '../../widgets/dialogs/followOutsideLink';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { inkOn } from '../../widgets/theme/readableColors';
import { showToast } from '../../widgets/toasts/showToast';
import { showWaitMessage } from '../../widgets/wait/showPleaseWait';
import { readColor } from '../format/looks';
import { groundOf } from '../scripts/Ground';
import { inFront, leading, word } from '../scripts/inFront';
import { paymentOf } from '../scripts/taps';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import { PlatformClient } from '../services/PlatformClient';
import { offerWayOut } from './offerWayOut';
import { noteWaitCard, takeWaitCard } from './waitCards';

/** How scripts speak to the customer, and where they lead. */
export const navigationBuiltins: Readonly<Record<string, ScriptNative>> = {
  alert: word(async ([message, title, subtitle], interpreter, caller) => {
    if (message === undefined) return null;
    const text = scriptText(message);
    const isRead = await showChoiceDialog({
      title: title == null ? translate('SCREENS.WARNING') : scriptText(title),
      subtitle: subtitle == null ? undefined : scriptText(subtitle),
      message: text,
      actions: [{ label: translate('OK') }],
    });
    offerWayOut(interpreter, caller, { text, isRead });
    return null;
  }),

  loading: ([message], interpreter) => {
    const text = message == null ? translate('PLEASE_WAIT') : scriptText(message);
    const ground = groundOf(interpreter);
    const isSeen = ground?.isInFront ?? true;
    const card = isSeen ? showWaitMessage(text, () => !isPaymentSent.peek()) : CLOSED_CARD;
    ground?.cover(card);
    noteWaitCard(interpreter, card);
    return null;
  },

  /** Meant for the wait card first: if the customer has closed that already, the page must stay. */
  back: (args, interpreter, caller) => {
    const card = takeWaitCard(interpreter);
    if (!card) return leave(args, interpreter, caller);
    const payment = paymentOf(interpreter);
    if (payment?.hasTurn) payment.untilTold.push(card.close);
    else card.close();
    return null;
  },

  toast: word(([message, options]) => {
    if (message === undefined) return null;
    const { duration, gravity, color, background } = fieldsOf(fromScript(options));
    const colorOf = (text: unknown) =>
      typeof text === 'string' ? readColor(`#${text.replace('#', '')}`) : undefined;
    const ground = colorOf(background) ?? '#222428';
    const look = {
      textColor: colorOf(color) ?? inkOn(ground),
      background: ground,
      isShort: duration === 'short',
      place: placeOf(gravity, options === undefined),
    };
    // It may say that something is paid, and nobody reads it while the phone lies aside.
    void whenInForeground().then(() => showToast(scriptText(message), look));
    return null;
  }),

  navigateTo: leading(([route], interpreter) => {
    const address = scriptText(route ?? '');
    return isAppRoute(address) ? groundOf(interpreter)?.leadTo(followOutsideLink(address)) : null;
  }),

  push: leading(async ([code, params = null]) => {
    if (code === undefined) return null;
    const id = scriptText(code);
    const { nativePath } = fieldsOf(fromScript(params));
    if (typeof nativePath === 'string') {
      const page = await container.get(MiniServiceLibrary).findMiniService(id);
      const { openService } = await loadOnTap(() => import('../../catalogue/openService'));
      return page && openService(nativePath, { arguments: { page, params } });
    }
    const { appId } = container.get(PlatformClient);
    const address = `/mini-services/${appId}/${encodeURIComponent(id)}`;
    return toScript(await pushRoute(address, { params, isPushed: true }));
  }),
};

/** For a script whose page is covered. */
const CLOSED_CARD: Layer = { result: Promise.resolve(undefined), isOpen: false, close: () => {} };

const leave = inFront((_, interpreter, caller) => {
  paymentOf(interpreter)?.letGo();
  const ground = groundOf(interpreter);
  caller.outlivePage(() => ground?.isLeft ?? false);
  const left = ground?.leave() ?? backOrHome();
  return interpreter.isAsync ? left : null;
});

function placeOf(gravity: unknown, hasNoOptions: boolean): 'top' | 'center' | 'bottom' {
  const wanted = String(gravity ?? (hasNoOptions ? 'bottom' : 'top')).toLowerCase();
  if (wanted === 'snake') return 'bottom';
  return wanted === 'bottom' || wanted === 'center' ? wanted : 'top';
}
