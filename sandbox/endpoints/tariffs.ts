/*
 * Holds the price list, serves it to the app and works out single fees from it. Both uses read the
 * same TARIFFS, so a changed range reaches the app's list and the fee check of the shop payments
 * together.
 */
import { Hono } from 'hono';
import { findFeeRanges } from '../../src/money/tariffs/FeeRange';
import { feeOf } from '../../src/money/tariffs/feeOf';
import { type ApiEnv, languageOf } from '../calls/guards';

/**
 * The value is a plain number, a percentage or a formula, and feeOf makes the fee of it.
 * Neighbouring ranges lie 0.01 apart: 100 belongs to the first transfer range and 100.01 to the
 * second.
 */
type Fee = readonly [from: number, to: number, value: number | string];

/**
 * The name is more than a label: feeFor finds a service by it, so renaming one means changing its
 * callers as well. The weight is copied into each range.
 */
const service = (name: string, weight: number, fees: readonly Fee[]) => ({
  name,
  fees: fees.map(([from, to, value]) => ({ from, to, value, weight })),
});

/**
 * By its text, the formula for Ghana gives 10 + 500 * 0.03 = 25 for an amount of 500, 40 for 1000,
 * and a flat 45 above that.
 */
const TARIFFS = {
  TRANS: {
    label: { fr: 'Transfert d’argent', en: 'Money transfer' },
    weight: '1',
    services: {
      home: service('Botswana', 1, [
        [1, 100, 1],
        [100.01, 500, 3],
        [500.01, 10_000, '1%'],
      ]),
    },
  },
  COUT: {
    label: { fr: 'Retrait chez un agent', en: 'Withdrawal at an agent' },
    weight: '2',
    services: {
      main: service('PRINCIPAL', 1, [
        [1, 250, 4],
        [250.01, 10_000, '2%'],
      ]),
    },
  },
  TNO_TRANS: {
    label: { fr: 'Vers un autre réseau', en: 'To another network' },
    weight: '3',
    services: { other: service('TNO', 1, [[1, 10_000, '2.5%']]) },
  },
  IRT: {
    label: { fr: 'Vers l’étranger', en: 'Abroad' },
    weight: '4',
    services: {
      ghana: service('GH', 1, [
        [1, 10_000, "if (INPUT['amount'] > 1000) { 45; } else { 10 + INPUT['amount'] * 0.03; }"],
      ]),
      kenya: service('KE', 2, [[1, 10_000, '3.5%']]),
      malawi: service('MW', 3, [[1, 10_000, '4%']]),
      nigeria: service('NG', 4, [[1, 10_000, '4%']]),
      tanzania: service('TZ', 5, [[1, 10_000, '4%']]),
      uganda: service('UG', 6, [[1, 10_000, '4%']]),
      zambia: service('ZM', 7, [[1, 10_000, '2%']]),
      zimbabwe: service('ZW', 8, [[1, 10_000, '2%']]),
    },
  },
  MERCHPAY: {
    label: { fr: 'Paiement à un commerçant', en: 'Merchant payment' },
    weight: '5',
    services: { main: service('Compte principal', 1, [[1, 10_000, '1%']]) },
  },
  W2B: {
    label: { fr: 'Vers un compte bancaire', en: 'To a bank account' },
    weight: '6',
    services: { home: service('Botswana', 1, [[1, 10_000, 8]]) },
  },
  BILLPAY: {
    label: { fr: 'Eau et électricité', en: 'Water and electricity' },
    weight: '7',
    services: { main: service('BILLS', 1, [[1, 10_000, 1]]) },
  },
  SCHOOL: {
    label: { fr: 'Frais scolaires', en: 'School fees' },
    weight: '8',
    services: {
      main: service('SCHOOLS', 1, [
        [1, 500, 2],
        [500.01, 10_000, '0.5%'],
      ]),
    },
  },
};

/**
 * Taken from the keys of TARIFFS, so a new tariff can be used at once and a misspelt one doesn't
 * compile.
 */
export type Tariff = keyof typeof TARIFFS;

/** What the money platform takes, whatever the app has worked out. */
export function feeFor(amount: number, tariff: Tariff, serviceName: string): number {
  const range = findFeeRanges(TARIFFS, amount, tariff).find(({ service }) => service === serviceName);
  // If no range carries the service's name, the fee is 0 and no error is raised. A misspelt
  // serviceName therefore goes unnoticed, as it is a plain string to the compiler.
  return range ? Number(feeOf(range, amount)) : 0;
}

export function tariffs(): Hono<ApiEnv> {
  // Only the labels are reduced to one language. Names, weights and ranges go out as they stand,
  // the formula as text.
  return new Hono<ApiEnv>().get('/tarifs', (c) =>
    c.json(
      Object.fromEntries(
        Object.entries(TARIFFS).map(([key, tariff]) => [
          key,
          { ...tariff, label: tariff.label[languageOf(c)] },
        ]),
      ),
    ),
  );
}
