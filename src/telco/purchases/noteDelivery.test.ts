import { expect, test, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { container } from '../../core/Container';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { homeCorridor } from '../../widgets/contacts/corridors';
import { noteDelivery } from './noteDelivery';

vi.mock('../../widgets/contacts/addNumberToRecents');

const airtime = (line: TelcoAccount) => line.coverBalance();
const bundle = (line: TelcoAccount) => line.coverHoldings();

test.each([
  ['airtime for the customer’s own line hides all that it held before', '71000001', airtime, []],
  ['a bundle for it leaves the airtime in sight', '71000001', bundle, ['55']],
  ['what somebody else gets hides nothing', '71000002', airtime, ['55', '55']],
])('%s', async (_case, msisdn, cover, shown) => {
  const state = { sousComptesZte: [], mainBalanceRi: '55' };
  const { api } = fakeBackend({ '/accountState': state, '/configs': [] });
  const telco = new TelcoAccount(api, await signedInStore());
  container.bind(ApiClient, () => api).bind(TelcoAccount, () => telco);
  await telco.holdings.load();
  void noteDelivery('FAVS', { msisdn, name: '', corridor: homeCorridor }, cover);
  const all = [telco.mainBalance, telco.holdings.value?.main];
  expect(all.flatMap((each) => each?.balance ?? [])).toEqual(shown);
});
