import type { ComponentChildren } from 'preact';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { Layer, LayerOptions } from '../../core/navigation/PageStack';
import { Panel, type PanelLook } from './Panel';

export interface PanelOptions extends PanelLook, LayerOptions {}

/** Lays a panel over the app: what every sheet, dialog and wait card is drawn on. */
export function openPanel<T = void>(
  draw: (layer: Layer<T>) => ComponentChildren,
  { mayGoBack, isForced, ...look }: PanelOptions = {},
): Layer<T> {
  const opener = document.activeElement;
  return container.get(Navigator).openLayer<T>(
    (layer) => (
      <Panel {...look} opener={opener} onDismiss={() => layer.close()}>
        {draw(layer)}
      </Panel>
    ),
    { mayGoBack, isForced },
  );
}
