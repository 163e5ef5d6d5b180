/**
 * Shows newcomers the welcome page over the splash while the app is still on its way. Whoever has started the app on
 * this phone before may be signed in. What is tapped too early is done when the app is here: see `splash.ts`.
 */
(() => {
  if (!/^\/(welcome)?$/.test(location.pathname) || hasStartedBefore()) return;
  const app = document.getElementById('app');
  const welcome = document.createElement('div');
  welcome.id = 'welcome';
  welcome.append(document.getElementById('drawn').content);
  const buttons = [...welcome.querySelectorAll('button')];
  welcome.addEventListener('click', ({ target }) => {
    const tapped = buttons.indexOf(target.closest('button'));
    if (tapped < 0) return;
    app.dataset.tapped = tapped;
    welcome.remove();
  });
  app.append(welcome);

  function hasStartedBefore() {
    try {
      return localStorage.getItem('started') !== null;
    } catch {
      return true;
    }
  }
})();
