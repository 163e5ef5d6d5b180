import { onePagePdf } from '../../sandbox/server/onePagePdf';
import { ApiClient } from '../../src/backend/ApiClient';
import type { Container } from '../../src/core/Container';
import { AssetPictures } from '../../src/widgets/images/AssetPictures';

/** An asset server that has the logo of one bank, and a back end that writes one document. */
export function bindPictures(container: Container): void {
  const logo = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 60 60"><rect width="60" height="60" rx="14" fill="#2d7fa8"/><text x="30" y="40" fill="#fff" font-size="28" font-weight="700" text-anchor="middle">B7</text></svg>')}`;
  const addressOf = async (name: string) => (name === '7.jpg' ? logo : null);
  const postForBytes = async (_path: string, { service }: { service: string }) => {
    if (service === 'BROKEN') return new TextEncoder().encode('no PDF');
    const lines = [
      'Corvane Money',
      '',
      'Paiement : 250,00 P',
      'Frais : 2,50 P',
      'Référence : PP240312.1405.A00417',
    ];
    return Uint8Array.from(onePagePdf(lines), (character) => character.charCodeAt(0));
  };
  container
    .bind(AssetPictures, () => ({ addressOf }) as unknown as AssetPictures)
    .bind(ApiClient, () => ({ postForBytes }) as unknown as ApiClient);
}
