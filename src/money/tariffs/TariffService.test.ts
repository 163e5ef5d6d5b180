import { describe, expect, it, vi } from 'vitest';
import type { ApiClient } from '../../backend/ApiClient';
import { StoreData } from '../../core/StoreData';
import { DeviceVault } from '../../platform/DeviceVault';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { TariffService } from './TariffService';

const row = (from: unknown, to: unknown, value: unknown, feesType?: string) => ({
  from,
  to,
  value,
  feesType,
});
const TABLE = {
  EMPTY: { services: { main: { name: 'PRINCIPAL', fees: [] } } },
  COUT: {
    services: {
      main: {
        name: 'PRINCIPAL',
        fees: [
          row(1, 100, 5),
          row('100', '500', '150'),
          row(501, 999, '1.1%'),
          row(1000, 2000, 1.5, 'PERCENT'),
        ],
      },
      school: { name: 'SCOLAIRE' },
    },
  },
  IRT: {
    services: {
      ghana: {
        name: 'GH',
        fees: [
          row(1, 1000, "if (INPUT['amount'] > 500) { 12; } else { INPUT['amount'] / 10; }"),
          row(1001, 2000, "noSuchFunction(INPUT['amount'])"),
          row(2001, 3000, 'soon', 'SCRIPT'),
        ],
      },
    },
  },
  TRANS: {
    services: {
      all: { name: 'Corvane Number', fees: [row(1, 10, '1')] },
      home: { name: 'Botswana', fees: [row(1, 99, '2')] },
    },
  },
};

function tariffService(answers: unknown[], store = new MemoryJsonStore()) {
  const asked: string[] = [];
  const getJson = async (path: string) => {
    asked.push(path);
    const answer = answers.shift();
    if (answer instanceof Error) throw answer;
    return answer;
  };
  const api = { getJson } as unknown as ApiClient;
  return { service: new TariffService(api, new StoreData(store, new DeviceVault())), asked, store };
}

describe('TariffService', () => {
  it.each<[number, string, string, string | null, string]>([
    [1, 'COUT', 'PRINCIPAL', '5', 'the lower end belongs to the row'],
    [100, 'COUT', 'PRINCIPAL', '5', 'of two rows the first holds'],
    [500, 'COUT', 'PRINCIPAL', '150', 'bounds may be texts'],
    [500.5, 'COUT', 'PRINCIPAL', '5.51', 'a sum between two rows belongs to the upper one'],
    [350 + 350, 'COUT', 'PRINCIPAL', '7.7', 'a percentage has no binary dust'],
    [2000, 'COUT', 'PRINCIPAL', '30.0', 'a percentage keeps a decimal place'],
    [612.34, 'COUT', 'PRINCIPAL', '6.74', 'nobody can pay less than a thebe'],
    [2000, 'EMPTY', 'PRINCIPAL', null, 'a list without rows'],
    [50, 'COUT', 'SCOLAIRE', null, 'a service without fees'],
    [50, 'constructor', 'PRINCIPAL', null, 'no such tariff'],
    [600, 'IRT', 'GH', '12', 'a script'],
    [200, 'IRT', 'GH', '20.0', 'a script that gives a real number'],
    [5, 'TRANS', 'Botswana', '1', 'the row for every number comes first'],
    [50, 'TRANS', 'Botswana', '2', 'the row for every number does not reach so far'],
  ])('%d under %s/%s costs %s: %s', async (amount, key, name, fee) => {
    const { service } = tariffService([TABLE]);
    expect(await service.computeTariffFee(amount, key, name)).toBe(fee);
  });

  it.each([
    [1500, 'IRT', 'GH', 'a script that fails'],
    [2500, 'IRT', 'GH', 'a script that gives a word'],
    [2000.5, 'COUT', 'PRINCIPAL', 'a sum past the last row'],
  ])('never takes a fee that it can’t know for none: %d under %s/%s, %s', async (amount, key, name) => {
    const { service } = tariffService([TABLE]);
    await expect(service.computeTariffFee(amount, key, name)).rejects.toThrow(RangeError);
  });

  it('works out a script’s fee without the variables of the last one', async () => {
    const fee = 'fee = 5 + (extra ?? 0); extra = 20; fee';
    const table = { IRT: { services: { a: { name: 'GH', fees: [row(1, 5000, fee, 'SCRIPT')] } } } };
    const { service } = tariffService([table]);
    const feeFor = (amount: number) => service.computeTariffFee(amount, 'IRT', 'GH');
    expect([await feeFor(2000), await feeFor(500)]).toEqual(['5', '5']);
  });

  it('keeps to the last known price list, whatever comes in its place, and says so when there is none', async () => {
    const offline = () => new Error('offline');
    const others = [offline(), {}, { message: 'Read timed out' }, { COUT: { services: {} } }];
    const { store, service, asked } = tariffService([TABLE, ...others]);
    await Promise.all([service.loadTariffs(), service.loadTariffs()]);
    expect(asked).toEqual(['/tarifs']);
    for (const _other of others) {
      await service.loadTariffs({ force: true });
      expect(await service.computeTariffFee(50, 'COUT', 'PRINCIPAL')).toBe('5');
    }

    const restarted = tariffService([offline()], store).service;
    expect(await restarted.computeTariffFee(50, 'COUT', 'PRINCIPAL')).toBe('5');
    vi.useFakeTimers();
    const waiting = tariffService([new Promise(() => {})], store).service;
    const fee = waiting.computeTariffFee(50, 'COUT', 'PRINCIPAL');
    await vi.advanceTimersByTimeAsync(3000).finally(() => vi.useRealTimers());
    expect(await fee).toBe('5');
    const first = tariffService([offline()]).service;
    await expect(first.computeTariffFee(50, 'COUT', 'PRINCIPAL')).rejects.toThrow('no price list');
  });

  it('offers no fee again that may just have been refused as an old one', async () => {
    const { service } = tariffService([TABLE, new Error('offline'), TABLE]);
    await service.loadTariffs();
    service.renew('CODE:WRONG_FEE;MESSAGE:Les frais ont changé');
    expect(await service.priceOf(50, 'COUT', 'PRINCIPAL')).toBeUndefined();
    expect(await service.priceOf(50, 'COUT', 'PRINCIPAL')).toBe(5);
  });

  it('knows the fees without a network after a refusal for anything else', async () => {
    const { service } = tariffService([TABLE, new Error('offline')]);
    await service.loadTariffs();
    service.renew('CODE:INSUFFICIENT_BALANCE;MESSAGE:Solde insuffisant');
    expect(await service.priceOf(50, 'COUT', 'PRINCIPAL')).toBe(5);
  });
});
