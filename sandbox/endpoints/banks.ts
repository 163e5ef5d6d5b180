import { Hono } from 'hono';
import { checkFee } from '../calls/checkFee';
import { type ApiEnv, languageOf, NOT_YOURS } from '../calls/guards';
import { ownPurse, takePayment } from '../calls/takePayment';
import { BANKS, type BankAccount, bankPurse } from '../world/banks';
import type { Customer } from '../world/customers';
import { MAIN_WALLET, outside } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';
import { feeFor } from './tariffs';

const LINKED = {
  fr: 'Votre compte bancaire est associé à Corvane Money.',
  en: 'Your bank account is linked to Corvane Money.',
};

/** Accounts at partner banks, and money on its way between them and the money account. */
export function banks(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();

  router.post('/wallet-manager/bank/banks-with-accounts', (c) =>
    c.json(
      accountsOf(c.get('session').customer).map(({ bankId, ...account }) => {
        const { name, status } = findBank(bankId);
        return { ...account, bank: { name, bankId, status } };
      }),
    ),
  );

  router.post('/wallet-manager/bank/options', (c) =>
    c.json(BANKS.map(({ bankId, name }) => ({ bankId, name }))),
  );

  router.post('/wallet-manager/bank/subscribe', async (c) => {
    const { customer } = c.get('session');
    const { bankId, msisdn, secret } = await c.req.json();
    if (msisdn !== customer.msisdn) throw NOT_YOURS;
    world.sessions.checkPin(c.get('session'), secret);
    const bank = findBank(bankId);
    if (bank.status) throw BANK_CLOSED;
    if (accountsOf(customer).some((account) => account.bankId === bankId)) throw LINKED_ALREADY;
    const account = { bankId, accountId: `${bankId}${msisdn}`, name: `Compte ${msisdn}` };
    customer.bankAccounts = [...accountsOf(customer), account];
    // It held money before it was linked.
    const savings = { service: 'SALARY', amount: 2500, from: outside('Employer') };
    world.ledger.transfer({ ...savings, to: bankPurse(account.accountId) });
    return c.json({ message: LINKED[languageOf(c)] });
  });

  router.post('/wallet-manager/bank/fees', async (c) => {
    const { bankId } = await c.req.json();
    return c.json({ fees: String(findBank(bankId).fee) });
  });

  router.post('/wallet-manager/bank/transactions', async (c) => {
    const { customer } = c.get('session');
    const { msisdn, accountId, amount, fees, type, secret } = await c.req.json();
    const account = accountsOf(customer).find((each) => each.accountId === accountId);
    if (!account) throw NO_SUCH_ACCOUNT;
    const { fee, status } = findBank(account.bankId);
    if (status) throw BANK_CLOSED;
    checkFee(fees, fee);
    const isToWallet = type === 'B2W';
    return takePayment(c, world, {
      service: type,
      payer: msisdn,
      from: isToWallet ? bankPurse(accountId) : MAIN_WALLET,
      to: isToWallet ? ownPurse(customer, MAIN_WALLET) : bankPurse(accountId),
      // What leaves a bank account holds the fee already.
      amount: isToWallet ? Number(amount) - fee : amount,
      fee,
      pin: secret,
      booked: () => ({ message: 'OK' }),
    });
  });

  router.post('/cbw/bank/transactions', async (c) => {
    const { msisdn, accountNumber, amount, fees, sourceOfFounds, purposeOfFounds, secret } =
      await c.req.json();
    if (!/^\d{10}$/.test(accountNumber)) throw WRONG_ACCOUNT_NUMBER;
    if (!sourceOfFounds || !purposeOfFounds) throw NO_ORIGIN;
    const fee = feeFor(Number(amount), 'W2B', 'Botswana');
    checkFee(fees, fee);
    return takePayment(c, world, {
      service: 'W2B',
      payer: msisdn,
      from: MAIN_WALLET,
      to: bankPurse(accountNumber),
      amount,
      fee,
      pin: secret,
    });
  });

  return router;
}

function accountsOf({ bankAccounts = [] }: Customer): readonly BankAccount[] {
  return bankAccounts;
}

function findBank(bankId: unknown) {
  const bank = BANKS.find((each) => each.bankId === bankId);
  if (!bank) throw NO_SUCH_BANK;
  return bank;
}

const NO_SUCH_BANK = new Refusal('NO_SUCH_BANK', {
  fr: 'Cette banque n’existe pas.',
  en: 'There is no such bank.',
});
const BANK_CLOSED = new Refusal('BANK_CLOSED', {
  fr: 'Cette banque n’est pas disponible pour le moment.',
  en: 'This bank isn’t available right now.',
});
const LINKED_ALREADY = new Refusal('LINKED_ALREADY', {
  fr: 'Votre compte dans cette banque est déjà associé.',
  en: 'Your account at this bank is linked already.',
});
const NO_SUCH_ACCOUNT = new Refusal('NO_SUCH_ACCOUNT', {
  fr: 'Ce compte bancaire n’est pas associé au vôtre.',
  en: 'This bank account isn’t linked to yours.',
});
const WRONG_ACCOUNT_NUMBER = new Refusal('WRONG_ACCOUNT_NUMBER', {
  fr: 'Ce numéro de compte n’existe pas. Il doit avoir 10 chiffres.',
  en: 'There is no such account. Its number has 10 digits.',
});
const NO_ORIGIN = new Refusal('NO_ORIGIN', {
  fr: 'Dites d’où vient l’argent et à quoi il sert.',
  en: 'Please say where the money comes from and what it is for.',
});
