// Runs in the app's worker: much of what a release keeps has just come with the page, or with the release before. The
// host is asked whether it has changed, and sends only what has.
const { fetch: ask } = self;
self.fetch = (request, options) =>
  ask(request.cache === 'reload' ? new Request(request, { cache: 'no-cache' }) : request, options);
