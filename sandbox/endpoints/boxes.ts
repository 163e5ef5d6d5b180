import { Hono } from 'hono';
import { type ApiEnv, languageOf } from '../calls/guards';
import { takePayment } from '../calls/takePayment';
import { FIBRE_LINES } from '../world/boxes';
import { outside } from '../world/Ledger';
import { Refusal } from '../world/Refusal';
import type { World } from '../world/World';

const DAY = 24 * 60 * 60 * 1000;
const MONTH = { price: 300, days: 30, gives: { homeData: 40 * 1024 } };

/** The internet at home: boxes, the months that were paid for them in advance, and fibre. */
export function boxes(world: World): Hono<ApiEnv> {
  const router = new Hono<ApiEnv>();
  const dayAfter = (days: number) => new Date(world.now() + days * DAY).toISOString().slice(0, 10);

  router.get('/quibo/quibo/pre-purchase', (c) => {
    const { number, monthsLeft, secret } = world.box(c.req.query('quibo') ?? '');
    if (!monthsLeft) return c.json({ status: '404' });
    return c.json({
      status: '200',
      data: {
        nombreMoisRestant: String(monthsLeft),
        dateProchainDepot: dayAfter(9).split('-').reverse().join('/'),
        forfaitPreacheter: languageOf(c) === 'fr' ? '40 Go' : '40 GB',
        forfaitEnAttente: null,
        datePreAchat: dayAfter(-81),
        codeOffre: 'QUIBO40',
        nombreMoisPreachat: '6',
        msisdnContact: c.get('session').customer.msisdn,
        idContrat: `C${number}`,
        codeSecret: secret,
      },
    });
  });

  router.post('/quibo/check-code-secret', async (c) => {
    const { msisdn, secret } = await c.req.json();
    const correct = secret === world.box(msisdn).secret;
    return c.json({ data: { correct, message: correct ? 'OK' : WRONG_SECRET.textIn(languageOf(c)) } });
  });

  router.post('/quibo/quibo/activate-pre-purchase', async (c) => {
    const { boxNumber, nombreMoisRestant } = await c.req.json();
    const box = world.box(boxNumber);
    if (!box.monthsLeft) throw NOTHING_PREPAID;
    if (Number(nombreMoisRestant) !== box.monthsLeft) throw STARTED_MEANWHILE;
    return takePayment(c, world, {
      service: 'PREPAID_MONTH',
      from: outside(`Quibo ${box.number}`),
      to: outside('Corvane'),
      amount: MONTH.price,
      booked: () => {
        box.monthsLeft -= 1;
        world.allowances.give(box.number, MONTH.gives, MONTH.days);
        return { status: '200', message: 'OK' };
      },
    });
  });

  router.get('/fo-info', (c) => {
    const line = FIBRE_LINES.find(({ login }) => login === c.req.query('login'));
    if (!line) throw UNKNOWN_LOGIN;
    const { daysLeft, ...rest } = line;
    return c.json({ ...rest, fixe: '', echeance: `${dayAfter(daysLeft)} 23:59:59`, echeance2: '' });
  });

  router.get('/cbw/home-internet/client', (c) =>
    c.json({ message: 'OK', type: world.box(c.req.query('client') ?? '').kind }),
  );

  return router;
}

const WRONG_SECRET = new Refusal('WRONG_SECRET', {
  fr: 'Ce n’est pas le code secret de cette box.',
  en: 'This isn’t the PIN of this router.',
});
const NOTHING_PREPAID = new Refusal('NOTHING_PREPAID', {
  fr: 'Aucun mois n’est payé d’avance pour cette box.',
  en: 'No month has been paid in advance for this router.',
});
const UNKNOWN_LOGIN = new Refusal('UNKNOWN_LOGIN', {
  fr: 'Cet identifiant fibre n’existe pas.',
  en: 'There is no such fibre login.',
});
const STARTED_MEANWHILE = new Refusal('STARTED_MEANWHILE', {
  fr: 'Un mois a déjà démarré entre-temps.',
  en: 'A month has started in the meantime.',
});
