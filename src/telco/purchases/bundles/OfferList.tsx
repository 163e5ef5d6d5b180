import { translate } from '../../../core/translations/translate';
import { SelectField } from '../../../widgets/fields/SelectField';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { EmptyNotice } from '../../../widgets/sections/EmptyNotice';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { OfferCards } from '../offers/OfferCards';
import type { ServiceNode } from '../offers/ServiceNode';
import type { BundleRange } from './bundleRanges';
import type { OfferChoice } from './OfferChoice';
import styles from './OfferList.module.css';

interface OfferListProps {
  offers: OfferChoice;
  range: BundleRange;
}

/** What can be bought, in the way that its range is sorted. */
export function OfferList(props: OfferListProps) {
  const { offers, range } = props;
  return (
    <section class={styles.list}>
      <h2>{translate(range.heading ?? 'BUY_FORFAIT_AND_DATA.HEADING')}</h2>
      {range.layout === 'list' && <Cards {...props} nodes={offers.nodes.value} />}
      {range.layout === 'categories' &&
        offers.nodes.value.map((category) => <Category key={category.id} {...props} category={category} />)}
      {range.layout === 'zones' && <Zones {...props} />}
    </section>
  );
}

function Category({ category, ...props }: OfferListProps & { category: ServiceNode }) {
  const { offers } = props;
  const isOpen = offers.opened.value.includes(category);
  return (
    <>
      <button
        type="button"
        class={styles.category}
        aria-expanded={isOpen}
        onClick={() => (isOpen ? offers.close() : offers.open(category))}
      >
        {categoryName(category)}
        <AppIcon name={isOpen ? 'chevron-up' : 'chevron-down'} size={20} />
      </button>
      {isOpen && <Group {...props} group={category} />}
    </>
  );
}

/** The operator names most of them by a word that every language has a text for. */
function categoryName({ data, title }: ServiceNode): string {
  const type = String(data.type ?? title);
  return translate(`BUY_FORFAIT_AND_DATA.CATEGORY.${type}`, { fallbackKey: type });
}

function Zones(props: OfferListProps) {
  const { offers } = props;
  const [zone, country] = offers.opened.value;
  return (
    <>
      <NodeSelect
        label="BUY_FORFAIT_AND_DATA.INTF_CHOOSE_ZONE"
        nodes={offers.nodes.value}
        value={zone}
        onChange={(node) => offers.open(node)}
      />
      {zone && (
        <LoadedList list={zone.children} emptyText={translate('BUY_FORFAIT_AND_DATA.NO_OFFERS')} places={1}>
          {(countries) => (
            <NodeSelect
              label="BUY_FORFAIT_AND_DATA.INTF_CHOOSE_SUBZONE"
              nodes={countries}
              value={country}
              onChange={(node) => offers.open(node, 1)}
            />
          )}
        </LoadedList>
      )}
      {country && <Group {...props} group={country} />}
    </>
  );
}

interface NodeSelectProps {
  label: string;
  nodes: readonly ServiceNode[];
  value: ServiceNode | undefined;
  onChange: (node: ServiceNode) => unknown;
}

function NodeSelect({ label, nodes, value, onChange }: NodeSelectProps) {
  return (
    <SelectField
      label={translate(label)}
      hint={translate('TRANSFERT_PAGE.CHOOSE')}
      options={nodes.map(({ id, title }) => ({ value: id, label: title }))}
      value={value?.id}
      onChange={(id) => {
        const node = nodes.find((each) => each.id === id);
        if (node) void onChange(node);
      }}
      required
    />
  );
}

function Group({ group, ...props }: OfferListProps & { group: ServiceNode }) {
  return (
    <LoadedList
      list={group.children}
      emptyText={translate('BUY_FORFAIT_AND_DATA.NO_OFFERS')}
      emptyIcon="bundles"
      places={3}
    >
      {(nodes) => <Cards {...props} nodes={nodes} />}
    </LoadedList>
  );
}

function Cards({ offers, range, nodes }: OfferListProps & { nodes: readonly ServiceNode[] }) {
  const sold = nodes.flatMap((node) => offers.read(node) ?? []);
  if (!sold.length) return <EmptyNotice icon="bundles" text={translate('BUY_FORFAIT_AND_DATA.NO_OFFERS')} />;
  return (
    <OfferCards
      label={translate(range.title)}
      offers={sold}
      kinds={range.contents}
      picked={offers.picked.value}
      onPick={(offer) => offers.pick(offer)}
    />
  );
}
