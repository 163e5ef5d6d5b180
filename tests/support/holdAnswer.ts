import type { Page } from 'playwright-core';

/** The back end does its work at once, but its answer comes, or is lost, when the test says so. */
export async function holdAnswer(page: Page, path: string): Promise<(end: 'comes' | 'is lost') => void> {
  let tell: (end: 'comes' | 'is lost') => void = () => {};
  const end = new Promise<'comes' | 'is lost'>((resolve) => {
    tell = resolve;
  });
  await page.route(path, async (route) => {
    const response = await route.fetch();
    await ((await end) === 'comes' ? route.fulfill({ response }) : route.abort());
  });
  return tell;
}
