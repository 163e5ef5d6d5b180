import { useEffect, useRef, useState } from 'preact/hooks';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { translate } from '../../core/translations/translate';
import type { GeoPoint } from '../../platform/position';
import type { IconName } from '../icons/AppIcon';
import { Spinner } from '../wait/Spinner';
import type { DrawnMap } from './DrawnMap';
import styles from './MapView.module.css';

export interface MapMarker {
  id: string;
  at: GeoPoint;
  /** What stands there. */
  name: string;
  /** The theme's own, when absent. */
  color?: string;
  /** Drawn on its pin, in place of a dot. */
  icon?: IconName;
  /** Its name is written beside it; else only those hear it who can't see. */
  isNamed?: boolean;
  onTap?: () => unknown;
}

export interface MapSight {
  at: GeoPoint;
  /** Such as `TOWN` or `DOOR`. */
  zoom: number;
}

interface MapViewProps {
  /** Where the map looks. Another object moves it there. */
  sight: MapSight;
  /** Drawn anew when another list is given. */
  markers?: readonly MapMarker[];
  /** Such as the way to a shop. */
  line?: readonly GeoPoint[];
  /** The map also moves to where it was tapped. */
  onTap?: (point: GeoPoint) => unknown;
}

/** A map that fills the element around it. Its code comes only when one is shown. */
export function MapView({ sight, markers = NONE, line, onTap }: MapViewProps) {
  const place = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<DrawnMap | 'failed'>();
  const handleTap = useRef(onTap);
  handleTap.current = onTap;

  useEffect(() => {
    let drawn: DrawnMap | undefined;
    let isWanted = true;
    const draw = async () => {
      const { DrawnMap } = await import('./DrawnMap');
      if (!isWanted || !place.current) return;
      const config = container.get(AppConfig);
      drawn = new DrawnMap(place.current, sight, {
        tiles: config.text('maps.tiles'),
        credit: config.text('maps.credit'),
        onTap: (point) => handleTap.current?.(point),
      });
      setMap(drawn);
    };
    draw().catch((error) => {
      debugLog('The map can’t be drawn', error);
      setMap('failed');
    });
    return () => {
      isWanted = false;
      drawn?.remove();
    };
  }, []);

  const drawn = map === 'failed' ? undefined : map;
  useEffect(() => drawn?.lookAt(sight), [drawn, sight]);
  useEffect(() => drawn?.showMarkers(markers), [drawn, markers]);
  useEffect(() => drawn?.showLine(line), [drawn, line]);
  return (
    <div class={styles.map}>
      <div ref={place} class={styles.ground} role="application" aria-label={translate('MAP.NAME')} />
      {!drawn && <div class={styles.notice}>{map ? translate('MAP.MISSING') : <Spinner />}</div>}
    </div>
  );
}

const NONE: readonly MapMarker[] = [];
