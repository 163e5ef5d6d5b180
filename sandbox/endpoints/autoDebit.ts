import { Hono } from 'hono';
import type { Customer } from '../customers';
import { type ApiEnv, NOT_YOURS } from '../guards';
import { Refusal } from '../Refusal';
import type { World } from '../World';

const DAY = 24 * 60 * 60 * 1000;

/** Payments that customers have agreed to once and for all. */
export function autoDebit(world: World): Hono<ApiEnv> {
  const revoked = new WeakMap<Customer, Set<string>>();
  const router = new Hono<ApiEnv>();

  const mandatesOf = (customer: Customer) => {
    const day = (daysAgo: number) => new Date(world.now() - daysAgo * DAY).toISOString();
    const mandate = {
      currency: 'BWP',
      mandateStatus: 'ACTIVE',
      paymentFrequency: 'MONTHLY',
      paymentEndDate: day(-300),
      isRevocableByCustomer: true,
    };
    const all = [
      {
        ...mandate,
        referenceId: 'AD1001',
        creditorName: 'Botswana Power',
        amount: '180',
        paymentDate: day(12),
      },
      {
        ...mandate,
        referenceId: 'AD1002',
        creditorName: 'Moeti Assurances',
        amount: '95.5',
        paymentDate: day(12),
      },
      { ...mandate, referenceId: 'AD1003', creditorMSISDN: '71000003', amount: '50', paymentDate: day(40) },
    ];
    return customer.msisdn === '71000001'
      ? all.filter(({ referenceId }) => !revoked.get(customer)?.has(referenceId))
      : [];
  };

  router.get('/auto-debit/mandates', (c) => c.json(mandatesOf(c.get('session').customer)));

  router.post('/auto-debit/mandates/delete', async (c) => {
    const { customer } = c.get('session');
    const { sender, referenceId, secret } = await c.req.json();
    if (sender.msisdn !== customer.msisdn) throw NOT_YOURS;
    world.checkPin(c.get('session'), secret);
    if (!mandatesOf(customer).some((each) => each.referenceId === referenceId)) throw NO_SUCH_PAYMENT;
    revoked.set(customer, new Set([...(revoked.get(customer) ?? []), referenceId]));
    return c.json({ message: 'OK' });
  });

  return router;
}

const NO_SUCH_PAYMENT = new Refusal('NO_SUCH_PAYMENT', {
  fr: 'Ce paiement est déjà arrêté.',
  en: 'This payment has been stopped already.',
});
