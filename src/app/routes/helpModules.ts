import type { PageSpec } from '../../core/navigation/route';
import { moduleOf, mount, page } from './rows';

const faqPage: PageSpec['load'] = () => import('../../help/faq/FaqPage').then((it) => it.FaqPage);

const faqModule = moduleOf({
  '': page('/', faqPage),
  topic: page('/:id', faqPage),
});

export const helpModule = moduleOf({
  chatbot: page('/chatbot/', () => import('../../help/chatbot/ChatbotPage').then((it) => it.ChatbotPage)),
  'find-us': page('/find-us/', () => import('../../help/findUs/FindUsPage').then((it) => it.FindUsPage)),
  dimelo: page('/dimelo', () =>
    import('../../help/customerCare/DigitalCustomerServicePage').then((it) => it.DigitalCustomerServicePage),
  ),
  about: page('/about/', () => import('../../help/about/AboutPage').then((it) => it.AboutPage)),
  faq: mount('/faq/', faqModule),
  survey: page('/survey/', () => import('../../help/survey/SurveyPage').then((it) => it.SurveyPage)),
});

export const favoritesPage: PageSpec['load'] = () =>
  import('../../help/favorites/FavoritesPage').then((it) => it.FavoritesPage);

export const agenciesModule = moduleOf({
  '': page('/', () => import('../../help/agencies/OurAgenciesPage').then((it) => it.OurAgenciesPage)),
});
