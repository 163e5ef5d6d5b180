import { useEffect, useRef } from 'preact/hooks';
import { container } from '../../../core/Container';
import type { PageProps } from '../../../core/navigation/route';
import { translate } from '../../../core/translations/translate';
import { PhoneField } from '../../../widgets/fields/PhoneField';
import { SwitchRow } from '../../../widgets/fields/SwitchRow';
import { CardList } from '../../../widgets/sections/CardList';
import { LoadedList } from '../../../widgets/sections/LoadedList';
import { SectionTitle } from '../../../widgets/sections/SectionTitle';
import { ActionButtonRow } from '../../../widgets/sheets/ActionButtonRow';
import { useStore } from '../../../widgets/useStore';
import { moneyOrFree } from '../cards/moneyOrFree';
import { QuantityStepper } from '../cards/QuantityStepper';
import { TotalRow } from '../cards/TotalRow';
import { LongText } from '../detail/LongText';
import { ProductFrame } from '../detail/ProductFrame';
import { EventFacts } from './EventFacts';
import { EventStore } from './EventStore';
import styles from './TicketDetailPage.module.css';
import type { TicketPass } from './TicketPass';

/** An event: when, where, and which tickets. */
export function TicketDetailPage(props: PageProps) {
  const store = useStore(() => new EventStore(container, props));
  useEffect(() => void store.start(), [store]);
  const product = store.product.value;
  return (
    <ProductFrame
      opened={store.opened}
      product={product}
      onRetry={() => store.start()}
      ratio={1.9}
      emptyText={translate('MARKETPLACE.NO_TICKET_EVENTS')}
      bottom={<OrderBar store={store} />}
    >
      {product && (
        <>
          <EventFacts offer={product} />
          <LongText html={product.description} length={200} />
          <Passes store={store} />
          <Beneficiary store={store} />
        </>
      )}
    </ProductFrame>
  );
}

function OrderBar({ store }: { store: EventStore }) {
  const isFree = store.isFree.value;
  return (
    <>
      {!isFree && <TotalRow total={store.total.value} />}
      <ActionButtonRow
        continueLabel={translate(isFree ? 'MARKETPLACE.PANIER.ORDER_NOW' : 'MARKETPLACE.BUY')}
        continueDisabled={!store.chosen.value.length}
        onContinue={() => store.order()}
      />
    </>
  );
}

function Passes({ store }: { store: EventStore }) {
  return (
    <section>
      <SectionTitle title={translate('MARKETPLACE.TICKET.TICKETS')} />
      <LoadedList
        list={store.passes}
        emptyText={translate('MARKETPLACE.TICKET.NONE_LEFT')}
        emptyIcon="ticket"
        places={2}
      >
        {(passes) => (
          <CardList>
            {passes.map((pass) => (
              <PassRow key={pass.id} pass={pass} store={store} />
            ))}
          </CardList>
        )}
      </LoadedList>
    </section>
  );
}

function PassRow({ pass, store }: { pass: TicketPass; store: EventStore }) {
  return (
    <li class={styles.pass}>
      <span>
        <strong>{pass.value}</strong>
        {moneyOrFree(pass.amount)}
      </span>
      <QuantityStepper
        name={pass.value}
        quantity={store.countOf(pass)}
        onLess={() => store.stepDown(pass)}
        onMore={() => store.stepUp(pass)}
      />
    </li>
  );
}

function Beneficiary({ store }: { store: EventStore }) {
  const isOn = store.buysForOther.value;
  const problem = store.beneficiary.problem.value;
  const place = useRef<HTMLElement>(null);
  // What has just come lies beneath the button otherwise.
  useEffect(() => {
    if (isOn) place.current?.scrollIntoView({ block: 'nearest' });
  }, [isOn, problem]);
  return (
    <section ref={place}>
      <SwitchRow
        label={translate('MARKETPLACE.TICKET.BUY_TIERS')}
        isOn={isOn}
        onChange={(isWanted) => store.setBuysForOther(isWanted)}
      />
      {isOn && <PhoneField entry={store.beneficiary} label={translate('MARKETPLACE.WRITE_NUMBER')} />}
    </section>
  );
}
