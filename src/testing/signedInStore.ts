import { container } from '../core/Container';
import { SecureStore } from '../core/SecureStore';
import { SettingsStore } from '../core/SettingsStore';
import { StoreData } from '../core/StoreData';
import { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { PinKeeper } from '../session/pin/PinKeeper';
import { AmountFormatter } from '../widgets/format/AmountFormatter';
import { currentLocaleTag } from '../widgets/format/currentLocaleTag';

/** A store in memory, which the app's own functions find too. */
export async function signedInStore(data: Record<string, unknown> = {}): Promise<StoreData> {
  const storeData = new StoreData(new MemoryJsonStore(), new DeviceVault());
  container
    .bind(StoreData, () => storeData)
    .bind(SecureStore, () => new SecureStore(new MemoryJsonStore(), new DeviceVault()))
    .bind(PinKeeper, (it) => new PinKeeper(it.get(StoreData), it.get(SecureStore)))
    .bind(SettingsStore, () => new SettingsStore(storeData, 'fr'))
    .bind(AmountFormatter, () => new AmountFormatter(storeData, currentLocaleTag));
  await storeData.keepForCustomer({ msisdn: '71000001', ...data });
  return storeData;
}
