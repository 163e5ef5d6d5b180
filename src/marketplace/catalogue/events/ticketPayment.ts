import { translate } from '../../../core/translations/translate';
import { type Deal, dealPayment } from '../../../payment/dealPayment';
import { counted, type Order, type Payment } from '../../../payment/Payment';
import { toMyself, toReceiver } from '../../../payment/receiver/Receiver';
import type { ContactData } from '../../../widgets/contacts/ContactData';
import { homeCorridor } from '../../../widgets/contacts/corridors';
import { personName } from '../../../widgets/contacts/personName';
import type { Detail } from '../../../widgets/receipt/DetailRows';
import { moneyOrFree } from '../cards/moneyOrFree';
import type { TicketModel } from './TicketModel';
import type { TicketPass } from './TicketPass';

interface ChosenPass {
  pass: TicketPass;
  count: number;
}

/** What the customer wants of an event. */
interface TicketOrder {
  event: TicketModel;
  /** Those with at least one; all of them where the event is free. */
  passes: readonly ChosenPass[];
  total: number;
  /** As the shop knows the customer. */
  clientId: string;
  ownNumber: string;
  /** Without a money account there is no PIN that could be asked. */
  hasMoneyAccount: boolean;
  /** Somebody else who gets the tickets, as the address book knows them. */
  beneficiary?: Pick<ContactData, 'msisdn' | 'name'>;
}

const EVENT = 'make_market_event_purchase';

export function ticketPayment(order: TicketOrder): Payment {
  const { event, passes, total, clientId, ownNumber, hasMoneyAccount, beneficiary } = order;
  const isFree = total === 0;
  const { name, category = '' } = event;
  const price = moneyOrFree(total);
  const deal: Deal = {
    title: 'MARKETPLACE.TICKET.TICKETS',
    to: beneficiary
      ? toReceiver({ ...beneficiary, corridor: homeCorridor, name: personName(beneficiary) })
      : toMyself(ownNumber),
    amount: total,
    details: [
      [translate('MARKETPLACE.TICKET.EVENT'), name],
      ...passes.filter(({ count }) => count > 0).map(detailOf),
    ],
    doneTitle: `MARKETPLACE.TICKET.TICKET_RESUME_SUCCESS_MESSAGE${beneficiary ? '_OTHER' : ''}`,
  };
  return dealPayment(deal, {
    name: `${name}, ${price}`,
    ...(isFree && { summary: null }),
    from: isFree ? null : { service: 'BOTTOM_NAVBAR.SHOP' },
    alwaysAsksPin: !isFree && hasMoneyAccount,
    order: (payer) => ({
      path: '/market/tickets/doCommande',
      body: {
        clientId,
        msisdnPaiement: payer.msisdn,
        yyy: payer.pin,
        ...(payer.wallet && { walletType: payer.canal, walletCode: payer.wallet }),
        tickets: passes.map(({ pass, count }) => ({
          name: pass.name,
          amount: pass.amount,
          ticketPassId: pass.id,
          quantite: count,
          msisdnLivraison: beneficiary?.msisdn ?? null,
        })),
      },
      okKey: 'responseStatus',
      ...traceOf(order),
      refusalKeys: 'MARKETPLACE',
      refusalFallback: 'MARKETPLACE.TICKET.FAILED',
      done: { receiptFileName: 'recu_buy_ticket_receipt.png', ...(isFree && { amount: price }) },
      events: passes.flatMap(({ pass, count }) =>
        counted(EVENT, pass.amount * count, payer, { name, quantity: count, type: pass.name, category }),
      ),
      failedEvent: [`failed_${EVENT}`, { name }],
    }),
  });
}

/** A dear one is quickly taken for a cheap one: the event and the sum say neither which nor how many. */
function detailOf({ pass, count }: ChosenPass): Detail {
  return [`${count} × ${pass.value}`, moneyOrFree(pass.amount * count)];
}

/** Where the customer finds out what has become of them. Those of others are on no list; free ones cost nothing either. */
function traceOf({
  event,
  total,
  beneficiary,
}: TicketOrder): Pick<Order, 'place' | 'unknownText' | 'traceText'> {
  if (!beneficiary) return { place: 'TICKETS' };
  if (total > 0) return {};
  const params = { NAME: event.name };
  return {
    place: null,
    unknownText: translate('MARKETPLACE.TICKET.UNKNOWN_OTHER', { params }),
    traceText: translate('MARKETPLACE.TICKET.TRACE_OTHER', { params }),
  };
}
