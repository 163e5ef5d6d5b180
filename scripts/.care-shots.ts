import { openApp } from '/work/main/tests/support/openApp';
import { findChromium } from '/work/main/tests/support/findChromium';
process.env.CHROMIUM_PATH = await findChromium();
process.env.YONDO_BUILD = '/tmp/care/dist';
const out = '/tmp/care/shots'; 
import { mkdirSync } from 'node:fs'; mkdirSync(out, { recursive: true });
const tap = (page: any, name: any) => page.getByRole('button', { name, exact: true }).last().tap();
for (const [language, dark] of [['fr', false], ['en', true]] as const) {
  const tag = `${language}${dark ? '-dark' : ''}`;
  const { page, close } = await openApp({ as: 71000003, language, dark });
  const shot = async (name: string) => { await page.waitForTimeout(350); await page.screenshot({ path: `${out}/${tag}-${name}.png` }); };
  try {
  await page.getByRole('button', { name: 'Menu' }).tap(); await shot('menu');
  await page.goto('/account/'); await page.waitForTimeout(600); await shot('account');
  await page.goto('/account/zmy/'); await page.waitForTimeout(800); await shot('zmy');
  await page.goto('/account/zmy/unlock-account'); await page.waitForTimeout(800); await shot('unlock1');
  const selects = page.locator('select');
  await selects.nth(0).selectOption('Lesedi'); await selects.nth(1).selectOption('Tau'); await shot('unlock3');
  await page.goto('/account/zmy/change-pin'); await page.waitForTimeout(600); await shot('change1');
  const inputs = page.locator('input');
  await inputs.nth(0).fill('1111'); await inputs.nth(1).fill('4321'); await inputs.nth(2).fill('4322'); await shot('change2');
  await page.goto('/account/zmy/change-pin?withDefaultPin=true'); await page.waitForTimeout(600); await shot('default');
  await page.goto('/account/zmy/forgot-pin'); await page.waitForTimeout(600); await shot('forgot1');
  await page.locator('select').selectOption('P2P'); await shot('forgot2');
  await page.locator('input').first().tap(); await shot('forgot-date');
  } catch (e) { console.log(tag, String(e).slice(0, 600)); await shot('fail'); }
  await close().catch((e) => console.log(e));
}
