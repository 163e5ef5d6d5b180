import { moduleOf, page } from './rows';

export const sponsoringModule = moduleOf({
  '': page('/', () => import('../../engagement/sponsoring/SponsoringPage').then((it) => it.SponsoringPage)),
  details: page('/details', () =>
    import('../../engagement/sponsoring/details/SponsoringDetailsPage').then(
      (it) => it.SponsoringDetailsPage,
    ),
  ),
  invite: page('/invite', () =>
    import('../../engagement/sponsoring/requests/SponsoringRequestPage').then(
      (it) => it.SponsoringRequestPage,
    ),
  ),
  reactivate: page('/reactivate', () =>
    import('../../engagement/sponsoring/requests/ReactivationRequestPage').then(
      (it) => it.ReactivationRequestPage,
    ),
  ),
});

const wheelPage = () =>
  import('../../engagement/games/WheelOfFortunePage').then((it) => it.WheelOfFortunePage);

export const gamesModule = moduleOf({
  wheel: page('/wheel-of-fortune', wheelPage),
  wheelByToken: page('/wheel-of-fortune/:token', wheelPage),
  wheelByShortLink: page('/wof/:token', wheelPage),
});

export const searchModule = moduleOf({
  '': page('/', () => import('../../engagement/search/GlobalSearchPage').then((it) => it.GlobalSearchPage)),
});
