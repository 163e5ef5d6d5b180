import type { Mailbox } from './Mailbox';

const DAY = 24 * 60 * 60 * 1000;

/** What Naledi finds in her inbox: two messages that are new, and a year of older ones. */
export function fillMailbox(mailbox: Mailbox, now: number): void {
  const msisdn = '71000001';
  for (let week = 26; week > 1; week--) {
    mailbox.push(msisdn, {
      title: { fr: 'Votre semaine', en: 'Your week' },
      body: {
        fr: `Semaine ${27 - week} : vous avez gagné ${10 + (week % 4) * 5} points de fidélité.`,
        en: `Week ${27 - week}: you’ve earned ${10 + (week % 4) * 5} loyalty points.`,
      },
      date: now - week * 7 * DAY,
      unread: false,
    });
  }
  mailbox.push(msisdn, {
    title: { fr: 'Agence Main Mall', en: 'Main Mall store' },
    body: {
      fr: 'Votre agence a maintenant un guichet pour Corvane Money.',
      en: 'Your store now has a counter for Corvane Money.',
    },
    date: now - 2 * DAY,
  });
  mailbox.push(msisdn, {
    title: { fr: 'Ce week-end, 1 Go offert', en: 'This weekend, 1 GB for free' },
    body: {
      fr: 'Pour chaque forfait internet acheté avant dimanche soir.',
      en: 'For each data bundle that you buy before Sunday night.',
    },
    date: now - 3 * 60 * 60 * 1000,
    // The offer's own, and no withdrawal's.
    payload: { id: '1-GB' },
    landing: {
      title: { fr: '1 Go offert', en: '1 GB for free' },
      body: {
        fr: 'Achetez un forfait internet avant dimanche soir : nous ajoutons 1 Go, valable sept jours.',
        en: 'Buy a data bundle before Sunday night and we’ll add 1 GB, valid for seven days.',
      },
      action: { fr: 'Voir les forfaits', en: 'See bundles' },
      link: '/telco/buy-voice-data/data-bundles',
    },
  });
}
