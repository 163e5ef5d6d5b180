import { isRecord } from '../../../core/values/fieldReaders';
import { scriptText } from '../../../script';
import { SegmentedTabs } from '../../../widgets/choices/SegmentedTabs';
import type { TileColors } from '../../../widgets/choices/SelectorOptionTile';
import { color, json, nodes, required, script, text, textValue } from '../../format/attributes';
import { kind } from '../../format/kind';
import { FieldPlace } from '../FieldPlace';
import { useField } from '../useField';

/** One answer out of a few that lie side by side. */
export const Segment = kind(
  {
    name: required(text),
    buttons: required(nodes),
    /** What it asks, for those who can't see the text above it. */
    semanticsLabel: textValue,
    initialValue: textValue,
    backgroundColor: color,
    selected: json,
    unselected: json,
    border: json,
    onChange: script,
  },
  (node, place) => {
    const { semanticsLabel, initialValue, backgroundColor, border } = node;
    const field = useField<string | null>(place, {
      ...node,
      value: initialValue ?? null,
      read: (given) => (given == null ? null : scriptText(given)),
      tells: 'at first',
    });
    const segments = node.buttons.filter(isRecord).map((button) => ({
      key: required(text)(button.value, place),
      label: required(textValue)(button.label, place),
    }));
    return (
      <FieldPlace>
        <SegmentedTabs
          label={semanticsLabel}
          segments={segments}
          selectedKey={field.value.value ?? undefined}
          selected={readColors(node.selected)}
          unselected={{ background: backgroundColor, ...readColors(node.unselected) }}
          radius={isRecord(border) && typeof border.radius === 'number' ? border.radius : 8}
          onChange={(key) => field.change(key)}
        />
      </FieldPlace>
    );
  },
);

export const SegmentButton = kind({ label: textValue }, ({ label }) => <span>{label}</span>);

function readColors(colors: unknown): TileColors {
  if (!isRecord(colors)) return {};
  const background = color(colors.background);
  return { color: color(colors.color), ...(background && { background }) };
}
