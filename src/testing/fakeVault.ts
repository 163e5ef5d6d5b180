import type { DeviceVault } from '../platform/DeviceVault';

/** For tests that don't look at what is encrypted. */
export const fakeVault = {
  isAvailable: true,
  seal: async (text: string) => ({ sealed: true, text }),
  unseal: async ({ text }: { text: string }) => text,
} as unknown as DeviceVault;
