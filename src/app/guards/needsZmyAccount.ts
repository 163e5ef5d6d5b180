import { container } from '../../core/Container';
import type { Guard } from '../../core/navigation/route';
import { StoreData } from '../../core/StoreData';
import { hasNoZmyAccount } from '../../wallet/accounts/account/hasNoZmyAccount';

/** Leads a customer without a money account home, after offering to open one. */
export const needsZmyAccount: Guard = {
  async check({ refused }) {
    const storeData = container.get(StoreData);
    await storeData.loadStoreData();
    // Whoever is turned away already needs no offer, and an address may ask for the account twice.
    if (refused || !hasNoZmyAccount(storeData)) return 'allowed';
    const { wantsMoneyAccount } = await import('../../wallet/accounts/account/wantsMoneyAccount');
    const wantsOne = await wantsMoneyAccount();
    return { redirect: '/home', afterwards: wantsOne ? openSelfRegistration : undefined };
  },
};

async function openSelfRegistration(): Promise<void> {
  const registration = await import('../../registration/openSelfRegistration');
  await registration.openSelfRegistration();
}
