import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { REMOTE_CONFIGURATION } from '../sandbox/operator/remoteConfiguration';
import { startSandbox } from '../sandbox/startSandbox';
import { catchLinks } from './support/catchLinks';
import { sees, tap } from './support/fingers';
import { holdAnswer } from './support/holdAnswer';
import { keptOnPhone } from './support/phoneMemory';
import { setValues } from './support/setValues';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

test('topics lead to questions, and a question unfolds its answer', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI });
  const asked: string[] = [];
  page.on(
    'request',
    (request) => request.url().includes('/faqs') && asked.push(request.url().split('/api')[1]!),
  );
  await tap(page, 'Menu');
  await tap(page, 'Aide');
  await tap(page, 'Combien coûte Yondo ?');
  await sees(page, 'Certaines opérations ont des frais');
  await tap(page, 'Mon argent');
  await tap(page, 'Où retirer de l’argent ?');
  await tap(page, 'Combien puis-je envoyer par jour ?');
  await sees(page, 'Jusqu’à 10 000 P');
  await expect.poll(() => page.getByText('Chez chaque agent').count()).toBe(0);
  expect(asked).toEqual(['/faqs', '/faqs?parent=1']);

  await page.goBack();
  await expect.poll(() => page.getByText('Certaines opérations').count()).toBe(0);
  await page.goto('/help/faq/9&x=%3F');
  await sees(page, 'Il n’y a pas encore de question ici.');
  expect(asked.at(-1)).toBe('/faqs?parent=9%26x%3D%3F');
  sandbox.world.faults.set('/faqs', 'drop-before');
  await page.reload();
  await sees(page, 'Pas de réponse');
  const response = '<a href="whatsapp://send">WhatsApp</a> <a href="javascript:x()">X</a>';
  const question = { id: '1', question: 'Où vous écrire ?', responseType: 'HTML', response };
  sandbox.world.faults.set('/faqs', { status: 200, body: [question] });
  await tap(page, question.question);
  const links = page.locator('main a');
  await expect
    .poll(() => links.evaluateAll((all) => all.map((link) => link.getAttribute('href'))))
    .toEqual(['whatsapp://send', null]);
});

test('legal texts are fetched once, and one that the operator lacks opens nothing', async () => {
  const { page } = await takePhone({ as: NALEDI });
  let calls = 0;
  await page.route('**/api/configs?key=APP_CGU*', (route) => {
    calls++;
    return route.fulfill({
      json: [{ key: 'APP_CGU', value: '<p>Soyez <img src=x onerror=alert(1)>poli.</p>' }],
    });
  });
  const arrived = page.waitForResponse('**/api/configs?key=APP_CGU*');
  for (let visit = 0; visit < 2; visit++) {
    await tap(page, 'Menu');
    await tap(page, 'À propos');
    await (await arrived).finished();
    await tap(page, 'Vie privée');
    await tap(page, 'Conditions d’utilisation');
    await sees(page, 'Soyez poli.');
    await expect.poll(() => page.locator('[onerror]').count()).toBe(0);
    await tap(page, 'Fermer');
    await tap(page, 'Retour');
  }
  expect(calls).toBe(1);
});

/** The survey is closed until the operator's table is here. */
async function servicesKnown(page: Page): Promise<void> {
  const isClosed = async () => JSON.stringify(await keptOnPhone(page, 'nerio')).includes('"closed"');
  await expect.poll(isClosed).toBe(false);
}

test('the survey knows who answers it, and is missing when there is none, not when no answer comes', async () => {
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, { 'ALL.SURVEY': { state: 'open' } });
  const { page, sandbox } = await takePhone({ as: NALEDI });
  await servicesKnown(page);
  sandbox.world.faults.set('/configs', 'drop-before');
  await page.goto('/help/survey/');
  await sees(page, 'Pas de réponse. Vérifiez votre connexion internet');
  sandbox.world.faults.clear();
  await sees(page, 'Il n’y a pas de sondage en ce moment.');
  await page.route('https://survey.example/**', (route) =>
    route.fulfill({ contentType: 'text/html', body: `Sondage de ${new URL(route.request().url()).search}` }),
  );
  await page.route('**/api/configs?key=SURVEY_URL', (route) =>
    route.fulfill({ json: [{ key: 'SURVEY_URL', value: 'https://survey.example/?who=# MSISDN' }] }),
  );
  await page.reload();
  await page.frameLocator('iframe').getByText('Sondage de ?who=71000001').waitFor();
});

/** Signed in, with a survey at `address`, for which "APP" stands for the app's own site. */
async function openSurvey(address: string, body: string): Promise<Page> {
  // Only then may a page beside the app be shown within it.
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD, http2: true });
  onTestFinished(() => sandbox.close());
  setValues(REMOTE_CONFIGURATION, { SURVEY_URL: address.replace('APP', sandbox.url) });
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, { 'ALL.SURVEY': { state: 'open' } });
  const { page } = await takePhone({ as: NALEDI, sandbox });
  await page.route('**/march.html', (route) => route.fulfill({ contentType: 'text/html', body }));
  await servicesKnown(page);
  await page.goto('/help/survey/');
  return page;
}

test.each([
  ['beside the app', 'APP/surveys/march.html', `onclick="parent.postMessage('app://back', '*')"`],
  ['on another site', 'https://survey.example/march.html', 'href="app://back"'],
])(
  'a survey %s stays when a number in it is tapped, and closes itself at its end',
  async (_where, address, end) => {
    const phone = ['tel:123', 'sms:123', 'mailto:care@corvane.example', 'geo:1,2'];
    const links = [...phone, 'whatsapp://send', 'tg://resolve', 'viber://chat', 'http://old.example'];
    const page = await openSurvey(
      address,
      `${links.map((link) => `<p><a href="${link}">${link}</a>`).join('')}
    <p><a ${end}>Merci</a>`,
    );
    const survey = page.frameLocator('iframe');
    for (const link of links) {
      await survey.getByText(link).click();
      await page.waitForTimeout(200);
    }
    await survey.getByText('Merci').click();
    await page.locator('iframe').waitFor({ state: 'detached' });
  },
);

test('a link that leads nowhere closes its own page, once, and only if the customer followed it', async () => {
  const page = await openSurvey('https://survey.example/march.html', '<a href="app://back">Merci</a><input>');
  const survey = (index: number) => page.locator('iframe').nth(index).contentFrame();
  const leaveByItself = async (index: number) => {
    await survey(index).locator('a').dispatchEvent('click');
    await page.waitForTimeout(500);
  };
  await survey(0).locator('input').waitFor();
  await page.frames()[1]?.evaluate(() => parent.postMessage('app://back?to=/help/survey?n=2', '*'));
  await survey(1).locator('input').pressSequentially('half of it');
  await leaveByItself(0);
  expect(await survey(1).locator('input').inputValue()).toBe('half of it');
  await survey(1).locator('a').focus();
  // Nobody waits for them: of a key that finds its frame gone, the browser never tells.
  for (let key = 0; key < 2; key++) void page.keyboard.press('Enter').catch(() => {});
  await page.locator('iframe').nth(1).waitFor({ state: 'detached' });

  await page.reload();
  await survey(0).locator('input').waitFor();
  await leaveByItself(0);
  expect(await page.locator('iframe').count()).toBe(1);
});

test('where a survey beside the app leads to another site, that one opens no page of the app', async () => {
  const page = await openSurvey('APP/surveys/march.html', '<a href="https://next.example">Suite</a>');
  const says = "parent.postMessage('app://back?to=/zmy/transfert/from-wallet?to=71000004', '*')";
  // At once, before the browser tells that another page is there.
  const body = `<script>${says}</script><button onclick="${says}">Encore</button>`;
  await page.route('https://next.example', (route) => route.fulfill({ contentType: 'text/html', body }));
  const survey = page.frameLocator('iframe');
  // A frame that has only just come may miss a real tap.
  await survey.getByText('Suite').dispatchEvent('click');
  await survey.getByText('Encore').dispatchEvent('click');
  await page.waitForTimeout(500);
  expect(new URL(page.url()).pathname).toBe('/help/survey/');
});

test('a survey that turns out late to be a page of the app takes no other page’s place', async () => {
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, { 'ALL.SURVEY': { state: 'open' } });
  const { page, sandbox } = await takePhone({ as: NALEDI, path: 'about:blank' });
  setValues(REMOTE_CONFIGURATION, { SURVEY_URL: `${sandbox.url}/settings` });
  const follow = await catchLinks(page);
  const answer = await holdAnswer(page, '**/api/configs?key=SURVEY_URL');
  await page.goto('/home/');
  await servicesKnown(page);
  await follow('/help/survey/');
  await page.waitForRequest(/SURVEY_URL/);
  await page.goBack();
  await follow('/help/faq');
  await sees(page, 'Combien coûte Yondo ?');
  answer('comes');
  await page.waitForTimeout(1000);
  expect(new URL(page.url()).pathname).toMatch('/help/faq');
});

test('channels are grouped, and a failed load is no empty list', async () => {
  const { page, sandbox } = await takePhone({ as: NALEDI, path: '' });
  sandbox.world.faults.set('/social-medias', { status: 500 });
  await page.goto('/help/find-us/');
  await page.getByRole('button', { name: 'Réessayer' }).waitFor();
  sandbox.world.faults.clear();
  await tap(page, 'Réessayer');
  await tap(page, 'Nous suivre');
  await page.getByRole('button', { name: 'Forum' }).waitFor();
  await expect.poll(() => page.getByRole('button', { name: 'Appeler' }).count()).toBe(0);
  // Nobody has searched.
  expect(await page.getByText(/résultat/).count()).toBe(0);
});
