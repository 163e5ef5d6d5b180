import { Hono } from 'hono';
import type { ApiEnv } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { MAIN_WALLET, outside, type Purse } from '../world/Ledger';
import { NoMoneyAccount, Refusal } from '../world/Refusal';
import type { World } from '../world/World';
import { feeFor } from './tariffs';

interface Quote {
  msisdn: string;
  receiver: string;
  amount: string;
  senderAmount: number;
  fee: number;
}

const OTHER_NETWORK = 'TNO';

/** What a pula is worth, by the code of the country that it is sent to. */
const RATES = {
  '233': { country: 'GH', currency: 'GHS', rate: 0.82 },
  '254': { country: 'KE', currency: 'KES', rate: 9.4 },
  '265': { country: 'MW', currency: 'MWK', rate: 126 },
  '234': { country: 'NG', currency: 'NGN', rate: 108 },
  '255': { country: 'TZ', currency: 'TZS', rate: 181 },
  '256': { country: 'UG', currency: 'UGX', rate: 263 },
  '260': { country: 'ZM', currency: 'ZMW', rate: 1.7 },
  '263': { country: 'ZW', currency: 'USD', rate: 0.073 },
};

/** Money that leaves for somebody else. The ledger decides; the app's own figures only have to agree with it. */
export function transfers(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();
  const quotes = new Map<string, Quote>();

  router.post('/wallet-manager/transaction/zmy/:road{p2p|tno}', async (c) => {
    const { sender, receiver, amount, fee, reason, pin } = await c.req.json();
    const isOtherNetwork = receiver.wallet.code === OTHER_NETWORK;
    const actualFee = isOtherNetwork
      ? feeFor(Number(amount), 'TNO_TRANS', 'TNO')
      : feeFor(Number(amount), 'TRANS', 'Botswana');
    if (actualFee !== Number(fee)) throw WRONG_FEE;
    return takePayment(c, world, {
      service: 'P2P',
      payer: sender.msisdn,
      from: sender.wallet.code,
      to: isOtherNetwork ? outside(receiver.msisdn) : mainPurseOf(world, receiver.msisdn),
      amount,
      fee: actualFee,
      reason,
      pin,
      asksBeforeRepeating: true,
    });
  });

  router.post('/wallet-manager/transaction/irt/p2p/initiate', async (c) => {
    const { receiver, amount, senderCurrency, receiverCurrency } = await c.req.json();
    const corridor = RATES[String(receiver).slice(0, 3) as keyof typeof RATES];
    if (!corridor || corridor.currency !== receiverCurrency || !(Number(amount) > 0)) throw NO_CORRIDOR;
    const senderAmount = toCents(senderCurrency === 'BWP' ? Number(amount) : Number(amount) / corridor.rate);
    const fee = toCents(feeFor(senderAmount, 'IRT', corridor.country));
    const transactionId = `IRT${quotes.size + 1}${world.now()}`;
    const { msisdn } = c.get('session').customer;
    quotes.set(transactionId, { msisdn, receiver, amount, senderAmount, fee });
    return c.json({
      transactionId,
      senderAmount: String(senderAmount),
      fee: String(fee),
      receiverAmount: String(toCents(senderAmount * corridor.rate)),
      receiverCurrency,
    });
  });

  router.post('/wallet-manager/transaction/irt/p2p/validate', async (c) => {
    const { transactionId, receiver, amount, fee, reason, pin } = await c.req.json();
    const { msisdn } = c.get('session').customer;
    const quote = quotes.get(transactionId);
    const isAsQuoted =
      quote?.msisdn === msisdn && quote.receiver === receiver && quote.amount === amount && quote.fee === fee;
    if (!quote || !isAsQuoted) throw NO_QUOTE;
    return takePayment(c, world, {
      service: 'IRTOUT',
      from: MAIN_WALLET,
      to: outside(`+${receiver}`),
      amount: quote.senderAmount,
      fee,
      reason,
      pin,
      booked: () => void quotes.delete(transactionId),
    });
  });

  return router;
}

function mainPurseOf(world: World, msisdn: string): Purse {
  if (!world.customers.get(msisdn)?.wallets.length) throw new NoMoneyAccount();
  return { msisdn, wallet: MAIN_WALLET };
}

function toCents(amount: number): number {
  return Math.round(amount * 100) / 100;
}

const WRONG_FEE = new Refusal('WRONG_FEE', {
  fr: 'Les frais ont changé. Recommencez le transfert.',
  en: 'The fee has changed. Please start the transfer again.',
});
const NO_CORRIDOR = new Refusal('NO_CORRIDOR', {
  fr: 'L’argent ne peut pas être envoyé à ce numéro.',
  en: 'Money can’t be sent to this number.',
});
const NO_QUOTE = new Refusal('NO_QUOTE', {
  fr: 'Cette offre n’est plus valable. Recommencez le transfert.',
  en: 'This quote is no longer valid. Please start the transfer again.',
});
