/** The text of a file that came with the app; fails when there is none. */
export async function installedFile(path: string): Promise<string> {
  const answer = await fetch(`/${path}`);
  const isPage = answer.headers.get('content-type')?.includes('text/html');
  // A server that sends the app's page for every unknown address would otherwise hide that the file is missing.
  if (!answer.ok || isPage) throw new Error(`${path} is missing`);
  return answer.text();
}
