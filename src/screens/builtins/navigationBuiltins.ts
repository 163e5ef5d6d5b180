import { openService } from '../../catalogue/openService';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { container } from '../../core/Container';
import { isAppRoute } from '../../core/navigation/address';
import { backOrHome, openRoute, pushRoute } from '../../core/navigation/navigation';
import { isPaymentSent } from '../../core/paymentUnderWay';
import { translate } from '../../core/translations/translate';
import { fieldsOf } from '../../core/values/fieldReaders';
import { fromScript, type ScriptNative, textOf, toScript } from '../../script';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { inkOn } from '../../widgets/theme/readableColors';
import { showToast } from '../../widgets/toasts/showToast';
import { showWaitMessage } from '../../widgets/wait/showPleaseWait';
import { readColor } from '../format/looks';
import { openScriptModal } from '../pages/openScriptModal';
import { lastTap } from '../scripts/taps';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import { PlatformClient } from '../services/PlatformClient';
import { noteWaitCard, takeWaitCard } from './waitCards';

/** How scripts speak to the customer, and where they lead. */
export const navigationBuiltins: Readonly<Record<string, ScriptNative>> = {
  alert: async ([message, title, subtitle]) => {
    if (message === undefined) return null;
    await showChoiceDialog({
      title: title == null ? translate('SCREENS.WARNING') : textOf(title),
      subtitle: subtitle == null ? undefined : textOf(subtitle),
      message: textOf(message),
      actions: [{ label: translate('OK') }],
    });
    return null;
  },

  loading: ([message], interpreter) => {
    const text = message == null ? translate('PLEASE_WAIT') : textOf(message);
    noteWaitCard(
      interpreter,
      showWaitMessage(text, () => !isPaymentSent.peek()),
    );
    return null;
  },

  /** Meant for the wait card first: if the customer has closed that already, the page must stay. */
  back: (_, interpreter) => {
    const card = takeWaitCard(interpreter);
    if (card) card.close();
    else backOrHome();
    return null;
  },

  toast: ([message, options]) => {
    if (message === undefined) return null;
    const { duration, gravity, color, background } = fieldsOf(fromScript(options));
    const colorOf = (text: unknown) =>
      typeof text === 'string' ? readColor(`#${text.replace('#', '')}`) : undefined;
    const ground = colorOf(background) ?? '#222428';
    showToast(textOf(message), {
      textColor: colorOf(color) ?? inkOn(ground),
      background: ground,
      isShort: duration === 'short',
      place: placeOf(gravity, options === undefined),
    });
    return null;
  },

  navigateTo: ([route]) => {
    lastTap()?.payment?.end();
    const address = textOf(route ?? '');
    return isAppRoute(address) ? openRoute(address) : null;
  },

  push: async ([code, params = null]) => {
    const page = await findPage(code);
    if (!page) return null;
    lastTap()?.payment?.end();
    const { nativePath } = fieldsOf(fromScript(params));
    const data = { page, params };
    if (typeof nativePath === 'string') return openService(nativePath, { arguments: data });
    const { appId } = container.get(PlatformClient);
    return toScript(await pushRoute(`/mini-services/${appId}/${encodeURIComponent(page.code)}`, data));
  },

  modal: async ([code, input, options], _, caller) => {
    const page = await findPage(code);
    const catalogue = container.get(ServiceCatalogue);
    if (!page || !(await catalogue.checkServiceState({ id: page.code, opensOutdated: true }))) return null;
    caller.set('_RET_', await openScriptModal(page, input, options));
    return null;
  },
};

async function findPage(code: unknown) {
  return code === undefined ? null : container.get(MiniServiceLibrary).findMiniService(textOf(code));
}

function placeOf(gravity: unknown, hasNoOptions: boolean): 'top' | 'center' | 'bottom' {
  const wanted = String(gravity ?? (hasNoOptions ? 'bottom' : 'top')).toLowerCase();
  if (wanted === 'snake') return 'bottom';
  return wanted === 'bottom' || wanted === 'center' ? wanted : 'top';
}
