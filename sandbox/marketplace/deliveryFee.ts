import { distanceKm } from '../../src/widgets/map/geoPoint';
import { Refusal } from '../world/Refusal';

const STORE = { lat: -24.6571, lng: 25.9119 };
const FIRST = 15;
const EACH_KM = 2;
const FARTHEST_KM = 60;

/** In pula, by how far the store has to send it. Whoever fetches it pays nothing. */
export function deliveryFee(lat: number, lng: number): number {
  if (!lat && !lng) return 0;
  const km = distanceKm(STORE, { lat, lng });
  if (km > FARTHEST_KM) throw TOO_FAR;
  return FIRST + EACH_KM * Math.round(km);
}

export const TOO_FAR = new Refusal('TOO_FAR', {
  fr: 'Nous ne livrons pas encore aussi loin. Choisissez une agence.',
  en: 'We don’t deliver that far yet. Choose one of our stores instead.',
});
