import { loadOnTap } from '../../backend/loadOnTap';

/** Opens what a link from outside means. */
export async function followLink(link: URL): Promise<void> {
  const { handleDeeplink } = await loadOnTap(() => import('../../catalogue/links/handleDeeplink'));
  await handleDeeplink(link);
}
