import { MiniServices } from '../../catalogue/MiniServices';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { StoreData } from '../../core/StoreData';
import { AppInfoService } from '../../platform/AppInfoService';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { askForStatus } from './askForStatus';
import { currentUser } from './currentUser';
import { MiniServiceLibrary } from './MiniServiceLibrary';
import { onPublished } from './onPublished';
import { PlatformClient } from './PlatformClient';

let isBound = false;

/** Brings the mini-services into the menus. Loaded after the app has started: nobody waits for them. */
export function openLibrary(): Promise<void> {
  bindPlatform();
  void askForStatus();
  return container.get(MiniServiceLibrary).start();
}

export function bindPlatform(): void {
  if (isBound) return;
  isBound = true;
  container
    .bind(
      PlatformClient,
      (it) => new PlatformClient(it.get(AppConfig), it.get(AppInfoService), currentUser, it.get(StoreData)),
    )
    .bind(
      MiniServiceLibrary,
      (it) => new MiniServiceLibrary(it.get(PlatformClient), it.get(BrowserJsonStore), it.get(MiniServices)),
    );
  container.get(StoreData).onLineEnd(() => container.get(MiniServiceLibrary).askAnew());
  // Before any page hears of it.
  onPublished(() => {
    container.get(MiniServiceLibrary).forget();
    void openLibrary();
  });
}
