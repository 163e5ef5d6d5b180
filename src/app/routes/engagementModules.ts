import { comingSoon, moduleOf, page } from './rows';

export const sponsoringModule = moduleOf({
  '': page('/', comingSoon('SPONSORING')),
  details: page('/details', comingSoon('SPONSORING')),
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
