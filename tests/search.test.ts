import { test } from 'vitest';
import { sees, tap } from './support/fingers';
import { takePhone } from './support/takePhone';

test('a service is found by what people call it, the operator’s own ones too', async () => {
  const { page } = await takePhone({ as: 71000001 });
  await tap(page, 'Recherche');
  const field = page.getByPlaceholder('Chercher un service');
  const sendMoney = page.getByRole('button', { name: 'Envoyer de l’argent' });
  await sendMoney.waitFor();
  await field.fill('zzz');
  await sees(page, 'Aucun résultat');
  await field.fill('');
  await sendMoney.waitFor();
  await field.fill('cash out');
  await sendMoney.waitFor({ state: 'hidden' });
  await sees(page, 'Retirer de l’argent');
  await field.fill('router');
  await sees(page, 'Internet à la maison');
  await field.fill('ecole');
  await sees(page, 'Frais scolaires');
  await field.fill('debloquer');
  await sees(page, 'Mon compte Corvane Money');
  await field.fill('TELE');
  await tap(page, 'Télévision');
  await tap(page, /^TV en direct/);
  await page.getByRole('button', { name: /Corvane TV/ }).waitFor();
});
