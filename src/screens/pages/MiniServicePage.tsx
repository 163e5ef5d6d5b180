import { useEffect, useMemo, useState } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Navigator } from '../../core/navigation/Navigator';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { toScript } from '../../script';
import { ActionButton } from '../../widgets/sheets/ActionButton';
import { SlowNetworkNote } from '../../widgets/wait/SlowNetworkNote';
import { Spinner } from '../../widgets/wait/Spinner';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { openLibrary } from '../services/openLibrary';
import { startEngine } from '../startEngine';
import { PlainScreen } from './PlainScreen';
import { ScreenView } from './ScreenView';

type State = { is: 'loading' | 'unknown' | 'unreachable' } | { is: 'found'; record: MiniServiceRecord };

/** A page that the operator has published. Whoever opens it from a menu hands it over; a link knows only its code. */
export function MiniServicePage({ params, query, data }: PageProps) {
  const given = useMemo(() => readArguments(data), [data]);
  const [state, setState] = useState<State>(
    given.page ? { is: 'found', record: given.page } : { is: 'loading' },
  );
  const input = useMemo(
    () => new Map([...mapOf(given.params), ...mapOf(query), ...mapOf(params)]),
    [given, query, params],
  );

  async function find(): Promise<void> {
    setState({ is: 'loading' });
    try {
      await openLibrary();
      const record = await container.get(MiniServiceLibrary).findMiniService(params.page ?? '');
      setState(record ? { is: 'found', record } : { is: 'unknown' });
    } catch (error) {
      debugLog('A mini-service could not be loaded', error);
      setState({ is: 'unreachable' });
    }
  }

  const { code, name } = state.is === 'found' ? state.record : {};
  useMemo(startEngine, []);
  useEffect(() => {
    if (state.is === 'loading') void find();
    if (mapOf(given.params).size) reloadWhereItCameFrom();
  }, []);
  useEffect(() => {
    if (!code || !name) return;
    trackScreen(name, name);
    void container.get(ServiceCatalogue).offerUpdateFor(code);
    // Its scripts will want to open them.
    const library = container.get(MiniServiceLibrary);
    void library.loadPages(code);
    return () => library.unloadPages(code);
  }, [code, name]);

  if (state.is === 'found') return <ScreenView record={state.record} input={input} />;
  if (state.is === 'unknown') return <PlainScreen>{translate('SCREENS.UNKNOWN')}</PlainScreen>;
  if (state.is === 'loading') {
    return (
      <PlainScreen>
        <Spinner />
        <SlowNetworkNote />
      </PlainScreen>
    );
  }
  return (
    <PlainScreen>
      <p role="alert">{translate('NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET')}</p>
      <ActionButton label={translate('TRY_AGAIN')} onTap={find} filled />
    </PlainScreen>
  );
}

/** What a script hands over can't be had again: a reload leads back to the page that has done so. */
function reloadWhereItCameFrom(): void {
  const navigator = container.get(Navigator);
  const [opener] = navigator.entries
    .peek()
    .filter(({ kind }) => kind === 'page')
    .slice(-2);
  if (opener) navigator.rewriteAddress(opener.address);
}

/** Menus hand over the record itself, scripts the record and what they have to say to it. */
function readArguments(data: unknown): { page?: MiniServiceRecord; params?: unknown } {
  const { page, params } = fieldsOf(data);
  const record = isRecord(page) ? page : fieldsOf(data).code === undefined ? undefined : data;
  return { page: record as MiniServiceRecord | undefined, params };
}

/** What comes from a script is a map already. */
function mapOf(params: unknown): Map<unknown, unknown> {
  const map = toScript(params);
  return map instanceof Map ? map : new Map();
}
