// Runs in the app's worker: a new release asks until it has taken over. Asked once, Chromium may miss that the release
// before it has nothing left to do, and would keep that one until the app's next start.
let asking;
addEventListener('install', () => {
  asking = setInterval(() => skipWaiting(), 1000);
});
addEventListener('activate', () => clearInterval(asking));
