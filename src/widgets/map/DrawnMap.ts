import { DivIcon, LayerGroup, Map as LeafletMap, Marker, Polyline, TileLayer } from 'leaflet';
import 'leaflet/dist/leaflet.css';
import type { GeoPoint } from '../../platform/position';
import type { IconName } from '../icons/AppIcon';
import iconTable from '../icons/icons.json';
import type { MapMarker, MapSight } from './MapView';
import { DOOR } from './mapZoom';

interface MapOptions {
  /** Such as "https://tiles.example/{z}/{x}/{y}.png". */
  tiles: string;
  /** Whose map it is. */
  credit: string;
  onTap: (point: GeoPoint) => void;
}

/** The finest that hosts draw; nearer, the same pictures are shown larger. */
const FINEST_ZOOM = 17;
const LINE = {
  color: '#2196f3',
  weight: 5,
  lineJoin: 'miter',
  lineCap: 'butt',
  smoothFactor: 0.3,
  interactive: false,
} as const;

/** What `MapView` shows. */
export class DrawnMap {
  readonly #map: LeafletMap;
  readonly #markers = new LayerGroup();
  readonly #size: ResizeObserver;
  #line: Polyline | undefined;

  constructor(
    place: HTMLElement,
    private sight: MapSight,
    { tiles, credit, onTap }: MapOptions,
  ) {
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    this.#map = new LeafletMap(place, {
      center: sight.at,
      zoom: sight.zoom,
      maxZoom: 19,
      zoomControl: false,
      zoomAnimation: !isCalm,
      fadeAnimation: !isCalm,
    });
    this.#map.attributionControl.setPrefix(false);
    new TileLayer(tiles, { maxNativeZoom: FINEST_ZOOM, maxZoom: 19, attribution: credit }).addTo(this.#map);
    this.#markers.addTo(this.#map);
    this.#map.on('click', ({ latlng: { lat, lng } }) => {
      this.lookAt({ at: { lat, lng }, zoom: DOOR });
      onTap({ lat, lng });
    });
    // By itself it notices only when the whole window changes.
    this.#size = new ResizeObserver(() => this.#map.invalidateSize());
    this.#size.observe(place);
  }

  lookAt(sight: MapSight): void {
    if (sight === this.sight) return;
    this.sight = sight;
    this.#map.flyTo(sight.at, sight.zoom, { duration: 0.8 });
  }

  showMarkers(markers: readonly MapMarker[]): void {
    this.#markers.clearLayers();
    for (const marker of markers) this.#markers.addLayer(drawMarker(marker));
  }

  showLine(points: readonly GeoPoint[] = []): void {
    this.#line?.remove();
    this.#line = new Polyline([...points], LINE).addTo(this.#map);
  }

  remove(): void {
    this.#size.disconnect();
    this.#map.stop();
    // Leaving in the middle of a zoom would throw.
    Object.assign(this.#map, { _animatingZoom: false });
    this.#map.remove();
  }
}

function drawMarker(options: MapMarker): Marker {
  const { at, name, color = 'var(--color-primary)', icon, isNamed, onTap } = options;
  const marker = new Marker(at, {
    icon: pin(color, icon),
    title: name,
    interactive: Boolean(onTap),
    riseOnHover: true,
  });
  if (onTap) marker.on('click', onTap);
  if (isNamed) {
    const words = document.createElement('span');
    words.textContent = name;
    marker.bindTooltip(words, { permanent: true, direction: 'top', offset: [0, -38] });
  }
  return marker;
}

function pin(color: string, icon?: IconName): DivIcon {
  const mark = icon
    ? `<svg x="5" y="5" width="14" height="14" viewBox="0 0 24 24" fill="none" stroke="#fff" stroke-width="2.5"><use href="/assets/icons.svg#${iconTable[icon]}"/></svg>`
    : '<circle cx="12" cy="12" r="4" fill="#fff"/>';
  return new DivIcon({
    className: '',
    iconSize: [30, 40],
    iconAnchor: [15, 40],
    html: `<svg viewBox="0 0 24 32" width="30" height="40"><path style="fill:${color}" stroke="#fff" stroke-width="1.5" d="M12 1a11 11 0 0 0-11 11c0 8 11 19 11 19s11-11 11-19A11 11 0 0 0 12 1z"/>${mark}</svg>`,
  });
}
