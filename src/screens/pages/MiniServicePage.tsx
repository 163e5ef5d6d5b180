import { useEffect, useMemo } from 'preact/hooks';
import { trackScreen } from '../../backend/tracking';
import { ServiceCatalogue } from '../../catalogue/ServiceCatalogue';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { leavePage } from '../../core/navigation/navigation';
import type { PageProps } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { fieldsOf } from '../../core/values/fieldReaders';
import { toScript } from '../../script';
import { useEntry } from '../../widgets/stack/EntryContext';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import { startEngine } from '../startEngine';
import { LateScreen } from './LateScreen';
import { PlainScreen } from './PlainScreen';
import { ScreenView } from './ScreenView';
import { usePage } from './usePage';

/** A page that the operator has published. A script that opens it may have something to say to it. */
export function MiniServicePage({ params, query, data }: PageProps) {
  const { id, handle } = useEntry();
  const { params: given, isPushed } = fieldsOf(data);
  const input = useMemo(
    () => new Map([...mapOf(given), ...mapOf(query), ...mapOf(params)]),
    [given, query, params],
  );
  useMemo(startEngine, []);
  const page = usePage(params.page ?? '');
  const { code, name } = page.value ?? {};
  const isMissing = page.value === null;
  useEffect(() => {
    if (mapOf(given).size) reloadWhereItCameFrom(id);
  }, []);
  useEffect(() => {
    // Where there is no such page, everything stays as it was.
    if (isMissing && isPushed) leavePage(handle);
  }, [isMissing]);
  useEffect(() => {
    if (!code || !name) return;
    trackScreen(name, name);
    void container.get(ServiceCatalogue).offerUpdateFor(code);
    const library = container.get(MiniServiceLibrary);
    // There may be a newer one by the next time.
    void library.start();
    // Its scripts will want to open them.
    void library.loadPages(code);
    return () => library.unloadPages(code);
  }, [code, name]);

  if (page.value) return <ScreenView key={page.value} record={page.value} input={input} />;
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

/** What comes from a script is a map already. */
function mapOf(params: unknown): Map<unknown, unknown> {
  const map = toScript(params);
  return map instanceof Map ? map : new Map();
}
