/** For a panel that only its own buttons close: not a finger that draws, nor one that slips. */
export const STAYS_OPEN = { isDismissible: false, draggable: false, mayGoBack: () => false };
