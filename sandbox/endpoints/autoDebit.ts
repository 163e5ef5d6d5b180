import { Hono } from 'hono';
import { type ApiEnv, NOT_YOURS } from '../calls/guards';
import type { Customer } from '../world/customers';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

const DAY = 24 * 60 * 60 * 1000;

/** Payments that customers have agreed to once and for all. */
export function autoDebit(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  const mandatesOf = (customer: Customer) => {
    const day = (daysAgo: number) => new Date(world.now() - daysAgo * DAY).toISOString();
    const mandate = {
      currency: 'BWP',
      mandateStatus: 'ACTIVE',
      paymentFrequency: 'MONTHLY',
      paymentEndDate: day(-300),
    };
    const all = [
      {
        ...mandate,
        referenceId: 'AD1001',
        creditorName: 'Botswana Power',
        serviceName: 'BILLPAY',
        amount: '180',
        paymentDate: day(12),
        nextPaymentDate: day(-18),
      },
      {
        ...mandate,
        referenceId: 'AD1002',
        creditorName: 'Moeti Assurances',
        creditorMSISDN: '71000002',
        initiator: '71000002',
        creditorId: 'Assurance santé',
        serviceName: 'MERCHPAY',
        amount: '95.5',
        paymentDate: day(12),
        nextPaymentDate: day(-18),
        // The contract runs for a year.
        isRevocableByCustomer: 'N',
      },
      {
        ...mandate,
        referenceId: 'AD1003',
        creditorMSISDN: 'ZMY;RECEIVER:71000003',
        creditorId: 'Loyer',
        serviceName: 'P2P',
        amount: '50',
        paymentDate: day(40),
        canCallFrom: false,
      },
    ];
    if (customer.msisdn !== '71000001') return [];
    return all.filter(({ referenceId }) => !customer.stoppedPayments?.includes(referenceId));
  };

  router.get('/auto-debit/mandates', (c) => c.json(mandatesOf(c.get('session').customer)));

  router.post('/auto-debit/mandates/delete', async (c) => {
    const { customer } = c.get('session');
    const { sender, referenceId, secret } = await c.req.json();
    if (sender.msisdn !== customer.msisdn) throw NOT_YOURS;
    world.sessions.checkPin(c.get('session'), secret);
    const mandate = mandatesOf(customer).find((each) => each.referenceId === referenceId);
    if (!mandate) throw NO_SUCH_PAYMENT;
    if ('isRevocableByCustomer' in mandate) throw FOR_GOOD;
    customer.stoppedPayments = [...(customer.stoppedPayments ?? []), referenceId];
    return c.json({ message: 'OK' });
  });

  return router;
}

const NO_SUCH_PAYMENT = new Refusal('NO_SUCH_PAYMENT', {
  fr: 'Ce paiement est déjà arrêté.',
  en: 'This payment has been stopped already.',
});
const FOR_GOOD = new Refusal('FOR_GOOD', {
  fr: 'Ce paiement fait partie d’un contrat. Demandez à l’entreprise de l’arrêter.',
  en: 'This payment is part of a contract. Ask the company to stop it.',
});
