import { loadOnTap } from '../../backend/loadOnTap';
import { isAskedAt } from '../../payment/openQuestions';

/** Opens what a link from outside means. */
export async function followLink(link: URL): Promise<void> {
  const { handleDeeplink } = await loadOnTap(() => import('../../catalogue/links/handleDeeplink'));
  // Home may have begun to ask meanwhile: another page would hide the question.
  if (!isAskedAt(link.pathname)) await handleDeeplink(link);
}
