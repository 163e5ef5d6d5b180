// Runs in the app's worker: a tap on one of the phone's notifications opens the page that it is about.
addEventListener('notificationclick', (event) => {
  event.notification.close();
  event.waitUntil(clients.openWindow(event.notification.data.address));
});
