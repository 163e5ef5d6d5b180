import { useEffect, useMemo } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { leavePage } from '../../core/navigation/navigation';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { fieldsOf, isRecord } from '../../core/values/fieldReaders';
import { toScript } from '../../script';
import { useEntry } from '../../widgets/stack/EntryContext';
import { useStore } from '../../widgets/useStore';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import type { MiniServiceRecord } from '../services/MiniServiceRecord';
import { startEngine } from '../startEngine';
import { findPage } from './findPage';
import { LateScreen } from './LateScreen';
import { PlainScreen } from './PlainScreen';
import { ScreenView } from './ScreenView';

/** A page that the operator has published. Whoever opens it from a menu hands it over; a link knows only its code. */
export function MiniServicePage({ params, query, data }: PageProps) {
  const { id, handle } = useEntry();
  const given = useMemo(() => readArguments(data), [data]);
  const input = useMemo(
    () => new Map([...mapOf(given.params), ...mapOf(query), ...mapOf(params)]),
    [given, query, params],
  );
  const page = useStore(() => findPage(params.page ?? '', given.page));
  const { code, name } = page.value ?? {};
  const isMissing = page.value === null;
  useMemo(startEngine, []);
  useEffect(() => {
    if (mapOf(given.params).size) reloadWhereItCameFrom(id);
  }, []);
  useEffect(() => {
    if (isMissing && given.isPushed) leavePage(handle);
  }, [isMissing]);
  useEffect(() => {
    if (!code || !name) return;
    trackScreen(name, name);
    void container.get(ServiceCatalogue).offerUpdateFor(code);
    // Its scripts will want to open them.
    const library = container.get(MiniServiceLibrary);
    void library.loadPages(code);
    return () => library.unloadPages(code);
  }, [code, name]);

  if (page.value) return <ScreenView record={page.value} input={input} />;
  if (isMissing) return <PlainScreen>{translate('SCREENS.UNKNOWN')}</PlainScreen>;
  return <LateScreen loaded={page} />;
}

/** What a script hands over can't be had again: a reload leads back to the page that has done so. */
function reloadWhereItCameFrom(id: number): void {
  const navigator = container.get(Navigator);
  const pages = navigator.entries.peek().filter(({ kind }) => kind === 'page');
  const opener = pages[pages.findIndex((page) => page.id === id) - 1];
  if (opener) navigator.rewriteAddress(id, opener.address);
}

interface Given {
  page?: MiniServiceRecord;
  params?: unknown;
  /** A script has asked for it: where there is no such page, everything stays as it was. */
  isPushed: boolean;
}

/** Menus hand over the record itself, scripts what they have to say to it, and the record if it is here. */
function readArguments(data: unknown): Given {
  const { page, params, isPushed } = fieldsOf(data);
  const record = isRecord(page) ? page : fieldsOf(data).code === undefined ? undefined : data;
  return { page: record as MiniServiceRecord | undefined, params, isPushed: isPushed === true };
}

/** What comes from a script is a map already. */
function mapOf(params: unknown): Map<unknown, unknown> {
  const map = toScript(params);
  return map instanceof Map ? map : new Map();
}
