// Runs in the app's worker: shows messages among the phone's own notifications, also while the app is closed, and opens
// what they are about. They come on two ways: the browser's server pushes them, and a running app hands over what it
// hears on its own line. Whoever is first tells the customer; the other keeps still.
const WITHDRAWAL = {
  fr: 'Un retrait attend votre confirmation',
  en: 'A withdrawal is waiting for you to confirm it',
};
/** The host has documents, too, such as terms: the app's pages can't open in their windows. */
const DOCUMENT =
  /^\/(assets|configs|api|common|flags|v1|platform|push|chat|analytics)\/|^[^?]+\.[a-z][a-z\d]{1,4}(\?|$)/;
/** The worker may end after half a minute, and this with it: the two ways are seldom that far apart. */
const told = new Set();
/** How many have signed out. What was about to be shown then was for one of them. */
let gone = 0;

addEventListener('push', (event) => event.waitUntil(takePush(event.data.json())));
addEventListener('message', (event) => event.waitUntil(takeWord(event.data)));

/** Of a running app, which tells the customer itself while it is in sight. */
async function takeWord({ isOver, isTold, ...message }) {
  if (isOver) gone += 1;
  else if (isTold) isNews(message);
  else if ((await letAppTell()) && isNews(message)) await show(notificationOf(message));
}

async function takePush(message) {
  if (!(await letAppTell())) return;
  const notification = notificationOf(message);
  const { tag } = notification;
  const silent = !isNews(message);
  const stands = (await registration.getNotifications({ tag })).length > 0;
  // Browsers take the right to push from whoever shows nothing, even where all is told.
  await show({ ...notification, silent });
  if (!silent || stands) return;
  // What is closed at once may stay for good.
  await pause(1000);
  for (const shown of await registration.getNotifications({ tag })) shown.close();
}

/** An app in sight tells by itself, unless its line is broken. False when the customer has signed out meanwhile. */
async function letAppTell() {
  const before = gone;
  const isAppSeen = (await findApps()).some(({ visibilityState }) => visibilityState === 'visible');
  if (isAppSeen) await pause(2000);
  return gone === before;
}

/** True once for each message. */
function isNews({ identifier }) {
  const { size } = told;
  return told.add(identifier).size > size;
}

/** Anybody can read a locked phone: of a withdrawal it says only that there is one. */
function notificationOf({ identifier, title, body, payload, language }) {
  const look = { lang: language, icon: '/assets/icon-192.png' };
  const words = { title: straight(title), body: straight(body) };
  if (!payload?.id) return { ...look, ...words, tag: identifier, data: { address: '/notifications' } };
  const address = `/trx/${payload.id}`;
  return { ...look, title: WITHDRAWAL[language] ?? WITHDRAWAL.fr, tag: address, data: { address } };
}

/** As the app has it: behind a name that turns the direction of reading, a number reads as another. */
function straight(text) {
  return String(text ?? '').replace(/[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g, '');
}

/** One with the same tag takes the place of the former. */
function show({ title, ...options }) {
  return registration.showNotification(title, options);
}

addEventListener('notificationclick', (event) => {
  event.notification.close();
  event.waitUntil(open(event.notification.data.address));
});

/** In the app that runs already, if there is one: it finishes first what must not be interrupted. */
async function open(address) {
  const [app] = await findApps();
  if (!app) return clients.openWindow(address);
  app.postMessage(address);
  return app.focus();
}

/** The one that was used last comes first. */
async function findApps() {
  const windows = await clients.matchAll({ type: 'window', includeUncontrolled: true });
  return windows.filter(({ url }) => !DOCUMENT.test(new URL(url).pathname));
}

function pause(milliseconds) {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}
