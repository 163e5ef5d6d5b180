/** A place on earth, in degrees. */
export interface GeoPoint {
  readonly lat: number;
  readonly lng: number;
}

const OPTIONS: PositionOptions = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 10_000 };

/** Where the phone is. Fails with the browser's own error, such as for a customer who says no. */
export function currentPosition(): Promise<GeoPoint> {
  return new Promise((resolve, reject) => {
    navigator.geolocation.getCurrentPosition((position) => resolve(pointOf(position)), reject, OPTIONS);
  });
}

/** Tells where the phone is whenever it has moved, until the answer is called. */
export function watchPosition(onMove: (point: GeoPoint) => void): () => void {
  // A position that can't be had now may come later: the browser goes on by itself.
  const watch = navigator.geolocation.watchPosition(
    (position) => onMove(pointOf(position)),
    () => {},
    OPTIONS,
  );
  return () => navigator.geolocation.clearWatch(watch);
}

function pointOf({ coords: { latitude: lat, longitude: lng } }: GeolocationPosition): GeoPoint {
  return { lat, lng };
}
